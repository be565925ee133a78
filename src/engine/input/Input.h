#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Enum.h"
#include "engine/core/Math.h"

#include <optional>
#include <string>
#include <variant>
#include <vector>

namespace engine {

class World;

NAMED_ENUM(Key, Back, Enter, Backspace, Delete, Left, Right, Up, Down, Home, End, Tab);

// A finger on the screen, or the mouse with its button held. Positions are pixels from the lower
// left corner of the picture.
struct Touch {
    enum class Phase { Began, Moved, Stationary, Ended, Cancelled };

    int id = 0;
    Phase phase = Phase::Began;
    Vec2 position{0};
    Vec2 delta{0};     // since the last frame
    float seconds = 0; // the time that `delta` took; a touch's first delta spans two frames
};

// The player's fingers, mouse and keys. The program feeds it; it hands everything out at the start
// of the next frame, in order. A new touch stays where it began for one frame: what the finger does
// next waits for the next frame.
//
// Reach it by `world.System<Input>()`.
class Input : public Trackable {
public:
    explicit Input(World& world);

    // --- For the program, tests and drive files ---
    void FeedTouch(int id, Touch::Phase phase, Vec2 position);
    void FeedHover(Vec2 position); // the mouse with no button held
    void FeedWheel(float steps);   // up is positive
    void FeedKey(Key key);
    void FeedText(std::string text);

    // --- This frame ---
    const std::vector<Touch>& touches() const { return _touches; } // including those just ended
    const Touch* Find(int finger) const;                           // null: it has gone
    Vec2 pointer() const { return _pointer; }                      // last finger or mouse position
    int finger() const { return _finger; } // the id of the touch last handed out
    float wheel() const { return _wheel; }
    bool Pressed(Key key) const;
    void Take(Key key); // nobody else sees it pressed in this frame

    // The screen rectangle of the text field that is being typed into. While there is one, the
    // program shows the device's keyboard.
    const std::optional<Rect>& textPlace() const { return _textPlace; }
    void SetTextPlace(std::optional<Rect> place) { _textPlace = place; }

    // Raised at the start of a frame, in the order in which things happened.
    Event<const Touch&> Touched;
    Event<Vec2> Hovered;
    Event<float> Wheeled;
    Event<Key> KeyPressed;
    Event<const std::string&> TextEntered;

private:
    struct Hover {
        Vec2 position;
    };
    struct Wheel {
        float steps;
    };
    using Fed = std::variant<Touch, Hover, Wheel, Key, std::string>;

    void HandOut();
    void Apply(const Touch& fed);
    bool HasToWait(const Touch& fed) const;

    World& _world;
    std::vector<Fed> _fed;
    std::vector<Touch> _touches;
    std::vector<Key> _keys;
    Vec2 _pointer{0};
    int _finger = 0;
    float _wheel = 0;
    std::optional<Rect> _textPlace;
};

} // namespace engine
