#pragma once

#include "engine/core/Math.h"

#include <deque>
#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace engine {

class RenderTarget;
class SceneObject;
class World;

// Plays a file of steps through the real input path, one a line, on the world's own clock:
//
//     wait NAME [SECONDS]      until an object of that name is to be seen
//     gone NAME [SECONDS]      until none is
//     tap NAME | X Y           X Y in pixels from the lower left corner
//     drag NAME | X Y to NAME | X Y
//     press NAME | X Y [FINGER]    the same in pieces, with one finger (0) or several: pinching
//     move NAME | X Y [FINGER]
//     release [FINGER]
//     type TEXT
//     key back                 or enter, backspace, delete ...
//     wheel STEPS              up is positive; where the pointer is
//     sleep SECONDS
//     text NAME                prints what it says
//     tree [NAME]              prints the objects to be seen, with their rectangles
//     shot FILE.png
//
// NAME is an object's name or a path: panel/button. A step that fails prints the line and what was
// there instead, and ends the run. `#` begins a comment.
class Drive {
public:
    Drive(World& world, const std::filesystem::path& file);

    // Does what is due before the next frame; false when all is done or a step has failed.
    bool Step();
    bool hasFailed() const { return _failed; }

    // Whether the next frame has to be drawn, and what came of it.
    bool wantsPicture() const { return !_shot.empty(); }
    void Drawn(const RenderTarget& target);

private:
    struct Line {
        int number;
        std::string text;
        std::vector<std::string> words;
    };
    enum class Progress { Done, Again, Failed };

    Progress Do(const Line& line);
    Progress WaitFor(const Line& line, bool visible);
    Progress Tap(const Line& line);
    Progress Drag(const Line& line);
    Progress Press(const Line& line);
    Progress Move(const Line& line);
    Progress Release(const Line& line);
    Progress PrintText(const Line& line);
    Progress PrintTree(const Line& line);
    Progress Fail(const Line& line, const std::string& what);

    SceneObject* FindVisible(const std::string& name) const;
    // Takes "NAME" or "X Y" from the words, starting at `at`.
    std::optional<Vec2> Place(const std::vector<std::string>& words, std::size_t& at) const;
    static int Finger(const std::vector<std::string>& words, std::size_t at);

    World& _world;
    std::string _file;
    std::deque<Line> _lines;
    double _since = 0; // when the current step began
    int _frames = 0;   // since then
    std::string _shot; // to be written when the frame has been drawn
    std::optional<Vec2> _from, _to;
    std::map<int, Vec2> _fingers; // that are down
    int _moving = 0;              // one of them
    bool _failed = false;
};

} // namespace engine
