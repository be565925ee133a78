#pragma once

#include <atomic>
#include <string>
#include <string_view>

namespace services {

struct WebRequest {
    const char* method = "POST";
    std::string address;
    std::string body;
    const char* type = "application/json";
};
struct WebAnswer {
    int status = 0; // 0: no answer came
    std::string body;
    std::string error; // why no answer came

    bool isOk() const { return status >= 200 && status < 300; }
};

// Waits for the answer, up to 14 seconds or until nobody wants it any more, so never call it on the
// main thread.
WebAnswer Ask(const WebRequest& request, const std::atomic<bool>& isUnwanted);

// Escapes text for a part of an address or of a form.
std::string EscapeForWeb(std::string_view text);

} // namespace services
