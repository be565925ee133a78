/*
 * Solves small puzzles about texts, numbers, crafting and grids in functions that take all they
 * need as arguments and share no state, so they can be called in any order. Both combo counts scan
 * the text through CountMatches, and both crafting functions start a recursion over the list of
 * materials. The grid searches begin at (0, 0) and get their next cells from Neighbours; the two
 * that read a Map look cells up with At and stay inside IsOnGrid. The exercice_ functions feed
 * fixed samples to these solvers.
 */
#include "tools/scenes/CoderByte.h"

#include "engine/core/Log.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <chrono>
#include <limits>
#include <numeric>
#include <stdexcept>

ENGINE_COMPONENT(CoderByte);

using engine::Log;
using Cell = CoderByte::Cell;

namespace {

std::string Text(bool value) {
    return value ? "True" : "False";
}

// The separator goes in front of a number only when there is text already, so there is none at
// either end, and an empty list gives an empty text.
std::string Join(const CoderByte::Numbers& numbers, std::string_view separator) {
    std::string text;
    for (const int number : numbers) {
        if (!text.empty()) text += separator;
        text += std::to_string(number);
    }
    return text;
}

// The cells beside a cell, in the order in which all searches try them.
std::array<Cell, 4> Neighbours(const Cell& cell) {
    const auto [x, y] = cell;
    return {Cell{x + 1, y}, {x - 1, y}, {x, y + 1}, {x, y - 1}};
}

// At treats a cell that is not in the map as empty ground, so the map itself has no edge. This
// limit of 199 by 199 cells is what makes a search end when the goal can't be reached.
bool IsOnGrid(const Cell& cell) {
    return std::abs(cell.first) <= 99 && std::abs(cell.second) <= 99;
}

// The result points into the map's own string, so it must not outlive the map. An absent cell
// gives an empty view.
std::string_view At(const CoderByte::Map& map, const Cell& cell) {
    const auto found = map.find(cell);
    return found == map.end() ? std::string_view() : found->second;
}

} // namespace

// --- Texts ---

bool CoderByte::XO(std::string_view input) {
    int balance = 0;
    // std::tolower needs a value in the range of unsigned char; a plain char could be negative
    // here.
    for (const unsigned char letter : input) {
        balance += std::tolower(letter) == 'x';
        balance -= std::tolower(letter) == 'o';
    }
    return balance == 0;
}

// Keeps the result as a stack: a letter is pushed, a # pops the last one, and a # with nothing
// left to remove is ignored. "abc#d##c" goes through "abc", "ab", "abd" and "a" to "ac".
std::string CoderByte::ProcessInput(std::string_view input) {
    std::string kept;
    for (const char key : input) {
        if (key != '#') {
            kept += key;
        } else if (!kept.empty()) {
            kept.pop_back();
        }
    }
    return kept;
}

// Counts matches that don't overlap: after a match the whole pattern is skipped, otherwise one
// letter. In "ABABABA", "ABA" matches at 0, then "BABA" is left, which fails and shrinks to "ABA",
// so the count is 2. An empty pattern gives 0; without that test the loop would remove nothing and
// never end.
template<class Matches>
static int CountMatches(std::string_view input, std::string_view pattern, Matches matches) {
    int count = 0;
    while (!pattern.empty() && input.size() >= pattern.size()) {
        const bool isMatch = matches(input.substr(0, pattern.size()));
        count += isMatch;
        input.remove_prefix(isMatch ? pattern.size() : 1);
    }
    return count;
}

int CoderByte::CountCombos(std::string_view input, std::string_view comboPattern) {
    return CountMatches(input, comboPattern, [&](auto part) { return part == comboPattern; });
}

int CoderByte::CountCombosWithWildcard(std::string_view input, std::string_view comboPattern) {
    return CountMatches(input, comboPattern,
                        [&](auto part) { return isValidCombo(part, comboPattern); });
}

// Texts of different lengths are never equal, so a * stands for exactly one letter. An empty
// pattern is no combo, even for an empty text.
bool CoderByte::isValidCombo(std::string_view checkCombo, std::string_view comboPattern) {
    const auto fits = [](char letter, char wanted) { return wanted == '*' || letter == wanted; };
    return !comboPattern.empty() && std::ranges::equal(checkCombo, comboPattern, fits);
}

// --- Numbers ---

