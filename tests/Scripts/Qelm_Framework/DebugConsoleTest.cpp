/*
 * Checks the exact text that the debug console writes to the log and to the crash log, and which
 * categories of traces it lets through.
 */
#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "support/LogCapture.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

TEST(DebugConsole, ErrorLinesGoToBothLogs) {
    LogCapture log;
    std::vector<std::string> crashes;
    Qelm_DebugConsole::SetCrashLog([&](std::string_view line) { crashes.emplace_back(line); });
    Qelm_DebugConsole::ErrorLog("A:B", "m");
    // The handler refers to the local list, so it has to go before the list does.
    Qelm_DebugConsole::SetCrashLog(nullptr);
    EXPECT_THAT(log.lines,
                ElementsAre("<color=red>Error: </color> className:A:B\n msg:m\n error:"));
    EXPECT_THAT(crashes, ElementsAre("[AppLog] - className: A:B, msg: m, error:"));
}

TEST(DebugConsole, TracesByCategory) {
    LogCapture log;
    EXPECT_TRUE(Qelm_DebugConsole::isLogTypeEnable(LOG_TYPE::IAP));
    EXPECT_FALSE(Qelm_DebugConsole::isLogTypeEnable(LOG_TYPE::TRAMA_OUT));
    // No category has this number. The answer is false and a line goes to the log, the first of
    // the two expected below; the two questions before it write nothing.
    EXPECT_FALSE(Qelm_DebugConsole::isLogTypeEnable(LOG_TYPE(7)));
    Qelm_DebugConsole::TraceLog(LOG_TYPE::TRAMA_OUT, "MoveObject");
    EXPECT_THAT(log.lines, ElementsAre(testing::HasSubstr("Invalid Log Type:7"),
                                       "<color=yellow> >>>>>: </color>MoveObject"));
}
