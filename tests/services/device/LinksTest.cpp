/*
 * Checks that OpenLink hands only well-formed http and https addresses to the opener, in the order
 * of the calls.
 */
#include "services/device/Links.h"

#include <gtest/gtest.h>

TEST(Links, OnlyWebPagesAreOpened) {
    std::vector<std::string> opened;
    services::SetLinkOpener([&](const std::string& address) { opened.push_back(address); });
    for (const char* address : {"https://example.org/page?x=1", "file:///etc/passwd", "--help",
                                "javascript:alert(1)", "https://a b", "", "http://example.org"}) {
        services::OpenLink(address);
    }
    // The opener refers to the local list, so it must not outlive this test.
    services::SetLinkOpener(nullptr);
    EXPECT_EQ(opened, (std::vector<std::string>{"https://example.org/page?x=1", "http://example.org"}));
}
