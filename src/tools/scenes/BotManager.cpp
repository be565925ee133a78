/*
 * Plays a scripted scene with bots in a room, from an XML file in content/bots. OnCreated reads
 * the file and waits for a room. When one is ready, OnReady adds the bots and starts Play, which
 * carries out the "do" steps one by one. Bots enter, talk and walk through incoming messages
 * delivered locally, as if a server had sent them, while other acts call the avatar directly. The
 * nodes passed around point into _document, so it has to stay loaded as long as the script runs.
 */
#include "tools/scenes/BotManager.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "avatars/AbstractAvatarController.h"
#include "avatars/AvatarsManager.h"
#include "data/GameData.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "engine/animation/Animator.h"
#include "engine/core/ContentPath.h"
#include "engine/core/Log.h"
#include "engine/core/Tween.h"
#include "engine/core/World.h"
#include "protocol/avatar/Actions.h"
#include "protocol/avatar/Walking.h"
#include "protocol/room/RoomUsers.h"
#include "rooms/objects/ObjectsRoomManager.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/RoomSceneManager.h"

#include <sstream>

ENGINE_COMPONENT(BotManager);

// Leads from the bots' own scene into the game.
struct GoToHub : engine::Component {
    void OnStarted() override { world().LoadScene("ZaredoZaded"); }
};
ENGINE_COMPONENT(GoToHub);

using engine::Vec3;
using pugi::xml_node;

// Numbers that are absent stay 0: "4 7" gives (4, 7, 0), and an empty text the origin.
static Vec3 Point(const char* text) {
    Vec3 point(0);
    std::istringstream(text) >> point.x >> point.y >> point.z;
    return point;
}

// Hands the message to the subscribers in this program; nothing is sent.
static void Tell(const Qelm_AbstractIncomingTrama& trama) {
    Qelm_Multiuser::Instance().DeliverTramaToSuscribers(trama);
}

void BotManager::Fields(engine::FieldList& f) {
    f("script", script)("botBaseName", botBaseName);
    f.Optional("_canvas", _canvas);
}

// If the file can't be read, nothing is subscribed, and the component stays idle.
void BotManager::OnCreated() {
    const auto file = engine::ContentPath("bots") / (script + ".xml");
    if (const auto read = _document.load_file(file.c_str()); !read) {
        return engine::LogError(file.string() + ": " + read.description());
    }
    world().SceneLoaded += {this, &BotManager::ChangeColor};
    RoomSceneManager::OnCurrenRoomReady += {this, &BotManager::OnReady};
}

// Changes a colour for everything that wears it, in any room, before the first object is painted.
void BotManager::ChangeColor(const std::string&) {
    const xml_node color = _document.document_element().child("color");
    // The colour is optional in a script, and an id that the catalog doesn't have is passed over.
    auto* row = color ? GameData::colorCatalog().GetItem(color.attribute("id").as_int()) : nullptr;
    if (!row) return;
    row->colorString = color.attribute("value").value();
    // A text that can't be read as a colour leaves the old colour in place.
    row->color = Qelm_Utils::HexToColor(row->colorString).value_or(row->color);
}

void BotManager::OnReady() {
    // Only the first room that becomes ready counts. If it is the wrong kind, the script doesn't
    // wait for another.
    RoomSceneManager::OnCurrenRoomReady -= {this, &BotManager::OnReady};
    const xml_node bots = _document.document_element();
    if (!IsItsRoom()) return;
    // Without the attribute, the -1 hides all panels.
    ShowCanvas(bots.attribute("canvas").as_int(-1));
    // All bots enter before the first step, so that every step can refer to any of them.
    for (const xml_node bot : bots.children("bot")) {
        AddUser(bot);
    }
    StartRoutine(Play());
}

// Compares the room that the script names with the current one. "any" fits every room, while a
// name that isn't in the table is logged and fits none.
bool BotManager::IsItsRoom() const {
    static constexpr std::pair<std::string_view, bool (*)()> Kinds[] = {
        {"disco", CurrentRoom::IsDiscoRoom}, {"fantasy", CurrentRoom::IsFantasyRoom},
        {"forest", CurrentRoom::IsForest},   {"park", CurrentRoom::IsPark},
        {"pink", CurrentRoom::IsPinkRoom},   {"any", [] { return true; }}};
    const std::string_view wanted = _document.document_element().attribute("room").value();
    for (const auto& [name, isIt] : Kinds) {
        if (name == wanted) return isIt();
    }
    engine::LogError("bots/" + script + ".xml: no room \"" + std::string(wanted) + "\"");
    return false;
}

// A "bot" number is joined to the base name, just as AddUser forms the ids: with the base "Bot",
// number 3 is "Bot3". Otherwise "user" is taken as a full id, which can also name somebody who
// isn't a bot. With neither, the id is empty.
std::string BotManager::IdOf(xml_node node) const {
    const auto number = node.attribute("bot");
    return number ? botBaseName + number.value() : node.attribute("user").value();
}