std::vector<double> CoderByte::Tribonacci(const std::vector<double>& signature, int n) {
    std::vector<double> terms;
    for (int i = 0; i < n; ++i) {
        // Terms from the fourth on are the sum of the three before: {1, 1, 1} goes on with 3, 5,
        // 9. The first three come from the signature, where at() throws if it is too short for n.
        // With n of 0 or less nothing is read.
        terms.push_back(i < 3 ? signature.at(i) : terms[i - 1] + terms[i - 2] + terms[i - 3]);
    }
    return terms;
}

// Takes its lists by value because it sorts them; the caller's order is kept. The comparison
// widens to long long so that the square of a large int doesn't overflow.
bool CoderByte::comp(Numbers a, Numbers b) {
    std::ranges::sort(a);
    std::ranges::sort(b);
    return std::ranges::equal(
        a, b, [](long long root, long long square) { return root * root == square; });
}

// Adds the series as the sum of its ends times the count, halved: for -5 and -1 that is -6 * 5 / 2
// = -15. The product is always even, since an odd count means that the ends have an even sum. The
// arguments may come in either order.
long long CoderByte::SumOfNumbers(int a, int b) {
    const long long first = std::min(a, b), last = std::max(a, b);
    return (first + last) * (last - first + 1) / 2;
}

CoderByte::Numbers CoderByte::GetValidUses(const Numbers& timestamps, int cooldown) {
    Numbers uses;
    for (const int time : timestamps) {
        // The cooldown runs from the last accepted use, not from the last attempt. With 1, 3, 6,
        // 10, 15 and a cooldown of 5, 3 is refused, 6 is 5 after 1, 10 is only 4 after 6, and 15
        // passes: 1, 6, 15.
        if (uses.empty() || time - uses.back() >= cooldown) uses.push_back(time);
    }
    return uses;
}

int CoderByte::GetStacksUsed(const Numbers& itemIds, int maxStack) {
    if (maxStack <= 0) throw std::invalid_argument("maxStack");
    std::map<int, int> amounts;
    for (const int id : itemIds) {
        ++amounts[id];
    }
    int stacks = 0;
    for (const auto& [id, amount] : amounts) {
        // Rounds up, as a partly filled stack takes a whole place: 3 items in stacks of 2 need (3
        // + 1) / 2 = 2. Items with different ids never share a stack.
        stacks += (amount + maxStack - 1) / maxStack;
    }
    return stacks;
}

// --- Crafting ---

static constexpr int NoWay = std::numeric_limits<int>::max();

// Tries every usable amount of the material at index and leaves the rest to the materials after
// it. The test for 0 comes first, so a target met with the last material still counts. NoWay is
// the largest int, so it loses to any real cost in std::min.
static int Cheapest(const CoderByte::Numbers& materials, const CoderByte::Numbers& costs,
                    int missing, std::size_t index, int cost) {
    if (missing == 0) return cost;
    if (missing < 0 || index == materials.size()) return NoWay;
    int best = NoWay;
    for (int i = 0; i <= materials[index]; ++i) {
        best = std::min(
            best, Cheapest(materials, costs, missing - i, index + 1, cost + i * costs[index]));
    }
    return best;
}

int CoderByte::MinCraftingCost(const Numbers& materials, const Numbers& costs, int target) {
    // The recursion reads costs with the index of materials, so the two lists must be equally
    // long.
    if (target < 0 || materials.size() != costs.size()) return -1;
    const int cost = Cheapest(materials, costs, target, 0, 0);
    return cost == NoWay ? -1 : cost;
}

// Goes through the amounts as Cheapest does, but adds up the ways. For {2, 1, 3} and a target of 4
// the ways are 0+1+3, 1+0+3, 1+1+2, 2+0+2 and 2+1+1, so 5. A target of 0 has one way: to use
// nothing.
static int Combinations(const CoderByte::Numbers& materials, int missing, std::size_t index) {
    if (missing == 0) return 1;
    if (missing < 0 || index == materials.size()) return 0;
    int count = 0;
    for (int i = 0; i <= materials[index]; ++i) {
        count += Combinations(materials, missing - i, index + 1);
    }
    return count;
}

int CoderByte::CountCraftingCombinations(const Numbers& materials, int target) {
    return Combinations(materials, target, 0);
}

// --- Paths on a grid ---

bool CoderByte::CanReachTarget(const Moves& moves, int targetX, int targetY) {
    int x = 0, y = 0;
    for (const auto& [direction, steps] : moves) {
        // Up adds to y and down subtracts from it. A direction with any other name moves nothing.
        if (direction == "right") x += steps;
        if (direction == "left") x -= steps;
        if (direction == "up") y += steps;
        if (direction == "down") y -= steps;
    }
    return x == targetX && y == targetY;
}

