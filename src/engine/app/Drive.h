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

// Plays a script through the real input path, on the world's own clock. Each line is a step:
//
//     wait NAME [SECONDS]      until an object of that name can be seen
//     gone NAME [SECONDS]      until none can be seen
//     tap NAME | X Y           X Y in pixels from the lower left corner
//     drag NAME | X Y to NAME | X Y
//     press NAME | X Y [FINGER]    press, move, release: a drag; with FINGER 0 and 1, a pinch
//     move NAME | X Y [FINGER]
//     release [FINGER]
//     type TEXT
//     key back                 or enter, backspace, delete ...
//     wheel STEPS              turned where the pointer is; up is positive
//     sleep SECONDS
//     text NAME is TEXT        until the label says so; without "is TEXT" it is printed
//     tree [NAME]              prints the objects that can be seen, with their rectangles
//     shot FILE.png
//     play FILE                the steps of another file, beside this one
//     patience SECONDS         how long later steps wait if they name no SECONDS; at first 20
//
// NAME is an object's name or a path, which may leave out what lies between: panel/button; card#3
// is the third card in sight. A finger waits until the object has come to rest and nothing covers
// it, but touches X Y at once. A step that fails prints its line and all visible objects, and ends
// the run. `#` begins a comment.
class Drive {
public:
    Drive(World& world, const std::filesystem::path& file);

    // Runs the steps that are due before the next frame. False: all are done, or one has failed.
    bool Step();
    bool hasFailed() const { return _failed; }

    // For `shot`: whether the next frame must be drawn. Then call Drawn(), which saves it.
    bool wantsPicture() const { return !_shot.empty(); }
    void Drawn(const RenderTarget& target);

private:
    struct Line {
        std::string place; // FILE:LINE
        std::string text;
        std::vector<std::string> words;
        std::string rest; // the text after the first word
    };
    // Again and Waiting repeat the step in the next frame; only Again adds to `_frames`.
    enum class Progress { Done, Again, Waiting, Failed };
    struct Spot {
        Vec2 pixel{0};
        const SceneObject* object = nullptr; // null: the line gives X Y
    };

    void Read(const std::filesystem::path& file);

    Progress Do(const Line& line);
    Progress Wait(const Line& line) { return WaitFor(line, true); }
    Progress Gone(const Line& line) { return WaitFor(line, false); }
    Progress WaitFor(const Line& line, bool visible);
    Progress Tap(const Line& line);
    Progress Drag(const Line& line);
    Progress Stroke(const Line& line, int movingFrames); // press, move, release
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
    Progress FailLater(const Line& line, const std::string& what); // waits `_patience`, then fails

    // Sets `_from` and `_to` from the line. Done once a finger can come down at `_from`.
    Progress Aim(const Line& line);
    // Takes "NAME" or "X Y" from the words, starting at `at`.
    std::optional<Spot> Place(const std::vector<std::string>& words, std::size_t& at) const;
    SceneObject* FindVisible(const std::string& name) const;
    static int Finger(const std::vector<std::string>& words, std::size_t at);

    World& _world;
    std::deque<Line> _lines;
    double _patience;
    double _since = 0; // when the current step began
    int _frames = 0;   // frames of the current step, without those in which it waited
    std::string _shot; // the file to write when the next frame has been drawn
    Vec2 _from{0}, _to{0};
    int _still = 0;               // frames for which nothing has changed
    std::map<int, Vec2> _fingers; // the positions of the fingers that are down
    int _moving = 0;              // the finger that `move` moves
    bool _failed = false;
};

} // namespace engine
