/*
 * Two tables pair each request with the function that stores its answer, and Run works through
 * them one after the other. Run polls HasSentAll and HasReceivedAll, while Receive is called by
 * the answers; they share _awaited, the list of requests still without an answer. SendError is the
 * common way out on failure: it sets _hasError, which ends the polling, and reports the error. The
 * built-in content and the question about the account's status follow only after both tables have
 * been stored.
 */
#include "startup/GetAllReadablesPhase.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "avatars/AvatarSkeletonFactory.h"
#include "data/GameData.h"
#include "data/bags/BodyPartsBagManager.h"
#include "data/bags/ComponentBagItem.h"
#include "data/bags/ObjectsBag.h"
#include "data/bags/TaskBag.h"
#include "data/bags/ZarvelTrackBag.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/catalogs/SurfaceTypeManager.h"
#include "data/players/UserInformation.h"
#include "data/rooms/RoomData.h"
#include "engine/core/World.h"
#include "offline/tables/LocalCatalog.h"
#include "protocol/SharedWait.h"
#include "protocol/avatar/Skin.h"
#include "protocol/bags/BagDownloads.h"
#include "protocol/catalogs/CatalogDownloads.h"
#include "protocol/chooseArea/Rooms.h"
#include "protocol/connection/Account.h"
#include "protocol/connection/ConnectionLost.h"
#include "protocol/friendList/FriendList.h"
#include "protocol/user/GetConfig.h"
#include "protocol/user/Reports.h"

#include <algorithm>

using Readable = GetAllReadablesPhase::Readable;
using enum ErrorID;

