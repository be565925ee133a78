#pragma once

// The leaderboard of a game room. The panel itself is still to come: the registry then knows it.
struct UI_GameRoomRankingPanel {
    inline static int gameRoomId = 0;            // whose ranking the next opening loads
    inline static bool showHandTutorial = false; // the next opening points at the way to play
};
