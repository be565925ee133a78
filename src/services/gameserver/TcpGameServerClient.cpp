/*
 * Carries one session with a game server over TCP, split between two threads. The caller's side
 * encodes requests and posts them to the network thread, which alone works on the socket. That
 * thread decodes what arrives and puts it into a locked inbox, from which ProcessEvents takes one
 * arrival at a time and raises events on its caller's thread. Requests are dropped until
 * ProcessEvents has taken the Connected arrival, because the session token and the compression
 * threshold come with it.
 */
#include "services/gameserver/TcpGameServerClient.h"

#include "services/Digest.h"
#include "services/gameserver/Codec.h"
#include "services/gameserver/DataValue.h"
#include "services/gameserver/Envelope.h"

#include <algorithm>
#include <asio.hpp>
#include <deque>
#include <mutex>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <thread>
#include <utility>

namespace services {

namespace {

// More than any message needs.
constexpr std::size_t LargestBody = 16'000'000;
// Checked only between two arrivals, so a single slow listener can still take longer.
constexpr std::chrono::milliseconds FrameBudget(20);

// One thread serves all connections and lives as long as the process: ending a connection, or the
// program, never waits for a name server that does not answer.
asio::io_context& Network() {
    // The context is never deleted: the detached thread may still run while the program's static
    // objects are destroyed, and must not find its context gone.
    static asio::io_context& network = [&]() -> asio::io_context& {
        auto& context = *new asio::io_context(1);
        std::thread([&context] {
            // Without the guard, run() would return as soon as no operation is pending, and later
            // connections would never be served.
            const auto work = asio::make_work_guard(context);
            context.run();
        }).detach();
        return context;
    }();
    return network;
}
} // namespace

// The socket's side, alive while an operation is under way. Only the network thread uses it, except
// for the inbox and Start, Write and Stop.
class TcpGameServerClient::Connection : public std::enable_shared_from_this<Connection> {
public:
    // A connection gives at most one Connected, then its messages, then at most one ending: Failed
    // before the handshake was accepted, Lost after it.
    struct Arrival {
        enum { Connected, Message, Failed, Lost } kind;
        DataObject message;
        std::string text;      // the session's token, or why the connection ended
        bool isBroken = false; // the server broke the protocol
        std::size_t size = 0;  // Message: its size; Connected: larger requests are compressed
    };

    // Each posted function and each handler holds a shared pointer, so the connection outlives the
    // client's own pointer until the last of them has run.
    void Start(std::string host, int port, std::chrono::milliseconds timeout) {
        asio::post(Network(), [self = shared_from_this(), host = std::move(host), port, timeout] {
            self->Resolve(host, port, timeout);
        });
    }

    // Only one async_write may run on a socket at a time, so frames queue up and the front one is
    // being written. If the new frame makes the size 1, no write was running and one starts here;
    // if it makes 2, the handler in WriteNext gets to it.
    void Write(Bytes frame) {
        asio::post(Network(), [self = shared_from_this(), frame = std::move(frame)]() mutable {
            if (self->_ended) return;
            self->_outbox.push_back(std::move(frame));
            if (self->_outbox.size() == 1) self->WriteNext();
        });
    }

    // Calls Release and not End, so a connection that the client closes itself reports neither
    // Failed nor Lost.
    void Stop() {
        asio::post(Network(), [self = shared_from_this()] { self->Release(); });
    }

    std::optional<Arrival> Take() {
        std::scoped_lock lock(_mutex);
        if (_inbox.empty()) return {};
        Arrival arrival = std::move(_inbox.front());
        _inbox.pop_front();
        // A Connected arrival keeps a threshold in its size, perhaps SIZE_MAX, and must not enter
        // this sum.
        if (arrival.kind == Arrival::Message) _waiting -= arrival.size;
        // Reading resumes only when every waiting message is taken, not as soon as the sum is
        // below the limit. Clearing the flag under the lock makes each pause post one Read; two at
        // once would write into the same chunk.
        if (_paused && _waiting == 0) {
            _paused = false;
            asio::post(Network(), [self = shared_from_this()] { self->Read(); });
        }
        return arrival;
    }

private:
    void Resolve(const std::string& host, int port, std::chrono::milliseconds timeout) {
        // One deadline covers the name lookup, the connecting and the handshake together.
        _deadline.expires_after(timeout);
        _deadline.async_wait([self = shared_from_this()](const asio::error_code& error) {
            // Cancelling the timer calls this with an error. If the timer had already expired by
            // then, there is no error, and only _shaken tells that the handshake came in time.
            if (!error && !self->_shaken) self->End("no answer");
        });
        if (host.empty()) return End("no address");
        _resolver.async_resolve(
            host, std::to_string(port),
            [self = shared_from_this()](const asio::error_code& error, const auto& endpoints) {
                if (self->Fails(error)) return;
                asio::async_connect(self->_socket, endpoints,
                                    [self](const asio::error_code& connectError, const auto&) {
                                        if (!self->Fails(connectError)) self->ShakeHands();
                                    });
            });
    }