namespace {

// A lower limit, since HasSentAll sends at most one request per call. Polled at 60 frames a
// second, a request sent at 0 ms is followed at about 33 ms, because the frame at 17 ms is too
// early. The 12 catalogs thus take at least 11 * 0.02 = 0.22 seconds to send.
constexpr double SecondsBetweenRequests = 0.02;
constexpr double TimeOut = 30; // seconds since the last answer

double Now() {
    return engine::World::Current().time();
}

// Store is a template argument, not a captured value, so both lambdas capture nothing and convert
// to the plain function pointers in Readable. The order of the tests in the second one matters: As
// may give null for an answer of another type, and Store must see only a successful reply.
template<class Output, class Incoming, bool (*Store)(const Incoming&)>
constexpr Readable Make(ErrorID error) {
    return {Output::Id, error, [] { Qelm_Multiuser::Instance().Send(Output()); },
            [](const Qelm_AbstractIncomingTrama& trama) {
                const auto* reply = trama.As<Incoming>();
                return reply && reply->state() == Qelm_TramaResult::OPERATION_SUCCEED &&
                       Store(*reply);
            }};
}

// Catalog is the accessor function itself, called when the answer arrives and not when the table
// is built. The result of Initialize counts here: false makes Receive report the request's error.
template<class Incoming, auto Catalog>
bool StoreCatalog(const Incoming& reply) {
    return Catalog().Initialize(reply.items);
}

// Unlike a catalog, a bag can't refuse its rows: once the reply has the right type and state, the
// request has succeeded.
template<class Incoming, auto Bag>
bool StoreBag(const Incoming& reply) {
    Bag().Initialize(reply.listBagObjects);
    return true;
}

template<class Output, class Incoming, auto Catalog>
constexpr Readable CatalogOf(ErrorID error) {
    return Make<Output, Incoming, StoreCatalog<Incoming, Catalog>>(error);
}

template<class Output, class Incoming, auto Bag>
constexpr Readable BagOf(ErrorID error) {
    return Make<Output, Incoming, StoreBag<Incoming, Bag>>(error);
}

bool StoreSkin(const IncomingGetSkin& reply) {
    GameData::userInformation().skin = reply.skin;
    // Starts on the skin's parts while the other downloads are still running.
    AvatarSkeletonFactory::Instance().PreloadSkin(reply.skin);
    return true;
}

bool StoreConfig(const IncomingGetConfig& reply) {
    GameData::SetConfig(reply.configWithClient);
    return true;
}

// One answer fills three bags: the friends, and the requests received and sent.
bool StoreFriends(const IncomingFriendListGetFriends& reply) {
    GameData::friendsBag().Initialize(reply.listFriends);
    GameData::friendsRequestsReceivedBag().Initialize(reply.listRequestsReceived);
    GameData::friendsRequestsSentBag().Initialize(reply.listRequestsSent);
    return true;
}

// Of several homes the last one is used. Having none is an error: the player could not go home.
bool StoreHome(const IncomingChooseAreaGetRooms& reply) {
    // An answer to another kind of room search is refused, and so ends the phase with
    // GET_MY_ROOM_DATA.
    if (reply.searchType != RoomsSearchType::MINE) return false;
    bool hasHome = false;
    for (const RoomInformation& room : reply.listRoomInformation) {
        if (!room.isRoomEnterHome) continue;
        GameData::SetMyRoomToEnterHome(room);
        hasHome = true;
    }
    return hasHome;
}

// Updates event by event, so an empty list is a success that changes no ranking.
bool StoreRankings(const IncomingGetRankingStats& reply) {
    for (const auto& stats : reply.listUserStats) {
        GameData::userInformation().userRankings.UpdateRanking(stats.dropEventName, stats.amount);
    }
    return true;
}

bool StoreCodes(const IncomingGetSecretCodeStatus& reply) {
    GameData::userInformation().userSecretCodes.Initialize(reply.listSecretCodes);
    return true;
}

bool StorePendingPrizes(const IncomingHasGetPendingPrizes& reply) {
    GameData::userInformation().hasPendingPrizes = reply.hasPendingPrizes;
    return true;
}

// The rows of the player's bags refer to the catalogs, so the catalogs come first.
const Readable Catalogs[] = {
    CatalogOf<OutputGetCatalogObjects, IncomingGetCatalogObjects, GameData::objectCatalog>(
        GET_CATALOG_OBJECTS),
    CatalogOf<OutPutGetCatalogColors, IncomingGetCatalogColors, GameData::colorCatalog>(
        GET_CATALOG_COLORS),
    CatalogOf<OutPutGetCatalogStickers, IncomingGetCatalogStickers, GameData::stickerCatalog>(
        GET_CATALOG_STICKERS),
    CatalogOf<OutPutGetCatalogTextures, IncomingGetCatalogTextures, GameData::textureCatalog>(
        GET_CATALOG_TEXTURES),
    CatalogOf<OutPutGetCatalogComponents, IncomingGetCatalogComponents, GameData::componentCatalog>(
        GET_CATALOG_COMPONENTS),
    CatalogOf<OutPutGetCatalogTasks, IncomingGetCatalogTasks, GameData::taskCatalog>(
        GET_CATALOG_TASKS),
    CatalogOf<OutPutGetCatalogBankBundle, IncomingGetCatalogBankBundle,
              GameData::bankBundleCatalog>(GET_CATALOG_BANK_BUNDLE),
    CatalogOf<OutPutGetCatalogBodyParts, IncomingGetCatalogBodyParts,
              GameData::bodyPartsCatalogManager>(GET_CATALOG_BODY_PARTS),
    CatalogOf<OutPutGetCatalogZarvelTrack, IncomingGetCatalogZarvelTrack,
              GameData::zarvelTrackCatalog>(GET_CATALOG_ZARVEL_TRACK),
    CatalogOf<OutPutGetCatalogEmoji, IncomingGetCatalogEmoji, GameData::emojiCatalog>(
        GET_CATALOG_EMOJI),
    CatalogOf<OutPutGetCatalogAnimations, IncomingGetCatalogAnimations, GameData::animationCatalog>(
        GET_CATALOG_ANIMATIONS),
    CatalogOf<OutPutGetCatalogDropSystem, IncomingGetCatalogDropSystem,
              GameData::dropSystemCatalog>(GET_CATALOG_DROP_SYSTEM),
};

// Sent only after the answers to Catalogs are stored. The order within the list is the order of
// sending, but answers may arrive in another one, so no entry may rely on its neighbours.
const Readable PlayerData[] = {
    CatalogOf<OutputGetCatalogCraftingFormulas, IncomingGetCatalogCraftingFormulas,
              GameData::craftFormulaCatalog>(GET_CATALOG_CRAFTING_FORMULAS),
    Make<OutputGetSkin, IncomingGetSkin, StoreSkin>(USER_GET_SKIN),
    BagOf<OutputGetBagObjects, IncomingGetBagObjects, GameData::objectBag>(GET_BAG_OBJECTS),
    BagOf<OutputGetBagStickers, IncomingGetBagStickers, GameData::stickerBag>(GET_BAG_STICKERS),
    BagOf<OutputGetBagTextures, IncomingGetBagTextures, GameData::textureBag>(GET_BAG_TEXTURES),
    BagOf<OutputGetBagColors, IncomingGetBagColors, GameData::colorBag>(GET_BAG_COLORS),
    BagOf<OutputGetBagComponents, IncomingGetBagComponents, GameData::componentBag>(
        GET_BAG_COMPONENTS),
    BagOf<OutputGetBagTasks, IncomingGetBagTasks, GameData::taskBag>(GET_BAG_TASKS),
    BagOf<OutputGetBagBankBundle, IncomingGetBagBankBundle, GameData::bankBundleBag>(
        GET_BAG_BANK_BUNDLE),
    BagOf<OutputGetBagBodyParts, IncomingGetBagBodyParts, GameData::bodyPartsBagManager>(
        GET_BAG_BODY_PARTS),
    BagOf<OutputGetBagTutorialMissions, IncomingGetBagTutorialMissions,
          GameData::tutorialMissionsBag>(GET_BAG_TUTORIAL_MISSIONS),
    BagOf<OutputGetBagZarvelTrack, IncomingGetBagZarvelTrack, GameData::zarvelTrackBag>(
        GET_BAG_ZARVEL_TRACK),
    BagOf<OutputGetBagEmoji, IncomingGetBagEmoji, GameData::emojiBag>(GET_BAG_EMOJI),
    BagOf<OutputGetBagAnimations, IncomingGetBagAnimations, GameData::animationBag>(
        GET_BAG_ANIMATIONS),
    Make<OutputGetConfig, IncomingGetConfig, StoreConfig>(GET_CONFIG),
    Make<OutputFriendListGetFriends, IncomingFriendListGetFriends, StoreFriends>(
        GET_BAG_FRIENDLIST),
    Make<OutputChooseAreaGetMyRooms, IncomingChooseAreaGetRooms, StoreHome>(GET_MY_ROOM_DATA),
    Make<OutputGetRankingStats, IncomingGetRankingStats, StoreRankings>(GET_RANKING_STATS),
    Make<OutputGetSecretCodeStatus, IncomingGetSecretCodeStatus, StoreCodes>(GET_SECRET_CODE),
    Make<OutputGetHasPendingPrizes, IncomingHasGetPendingPrizes, StorePendingPrizes>(
        GET_PENDING_PRIZES),
};

} // namespace

