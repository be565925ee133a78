#pragma once

#include "engine/core/Component.h"

#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// Small programming exercises. Their scene logs the results of two of them; the exercice_ functions
// log those of the others.
class CoderByte : public engine::Component {
public:
    using Cell = std::pair<int, int>;
    using Map = std::map<Cell, std::string>;
    using Resources = std::map<std::string, int>;
    using Moves = std::vector<std::pair<std::string, int>>;
    using Numbers = std::vector<int>;

    // --- Texts ---
    static bool XO(std::string_view input);                  // has as many x as o, ignoring case
    static std::string ProcessInput(std::string_view input); // applies each # as a backspace
    static int CountCombos(std::string_view input, std::string_view comboPattern);
    static int CountCombosWithWildcard(std::string_view input, std::string_view comboPattern);
    static bool isValidCombo(std::string_view checkCombo,
                             std::string_view comboPattern); // * matches any letter

    // --- Numbers ---
    static std::vector<double> Tribonacci(const std::vector<double>& signature, int n);
    static bool comp(Numbers a, Numbers b);      // whether b has the squares of a, in any order
    static long long SumOfNumbers(int a, int b); // all from a to b
    static Numbers GetValidUses(const Numbers& timestamps, int cooldown);
    static int GetStacksUsed(const Numbers& itemIds, int maxStack); // throws if maxStack < 1

    // --- Crafting, from up to materials[k] units of each ---
    // Returns -1 if it is impossible.
    static int MinCraftingCost(const Numbers& materials, const Numbers& costs, int target);
    static int CountCraftingCombinations(const Numbers& materials, int target);

    // --- Paths on a grid, from (0, 0) ---
    static bool CanReachTarget(const Moves& moves, int targetX, int targetY);
    static bool CanReachTargetWithEnergy(int targetX, int targetY, int energy,
                                         const std::set<Cell>& obstacles);
    static bool CanReachGoal(const Map& map); // the goal is "G"; doors A, B, C need keys a, b, c
    static bool CanReachWithExactResources(const Map& map, const Resources& requiredResources);

    static void TestLinkq();
    static void exercice_1();
    static void exercice_2();
    static void exercice_3();
    static void ExampleStrings();
    static void exercice_stacks();
    static void exercice_pathfinding();
    static void exercice_pathfindingEnergy();
    static void exercice_pathfindingDoors();
    static void exercice_pathfindingIsland(); // this one and the next log nothing
    static void exercice_Combinations();
    static void exercice_Combinations_2();

protected:
    void OnStarted() override;
};
