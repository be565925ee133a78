/*
 * Drives Facebook's kit from buttons and shows the answers in the log, a label, a picture and a
 * list of friends. Initialize also loads two models and sets up Firebase, and activates the app
 * once the kit is ready. FBLogin goes on through AuthCallBack and SetInit to request the name and
 * picture; after SignInWithFacebook, SetInit has to be pressed for that. Requests return at once,
 * and their answers arrive in the callbacks given with them. Logging out is a routine that clears
 * name and picture when the kit no longer counts the player as logged in.
 */
#include "Scripts/Qelm_Framework/Qelm_Loader.h"
#include "business/FirebaseInitialize.h"
#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/render/ImageFile.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "services/signin/SignInKits.h"
#include "tools/scenes/ActionButtons.h"

#include <nlohmann/json.hpp>

using engine::Log;
using engine::LogError;
using services::FacebookLogin;
using services::Result;

namespace {

// The pointer isn't checked, so the kit has to be there before a button is pressed.
FacebookLogin& Kit() {
    return *services::SignInKits::Get().facebook;
}

// A button for each thing that Facebook's SDK can do. Beside them are two models from the loader.
class TestFacebookLogin : public engine::Component, public IReceiveLoadedItem {
public:
    void Fields(engine::FieldList& f) override {
        f("_buttons", _buttons)("FB_userName", FB_userName)("FB_useerDp", FB_useerDp);
        f("friendTextTemplate", friendTextTemplate)("GetFriendsPos", GetFriendsPos);
        f("address", _link.address)("title", _link.title)("description", _link.description);
    }

    // Puts the models in a row as they come.
    void ReceiveLoadedItem(Qelm_LoaderAbstractItem& item) override {
        Log((item.hasSucceeded() ? "BOY SUCCEED " : "BOY FAILED ") + item.id());
        // A failed model takes no place, because x moves on only after one was placed. The first
        // to arrive stands at 0 and the next at 1, whichever was requested first.
        if (!item.hasSucceeded()) return;
        Qelm_Loader::Instance().GetModel(item.id(), &object())->SetPosition({x, 0, 0});
        x += 1;
    }

protected:
    void OnStarted() override {
        using Self = TestFacebookLogin;
        AddButtons(*_buttons,
                   {{"Initialize", {this, &Self::Initialize}},
                    {"SetInit", {this, &Self::SetInit}},
                    {"SignInWithFacebook", {this, &Self::SignInWithFacebook}},
                    {"FBLogin", {this, &Self::FBLogin}},
                    {"GetFriendsPlayingThisGame", {this, &Self::GetFriendsPlayingThisGame}},
                    {"FacebookSharefeed", {this, &Self::FacebookSharefeed}},
                    {"CallLogout", {this, &Self::CallLogout}}});
    }

private:
    using Answers = std::map<std::string, std::string>;

    // --- The kit ---
    void Initialize() {
        for (const char* model : {"Boy_A_19", "Piano"}) {
            // Subscribes before loading, so that an answer that comes at once isn't missed.
            Qelm_Loader::Instance().Suscribe(this, model);
            Qelm_Loader::Instance().LoadItem<Qelm_LoaderItemModel>(model);
        }
        FirebaseInitialize::Initialize(false);
        Kit().graphVersion = "v13.0";
        // Once the kit is ready, a further press only activates the app. It returns before
        // OnGameShown would be subscribed a second time.
        if (Kit().isInitialized()) {
            Log("FB 04");
            return Kit().ActivateApp();
        }
        Log("FB 01");
        // Subscribed before the kit starts, so that an event raised while it initializes is heard
        // too.
        Kit().GameShown += {this, &TestFacebookLogin::OnGameShown};
        Kit().Initialize({this, &TestFacebookLogin::OnInitialized});
    }
    // The result is ignored: the kit's own state decides whether the app can be activated.
    void OnInitialized(const Result<services::Done>&) {
        Log("FB 02");
        if (!Kit().isInitialized()) return LogError("Couldn't initialize");
        Log("FB 03");
        Kit().ActivateApp();
    }
    // A time scale of 0 halts the world's time while the game is hidden. Coming back sets it to 1,
    // whatever it was before.
    void OnGameShown(bool isGameShown) { world().timeScale = isGameShown ? 1 : 0; }