// A cell from which an earlier path has failed is not tried again, even with more energy left: some
// targets that could be reached are missed.
static bool MoveWithEnergy(const Cell& cell, const Cell& target, int energy,
                           const std::set<Cell>& obstacles, std::set<Cell>& dead) {
    // Energy may reach exactly 0 on the target, as the test for the target comes after this one.
    // Each step costs 1, which also bounds the depth of the recursion, since a path may cross
    // itself.
    if (dead.contains(cell) || obstacles.contains(cell) || energy < 0) return false;
    if (cell == target) return true;
    for (const Cell& next : Neighbours(cell)) {
        if (MoveWithEnergy(next, target, energy - 1, obstacles, dead)) return true;
    }
    dead.insert(cell);
    return false;
}

bool CoderByte::CanReachTargetWithEnergy(int targetX, int targetY, int energy,
                                         const std::set<Cell>& obstacles) {
    std::set<Cell> dead;
    return MoveWithEnergy({0, 0}, {targetX, targetY}, energy, obstacles, dead);
}

// A cell may be visited again with a new key.
bool CoderByte::CanReachGoal(const Map& map) {
    std::string keys;
    // A state is a cell together with the keys held there. The keys are kept sorted, so picking up
    // a then b gives the same state as b then a.
    std::set<std::pair<Cell, std::string>> seen;
    std::vector<Cell> open{{0, 0}};
    while (!open.empty()) {
        const Cell cell = open.back();
        open.pop_back();
        const std::string_view here = At(map, cell);
        if (here == "G") return true;
        // Only texts of one letter can be keys or doors; an empty cell or a longer text is open
        // ground.
        const char sign = here.size() == 1 ? here[0] : ' ';
        const bool isDoor = sign >= 'A' && sign <= 'C', isKey = sign >= 'a' && sign <= 'c';
        if (!IsOnGrid(cell) || (isDoor && keys.find(char(std::tolower(sign))) == keys.npos))
            continue;
        if (isKey && keys.find(sign) == keys.npos) {
            keys.insert(std::ranges::lower_bound(keys, sign), sign);
            // Nothing is lost by this: keys are never given up, so the cells dropped here can be
            // reached again from this one, and seen doesn't hold them yet with the larger set of
            // keys.
            open.clear(); // with the new key, the search begins anew here
        }
        if (!seen.insert({cell, keys}).second) continue;
        const auto neighbours = Neighbours(cell);
        // The last cell added is taken first, so adding them in reverse makes the search try them
        // in the order of Neighbours.
        open.insert(open.end(), neighbours.rbegin(), neighbours.rend());
    }
    return false;
}

// The counts in missing are a copy for each branch, so what one branch collects is not taken from
// another. The set of visited cells is shared by all branches, so a cell is entered at most once
// in the whole search.
static bool MoveWithResources(const Cell& cell, const CoderByte::Map& map,
                              CoderByte::Resources missing, std::set<Cell>& visited) {
    if (!IsOnGrid(cell) || !visited.insert(cell).second) return false;
    const std::string_view here = At(map, cell);
    if (here == "G") {
        // The goal counts only when nothing is missing any more; otherwise this branch fails.
        return std::ranges::all_of(missing, [](const auto& each) { return each.second == 0; });
    }
    if (const auto found = missing.find(std::string(here)); found != missing.end()) {
        // A needed resource can't be walked over once enough of it has been collected, which keeps
        // the amounts exact. Resources that were not asked for don't block the way.
        if (found->second < 1) return false;
        --found->second;
    }
    return std::ranges::any_of(Neighbours(cell), [&](const Cell& next) {
        return MoveWithResources(next, map, missing, visited);
    });
}

bool CoderByte::CanReachWithExactResources(const Map& map, const Resources& requiredResources) {
    std::set<Cell> visited;
    return MoveWithResources({0, 0}, map, requiredResources, visited);
}

// --- Shown in the log ---

void CoderByte::OnStarted() {
    TestLinkq();
    Log("SumOfNumbers 0 1" + std::to_string(SumOfNumbers(0, 1)));
    Log("SumOfNumbers -50 0" + std::to_string(SumOfNumbers(-50, 1)));
    Log("SumOfNumbers 0 1" + std::to_string(SumOfNumbers(-5, -1)));
}