// Each wait also ends on an error, so _hasError is tested before the next step. By then SendError
// has already called Complete, and a plain co_return is enough.
engine::Routine GetAllReadablesPhase::Run() {
    auto& analytics = Qelm_AnalyticsManager::Instance();
    analytics.CustomEvent("custom_getReadables_start");
    // Subscribed before the first request, so that a connection lost at any point of the download
    // is noticed.
    Qelm_Multiuser::Instance().Suscribe(IncomingConnectionLost::Id,
                                        {this, &GetAllReadablesPhase::ConnectionLost});
    co_await engine::Until([this] { return HasSentAll(Catalogs); });
    co_await engine::Until([this] { return HasReceivedAll(); });
    if (_hasError) co_return;
    analytics.CustomEvent("custom_getReadables_middle");

    // _sent is an index into the current list. Left at 12 after the catalogs, it would skip the
    // first 12 entries of PlayerData.
    _sent = 0;
    co_await engine::Until([this] { return HasSentAll(PlayerData); });
    co_await engine::Until([this] { return HasReceivedAll(); });
    if (_hasError) co_return;

    FillBuiltInContent();
    AskStatus();
    co_await engine::Until([this] { return IsStatusKnown(); });
    // When the player is sent away, the phase ends here without calling Complete.
    if (_hasError || _isSentAway) co_return;

    analytics.CustomEvent("custom_getReadables_end");
    Qelm_Multiuser::Instance().Unsuscribe(IncomingConnectionLost::Id,
                                          {this, &GetAllReadablesPhase::ConnectionLost});
    Complete({"getUserInformation", EventState::SUCCEED});
}

// --- Requests ---

bool GetAllReadablesPhase::HasSentAll(std::span<const Readable> readables) {
    // After an error nothing more is sent, and the result below becomes true so that Run stops
    // waiting.
    if (!_hasError && _sent < readables.size() && Now() >= _nextSendAt) {
        _nextSendAt = Now() + SecondsBetweenRequests;
        Ask(readables[_sent++]);
    }
    return _hasError || _sent == readables.size();
}

// The request is entered in _awaited and subscribed to before it is sent. With the other order, an
// answer that comes during send() would find no subscriber and be lost, and the phase would run
// into its time-out.
void GetAllReadablesPhase::Ask(const Readable& readable) {
    // Asking restarts the time-out as well, so that a pause before this request doesn't count
    // against it.
    _lastAnswerAt = Now();
    _awaited.push_back(&readable);
    Qelm_Multiuser::Instance().Suscribe(readable.tramaId, {this, &GetAllReadablesPhase::Receive});
    readable.send();      // the built-in server answers during this call
    SharedWait::Forget(); // drop the usual time-out: long lists take longer on a slow network
}

