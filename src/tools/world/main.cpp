// Runs a world on the network, for several players.
#include "engine/core/Text.h"
#include "server/OuterDoor.h"

#include <cstdio>
#include <filesystem>

// The defaults named in this text are set again as initial values in main, so both must be changed
// together.
static constexpr const char* Help =
    R"(A game server for a few friends: it keeps a world that they share. Options:
  --address A    where it listens: 0.0.0.0 for everybody who can reach this machine
                 (127.0.0.1: this machine alone)
  --port N       (9933)
  --file FILE    where the world is kept (world.sqlite). To save it, end the server and copy that
                 file. To bring it back, first delete FILE-wal, if there is one. FILE.copy, which
                 the server makes itself, goes on when the file is gone, or was deleted since it is
                 damaged: to begin anew, delete both
  --no-play-money
                 the bank sells no gold; else it takes play money for it
When a player reports another one, the server prints both names.
Nothing is encrypted: whoever listens in on the network, or runs another world that a player visits,
can sign in as him here. So let in only a network that you trust.
)";

// Accepts 0 to 65535, both included. Text that isn't a number, -1 and 65536 all throw, and main
// prints the message.
static int ReadPort(const std::string& text) {
    const auto port = engine::ParseInt(text);
    if (!port || *port < 0 || *port > 65535) {
        throw std::runtime_error("--port is a number up to 65535, not " + text);
    }
    return *port;
}

// The try covers the whole body, so a bad option and a failure to open the world or the door end
// alike: the message goes to stderr and the exit code is 1.
int main(int argc, char** argv) try {
    std::string address = "127.0.0.1";
    int port = 9933;
    WorldServer::Settings settings{.file = "world.sqlite", .playMoney = true};
    for (int i = 1; i < argc; ++i) {
        const std::string option = argv[i];
        const auto value = [&]() -> std::string {
            // Moves the loop's own index on to the value, which the loop then passes over. For
            // "--port 80", i goes from 1 to 2 here and to 3 in the loop. If the option is the last
            // argument, i reaches argc and this throws.
            if (++i == argc) throw std::runtime_error(option + " needs a value; see --help");
            return argv[i];
        };
        if (option == "--help") {
            std::fputs(Help, stdout);
            return 0;
        } else if (option == "--address") {
            address = value();
        } else if (option == "--port") {
            port = ReadPort(value());
        } else if (option == "--file") {
            settings.file = value();
        } else if (option == "--no-play-money") {
            settings.playMoney = false;
        } else {
            throw std::runtime_error("no option " + option + "; see --help");
        }
    }
    using namespace std::chrono;
    WorldServer world(settings,
                      duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count());
    // Made before the door opens, so this copy holds the world as it was before anybody could
    // join.
    world.store().KeepCopy();
    OuterDoor door(world, address, port);
    // Prints the port that the door reports, which may differ from the option, as 0 is accepted
    // too.
    std::printf("The world %s is open at %s:%d. It ends with Ctrl+C.\n", settings.file.c_str(),
                address.c_str(), door.port());
    // Run keeps the program busy from here on. Without the flush, the line could stay in the
    // buffer when the output goes to a file or a pipe.
    std::fflush(stdout);
    door.Run();
    // Copies once more after the run, unless the world is no longer open by then.
    if (world.isOpen()) world.store().KeepCopy();
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
