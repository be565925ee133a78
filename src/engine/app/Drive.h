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
//     text NAME is TEXT        until it says so; without "is TEXT" it is printed
//     tree [NAME]              prints the objects to be seen, with their rectangles
//     shot FILE.png
//     play FILE                the steps of another file, beside this one
//     patience SECONDS         how long steps wait from here on, if they don't say it; 20 at first
//
// NAME is an object's name or a path: panel/button; card#3 is the third to be seen. Fingers wait
// until it has come to rest and nothing lies over it; X Y they touch at once. A step that fails
// prints the line and what was there instead, and ends the run. `#` begins a comment.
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
        std::string place; // file:number
        std::string text;
        std::vector<std::string> words;
        std::string rest; // behind the first word
    };
    enum class Progress { Done, Again, Waiting, Failed }; // waiting: its frames don't count yet
    struct Spot {
        Vec2 pixel{0};
        const SceneObject* object = nullptr; // none: it was given as X Y
    };

    void Read(const std::filesystem::path& file);

    Progress Do(const Line& line);
    Progress Wait(const Line& line) { return WaitFor(line, true); }
    Progress Gone(const Line& line) { return WaitFor(line, false); }
    Progress WaitFor(const Line& line, bool visible);
    Progress Tap(const Line& line);
    Progress Drag(const Line& line);
    Progress Press(const Line& line);
    Progress Move(const Line& line);
    Progress Release(const Line& line);
    Progress Type(const Line& line);
    Progress PressKey(const Line& line);
    Progress Wheel(const Line& line);
    Progress Sleep(const Line& line);
    Progress Text(const Line& line);
    Progress PrintTree(const Line& line);
    Progress Shoot(const Line& line);
    Progress Patience(const Line& line);
    Progress Fail(const Line& line, const std::string& what);
    Progress FailLater(const Line& line, const std::string& what); // when patience ends

    // Done when the finger can come down at `_from`, and go to `_to`.
    Progress Aim(const Line& line);
    // Takes "NAME" or "X Y" from the words, starting at `at`.
    std::optional<Spot> Place(const std::vector<std::string>& words, std::size_t& at) const;
    SceneObject* FindVisible(const std::string& name) const;
    static int Finger(const std::vector<std::string>& words, std::size_t at);

    World& _world;
    std::deque<Line> _lines;
    double _patience;
    double _since = 0; // when the current step began
    int _frames = 0;   // since then, or since it could begin
    std::string _shot; // to be written when the frame has been drawn
    Vec2 _from{0}, _to{0};
    int _still = 0;               // frames for which all has been as it is
    std::map<int, Vec2> _fingers; // that are down
    int _moving = 0;              // one of them
    bool _failed = false;
};

} // namespace engine