// Answers are matched by their id and not by their order. One that isn't awaited, such as a late
// one after an error, is dropped without being stored.
void GetAllReadablesPhase::Receive(const Qelm_AbstractIncomingTrama& trama) {
    Qelm_Multiuser::Instance().Unsuscribe(trama.TramaID(), {this, &GetAllReadablesPhase::Receive});
    const auto found = std::ranges::find(_awaited, trama.TramaID(), &Readable::tramaId);
    if (found == _awaited.end()) return;
    // Refers to the entry in the constant table, so it stays valid when the pointer to it is
    // erased from _awaited.
    const Readable& readable = **found;
    _awaited.erase(found);
    _lastAnswerAt = Now();
    if (!readable.store(trama)) SendError(readable.error);
}

bool GetAllReadablesPhase::HasReceivedAll() {
    // The time-out measures silence, not the whole download: with the last answer at 12 s it
    // strikes at 42 s, and each further answer moves it on. The request that has waited longest
    // gives the error. The test for empty must come first, since front() needs an element.
    if (!_awaited.empty() && Now() >= _lastAnswerAt + TimeOut) SendError(_awaited.front()->error);
    return _hasError || _awaited.empty();
}

// Ends the wait at once, since the answers can no longer come.
void GetAllReadablesPhase::ConnectionLost(const Qelm_AbstractIncomingTrama&) {
    // Once the player is banned or suspended, a closed connection is no longer reported as an
    // error.
    if (!_isSentAway) SendError(LOST_CONNECTION);
}

void GetAllReadablesPhase::SendError(ErrorID error) {
    // Only the first error is reported. Later ones, such as a lost connection after a time-out,
    // return here, so Complete isn't called again with another failure.
    if (std::exchange(_hasError, true)) return;
    _awaited.clear(); // late answers change nothing
    Complete({"getUserInformation", EventState::FAILED, error});
}

// --- Built-in content and the account's status ---

void GetAllReadablesPhase::FillBuiltInContent() {
    for (SurfaceItem& surface : LocalCatalog::GetListSurfaceItems()) {
        // Stops at the first surface that is refused, taking the rest of the list as present too.
        // The room data below is initialized anew at each login.
        if (!GameData::surfaceManager().Add(std::move(surface))) break; // added by an earlier login
    }
    GameData::roomDataCatalog().Initialize(LocalCatalog::GetCatalogRoomData());
}

// The status is reset before the request goes out. An "active" left from an earlier login would
// end the wait at once, and a reset after Send could overwrite an answer that came during the
// call.
void GetAllReadablesPhase::AskStatus() {
    _lastAnswerAt = Now();
    GameData::userStatus() = "none";
    Qelm_Multiuser::Instance().Suscribe(OutputGetUserStatus::Id,
                                        {this, &GetAllReadablesPhase::ReceiveStatus});
    Qelm_Multiuser::Instance().Send(OutputGetUserStatus());
}

// Only "active", "ban" and "suspended" settle the matter. With another status, or a reply of
// another type, the status stays "none" and IsStatusKnown runs into its time-out.
void GetAllReadablesPhase::ReceiveStatus(const Qelm_AbstractIncomingTrama& trama) {
    auto& multiuser = Qelm_Multiuser::Instance();
    multiuser.Unsuscribe(trama.TramaID(), {this, &GetAllReadablesPhase::ReceiveStatus});
    const auto* status = trama.As<IncomingGetUserStatus>();
    if (!status || _hasError) return;
    const Report report{status->reportMsg, status->reportType, status->hours};
    if (status->userStatus == "active") {
        GameData::userStatus() = "active";
    } else if (status->userStatus == "ban") {
        // Set before the message is delivered, so that a subscriber who closes the connection in
        // response doesn't cause a LOST_CONNECTION error.
        _isSentAway = true;
        multiuser.DeliverTramaToSuscribers(IncomingBanUser(report));
    } else if (status->userStatus == "suspended") {
        _isSentAway = true;
        multiuser.DeliverTramaToSuscribers(IncomingSuspendUser(report));
    }
}

// Polled by Run. A known status is tested before the time-out, so an answer that has arrived still
// counts after a very long frame. Without one, 30 seconds after AskStatus the phase fails with
// RETREIVING_DATA.
bool GetAllReadablesPhase::IsStatusKnown() {
    if (GameData::userStatus() == "active" || _isSentAway) return true;
    if (Now() >= _lastAnswerAt + TimeOut) SendError(RETREIVING_DATA);
    return _hasError;
}