// Makes up the data that a user brings when entering. The script may give a grid cell, a position
// outside, or both; whatever it leaves out becomes 0.
void BotManager::AddUser(xml_node bot) {
    EnteredUser entered;
    AvatarData& avatar = entered.avatarData;
    UserInformation& user = avatar.userInformation;
    user.userId = user.userName = botBaseName + bot.attribute("number").value();
    user.providerType = ProviderType::EMAIL;
    user.userRaceType = bot.attribute("race").as_int();
    user.userRaceIndex = bot.attribute("index").as_int();
    user.skin = GetDefaultSkin();
    user.disableTrades = true;
    const Vec3 cell = Point(bot.attribute("cell").value());
    avatar.gridx = int(cell.x);
    avatar.gridy = int(cell.y);
    avatar.gridz = int(cell.z);
    avatar.orientation = bot.attribute("turn").as_int();
    avatar.positionOutside = Point(bot.attribute("at").value());
    Tell(IncomingUserEnterRoom(entered));
}

engine::Routine BotManager::Play() {
    for (const xml_node step : _document.document_element().children("do")) {
        // Counted from the previous step, not from the start: steps with 2 and then 3 run after 2
        // and 5 seconds. Steps without a delay follow at once.
        const float after = step.attribute("after").as_float();
        if (after > 0) co_await engine::Seconds(after);
        // Has to be asked after each wait, because the room can disappear during it and Do uses it
        // unchecked.
        if (!CurrentRoom::Instance()) co_return; // the player has gone
        Do(step);
    }
}

// One step can do several things. Canvas and removal come first and need no avatar. A camera step
// ends there, because its bot tells where to look, not who acts. An avatar that isn't in the room
// is passed over quietly.
void BotManager::Do(xml_node step) {
    const CurrentRoom& room = *CurrentRoom::Instance();
    if (const auto canvas = step.attribute("canvas")) ShowCanvas(canvas.as_int());
    if (const auto id = step.attribute("remove"))
        room.objectsRoomManager()->RemoveObject(id.value());
    if (step.attribute("camera") || step.attribute("follow")) return MoveCamera(step);
    const std::string id = IdOf(step);
    if (auto* avatar = id.empty() ? nullptr : room.avatarsManager()->GetAvatar(id)) {
        DoWith(*avatar, step);
    }
}

// The attributes act in the order of this code, whatever their order in the file. It is their
// presence that is tested, not their value, so animation="0" works as well.
void BotManager::DoWith(AbstractAvatarController& avatar, xml_node step) {
    const std::string& id = avatar.userId();
    if (step.attribute("idle")) avatar.SetStateIdle();
    if (const auto animation = step.attribute("animation"))
        avatar.SetStateAnimation(animation.as_int());
    if (const auto seat = step.attribute("seat")) avatar.SetSeat(seat.as_int());
    if (const auto trigger = step.attribute("trigger"))
        avatar.GetAnimator()->SetTrigger(trigger.value());
    if (const auto emoji = step.attribute("emoji"))
        Tell(IncomingUserSetEmoji({id, emoji.as_int()}));
    if (const auto line = step.attribute("say")) Tell(IncomingUserOpenChat({id, line.value()}));
    // Moves the bot without asking the server, which doesn't know him and wouldn't let him walk.
    if (const auto walk = step.attribute("walk")) {
        const Vec3 to = Point(walk.value());
        Tell(IncomingWalkOutside({id, to.x, to.y, to.z}));
    }
}

// Moves the camera to a place or near a bot, or lets it follow a bot or a moving point.
void BotManager::MoveCamera(xml_node step) {
    CurrentRoom& room = *CurrentRoom::Instance();
    auto* avatar = room.avatarsManager()->GetAvatar(IdOf(step));
    if (const auto place = step.attribute("camera")) {
        // The place is an offset from the bot if one is named, and otherwise a point in the world.
        // "0 2 -3" near a bot at (5, 0, 5) gives (5, 2, 2).
        const Vec3 from = avatar ? avatar->object().position() : Vec3(0);
        return room.AlignCameraToPosition(from + Point(place.value()), {});
    }
    if (avatar) return room.StartFollowObject(avatar->object());
    const Vec3 place = Point(step.attribute("follow").value());
    // Moving smoothly needs a target from an earlier step. The first point therefore takes effect
    // at once, even with "seconds".
    if (const float seconds = step.attribute("seconds").as_float(); seconds > 0 && _target) {
        engine::MoveInWorldTo(*_target, place, seconds);
        return;
    }
    _target = &room.object().AddChild("tagetCamera");
    _target->SetPosition(place);
    room.StartFollowObject(*_target);
}

// Hides every panel before it shows one, so that at most one is visible. An index out of range,
// such as -1, leaves them all hidden.
void BotManager::ShowCanvas(int index) {
    if (!_canvas) return;
    for (const auto& panel : _canvas->children()) {
        panel->SetActive(false);
    }
    if (index >= 0 && index < int(_canvas->children().size()))
        _canvas->child(index)->SetActive(true);
}
