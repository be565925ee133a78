/*
 * Hands a web address to xdg-open in a child process, or to the function that SetLinkOpener
 * stored. The address is checked before either, so a refused one reaches neither.
 */
#include "services/device/Links.h"

#include "engine/core/Log.h"

#include <algorithm>
#include <spawn.h>
#include <sys/wait.h>

#include <cstring>
#include <thread>

extern char** environ;

namespace services {

static std::function<void(const std::string&)> opener;

bool IsWebAddress(std::string_view address) {
    if (!address.starts_with("https://") && !address.starts_with("http://")) return false;
    // Bytes from 127 up fail too, so a letter such as "ö" must arrive percent-encoded.
    return std::ranges::all_of(address, [](unsigned char c) { return c > ' ' && c < 127; });
}

void OpenLink(const std::string& address) {
    if (!IsWebAddress(address)) return engine::LogError("not a web address: \"" + address + "\"");
    if (opener) return opener(address);

    std::string program = "xdg-open", argument = address;
    // No shell takes part, so a semicolon or an ampersand in the address stays plain text.
    char* arguments[] = {program.data(), argument.data(), nullptr};
    pid_t child = 0;
    if (const int error = posix_spawnp(&child, "xdg-open", nullptr, nullptr, arguments, environ)) {
        return engine::LogError("no browser for " + address + ": " + std::strerror(error));
    }
    std::thread([child] { waitpid(child, nullptr, 0); }).detach(); // leaves no zombie
}

void SetLinkOpener(std::function<void(const std::string&)> replacement) {
    opener = std::move(replacement);
}

} // namespace services