// The set sorts the numbers and drops the second 5, so this logs 5,8.
void CoderByte::TestLinkq() {
    std::set<int> kept;
    for (const int number : {1, 5, 3, 8, 4, 5}) {
        if (number > 4) kept.insert(number);
    }
    Log("result:" + Join({kept.begin(), kept.end()}, ","));
}

void CoderByte::exercice_1() {
    Log("GetValidUses: " + Join(GetValidUses({1, 3, 6, 10, 15}, 5), ", "));
}

// The counts logged are 1, 2, 2, 1 without wildcards, then 1, 2, 0, 2 with them.
void CoderByte::exercice_2() {
    using Pair = std::pair<const char*, const char*>;
    for (const auto& [input, pattern] :
         {Pair("ABABA", "ABA"), {"ABABABA", "ABA"}, {"AAAAA", "AA"}, {"XYXYXY", "XYXY"}}) {
        Log("CountCombos:" + std::to_string(CountCombos(input, pattern)));
    }
    for (const auto& [input, pattern] :
         {Pair("ABCBAC", "A*C"), {"ABABABA", "A*A"}, {"ABABABA", "A*B"}, {"AAAXAAAX", "A*A*"}}) {
        Log("CountCombosWithWildcard:" + std::to_string(CountCombosWithWildcard(input, pattern)));
    }
}

void CoderByte::exercice_3() {
    for (const char* typed : {"abc#d##c", "abc##", "a###b"}) {
        Log("ProcessInput:" + ProcessInput(typed));
    }
}

void CoderByte::ExampleStrings() {
    constexpr int Times = 10000;
    const auto measure = [](const char* name, auto build) {
        using Clock = std::chrono::steady_clock;
        const auto start = Clock::now();
        build();
        const auto elapsed =
            std::chrono::duration_cast<std::chrono::milliseconds>(Clock::now() - start);
        Log(name + std::to_string(elapsed.count()) + " ms");
    };
    measure("String +: ", [] {
        std::string text;
        for (int i = 0; i < Times; ++i) {
            // Copies the whole text on each pass, while += in the next measurement appends to the
            // text it has.
            text = text + "abc";
        }
    });
    measure("StringBuilder: ", [] {
        std::string text;
        for (int i = 0; i < Times; ++i) {
            text += "abc";
        }
    });
    measure("List<char>: ", [] {
        std::vector<char> letters;
        for (int i = 0; i < Times; ++i) {
            letters.insert(letters.end(), {'a', 'b', 'c'});
        }
    });
}

void CoderByte::exercice_stacks() {
    Log("GetStacksUsed: " + std::to_string(GetStacksUsed({1, 1, 1, 2, 2, 3, 3, 3, 3}, 2)));
}

void CoderByte::exercice_pathfinding() {
    const Moves around{{"right", 3}, {"up", 2}, {"left", 1}, {"down", 2}};
    const Moves corner{{"up", 5}, {"left", 3}};
    Log("CanReachTarget:" + Text(CanReachTarget(around, 2, 0)));
    Log("CanReachTarget:" + Text(CanReachTarget(corner, -3, 5)));
    Log("CanReachTarget:" + Text(CanReachTarget(corner, -2, 5)));
}

void CoderByte::exercice_pathfindingEnergy() {
    const auto tell = [](bool reached) { Log("CanReachTargetWithEnergy:" + Text(reached)); };
    tell(CanReachTargetWithEnergy(2, 2, 4, {}));
    tell(CanReachTargetWithEnergy(2, 2, 10, {{1, 0}, {1, 1}}));
    // Five steps are needed and there is energy for four, so this is False.
    tell(CanReachTargetWithEnergy(5, 0, 4, {}));
}

void CoderByte::exercice_pathfindingDoors() {
    Log("CanReachGoal:" + Text(CanReachGoal({{{1, 0}, "a"}, {{2, 0}, "A"}, {{3, 0}, "G"}})));
}

void CoderByte::exercice_pathfindingIsland() {
    CanReachWithExactResources(
        {{{1, 0}, "wood"}, {{2, 0}, "wood"}, {{3, 0}, "stone"}, {{4, 0}, "G"}},
        {{"wood", 2}, {"stone", 1}});
}

void CoderByte::exercice_Combinations() {
    CountCraftingCombinations({2, 1, 3}, 4);
}

void CoderByte::exercice_Combinations_2() {
    // Three units at 2 and one at 5 are the cheapest four, so this logs 11.
    Log("minTargetCost:" + std::to_string(MinCraftingCost({2, 3, 1}, {5, 2, 8}, 4)));
}
