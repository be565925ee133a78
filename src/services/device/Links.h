#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace services {

// Whether an address may be handed to the operating system. Only web pages may: other addresses
// could start a program.
bool IsWebAddress(std::string_view address);

// Shows a web page in the player's browser. Other addresses are refused with a line in the log.
void OpenLink(const std::string& address);

// For tests: `opener` is called instead of the browser.
void SetLinkOpener(std::function<void(const std::string&)> opener);

} // namespace services
