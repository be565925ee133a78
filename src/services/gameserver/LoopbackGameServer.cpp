/*
 * Runs a scripted server on one background thread, which accepts a client, turns the bytes that
 * arrive into messages and passes logins and extension calls to the script. Handshakes are
 * answered here without the script. Whatever is sent is posted to the same thread, so writes never
 * overlap and the client's socket needs no lock.
 */
#include "services/gameserver/LoopbackGameServer.h"

#include "services/gameserver/DataValue.h"
#include "services/gameserver/Envelope.h"

#include <array>
#include <asio.hpp>
#include <thread>

namespace services {

using asio::ip::tcp;

struct LoopbackGameServer::Side {
    Side(LoopbackGameServer& owner, Script theScript, bool doesGreet)
        : server(owner), script(std::move(theScript)), greets(doesGreet) {
        // Must come before the thread starts: run returns at once when the network has nothing to
        // wait for.
        Accept();
        thread = std::thread([this] { network.run(); });
    }

    void Accept() {
        acceptor.async_accept([this](const asio::error_code& error, tcp::socket accepted) {
            if (error) return;
            accepted.set_option(tcp::no_delay(true));
            // A new client replaces the previous one, whose socket this closes. The reader starts
            // afresh, so that a half-received frame of the old connection cannot mix with the new
            // bytes.
            client = std::move(accepted);
            frames = {};
            Read();
            Accept();
        });
    }

    void Read() {
        client.async_read_some(asio::buffer(chunk),
                               [this](const asio::error_code& error, std::size_t count) {
                                   if (error) return;
                                   frames.Add(std::span(chunk).first(count));
                                   // One read may bring several messages or just a piece of one,
                                   // so whatever is complete is handled before the next read
                                   // reuses the chunk.
                                   while (const auto message = frames.Next()) {
                                       Handle(Envelope::Open(*message));
                                   }
                                   Read();
                               });
    }

    void Handle(const Envelope& message) {
        const DataObject& payload = message.payload;
        const DataObject* parameters = payload.GetObject("p");
        Request request{.parameters = parameters ? *parameters : DataObject{}};
        if (message.controller == Envelope::Extension) {
            request.command = payload.GetText("c");
            request.room = payload.GetInt("r");
        } else if (message.action == Envelope::Login) {
            request.userName = payload.GetText("un");
            request.passwordDigest = payload.GetText("pw");
            request.zone = payload.GetText("zn");
        } else {
            if (message.action == Envelope::Handshake && greets) Greet();
            return;
        }
        if (script) script(server, request);
    }

    void Greet() {
        server.Send(Envelope::Wrap(Envelope::System, Envelope::Handshake,
                                   DataObject{}
                                       .Put("tk", {ShortText{SessionToken}})
                                       .PutInt("ct", 1024)
                                       .PutInt("ms", FrameReader::DefaultLimit)));
    }

    void Write(const Bytes& bytes) {
        asio::error_code ignored; // the client may be gone
        asio::write(client, asio::buffer(bytes), ignored);
    }

    LoopbackGameServer& server;
    Script script;
    bool greets;
    asio::io_context network{1};
    // Port 0 lets the system pick a free port, which port() then reports.
    tcp::acceptor acceptor{network, {asio::ip::address_v4::loopback(), 0}};
    tcp::socket client{network};
    FrameReader frames;
    std::array<std::uint8_t, 65536> chunk;
    std::thread thread;
};

LoopbackGameServer::LoopbackGameServer(Script script, bool greets)
    : _side(std::make_unique<Side>(*this, std::move(script), greets)) {}

// The thread uses the Side until it ends, so it is stopped and joined before the Side is freed.
// This must not run on the server's own thread, which cannot join itself.
LoopbackGameServer::~LoopbackGameServer() {
    _side->network.stop();
    _side->thread.join();
}

int LoopbackGameServer::port() const {
    return _side->acceptor.local_endpoint().port();
}

void LoopbackGameServer::Respond(const std::string& command, const DataObject& parameters,
                                 int room) {
    DataObject payload = DataObject{}.Put("c", {ShortText{command}}).PutObject("p", parameters);
    // Room 0 is sent; a negative room leaves the key out.
    if (room >= 0) payload.PutInt("r", room);
    Send(Envelope::Wrap(Envelope::Extension, Envelope::ExtensionCall, std::move(payload)));
}

void LoopbackGameServer::Send(const DataObject& message) {
    SendBytes(EncodeFrame(message, 1024));
}

void LoopbackGameServer::SendBytes(Bytes bytes) {
    // The write happens later, so the handler owns the bytes. The plain pointer holds because the
    // destructor joins the thread before it frees the Side.
    asio::post(_side->network,
               [side = _side.get(), bytes = std::move(bytes)] { side->Write(bytes); });
}

void LoopbackGameServer::CloseConnection() {
    asio::post(_side->network, [side = _side.get()] {
        asio::error_code ignored;
        // Closing ends the pending read with an error and so its loop, while the acceptor keeps
        // waiting for the next client.
        side->client.close(ignored);
    });
}

} // namespace services
