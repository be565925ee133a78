/*
 * Sends one HTTP request with libcurl and blocks the calling thread until the transfer ends. Each
 * call of Ask makes its own curl handle, so calls share only the global set-up, which runs once.
 * The body gathers in the answer through Keep, while GivesUp polls the caller's flag so that a
 * transfer can be dropped halfway. A failed transfer gives status 0 and curl's text; an HTTP error
 * such as 404 is still an answer, with its status and body.
 */
#include "services/cloud/Web.h"

#include <curl/curl.h>

#include <memory>
#include <mutex>

namespace services {

namespace {

constexpr long TimeOut = 14; // seconds; a step of the sign-in has 30, and may need two requests
constexpr std::size_t LargestAnswer = 16'000'000;

// Curl takes a smaller count than it offered as a write error, so a body over the limit ends as a
// failure and never arrives cut short.
std::size_t Keep(char* data, std::size_t size, std::size_t count, void* body) {
    auto& text = *static_cast<std::string*>(body);
    if (text.size() + size * count > LargestAnswer) return 0; // ends the transfer
    text.append(data, size * count);
    return size * count;
}

int GivesUp(void* isUnwanted, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
    return static_cast<const std::atomic<bool>*>(isUnwanted)->load();
}

} // namespace

WebAnswer Ask(const WebRequest& request, const std::atomic<bool>& isUnwanted) {
    static std::once_flag prepared;
    std::call_once(prepared, [] { curl_global_init(CURL_GLOBAL_DEFAULT); });

    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> curl(curl_easy_init(),
                                                                   &curl_easy_cleanup);
    const std::string type = std::string("Content-Type: ") + request.type;
    const std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers(
        curl_slist_append(nullptr, type.c_str()), &curl_slist_free_all);
    WebAnswer answer;
    curl_easy_setopt(curl.get(), CURLOPT_URL, request.address.c_str());
    curl_easy_setopt(curl.get(), CURLOPT_PROTOCOLS_STR, "https,http");
    curl_easy_setopt(curl.get(), CURLOPT_CUSTOMREQUEST, request.method);
    curl_easy_setopt(curl.get(), CURLOPT_HTTPHEADER, headers.get());
    // Curl doesn't copy this body, so the request must outlive the transfer. It does, because Ask
    // waits.
    if (!request.body.empty()) {
        curl_easy_setopt(curl.get(), CURLOPT_POSTFIELDSIZE, long(request.body.size()));
        curl_easy_setopt(curl.get(), CURLOPT_POSTFIELDS, request.body.c_str());
    }
    curl_easy_setopt(curl.get(), CURLOPT_WRITEFUNCTION, &Keep);
    curl_easy_setopt(curl.get(), CURLOPT_WRITEDATA, &answer.body);
    // Curl calls GivesUp only while this is 0.
    curl_easy_setopt(curl.get(), CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl.get(), CURLOPT_XFERINFOFUNCTION, &GivesUp);
    curl_easy_setopt(curl.get(), CURLOPT_XFERINFODATA, &isUnwanted);
    curl_easy_setopt(curl.get(), CURLOPT_TIMEOUT, TimeOut);
    curl_easy_setopt(curl.get(), CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl.get(), CURLOPT_QUICK_EXIT, 1L); // ends even during a name lookup
    if (const CURLcode code = curl_easy_perform(curl.get()); code != CURLE_OK) {
        return {.error = curl_easy_strerror(code)};
    }
    long status = 0;
    curl_easy_getinfo(curl.get(), CURLINFO_RESPONSE_CODE, &status);
    answer.status = int(status);
    return answer;
}

std::string EscapeForWeb(std::string_view text) {
    const std::unique_ptr<char, decltype(&curl_free)> escaped(
        curl_easy_escape(nullptr, text.data(), int(text.size())), &curl_free);
    return escaped ? escaped.get() : "";
}

} // namespace services
