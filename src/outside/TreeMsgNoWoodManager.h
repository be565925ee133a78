#pragma once

#include <set>

class TreeController;

// Tells the player that a tree had no wood: a few times, until he has understood.
class TreeMsgNoWoodManager {
public:
    static constexpr int MAX_TREEES_SHOWN_PER_SESSION = 6;
    static constexpr int MAX_TREEES_SHOWN_TOTAL = 60; // in all runs on this device

    void ShowTextNoWood(const TreeController& tree);

    inline static int amountTreesShown = 0; // since the program started

private:
    std::set<int> _treesWithMessages; // trees that have shown the message in this visit
};