    // --- Signing in and out ---
    void SignInWithFacebook() {
        Log("SignInWithFacebook 001");
        const auto answered = [](const Result<bool>& result) {
            Log("SignInWithFacebook 002");
            if (result.state == Result<bool>::State::Failed) {
                Log("SignInWithFacebook ERRROE " + result.error.message);
            }
            // Asks the kit for the login state and doesn't rely on the value in the result.
            Log(Kit().isLoggedIn() ? "SignInWithFacebook 003" : "User cancelled login");
        };
        Kit().LogIn({"email", "user_birthday", "user_friends", "public_profile"}, {this, answered});
    }
    void FBLogin() {
        Kit().LogIn({"public_profile", "user_friends"}, {this, &TestFacebookLogin::AuthCallBack});
    }
    void AuthCallBack(const Result<bool>& result) {
        Log("AuthCallBack 000");
        // Every state but Failed goes on to SetInit. That asks the kit itself, so an answer that
        // leaves nobody logged in requests no profile.
        if (result.state == Result<bool>::State::Failed) {
            return Log("AuthCallBack 001 " + result.error.message);
        }
        Log("AuthCallBack 0020");
        SetInit();
    }
    // Reached from its own button and at the end of a login by FBLogin. It requests the profile
    // only for somebody who is logged in.
    void SetInit() {
        Log(Kit().isLoggedIn() ? "Facebook is Login!" : "Facebook is not Logged in!");
        if (Kit().isLoggedIn()) DealWithFbMenus();
    }
    void CallLogout() { StartRoutine(FBLogout()); }
    engine::Routine FBLogout() {
        Kit().LogOut();
        // Looks again once a frame, so the game runs on while the kit logs out. If nobody is
        // logged in any more, the loop is skipped and the display is cleared at once.
        while (Kit().isLoggedIn()) {
            Log("Logging Out");
            co_await engine::NextFrame();
        }
        Log("Logout Successful");
        FB_useerDp->SetSprite(engine::SpriteRef());
        FB_userName->SetText("");
    }

    // --- Who it is ---
    void DealWithFbMenus() {
        // The two requests don't depend on each other. Either may be answered first, since each
        // callback fills its own part of the display.
        Kit().GraphGet("/me?fields=first_name", {this, &TestFacebookLogin::DisplayUsername});
        Kit().GraphGet("/me/picture?type=square&height=128&width=128",
                       {this, &TestFacebookLogin::DisplayProfilePic});
    }
    void DisplayUsername(const Result<Answers>& result) {
        if (!result.isOk()) return Log(result.error.message);
        // An answer without a first name empties the label.
        const auto found = result.value.find("first_name");
        const std::string name = found == result.value.end() ? "" : found->second;
        FB_userName->SetPlainText(name);
        Log(name);
    }
    void DisplayProfilePic(const Result<Answers>& result) {
        const auto found = result.value.find("picture");
        // The picture's presence is the test for success here; without it the message of the error
        // is logged and the old picture stays.
        if (found == result.value.end()) return Log(result.error.message);
        // The string serves as a container of raw bytes. The size is passed along because image
        // data may contain zeros, at which a C string would end.
        const auto* bytes = reinterpret_cast<const std::uint8_t*>(found->second.data());
        auto picture = engine::DecodeImage({bytes, found->second.size()}, "the profile's picture");
        // Data that can't be decoded leave the picture as it was.
        if (!picture) return;
        Log("Profile Pic");
        FB_useerDp->SetSprite(
            engine::Sprite::Of(std::make_shared<engine::Texture>(std::move(*picture))));
    }
    void GetFriendsPlayingThisGame() {
        Kit().GraphGet("/me/friends", {this, &TestFacebookLogin::ShowFriends});
    }
    void ShowFriends(const Result<Answers>& result) {
        const auto found = result.value.find("data");
        const std::string raw = found == result.value.end() ? "" : found->second;
        Log("the raw" + raw);
        // With exceptions turned off, the parser returns a discarded value for text that isn't
        // JSON. The empty text of a missing answer ends that way too, and the test for an array
        // below catches both.
        const auto friends = nlohmann::json::parse(raw, nullptr, false);
        if (!friends.is_array()) return;
        for (const auto& each : friends) {
            // Each friend gets a copy of the template below GetFriendsPos. An entry without a name
            // shows an empty text.
            auto& text = engine::Clone(*friendTextTemplate, GetFriendsPos);
            text.GetComponent<engine::Label>()->SetPlainText(each.value("name", ""));
        }
    }

    // --- Telling others ---
    void FacebookSharefeed() { Kit().Share(_link, {this, &TestFacebookLogin::ShareCallback}); }
    void ShareCallback(const Result<std::string>& result) {
        Log("ShareCallback");
        SpentCoins(2, "sharelink");
        if (!result.isOk()) return LogError(result.error.message);
        Log(result.value);
    }
    static void SpentCoins(int coins, const std::string& item) {
        // Facebook adds up events by _valueToSum, so the amount goes there, as a float, and the
        // item goes beside it as the content's id.
        Kit().LogAppEvent("fb_mobile_spent_credits",
                          {{"_valueToSum", float(coins)}, {"fb_content_id", item}});
    }

    engine::Ref<engine::SceneObject> _buttons, friendTextTemplate, GetFriendsPos;
    engine::Ref<engine::Label> FB_userName;
    engine::Ref<engine::Picture> FB_useerDp;
    // Filled by Fields from address, title and description, so the scene determines what is
    // shared.
    FacebookLogin::Link _link;
    // Grows by 1 with each placed model and is never set back.
    float x = 0; // where the next model is put
};
ENGINE_COMPONENT(TestFacebookLogin);

} // namespace
