/*
 * Serves a world to clients over TCP. The work is done on one thread, inside Run: a timer steps
 * the world, the acceptor makes a Line for each connection, and each Line cuts what it reads into
 * messages, hands them to the world and queues the answers for writing. Lines from the same
 * address share a Machine, which limits their requests and registrations. Answers that are the
 * same for everybody are kept encoded and sent again without asking the world. Stopping closes the
 * acceptor first, then says goodbye to each Line; Run returns when the last one has ended.
 */
#include "server/OuterDoor.h"

#include "server/Pace.h"
#include "server/Seasons.h"
#include "services/gameserver/Codec.h"
#include "services/gameserver/DataValue.h"
#include "services/gameserver/Envelope.h"

#include <algorithm>
#include <array>
#include <asio.hpp>
#include <csignal>
#include <ctime>
#include <deque>
#include <netinet/tcp.h>

using asio::ip::tcp;
using services::Bytes;
using services::DataObject;
using services::Envelope;
using services::ShortText;
using namespace std::chrono_literals;

namespace {

// Limits for one client.
constexpr std::size_t LargestMessage = 64 * 1024; // bytes, even after decompression
constexpr std::size_t MostUnread = 8'000'000;     // bytes that wait for a client who doesn't read
constexpr auto TimeToLogIn = 60s, TimeToLeave = 5s;

// Limits for all clients of one machine together.
constexpr double RequestsPerSecond = 100;  // further requests wait in the socket
constexpr double TimeOfARequest = 0.0005;  // CPU seconds; a longer request counts as several
constexpr int NewPlayersInTenMinutes = 30; // enough for a school class at once

constexpr std::size_t MostConnections = 300;
constexpr auto StepTime = 20ms;

constexpr int CompressAbove = 1024, LargestAnswer = 1'000'000; // clients get both when they connect

// CPU time of this thread, in seconds.
double TimeWorked() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

std::int64_t Now() {
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

Bytes Frame(Envelope::Controller controller, Envelope::Action action, DataObject payload) {
    return services::EncodeFrame(Envelope::Wrap(controller, action, std::move(payload)),
                                 CompressAbove);
}

class Machine {
public:
    bool MayAsk() {
        const auto now = std::chrono::steady_clock::now();
        // The allowance grows by 100 a second up to 100: 50 ms after being at 0 it is 5. The
        // exchange also records this moment, which HasRested uses.
        const std::chrono::duration<double> passed = now - std::exchange(_countedAt, now);
        _allowance = std::min(RequestsPerSecond, _allowance + passed.count() * RequestsPerSecond);
        return _allowance >= 1;
    }
    // A request costs at least 1; one that takes 0.1 s costs 200. The allowance may fall below
    // zero: from 100 it drops to -100, and needs 1.01 s to get back to 1.
    void HasAsked(double seconds) { _allowance -= std::max(1.0, seconds / TimeOfARequest); }

    bool MayRegister(std::int64_t now) {
        return _newPlayers.Allows(NewPlayersInTenMinutes, 600'000, now);
    }

    // Whether the machine has been quiet for so long that it can be forgotten.
    bool HasRested() const { return std::chrono::steady_clock::now() - _countedAt > 10min; }

private:
    double _allowance = RequestsPerSecond;
    std::chrono::steady_clock::time_point _countedAt = std::chrono::steady_clock::now();
    Pace _newPlayers;
};

} // namespace

// What the door and its lines share. `network` is declared first because the acceptor, the timer,
// the signals and the lines' sockets use it, so it must be destroyed last.
struct OuterDoor::Side {
    Side(WorldServer& world, const std::string& address, int port);

    void Accept();
    void MakeRoom();
    void Step();
    void End();
    std::shared_ptr<const Bytes> Answer(const std::string& command, const DataObject& out,
                                        std::optional<int> room);
    std::shared_ptr<const Bytes> Kept(const std::string& command); // null: the world has to answer

    WorldServer& world;
    asio::io_context network{1};
    tcp::acceptor acceptor{network};
    asio::steady_timer step{network};
    asio::signal_set signals{network};
    std::vector<std::shared_ptr<Line>> lines; // oldest first

    // Catalogs are the same for everybody, so each is encoded only once a season.
    struct Catalog {
        std::vector<SeasonalEventId> season;
        std::shared_ptr<const Bytes> bytes;
    };
    std::map<std::string, Catalog> catalogs;

    std::shared_ptr<Machine> MachineAt(const asio::ip::address& address);
    std::map<asio::ip::address, std::shared_ptr<Machine>> machines;
    std::size_t manyMachines = MostConnections;
};

// The connection to one client. Its pending operations keep it alive.
class OuterDoor::Line final : public WorldLine, public std::enable_shared_from_this<Line> {
public:
    // Address reads _socket, so _socket has to be declared before _machine. Begin is a separate
    // call because shared_from_this works only once a shared_ptr owns the line.
    Line(Side& side, tcp::socket socket)
        : _side(side), _socket(std::move(socket)), _machine(side.MachineAt(Address())) {
        _frames.SetBodyLimit(LargestMessage);
    }

    void Begin() {
        asio::error_code ignored;
        _socket.set_option(tcp::no_delay(true), ignored);
        // Players may be silent for hours, so the system detects lost connections: with probes or,
        // while data is being sent, by a missing acknowledgement.
        _socket.set_option(asio::socket_base::keep_alive(true), ignored);
        using asio::detail::socket_option::integer;
        // After 10 silent seconds a probe goes out every 5 seconds. TCP_USER_TIMEOUT makes the
        // system give up after about 30 seconds without an answer, whatever the number of probes.
        _socket.set_option(integer<IPPROTO_TCP, TCP_KEEPIDLE>(10), ignored); // seconds
        _socket.set_option(integer<IPPROTO_TCP, TCP_KEEPINTVL>(5), ignored);
        _socket.set_option(integer<IPPROTO_TCP, TCP_USER_TIMEOUT>(30'000), ignored); // milliseconds
        // Welcome cancels this; a refused login doesn't, so all attempts to log in share the same
        // 60 seconds.
        EndAfter(TimeToLogIn);
        Read();
    }

    // Cuts the connection at once. `Close` tells the client first.
    void End() {
        if (std::exchange(_ended, true)) return;
        asio::error_code ignored;
        _socket.close(ignored);
        _deadline.cancel();
        _pause.cancel();
        _side.world.Leave(*this);
        std::erase(_side.lines, shared_from_this());
    }

    void Close(Reason reason) override {
        if (_closing) return;
        // Before _closing is set, because Write drops frames afterwards.
        Write(Frame(Envelope::System, Envelope::Disconnection,
                    DataObject{}.Put("dr", {std::int8_t(reason)})));
        _closing = true;
        EndAfter(TimeToLeave); // in case the client never reads the message
    }

private:
    asio::ip::address Address() const {
        asio::error_code gone;
        return _socket.remote_endpoint(gone).address();
    }

    // --- What the client says ---

    void Read() {
        // At most one read is pending: the next one starts when Handle finds no complete message
        // left. Until then, further bytes from the client wait in the socket.
        _socket.async_read_some(
            asio::buffer(_chunk),
            [self = shared_from_this()](const asio::error_code& error, std::size_t count) {
                if (self->_ended) return;
                if (error) return self->End();
                self->_frames.Add(std::span(self->_chunk).first(count));
                self->Handle();
            });
    }

    void Handle() {
        try {
            while (!_ended && !_closing) {
                // Asked before Next, so that a client over the limit costs no decoding. Pause
                // starts no read, and comes back after 50 ms to what _frames still holds.
                if (!_machine->MayAsk()) return Pause();
                // Taken before Next, so that decoding is charged too, and not only the world's
                // work. An incomplete message is not charged.
                const double began = TimeWorked();
                const auto message = _frames.Next();
                if (!message) return Read();
                Handle(Envelope::Open(*message));
                _machine->HasAsked(TimeWorked() - began);
            }
        } catch (const std::exception&) { // not our protocol
            // Reached by any std::exception from decoding, opening or handling a message; it costs
            // only this client the connection.
            End();
        }
    }

    void Pause() {
        _pause.expires_after(50ms);
        _pause.async_wait([self = shared_from_this()](const asio::error_code& error) {
            if (!error) self->Handle();
        });
    }

    void Handle(const Envelope& message) {
        WorldServer& world = _side.world;
        const DataObject& payload = message.payload;
        const DataObject* found = payload.GetObject("p");
        const DataObject in = found ? *found : DataObject();
        if (message.controller == Envelope::Extension) {
            const int room = Envelope::Number(payload, "r");
            const std::string& command = payload.GetText("c");
            // Kept answers skip the world altogether, so they are only for a line that has a
            // player.
            if (const auto kept = player ? _side.Kept(command) : nullptr) return Write(kept);
            world.Receive(*this, command, in, room >= 0 ? std::optional(room) : std::nullopt);
        } else if (message.action == Envelope::Handshake) {
            // The client needs the token before it logs in, for the password digest that
            // InnerDoor::Login shows; "pw" below goes to the world as it was received.
            Write(Frame(Envelope::System, Envelope::Handshake,
                        DataObject{}
                            .Put("tk", {ShortText{world.sessionToken()}})
                            .PutInt("ct", CompressAbove)
                            .PutInt("ms", LargestAnswer)));
        } else if (message.action == Envelope::Login) {
            world.Login(*this, payload.GetText("un"), payload.GetText("pw"), payload.GetText("zn"),
                        in);
        }
    }

    // --- What the client hears ---

    void Send(const std::string& command, const DataObject& out, std::optional<int> room) override {
        // The first answer after the world has set `player` means that the login worked, so the
        // login frame goes out just before it, once.
        if (player && !std::exchange(_isWelcome, true)) Welcome();
        Write(_side.Answer(command, out, room));
    }

    void Welcome() {
        _deadline.cancel();
        // The number in userId must fit into 64 bits, or stoll throws; 2147483648, for example,
        // arrives as -2147483648.
        Write(Frame(Envelope::System, Envelope::Login,
                    DataObject{}
                        .PutInt("id", std::int32_t(std::stoll(player->userId))) // may wrap around
                        .Put("un", {ShortText{player->userName}})
                        .Put("zn", {ShortText{"Home"}})
                        .Put("rs", {std::int16_t(0)})
                        .Put("pi", {std::int16_t(0)})
                        .PutArray("rl", {})));
    }

    bool MayRegister() override { return _machine->MayRegister(_side.world.now()); }

    void RefuseLogin(int errorCode) override {
        Write(Frame(Envelope::System, Envelope::Login,
                    DataObject{}.Put("ec", {std::int16_t(errorCode)}).PutTextArray("ep", {})));
    }

    void Write(Bytes frame) { Write(std::make_shared<const Bytes>(std::move(frame))); }
    void Write(std::shared_ptr<const Bytes> frame) {
        if (_ended || _closing) return;
        _unread += frame->size();
        _outbox.push_back(std::move(frame));
        // With more than one frame in the queue a write is already running, and its handler goes
        // on with the next. Two writes at once could mix their bytes.
        if (_outbox.size() == 1) WriteNext();
        // Not at once: the world is in the middle of a call, and `End` would call it again.
        if (_unread > MostUnread) EndAfter(0s);
    }

    void WriteNext() {
        // The frame stays at the front until it is written, since asio doesn't copy the buffer.
        asio::async_write(_socket, asio::buffer(*_outbox.front()),
                          [self = shared_from_this()](const asio::error_code& error, std::size_t) {
                              if (self->_ended) return;
                              if (error) return self->End();
                              self->_unread -= self->_outbox.front()->size();
                              self->_outbox.pop_front();
                              if (!self->_outbox.empty()) return self->WriteNext();
                              // The outbox is empty, so the disconnection message has been handed
                              // to the system and the line needn't wait for TimeToLeave.
                              if (self->_closing) self->End();
                          });
    }

    void EndAfter(std::chrono::seconds time) {
        // Setting a new time cancels the earlier wait, whose handler then gets an error and does
        // nothing: a line has one deadline, the latest.
        _deadline.expires_after(time);
        _deadline.async_wait([self = shared_from_this()](const asio::error_code& error) {
            if (!error) self->End();
        });
    }

    Side& _side;
    tcp::socket _socket;
    asio::steady_timer _deadline{_socket.get_executor()}, _pause{_socket.get_executor()};
    std::array<std::uint8_t, 16 * 1024> _chunk;
    const std::shared_ptr<Machine> _machine;
    services::FrameReader _frames;

    std::deque<std::shared_ptr<const Bytes>> _outbox;
    std::size_t _unread = 0;
    bool _isWelcome = false, _closing = false, _ended = false;
};

// --- The door ---

OuterDoor::Side::Side(WorldServer& theWorld, const std::string& address, int port)
    : world(theWorld) {
    asio::error_code error;
    const tcp::endpoint place(asio::ip::make_address(address, error), std::uint16_t(port));
    if (error) throw std::runtime_error("an address is 127.0.0.1, say, not " + address);
    try {
        acceptor.open(place.protocol());
        acceptor.set_option(asio::socket_base::reuse_address(true));
        acceptor.bind(place);
        acceptor.listen();
    } catch (const asio::system_error& fault) {
        throw std::runtime_error("port " + std::to_string(port) + " of " + address +
                                 " can't be opened: " + fault.code().message());
    }
    Accept();
    Step();
}

void OuterDoor::Side::Accept() {
    acceptor.async_accept([this](const asio::error_code& error, tcp::socket socket) {
        // Closing the acceptor also calls this handler, with an error; accepting again would then
        // fail again and again, and Run would not return.
        if (!acceptor.is_open()) return;
        if (!error) {
            MakeRoom();
            lines.push_back(std::make_shared<Line>(*this, std::move(socket)));
            lines.back()->Begin();
        }
        Accept();
    });
}

// When there are too many connections, drops the oldest one without a player. There always is one:
// the world lets in fewer players than can connect.
void OuterDoor::Side::MakeRoom() {
    if (lines.size() < MostConnections) return;
    const auto stranger =
        std::ranges::find_if(lines, [](const auto& line) { return line->player == nullptr; });
    // The copied pointer keeps the line alive, and stays valid while End erases its element from
    // `lines`.
    if (stranger != lines.end()) std::shared_ptr(*stranger)->End();
}

// Phones get new addresses every day, so idle machines are forgotten. The search for them runs only
// when the number of machines has doubled, so that a flood of new addresses slows nobody down.
std::shared_ptr<Machine> OuterDoor::Side::MachineAt(const asio::ip::address& address) {
    if (machines.size() >= manyMachines) {
        std::erase_if(machines, [](const auto& each) {
            // A count of 1 means that only the map holds the machine, so no Line uses it.
            return each.second.use_count() == 1 && each.second->HasRested();
        });
        // With 100 machines left, the next search comes at 300; with 400 left, at 800.
        manyMachines = std::max(MostConnections, 2 * machines.size());
    }
    auto& machine = machines[address];
    if (!machine) machine = std::make_shared<Machine>();
    return machine;
}

void OuterDoor::Side::Step() {
    // Cancelling the timer can't stop a handler that is already queued, so a stopped door is
    // recognised by its closed acceptor.
    if (!acceptor.is_open()) return;
    world.Step(Now());
    step.expires_after(StepTime);
    step.async_wait([this](const asio::error_code& error) {
        if (!error) Step();
    });
}

void OuterDoor::Side::End() {
    // Without acceptor, timer and signals, only the lines' own operations keep Run going, and
    // those end after TimeToLeave at the latest.
    acceptor.close();
    step.cancel();
    signals.cancel();
    for (const auto& line : std::vector(lines)) {
        line->Close(WorldLine::Reason::Unknown);
    }
}

std::shared_ptr<const Bytes> OuterDoor::Side::Answer(const std::string& command,
                                                     const DataObject& out,
                                                     std::optional<int> room) {
    DataObject payload = DataObject{}.Put("c", {ShortText{command}}).PutObject("p", out);
    if (room) payload.PutInt("r", *room);
    auto bytes = std::make_shared<const Bytes>(
        Frame(Envelope::Extension, Envelope::ExtensionCall, std::move(payload)));
    const WorldCommand* known = WorldCommands::Find(command);
    if (known && known->flags & WorldCommand::ForAll) {
        // Replaces an older entry: the first request in a new season finds nothing in Kept,
        // reaches the world, and its answer is stored here with that season.
        catalogs[command] = {SeasonAt(world.date()), bytes};
    }
    return bytes;
}

std::shared_ptr<const Bytes> OuterDoor::Side::Kept(const std::string& command) {
    const auto made = catalogs.find(command);
    const bool isOfNow = made != catalogs.end() && made->second.season == SeasonAt(world.date());
    return isOfNow ? made->second.bytes : nullptr;
}

OuterDoor::OuterDoor(WorldServer& world, const std::string& address, int port)
    : _side(std::make_unique<Side>(world, address, port)) {}

OuterDoor::~OuterDoor() {
    // End erases the line from `lines`, so the loop goes over a copy. End also calls world.Leave,
    // so the world has to outlive the door.
    for (const auto& line : std::vector(_side->lines)) {
        line->End();
    }
}

int OuterDoor::port() const {
    return _side->acceptor.local_endpoint().port();
}

void OuterDoor::Run() {
    _side->signals.add(SIGINT);
    _side->signals.add(SIGTERM);
    // Closing the terminal (SIGHUP) also ends the world, unless it was started with `nohup`.
    struct sigaction hangUp {};
    // Only asks for the current handler. `nohup` has SIGHUP ignored, and adding it to `signals`
    // would replace that.
    sigaction(SIGHUP, nullptr, &hangUp);
    if (hangUp.sa_handler != SIG_IGN) _side->signals.add(SIGHUP);
    _side->signals.async_wait([this](const asio::error_code& error, int) {
        if (!error) _side->End();
    });
    _side->network.run();
}

void OuterDoor::Stop() {
    // Posted, so that End runs on the thread of Run, and another thread may call Stop.
    asio::post(_side->network, [this] { _side->End(); });
}
