/*
 * Collects input events in a queue and hands them out once per frame, in the order they were fed.
 * Handing out updates the state that can be polled, then raises the matching event. If one finger
 * would begin or end twice within a frame, that event and all those behind it wait for the next
 * one.
 */
#include "engine/input/Input.h"

#include "engine/core/World.h"

#include <algorithm>

namespace engine {

Input::Input(World& world) : _world(world) {
    world.FrameBegan += {this, &Input::HandOut};
}

void Input::FeedTouch(int id, Touch::Phase phase, Vec2 position) {
    _fed.push_back(Touch{id, phase, position, Vec2(0)});
}
void Input::FeedHover(Vec2 position) {
    _fed.push_back(Hover{position});
}
void Input::FeedWheel(float steps) {
    _fed.push_back(Wheel{steps});
}
void Input::FeedKey(Key key) {
    _fed.push_back(key);
}
void Input::FeedText(std::string text) {
    _fed.push_back(std::move(text));
}

bool Input::Pressed(Key key) const {
    return std::ranges::find(_keys, key) != _keys.end();
}

// Later calls of Pressed in this frame then return false, so one handler can use up a key.
void Input::Take(Key key) {
    std::erase(_keys, key);
}

const Touch* Input::Find(int finger) const {
    const auto found = std::ranges::find(_touches, finger, &Touch::id);
    return found == _touches.end() ? nullptr : &*found;
}

// Whether this finger has already touched or left the screen in this frame.
bool Input::HasToWait(const Touch& fed) const {
    const Touch* known = Find(fed.id);
    // A quick tap may feed Began and Ended together. Ended then waits, so that code that polls
    // sees Began for one frame. The comparison relies on the final phases standing last in the
    // enum.
    return known && (known->phase == Touch::Phase::Began || known->phase >= Touch::Phase::Ended);
}

void Input::HandOut() {
    // Ended touches stay visible for the frame in which they ended and go at the start of the
    // next.
    std::erase_if(_touches, [](const Touch& touch) { return touch.phase >= Touch::Phase::Ended; });
    for (Touch& touch : _touches) {
        // Must come before the phase is overwritten. A touch that began in a frame of 0.02 seconds
        // has 0.05 in a following frame of 0.03; after that it has just the frame's own time.
        touch.seconds =
            _world.deltaTime() + (touch.phase == Touch::Phase::Began ? touch.seconds : 0);
        touch.phase = Touch::Phase::Stationary;
        touch.delta = Vec2(0);
    }
    _keys.clear();
    _wheel = 0;

    // Events fed by handlers during the loop land in the emptied queue and wait for the next
    // frame.
    const auto fed = std::exchange(_fed, {});
    for (auto next = fed.begin(); next != fed.end(); ++next) {
        if (const Touch* touch = std::get_if<Touch>(&*next)) {
            if (HasToWait(*touch)) {
                // The rest waits for the next frame, ahead of anything that handlers have just fed.
                _fed.insert(_fed.begin(), next, fed.end());
                return;
            }
            Apply(*touch);
        } else if (const Hover* hover = std::get_if<Hover>(&*next)) {
            _pointer = hover->position;
            Hovered.Invoke(_pointer);
        } else if (const Wheel* wheel = std::get_if<Wheel>(&*next)) {
            _wheel += wheel->steps;
            Wheeled.Invoke(wheel->steps);
        } else if (const Key* key = std::get_if<Key>(&*next)) {
            _keys.push_back(*key);
            KeyPressed.Invoke(*key);
        } else {
            TextEntered.Invoke(std::get<std::string>(*next));
        }
    }
}

void Input::Apply(const Touch& fed) {
    _pointer = fed.position;
    _finger = fed.id;
    auto known = std::ranges::find(_touches, fed.id, &Touch::id);
    if (fed.phase == Touch::Phase::Began) {
        // A finger that begins again without having ended replaces its old entry.
        if (known != _touches.end()) _touches.erase(known);
        known = _touches.insert(_touches.end(), fed);
        known->seconds = _world.deltaTime();
    } else {
        if (known == _touches.end()) return; // we never saw it begin
        // Several moves in one frame add up: from 10 to 13 to 18 gives a delta of 8.
        known->delta += fed.position - known->position;
        known->position = fed.position;
        known->phase = fed.phase;
    }
    // Handlers get a copy, which doesn't depend on the entry in `_touches`.
    Touched.Invoke(Touch(*known));
}

} // namespace engine
