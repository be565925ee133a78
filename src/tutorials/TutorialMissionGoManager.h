#pragma once

// Runs the guided missions that lead the player by the hand. There are none yet.
struct TutorialMissionGoManager {
    static bool IsTutorialMissionGoRunning() { return false; }
    static void ChangeScene() {}           // goes on with the running mission in the new scene
    static void DestroyCurrentMission() {} // its hand hides; the mission stays to be continued
    static void DestroyCurrentMissionAndClean() {} // the mission is forgotten too
};
