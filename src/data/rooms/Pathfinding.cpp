#include "data/rooms/Pathfinding.h"

#include "data/rooms/Matrix.h"
#include "data/rooms/TileManager.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <queue>
#include <tuple>

namespace {

int Distance(const Node& a, const Node& b) {
    const int dx = std::abs(a.gridx() - b.gridx());
    const int dy = std::abs(a.gridy() - b.gridy());
    const int dz = std::abs(a.gridz() - b.gridz());
    return 10 * (dz + std::abs(dx - dy)) + 14 * std::min(dx, dy);
}

struct Neighbours {
    std::array<Node*, 17> nodes;
    std::size_t count = 0;

    void Add(Node* node) {
        if (node) nodes[count++] = node;
    }
    Node** begin() { return nodes.data(); }
    Node** end() { return nodes.data() + count; }
};

// Whether `node` is where the stair is entered (`side` 1), or where one steps off its top (-1).
bool IsBesideStair(const Node& node, const Node& stair, int side) {
    const Tile entry =
        TileManager::GetTileBeforeStairTile(TileManager::GetTileTypeOrientation(stair.type()));
    return node.gridx() == stair.gridx() + side * entry.gridx &&
           node.gridy() == stair.gridy() + side * entry.gridy;
}

Neighbours FindNeighbours(const Node& node, Matrix& matrix) {
    Neighbours found;
    const auto isStair = [](const Node* each) {
        return each && TileManager::IsTileTypeStair(each->type());
    };
    for (int i = -1; i <= 1; ++i) {
        for (int j = -1; j <= 1; ++j) {
            if (i == 0 && j == 0) continue;
            Node* beside = matrix.GetNode(node.gridx() + i, node.gridy() + j, node.gridz());
            if (!isStair(beside) || IsBesideStair(node, *beside, 1)) found.Add(beside);
            Node* below = matrix.GetNode(node.gridx() + i, node.gridy() + j, node.gridz() - 1);
            if (isStair(below) && IsBesideStair(node, *below, -1)) found.Add(below);
        }
    }
    if (isStair(&node)) {
        const Tile entry =
            TileManager::GetTileBeforeStairTile(TileManager::GetTileTypeOrientation(node.type()));
        Node* top = matrix.GetNode(node.gridx() - entry.gridx, node.gridy() - entry.gridy,
                                   node.gridz() + 1);
        if (top && TileManager::IsTileWalkable(top->type())) found.Add(top);
    }
    return found;
}

// The cells beside a diagonal step, or nothing for any other step.
struct Corner {
    Node *first = nullptr, *second = nullptr;
};
Corner CornerOf(const Node& a, const Node& b, Matrix& matrix) {
    const int dx = b.gridx() - a.gridx(), dy = b.gridy() - a.gridy();
    if (a.gridz() != b.gridz() || std::abs(dx) != 1 || std::abs(dy) != 1) return {};
    return {matrix.GetNode(a.gridx() + dx, a.gridy(), a.gridz()),
            matrix.GetNode(a.gridx(), a.gridy() + dy, a.gridz())};
}

// A diagonal step past a corner that is blocked on one side becomes two straight steps, over the
// free cell. If that cell is a stair, the step stays diagonal: stairs are climbed from the foot.
std::vector<Node*> WalkAroundCorners(const std::vector<Node*>& path, Matrix& matrix) {
    std::vector<Node*> rounded;
    for (std::size_t i = 0; i < path.size(); ++i) {
        rounded.push_back(path[i]);
        if (i + 1 == path.size()) break;
        const Corner corner = CornerOf(*path[i], *path[i + 1], matrix);
        if (!corner.first) continue;
        const bool first = corner.first->Walkable(matrix), second = corner.second->Walkable(matrix);
        if (first == second) continue;
        Node* around = first ? corner.first : corner.second;
        if (!TileManager::IsTileTypeStair(around->type())) rounded.push_back(around);
    }
    return rounded;
}

// Two straight steps become a diagonal one where nothing is in the way.
void Straighten(std::vector<Node*>& path, Matrix& matrix) {
    for (int i = static_cast<int>(path.size()) - 3; i >= 0; --i) {
        if (static_cast<std::size_t>(i) + 2 >= path.size()) continue;
        const Corner corner = CornerOf(*path[i], *path[i + 2], matrix);
        if (corner.first && corner.first->Walkable(matrix) && corner.second->Walkable(matrix)) {
            path.erase(path.begin() + i + 1);
        }
    }
}

// The path to the target, traced back over the parents that the search has set.
std::vector<const Node*> WayTo(Node& target, Matrix& matrix) {
    std::vector<Node*> path;
    for (Node* node = &target; node; node = node->parent) {
        path.push_back(node);
    }
    std::ranges::reverse(path);
    path = WalkAroundCorners(path, matrix);
    Straighten(path, matrix);
    for (std::size_t i = 1; i < path.size(); ++i) {
        path[i]->orientation = Pathfinding::getOrientationFromNodes(
            path[i - 1]->gridx(), path[i - 1]->gridy(), path[i]->gridx(), path[i]->gridy());
    }
    return {path.begin() + 1, path.end()};
}

} // namespace

int Pathfinding::getOrientationFromNodes(int x0, int y0, int x1, int y1) {
    static constexpr int Facings[3][3] = {{3, 6, 1}, {7, 0, 5}, {0, 4, 2}}; // [dx + 1][dy + 1]
    const int dx = x1 - x0, dy = y1 - y0;
    if (std::abs(dx) > 1 || std::abs(dy) > 1) return 0;
    return Facings[dx + 1][dy + 1];
}

std::vector<const Node*> Pathfinding::FindPath(int x, int y, int z, int finalX, int finalY,
                                               int finalZ, Matrix& matrix) {
    Node* start = matrix.GetNode(x, y, z);
    Node* target = matrix.GetNode(finalX, finalY, finalZ);
    if (!start || !target || start == target || !target->Walkable(matrix)) return {};

    const std::uint32_t search = matrix.BeginSearch();
    std::uint32_t opened = 0;

    // The cheapest first, then the nearest to the target, then the one opened first. A cell whose
    // cost has fallen is queued twice: when the second entry comes up, the cell is already closed.
    using Entry = std::tuple<int, int, std::uint32_t, Node*>;
    std::priority_queue<Entry, std::vector<Entry>, std::greater<>> open;
    const auto push = [&](Node* node) {
        open.emplace(node->fCost(), node->hCost, node->openedAs, node);
    };
    const auto begin = [&](Node* node) {
        node->search = search;
        node->closed = false;
        node->openedAs = opened++;
    };
    begin(start);
    start->gCost = start->hCost = 0;
    start->parent = nullptr;
    push(start);

    while (!open.empty()) {
        Node* current = std::get<Node*>(open.top());
        open.pop();
        if (current->closed) continue;
        current->closed = true;
        if (current == target) break;
        for (Node* next : FindNeighbours(*current, matrix)) {
            const bool isKnown = next->search == search;
            if (isKnown && next->closed) continue;
            const int cost = current->gCost + Distance(*current, *next);
            if (isKnown && cost >= next->gCost) continue;
            if (!isKnown) {
                if (!next->Walkable(matrix)) continue;
                begin(next);
            }
            next->gCost = cost;
            next->hCost = Distance(*next, *target);
            next->parent = current;
            push(next);
        }
    }
    const bool isReached = target->search == search && target->closed;
    return isReached ? WayTo(*target, matrix) : std::vector<const Node*>();
}
