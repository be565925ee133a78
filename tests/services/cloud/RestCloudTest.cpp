/*
 * Runs a RestCloud against a small web server inside the test program and checks what it sends,
 * what it makes of each answer and what it keeps on disk. A test first plans the answers, then
 * makes a call and steps the world until the completion has run, and last looks at the result and
 * at the requests. Answers are used up in the order planned, so a plan must name them in the order
 * in which the cloud will ask. A second Start on the same file stands for the next run of the
 * game.
 */
#include "services/cloud/RestCloud.h"

#include "engine/core/World.h"
#include "support/FullDisk.h"
#include "support/LogCapture.h"
#include "support/OwnFolder.h"

#include <asio.hpp>
#include <gmock/gmock.h>

#include <chrono>
#include <fstream>
#include <mutex>
#include <thread>

using namespace services;
using asio::ip::tcp;

namespace {

// Answers one request after the other as the test has planned, and keeps what was asked.
class PlayedWeb {
public:
    PlayedWeb() : _thread([this] { Serve(); }) {}
    ~PlayedWeb() {
        // Must be set before the connection below, which only wakes Serve from its blocking
        // accept. Serve then sees the flag and returns, and join can end.
        _ends = true;
        asio::error_code ignored;
        tcp::socket(_network).connect(_acceptor.local_endpoint(), ignored);
        _thread.join();
    }

    std::string address() const {
        return "http://127.0.0.1:" + std::to_string(_acceptor.local_endpoint().port());
    }
    void Plan(int status, std::string body) {
        const std::lock_guard lock(_mutex);
        _planned.emplace_back(status, std::move(body));
    }
    // Hands over the list and leaves it empty, so each call tells only what was asked since the
    // call before.
    std::vector<std::string> Asked() {
        const std::lock_guard lock(_mutex);
        return std::exchange(_asked, {});
    }

private:
    // Serves one connection at a time on its own thread. The socket closes at the end of each
    // round, which is also how a client learns that no answer will come.
    void Serve() {
        while (true) {
            tcp::socket client = _acceptor.accept();
            if (_ends) return;
            asio::streambuf buffer;
            asio::read_until(client, buffer, "\r\n\r\n");
            const std::string head(asio::buffers_begin(buffer.data()),
                                   asio::buffers_end(buffer.data()));
            const std::size_t end = head.find("\r\n\r\n") + 4;
            const std::size_t length = head.find("Content-Length: ");
            // 16 is the length of "Content-Length: ". A request without that header counts as
            // having no body.
            const std::size_t size = length == head.npos ? 0 : std::stoul(head.substr(length + 16));
            asio::error_code ignored;
            // read_until may already have taken part of the body along with the head, so only the
            // rest is read. With a head of 100 bytes, a body of 26 and 110 bytes in the buffer, 16
            // are still to come; asking for all 26 would wait for bytes that nobody sends.
            if (end + size > buffer.size()) {
                asio::read(client, buffer, asio::transfer_exactly(end + size - buffer.size()),
                           ignored);
            }
            const std::string whole(asio::buffers_begin(buffer.data()),
                                    asio::buffers_end(buffer.data()));
            // The request is kept as method, path and body, without version and headers: "POST
            // /in:signUp?key=key {...}".
            asio::write(client,
                        asio::buffer(
                            Answer(whole.substr(0, whole.find(" HTTP")) + " " + whole.substr(end))),
                        ignored);
        }
    }

    std::string Answer(std::string request) {
        const std::lock_guard lock(_mutex);
        _asked.push_back(std::move(request));
        // Without a plan nothing is written and the connection just closes. The request has been
        // noted all the same.
        if (_planned.empty()) return "";
        const auto [status, body] = _planned.front();
        _planned.erase(_planned.begin());
        return "HTTP/1.1 " + std::to_string(status) +
               " -\r\nContent-Length: " + std::to_string(body.size()) +
               "\r\nConnection: close\r\n\r\n" + body;
    }

    asio::io_context _network;
    // Port 0 lets the system pick a free one, so tests can run side by side; address() asks the
    // acceptor which it was.
    tcp::acceptor _acceptor{_network, {asio::ip::address_v4::loopback(), 0}};
    std::mutex _mutex;
    std::vector<std::pair<int, std::string>> _planned;
    std::vector<std::string> _asked;
    std::atomic<bool> _ends = false;
    // Declared last, because Serve starts at once and uses all the members above, which must exist
    // by then.
    std::thread _thread;
};

constexpr const char* Ana =
    R"({"localId": "ana", "idToken": "pass", "refreshToken": "again", "expiresIn": "3600"})";

class RestCloudTest : public testing::Test {
protected:
    // Each call builds a new cloud on the same file and the same server. What it knows of a user
    // before any sign-in can only come from the disk.
    std::unique_ptr<RestCloud> Start() {
        return std::make_unique<RestCloud>(
            RestCloud::Options{.apiKey = "key",
                               .databaseUrl = web.address() + "/",
                               .file = file,
                               .signInUrl = web.address() + "/in:",
                               .tokenUrl = web.address() + "/token"});
    }