    void ShakeHands() {
        asio::error_code ignored;
        _socket.set_option(asio::ip::tcp::no_delay(true), ignored);
        NoticeDeadLine();
        // The outbox is empty here, since the client sends no request before the handshake is
        // answered. So WriteNext can be called directly without starting a second write.
        _outbox.push_back(EncodeFrame(Envelope::Wrap(Envelope::System, Envelope::Handshake,
                                                     DataObject{}
                                                         .Put("api", {ShortText{"1.7.8"}})
                                                         .Put("cl", {ShortText{"C++"}})
                                                         .PutBool("bin", true))));
        WriteNext();
        Read();
    }

    // Makes the system notice a lost network after about 20 seconds. By default it takes minutes,
    // since losing the network closes no connection.
    void NoticeDeadLine() {
        const auto set = [this](int level, int option, int value) {
            ::setsockopt(_socket.native_handle(), level, option, &value, sizeof value);
        };
        set(SOL_SOCKET, SO_KEEPALIVE, 1);
        set(IPPROTO_TCP, TCP_KEEPIDLE, 10); // seconds
        set(IPPROTO_TCP, TCP_KEEPINTVL, 5);
        set(IPPROTO_TCP, TCP_USER_TIMEOUT, 20'000); // milliseconds
    }

    void WriteNext() {
        // The buffer only refers to the frame, so the frame stays in the outbox until the handler
        // runs. Frames pushed meanwhile don't move it, as a deque keeps its elements in place.
        asio::async_write(_socket, asio::buffer(_outbox.front()),
                          [self = shared_from_this()](const asio::error_code& error, std::size_t) {
                              if (self->Fails(error)) return;
                              self->_outbox.pop_front();
                              if (!self->_outbox.empty()) self->WriteNext();
                          });
    }

    void Read() {
        // Take may have posted this call before the connection ended.
        if (_ended) return;
        _socket.async_read_some(
            asio::buffer(_chunk),
            [self = shared_from_this()](const asio::error_code& error, std::size_t count) {
                if (self->Fails(error)) return;
                try {
                    self->_frames.Add(std::span(self->_chunk).first(count));
                    // TCP keeps no message borders: a chunk may complete several messages, or
                    // none.
                    while (auto message = self->_frames.Next()) {
                        self->Receive(std::move(*message));
                    }
                } catch (const std::exception& broken) {
                    return self->End(broken.what(), /*isBroken=*/true);
                }
                if (!self->PauseIfFull()) self->Read();
            });
    }

    void Receive(DataObject message) {
        // A refused handshake ends the connection while Read may still find further messages in
        // the same chunk.
        if (_ended) return;
        const std::size_t size = _frames.lastBodySize();
        if (_shaken) return Deliver({Arrival::Message, std::move(message), "", false, size});

        const auto [controller, action, answer] = Envelope::Open(message);
        if (controller != Envelope::System || action != Envelope::Handshake)
            throw ProtocolError("the first message is no handshake");
        // _shaken is still false, so End reports this as Failed.
        if (answer.Has("ec"))
            return End("refused, error " + std::to_string(Envelope::Number(answer, "ec")));
        _shaken = true;
        _deadline.cancel();
        _frames.SetBodyLimit(LargestBody); // the limit in the answer is for requests
        const int threshold = answer.GetInt("ct");
        // A threshold of 1000 compresses requests above 1000 bytes. Zero or less becomes SIZE_MAX,
        // which no request exceeds, so none is compressed.
        Deliver({Arrival::Connected,
                 {},
                 answer.GetText("tk"),
                 false,
                 threshold > 0 ? static_cast<std::size_t>(threshold) : SIZE_MAX});
    }

    // Whether the operation failed or the connection has ended meanwhile.
    bool Fails(const asio::error_code& error) {
        // Operations cancelled by Release come back here with an error as well. End then returns
        // at once, so they add no second ending.
        if (error) End(error == asio::error::eof ? "closed by the server" : error.message());
        return _ended;
    }

    // The first reason wins; later calls do nothing.
    void End(std::string reason, bool isBroken = false) {
        if (_ended) return;
        Release();
        Deliver({_shaken ? Arrival::Lost : Arrival::Failed, {}, std::move(reason), isBroken, 0});
    }

    // Pending handlers hold the connection alive, so everything they wait for is cancelled or
    // closed here. Stop may call this after End has; repeating it does no harm.
    void Release() {
        _ended = true;
        _deadline.cancel();
        _resolver.cancel();
        asio::error_code ignored;
        _socket.close(ignored);
    }

    void Deliver(Arrival arrival) {
        std::scoped_lock lock(_mutex);
        if (arrival.kind == Arrival::Message) _waiting += arrival.size;
        _inbox.push_back(std::move(arrival));
    }

    // Nothing more is read while a lot waits to be processed.
    bool PauseIfFull() {
        std::scoped_lock lock(_mutex);
        // Comparing and setting happen under one lock. Otherwise Take could empty the inbox in
        // between, see no pause, and nobody would start reading again.
        _paused = _waiting > FrameReader::DefaultLimit;
        return _paused;
    }

    asio::ip::tcp::resolver _resolver{Network()};
    asio::ip::tcp::socket _socket{Network()};
    asio::steady_timer _deadline{Network()};
    std::array<std::uint8_t, 65536> _chunk;
    FrameReader _frames;
    std::deque<Bytes> _outbox;
    bool _shaken = false;
    bool _ended = false;

    std::mutex _mutex; // guards the fields below
    std::deque<Arrival> _inbox;
    std::size_t _waiting = 0; // bytes
    bool _paused = false;
};

TcpGameServerClient::TcpGameServerClient(std::chrono::milliseconds connectTimeout)
    : _connectTimeout(connectTimeout) {}

TcpGameServerClient::~TcpGameServerClient() {
    Close();
}

void TcpGameServerClient::Connect(const std::string& host, int port) {
    // A connection that failed or was lost still counts as present: Close must come before another
    // attempt.
    if (_connection) return;
    _connection = std::make_shared<Connection>();
    _connection->Start(host, port, _connectTimeout);
}

void TcpGameServerClient::Close() {
    _connected = false;
    // Arrivals still in the inbox are dropped with the pointer, so no event follows a Close.
    if (const auto connection = std::exchange(_connection, nullptr)) connection->Stop();
}

void TcpGameServerClient::Login(const std::string& userName, const std::string& password,
                                const std::string& zone, const DataObject& parameters) {
    // Call it after the Connection event, which brings the token. The token comes first: token
    // "ab" and password "cd" hash "abcd".
    const std::string digest = password.empty() ? "" : Md5(_sessionToken + password);
    Send(Envelope::Wrap(Envelope::System, Envelope::Login,
                        DataObject{}
                            .Put("zn", {ShortText{zone}})
                            .Put("un", {ShortText{userName}})
                            .Put("pw", {ShortText{digest}})
                            .PutObject("p", parameters)));
}

void TcpGameServerClient::SendExtension(const std::string& command, const DataObject& parameters,
                                        const GameServerRoom* room) {
    Send(Envelope::Wrap(Envelope::Extension, Envelope::ExtensionCall,
                        DataObject{}
                            .Put("c", {ShortText{command}})
                            .PutInt("r", room ? room->id : -1)
                            .PutObject("p", parameters)));
}

void TcpGameServerClient::Send(const DataObject& message) {
    // _connected implies that _connection is set: it becomes true only after an arrival was taken
    // from a connection, and Close resets both.
    if (!_connected) return;
    try {
        // Encoding happens on the caller's thread, so a request that can't be encoded raises its
        // Error event within this call.
        _connection->Write(EncodeFrame(message, _compressAbove));
    } catch (const ProtocolError& error) {
        Raise({.kind = GameServerEvent::Kind::Error,
               .message = std::string("a request is not sent: ") + error.what()});
    }
}

void TcpGameServerClient::ProcessEvents() {
    const auto until = std::chrono::steady_clock::now() + FrameBudget;
    // Handles at least one arrival in each call, however short the budget.
    do {
        // A listener may have disconnected.
        auto arrival = _connection ? _connection->Take() : std::nullopt;
        if (!arrival) return;
        switch (arrival->kind) {
        case Connection::Arrival::Connected: {
            // All three are set before the event, because a listener may call Login from within
            // it.
            _connected = true;
            _sessionToken = arrival->text;
            _compressAbove = arrival->size;
            Raise({.kind = GameServerEvent::Kind::Connection, .success = true});
            break;
        }
        case Connection::Arrival::Message:
            Handle(arrival->message);
            break;
        case Connection::Arrival::Failed:
        case Connection::Arrival::Lost: {
            // Reset first, so that requests made by the listeners below are dropped.
            _connected = false;
            // An ending raises two events: this one describes it, the next one changes the state.
            // The arrival is a local object and stays valid if a listener calls Close in between.
            Raise({.kind = arrival->isBroken ? GameServerEvent::Kind::Error
                                             : GameServerEvent::Kind::Info,
                   .message = "connection ended: " + arrival->text});
            const bool wasConnected = arrival->kind == Connection::Arrival::Lost;
            Raise({.kind = wasConnected ? GameServerEvent::Kind::ConnectionLost
                                        : GameServerEvent::Kind::Connection,
                   .message = _leaveReason.empty() ? arrival->text : _leaveReason});
            break;
        }
        }
    } while (std::chrono::steady_clock::now() < until);
}

void TcpGameServerClient::Handle(const DataObject& message) {
    try {
        const auto [controller, action, payload] = Envelope::Open(message);
        if (controller == Envelope::System) {
            HandleSystem(action, payload);
        } else if (controller == Envelope::Extension) {
            HandleExtension(payload);
        }
    } catch (const DataTypeError& error) {
        Raise({.kind = GameServerEvent::Kind::Error,
               .message = std::string("a message is not understood: ") + error.what()});
    }
}

void TcpGameServerClient::HandleSystem(int action, const DataObject& payload) {
    static constexpr const char* Reasons[] = {"idle", "kicked", "banned"};
    switch (action) {
    case Envelope::Login:
        return HandleLogin(payload);
    case Envelope::JoinRoom: {
        const DataArray& room = payload.GetArray("r");
        // The array starts with the room's id and name; a shorter one is ignored.
        if (room.size() < 2) return;
        return Raise({.kind = GameServerEvent::Kind::JoinRoom,
                      .room = GameServerRoom{room.GetInt(0), room.GetText(1)}});
    }
    case Envelope::UserEntersRoom:
        return Raise({.kind = GameServerEvent::Kind::UserEnterRoom, .params = payload});
    case Envelope::UserLeavesRoom:
        return Raise({.kind = GameServerEvent::Kind::UserExitRoom, .params = payload});
    case Envelope::Disconnection: {
        // 1 gives "kicked" and 3 gives "unknown". A negative number turns into a huge one here, so
        // it is "unknown" too. The reason is only kept; the event follows when the connection
        // ends.
        const std::size_t reason = Envelope::Number(payload, "dr");
        _leaveReason = reason < std::size(Reasons) ? Reasons[reason] : "unknown";
        return;
    }
    default:
        return;
    }
}

// An accepted login needs no event here: the zone's extension answers as well.
void TcpGameServerClient::HandleLogin(const DataObject& payload) {
    if (!payload.Has("ec")) return;
    std::string message = "login refused";
    // Details "a" and "b" give "login refused, a, b".
    for (const std::string& detail : payload.GetTextArray("ep")) {
        message += ", " + detail;
    }
    Raise({.kind = GameServerEvent::Kind::LoginError,
           .errorCode = Envelope::Number(payload, "ec"),
           .message = std::move(message)});
}

void TcpGameServerClient::HandleExtension(const DataObject& payload) {
    GameServerEvent event{.kind = GameServerEvent::Kind::ExtensionResponse,
                          .command = payload.GetText("c")};
    const DataValue* params = payload.Find("p");
    // Parameters of another type are treated like missing ones, and the event is raised all the
    // same.
    if (params && params->As<DataObject>()) event.params = *params->As<DataObject>();
    // The zone's answers name no room, or a negative one.
    if (const int room = payload.Has("r") ? payload.GetInt("r") : -1; room >= 0)
        event.room = GameServerRoom{room, ""};
    Raise(event);
}

} // namespace services