    // Turns a call with a completion into one that returns its result. It sleeps and steps the
    // world up to 2000 times, at least two seconds in all, and then gives up with code -1, so a
    // completion that never runs fails the test instead of hanging it.
    template<class T>
    Result<T> Ended(const std::function<void(Completion<T>)>& call) {
        std::optional<Result<T>> ended;
        call({&owner, [&](const Result<T>& result) { ended = result; }});
        for (int i = 0; i < 2000 && !ended; ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            world.Step(0);
        }
        return ended.value_or(Result<T>::Failed({-1, "did not end"}));
    }
    Result<User> SignIn(RestCloud& cloud) {
        return Ended<User>([&](auto done) { cloud.authentication().SignInAnonymously(done); });
    }
    bool Writes(RestCloud& cloud) {
        return Ended<Done>([&](auto done) {
                   cloud.database().Update("users", {{"a", "1"}}, done);
               })
            .isOk();
    }

    engine::World world;
    struct : engine::Trackable {
    } owner;
    PlayedWeb web;
    const OwnFolder folder;
    const std::filesystem::path file = folder / "account.json";
};

} // namespace

TEST_F(RestCloudTest, WritesAsTheUserWhoStaysSignedIn) {
    web.Plan(200, Ana);
    // The cloud is a temporary and gone after this line, so the checks that follow depend on what
    // it has saved.
    EXPECT_EQ(SignIn(*Start()).value.userId, "ana");
    EXPECT_EQ(std::filesystem::status(file).permissions(),
              std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
    EXPECT_THAT(web.Asked(),
                testing::ElementsAre(R"(POST /in:signUp?key=key {"returnSecureToken":true})"));

    {
        const LogCapture log;
        std::ofstream(file) << "damaged";
        // The main file is unreadable now, so the user must come from a second copy that was saved
        // with it.
        EXPECT_EQ(Start()->authentication().CurrentUser().userId, "ana") << "as the copy says";
    }
    auto cloud = Start(); // the next run
    EXPECT_EQ(cloud->authentication().CurrentUser().userId, "ana");
    // The new run has to fetch a fresh token before it can write, so the token's answer is planned
    // ahead of the write's.
    web.Plan(200, R"({"id_token": "new pass", "refresh_token": "again", "expires_in": "3600"})");
    web.Plan(200, "{}");
    const auto written = Ended<Done>([&](auto done) {
        cloud->database().Update(
            "users/a b/", {{"os", "\"x\""}, {"time", std::string(Database::ServerTime)}}, done);
    });
    EXPECT_TRUE(written.isOk());
    // The path loses its last slash and has its space escaped, as has the token. Values are JSON
    // already and go in as they are: "\"x\"" becomes "x", and the server time keeps even its inner
    // space.
    EXPECT_EQ(web.Asked().back(), "PATCH /users/a%20b.json?auth=new%20pass "
                                  R"({"os":"x","time":{".sv": "timestamp"}})");

    using Children = std::map<std::string, std::string>;
    // The second child is 300 arrays deep, 600 characters of valid JSON. Reading it must neither
    // fail nor cost the first child.
    web.Plan(200, R"({"1": {"name": "Chair"}, "2": )" + std::string(300, '[') +
                      std::string(300, ']') + "}");
    const auto read =
        Ended<Children>([&](auto done) { cloud->database().Read("objects", done); }).value;
    EXPECT_EQ(read.at("1"), R"({"name":"Chair"})");
    EXPECT_LT(read.at("2").size(), 300u) << "what goes too deep ends there";

    cloud->authentication().SignOut();
    EXPECT_FALSE(cloud->authentication().CurrentUser());
    // The old cloud goes first, so that the next one finds only what signing out has left on the
    // disk.
    cloud.reset();
    EXPECT_FALSE(Start()->authentication().CurrentUser()) << "nor in the next run";
}

TEST_F(RestCloudTest, KnowsHimAsSoonAsHisFileCanBeOpened) {
    const LogCapture log;
    web.Plan(200, Ana);
    EXPECT_TRUE(SignIn(*Start()).isOk());
    const auto elsewhere = folder / "elsewhere";
    std::filesystem::rename(file, elsewhere);
    // A link to itself fails to open whatever the rights of the user, where taking away
    // permissions would not stop root.
    std::filesystem::create_symlink(file, file); // not even root can open it
    auto cloud = Start();
    EXPECT_EQ(cloud->OpenStorage(), StorageState::Locked);
    // Renaming replaces the link itself and does not follow it. The same cloud object must then
    // find the account, without a restart.
    std::filesystem::rename(elsewhere, file);
    EXPECT_EQ(cloud->OpenStorage(), StorageState::Kept);
    EXPECT_EQ(cloud->authentication().CurrentUser().userId, "ana");
    web.Plan(200, Ana);
    EXPECT_TRUE(SignIn(*cloud).isOk());
}

// A guest has no other way back to his home than the account on his device.
TEST_F(RestCloudTest, AGuestWithoutRoomOnHisDeviceIsToldAndKeepsHisAccount) {
    const LogCapture log;
    auto cloud = Start();
    web.Plan(200, Ana);
    {
        const FullDisk full;
        EXPECT_FALSE(SignIn(*cloud).isOk());
        EXPECT_EQ(cloud->OpenStorage(), StorageState::Full);
    }
    // Only one sign-in was planned, so the account that is kept here must be the one the cloud
    // held on to while the disk was full.
    EXPECT_EQ(cloud->OpenStorage(), StorageState::Kept);
    EXPECT_EQ(cloud->authentication().CurrentUser().userId, "ana");
    EXPECT_EQ(Start()->authentication().CurrentUser().userId, "ana") << "at the next start, too";
}

TEST_F(RestCloudTest, ADamagedAccountIsToldOnceEvenIfNobodySignsIn) {
    const LogCapture log;
    std::ofstream(file) << "damaged";
    // Here no good copy exists, unlike after a sign-in. The two calls use separate clouds, so the
    // first must change what is on the disk for the second to say Kept.
    EXPECT_EQ(Start()->OpenStorage(), StorageState::Lost);
    EXPECT_EQ(Start()->OpenStorage(), StorageState::Kept);
}

// The clock was ahead, and has been set right: a token seems to live for longer than it does.
TEST_F(RestCloudTest, RenewsARefusedTokenOnce) {
    const LogCapture log;
    auto cloud = Start();
    web.Plan(200, Ana);
    SignIn(*cloud);
    constexpr const char* Token = R"({"id_token": "new", "refresh_token": "again"})";
    // The status answers the second attempt to write. Each round asks three times: a write that is
    // refused, a renewal, a write again. With 401 the second refusal is final, and it must not
    // sign the user out.
    const std::pair<int, bool> cases[] = {{200, true}, {401, false}};
    for (const auto& [status, isWritten] : cases) {
        // Drops the requests of the sign-in or of the round before, so that the count below is
        // this round's alone.
        web.Asked();
        web.Plan(401, R"({"error": "Auth token is expired"})");
        web.Plan(200, Token);
        web.Plan(status, "{}");
        EXPECT_EQ(Writes(*cloud), isWritten);
        EXPECT_THAT(web.Asked(), testing::SizeIs(3));
        EXPECT_EQ(cloud->authentication().CurrentUser().userId, "ana");
    }
}

TEST_F(RestCloudTest, TellsWhatIsWrong) {
    const LogCapture log;
    auto cloud = Start();
    // The error may be an object with a message or a plain text, and a code may have words after
    // it, as in "INVALID_PASSWORD : no". An unknown error has no code but keeps its text.
    const std::pair<const char*, std::optional<int>> cases[] = {
        {R"({"error": {"message": "EMAIL_NOT_FOUND"}})", Authentication::UserNotFound},
        {R"({"error": {"message": "INVALID_PASSWORD : no"}})", Authentication::WrongPassword},
        {R"({"error": {"message": "TOO_MANY_ATTEMPTS"}})", std::nullopt},
        {R"({"error": "Permission denied"})", std::nullopt},
        {"<html>", std::nullopt},
    };
    for (const auto& [body, code] : cases) {
        web.Plan(400, body);
        const auto result = SignIn(*cloud);
        EXPECT_FALSE(result.isOk());
        EXPECT_EQ(result.error.serviceCode, code) << body;
        // Only the body that is not JSON begins with '<', and only there is the bare status the
        // message.
        EXPECT_EQ(result.error.message == "status 400", body[0] == '<') << "else in its own words";
        EXPECT_TRUE(log.Has(result.error.message)) << "for who has set up the cloud";
    }
    // A status of 200 is not enough: an answer that cannot be parsed, or that names a user without
    // his tokens, must not sign anybody in.
    for (const char* half : {"not JSON", R"({"localId": "bob"})"}) {
        web.Plan(200, half);
        EXPECT_FALSE(SignIn(*cloud).isOk());
    }
    EXPECT_FALSE(SignIn(*cloud).isOk()); // the service hangs up
    EXPECT_FALSE(cloud->authentication().CurrentUser());
}

// The game must not try for ever to sign in with an account that no longer exists.
TEST_F(RestCloudTest, ForgetsAUserWhomTheServiceHasDeleted) {
    const LogCapture log;
    web.Plan(200, Ana);
    SignIn(*Start());
    // A new cloud holds no token yet, so the write asks for one first and the refusals below
    // answer that request.
    auto cloud = Start();
    web.Plan(400, R"({"error": {"message": "API key not valid."}})");
    EXPECT_FALSE(Writes(*cloud));
    EXPECT_EQ(cloud->authentication().CurrentUser().userId, "ana") << "a wrong setting";
    web.Plan(400, R"({"error": {"message": "USER_NOT_FOUND"}})");
    // Anything asked after the renewal is refused too, so the write cannot succeed by another way.
    web.Plan(401, "{}");
    EXPECT_FALSE(Writes(*cloud));
    EXPECT_FALSE(cloud->authentication().CurrentUser());
}
