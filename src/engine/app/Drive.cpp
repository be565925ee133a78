/*
 * Plays a script of user actions against a running world: it taps, drags, types, waits and checks
 * texts. Read turns files into a queue of lines, and Step, meant to run once a frame, passes the
 * first line to Do until it is done. Each step answers with a Progress: finished, needs another
 * frame, or failed. _frames, _still and _since describe the current line and start anew with the
 * next, while _from and _to carry pixels from Aim to the touches and _fingers remembers which
 * fingers Press has put down.
 */
#include "engine/app/Drive.h"

#include "engine/assets/Assets.h"
#include "engine/core/Fields.h"
#include "engine/core/Text.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/navigation/Navigation.h"
#include "engine/render/Camera.h"
#include "engine/render/ImageFile.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <map>
#include <span>
#include <stdexcept>

namespace engine {

namespace {

constexpr float PatienceAtFirst = 20;
constexpr int DragFrames = 12;
constexpr int FramesOfRest = 6; // an object that stands still this long has arrived
constexpr std::size_t All = -1;

// The object's visible rectangle in pixels; none if it is switched off or off the screen.
std::optional<Rect> PlaceOnScreen(const SceneObject& object) {
    if (!object.isActive()) return std::nullopt;
    World& world = object.world();
    if (object.GetComponentInParents<Canvas>())
        return world.System<Interface>().VisiblePart(object);
    const Camera* camera = Camera::Main(world);
    if (!camera) return std::nullopt;
    const Vec3 point = camera->WorldToScreen(object.position());
    const Vec2 screen = world.System<Screen>().size();
    // Only the object's own position counts, not its extent. It needs a z above zero and a place
    // within the screen; the rectangle is then 2 by 2 pixels around it, so that its centre is the
    // point itself.
    if (point.z <= 0 || !Rect{Vec2(0), screen}.Contains(point)) return std::nullopt;
    return Rect{Vec2(point) - Vec2(1), Vec2(point) + Vec2(1)};
}

using Names = std::span<const std::string_view>;

SceneObject* FindIn(SceneObject& object, Names path, int& nth);

// Follows a path of names that begins with `object` and may leave out those between. Several
// objects can match it: returns the nth visible one, in tree order. Counts `nth` down.
SceneObject* Follow(SceneObject& object, Names path, int& nth) {
    if (object.name() != path.front()) return nullptr;
    // An object that can't be seen isn't counted, as the && stops before --nth. With nth at 2 the
    // first visible match makes it 1 and is passed over, and the second makes it 0 and is
    // returned.
    if (path.size() == 1) return PlaceOnScreen(object) && --nth == 0 ? &object : nullptr;
    for (const auto& child : object.children()) {
        // Calling FindIn rather than Follow is what lets the path leave out levels.
        if (SceneObject* found = FindIn(*child, path.subspan(1), nth)) return found;
    }
    return nullptr;
}

// The same for a path that begins with `object` or with anything below it.
SceneObject* FindIn(SceneObject& object, Names path, int& nth) {
    if (SceneObject* found = Follow(object, path, nth)) return found;
    for (const auto& child : object.children()) {
        if (SceneObject* found = FindIn(*child, path, nth)) return found;
    }
    return nullptr;
}

// Lists the object and everything below it that can be seen, with rectangles and texts, but at most
// `most` siblings of one name.
void PrintBelow(const SceneObject& object, int depth, std::size_t most, std::string& out) {
    // An inactive object hides its whole subtree, but one that is merely off the screen is skipped
    // alone and its children are still looked at.
    if (!object.isActive()) return;
    if (const auto rect = PlaceOnScreen(object)) {
        char line[96];
        std::snprintf(line, sizeof line, "  %.0f %.0f  %.0fx%.0f", rect->min.x, rect->min.y,
                      rect->Size().x, rect->Size().y);
        out += std::string(2 * depth, ' ') + object.name() + line;
        if (const auto* label = object.GetComponent<Label>()) {
            out += "  \"" + label->shownText() + "\"";
        }
        out += "\n";
    }
    std::map<std::string_view, std::size_t> listed;
    for (const auto& child : object.children()) {
        // With `most` at 3, five siblings called Coin count 0 to 4, and the last two are left out
        // with all below them.
        if (listed[child->name()]++ < most) PrintBelow(*child, depth + 1, most, out);
    }
}

std::string Everything(const World& world, std::size_t most) {
    std::string out;
    for (const auto& root : world.roots()) {
        PrintBelow(*root, 1, most, out);
    }
    return out;
}

} // namespace

Drive::Drive(World& world, const std::filesystem::path& file)
    : _world(world), _patience(PatienceAtFirst), _since(world.time()) {
    Read(file);
}

void Drive::Read(const std::filesystem::path& file) {
    std::ifstream stream(file);
    if (!stream) throw std::runtime_error(file.string() + ": cannot be read");
    std::string text;
    for (int number = 1; std::getline(stream, text); ++number) {
        Line line{file.string() + ":" + std::to_string(number), std::string(Trim(text)), {}, {}};
        // Blank lines and comments are dropped here, so each stored line has a words[0].
        if (line.text.empty() || line.text.starts_with('#')) continue;
        for (std::string_view word : Split(line.text, ' ')) {
            if (!word.empty()) line.words.emplace_back(word);
        }
        line.rest = Trim(std::string_view(line.text).substr(line.words[0].size()));
        if (line.words[0] == "play" && line.words.size() == 2) {
            // The lines of the other file are queued at this point, before those that follow. Its
            // path is relative to the folder of the file that names it.
            Read(file.parent_path() / line.words[1]);
        } else {
            _lines.push_back(std::move(line));
        }
    }
}

// Returns false when the script has ended or a step has failed, which also sets _failed. A
// finished step is followed by the next within the same call, so a patience line costs no frame.
bool Drive::Step() {
    // Waits for everything that loads in the background, so that loading takes no game time,
    // however fast the frames run.
    _world.System<Assets>().Wait();
    _world.System<Navigation>().Wait();
    while (!_lines.empty()) {
        const Line line = _lines.front();
        const Progress progress = Do(line);
        if (progress == Progress::Failed) {
            _failed = true;
            return false;
        }
        if (progress == Progress::Waiting) return true;
        // Waiting doesn't count as a frame, so _frames stays 0 until the step has first acted.
        // That is how a tap can look for its target again and again before the touch begins.
        ++_frames;
        if (progress == Progress::Again) return true;
        _lines.pop_front();
        _since = _world.time();
        _frames = _still = 0;
    }
    return false;
}

Drive::Progress Drive::Do(const Line& line) {
    static const std::map<std::string_view, Progress (Drive::*)(const Line&)> steps = {
        {"wait", &Drive::Wait},       {"gone", &Drive::Gone},   {"tap", &Drive::Tap},
        {"drag", &Drive::Drag},       {"press", &Drive::Press}, {"move", &Drive::Move},
        {"release", &Drive::Release}, {"type", &Drive::Type},   {"key", &Drive::PressKey},
        {"wheel", &Drive::Wheel},     {"sleep", &Drive::Sleep}, {"text", &Drive::Text},
        {"tree", &Drive::PrintTree},  {"shot", &Drive::Shoot},  {"patience", &Drive::Patience},
    };
    const auto step = steps.find(line.words[0]);
    return step == steps.end() ? Fail(line, "no such step") : (this->*step->second)(line);
}

Drive::Progress Drive::Type(const Line& line) {
    // The text was fed in an earlier call. Ending only now gives the game a frame to take it
    // before the next step; PressKey and Wheel do the same.
    if (_frames > 0) return Progress::Done;
    if (!_world.System<Input>().textPlace()) return Fail(line, "nothing takes text");
    _world.System<Input>().FeedText(line.rest);
    return Progress::Again;
}

Drive::Progress Drive::PressKey(const Line& line) {
    if (_frames > 0) return Progress::Done;
    std::string name = line.rest;
    // Clears the bit that separates small from capital ASCII letters, so e (0x65) becomes E (0x45)
    // and either spelling of the first letter will do.
    if (!name.empty()) name[0] = static_cast<char>(name[0] & ~0x20);
    const auto key = EnumValue<Key>(name);
    if (!key) return Fail(line, "no such key");
    _world.System<Input>().FeedKey(*key);
    return Progress::Again;
}

Drive::Progress Drive::Wheel(const Line& line) {
    if (_frames > 0) return Progress::Done;
    const auto steps = ParseFloat(line.rest);
    if (!steps) return Fail(line, "expected a number of steps");
    _world.System<Input>().FeedWheel(*steps);
    return Progress::Again;
}

Drive::Progress Drive::Patience(const Line& line) {
    const auto seconds = ParseFloat(line.rest);
    if (!seconds) return Fail(line, "expected seconds");
    _patience = *seconds;
    return Progress::Done;
}

Drive::Progress Drive::Sleep(const Line& line) {
    const auto seconds = ParseFloat(line.rest);
    if (!seconds) return Fail(line, "expected seconds");
    return _world.time() - _since >= *seconds ? Progress::Done : Progress::Again;
}

Drive::Progress Drive::Shoot(const Line& line) {
    // Drawn empties _shot once it has handled the picture, and until then this step holds back the
    // next one.
    if (_frames > 0) return _shot.empty() ? Progress::Done : Progress::Again;
    if (line.rest.empty()) return Fail(line, "expected a file");
    _shot = line.rest;
    return Progress::Again;
}

// To wait for an object, one sight of it is enough. For its absence `_still` counts the looks
// without it and must pass 6, so the seventh in a row ends the step. The limit is the line's third
// word or else _patience.
Drive::Progress Drive::WaitFor(const Line& line, bool visible) {
    if (line.words.size() < 2) return Fail(line, "expected a name");
    const auto patience =
        line.words.size() > 2 ? ParseFloat(line.words[2]) : std::optional<float>(_patience);
    if (!patience) return Fail(line, "expected seconds");
    // An object counts as gone only after some frames: between two scenes it is off for a moment.
    const bool isThere = FindVisible(line.words[1]) != nullptr;
    _still = isThere ? 0 : _still + 1;
    if (visible ? isThere : _still > FramesOfRest) return Progress::Done;
    if (_world.time() - _since < *patience) return Progress::Again;
    return Fail(line, visible ? "it did not come" : "it is still there");
}

// Finds the pixels to touch and is called again until it returns Done. A named object must go 6
// looks in a row without moving more than one pixel; a line of pure coordinates needs no rest.
// Only the starting object is checked for something lying over it.
Drive::Progress Drive::Aim(const Line& line) {
    std::size_t at = 1;
    const auto from = Place(line.words, at);
    auto to = from;
    if (at < line.words.size() && line.words[at] == "to") to = Place(line.words, ++at);
    if (!from || !to) return FailLater(line, "it is not to be seen");

    const bool moved = glm::distance(from->pixel, _from) > 1 || glm::distance(to->pixel, _to) > 1;
    if (moved) {
        _from = from->pixel;
        _to = to->pixel;
    }
    _still = moved ? 0 : _still + 1;
    if ((from->object || to->object) && _still < FramesOfRest)
        return FailLater(line, "it does not come to rest");
    const SceneObject* cover =
        from->object ? _world.System<Interface>().FindCover(*from->object, _from) : nullptr;
    return cover ? FailLater(line, cover->name() + " lies over it") : Progress::Done;
}

Drive::Progress Drive::Tap(const Line& line) {
    return Stroke(line, 0);
}

Drive::Progress Drive::Drag(const Line& line) {
    return Stroke(line, DragFrames);
}

// Sends one touch event a frame. A drag begins at _frames 0, moves in 1 to 12 by twelfths of the
// way, ends in 13 and is done in 14. A tap has no moving frames and ends in 1. Aim runs only
// before the start, so the stroke keeps its course even if the object moves.
Drive::Progress Drive::Stroke(const Line& line, int movingFrames) {
    Input& input = _world.System<Input>();
    if (_frames == 0) {
        const Progress aim = Aim(line);
        if (aim != Progress::Done) return aim;
        input.FeedTouch(0, Touch::Phase::Began, _from);
    } else if (_frames <= movingFrames) {
        const float part = static_cast<float>(_frames) / static_cast<float>(movingFrames);
        input.FeedTouch(0, Touch::Phase::Moved, _from + (_to - _from) * part);
    } else if (_frames == movingFrames + 1) {
        input.FeedTouch(0, Touch::Phase::Ended, _to);
    } else {
        return Progress::Done;
    }
    return Progress::Again;
}

int Drive::Finger(const std::vector<std::string>& words, std::size_t at) {
    return at < words.size() ? std::atoi(words[at].c_str()) : 0;
}

Drive::Progress Drive::Press(const Line& line) {
    if (_frames > 0) return Progress::Done;
    const Progress aim = Aim(line);
    if (aim != Progress::Done) return aim;
    std::size_t at = 1;
    // Aim counts the words for itself, so this call only moves `at` past the target. In "press 100
    // 200 1" it goes from 1 to 3, where the finger's number is.
    Place(line.words, at);
    const int finger = Finger(line.words, at);
    _fingers[finger] = _from;
    _world.System<Input>().FeedTouch(finger, Touch::Phase::Began, _from);
    return Progress::Again;
}

Drive::Progress Drive::Move(const Line& line) {
    if (_frames == 0) {
        std::size_t at = 1;
        const auto to = Place(line.words, at);
        if (!to) return Fail(line, "it is not to be seen");
        _to = to->pixel;
        _moving = Finger(line.words, at);
        if (!_fingers.contains(_moving)) return Fail(line, "no such finger is down");
        _from = _fingers[_moving];
    }
    if (_frames == DragFrames) return Progress::Done;
    // A reference into _fingers, so the place is kept for a later move or release of the same
    // finger.
    Vec2& place = _fingers[_moving];
    place = _from + (_to - _from) * (float(_frames + 1) / DragFrames);
    _world.System<Input>().FeedTouch(_moving, Touch::Phase::Moved, place);
    return Progress::Again;
}

Drive::Progress Drive::Release(const Line& line) {
    if (_frames > 0) return Progress::Done;
    // Taking the entry out makes a second release of the same finger fail; the node still holds
    // its number and place for the touch.
    const auto finger = _fingers.extract(Finger(line.words, 1));
    if (!finger) return Fail(line, "no such finger is down");
    _world.System<Input>().FeedTouch(finger.key(), Touch::Phase::Ended, finger.mapped());
    return Progress::Again;
}

Drive::Progress Drive::Text(const Line& line) {
    if (line.words.size() < 2) return Fail(line, "expected a name");
    const std::string& name = line.words[1];
    SceneObject* object = FindVisible(name);
    const Label* label = object ? object->GetComponentBelow<Label>() : nullptr;
    if (!label) return FailLater(line, object ? "it has no text" : "it is not to be seen");
    const std::string& says = label->shownText();
    if (line.words.size() == 2) {
        std::printf("%s: %s\n", name.c_str(), says.c_str());
        return Progress::Done;
    }
    if (line.words[2] != "is") return Fail(line, "expected: is");
    // Cuts the expected text out of the whole line, so that runs of spaces in it survive. The
    // search starts behind the name, and + 3 skips the space and the word "is".
    const std::size_t is = line.text.find(" is", line.text.find(name) + name.size());
    const bool isSo = says == Trim(std::string_view(line.text).substr(is + 3));
    _still = isSo ? _still + 1 : 0; // a running counter may show the text only in passing
    if (_still >= FramesOfRest) return Progress::Done;
    // While the text is right the step waits without looking at patience, so a match that comes
    // late can still hold for its 6 looks.
    return isSo ? Progress::Waiting : FailLater(line, "it says \"" + says + "\"");
}

Drive::Progress Drive::PrintTree(const Line& line) {
    if (line.words.size() < 2) {
        std::printf("%s", Everything(_world, All).c_str());
        return Progress::Done;
    }
    const SceneObject* object = FindVisible(line.words[1]);
    if (!object) return Fail(line, "it is not to be seen");
    std::string out;
    PrintBelow(*object, 0, All, out);
    std::printf("%s", out.c_str());
    return Progress::Done;
}

Drive::Progress Drive::Fail(const Line& line, const std::string& what) {
    std::fprintf(stderr, "%s: %s: %s. To be seen are:\n%s", line.place.c_str(), line.text.c_str(),
                 what.c_str(), Everything(_world, 3).c_str());
    return Progress::Failed;
}

Drive::Progress Drive::FailLater(const Line& line, const std::string& what) {
    // Patience runs from the start of the line, not from the first failed try.
    return _world.time() - _since < _patience ? Progress::Waiting : Fail(line, what);
}

SceneObject* Drive::FindVisible(const std::string& name) const {
    const auto hash = name.find('#');
    const auto path = Split(std::string_view(name).substr(0, hash), '/');
    // "Button#2" means the second visible match and a plain name the first. `nth` lives outside
    // the loop, so the count goes on from root to root.
    int nth = hash == name.npos ? 1 : std::atoi(name.c_str() + hash + 1);
    for (const auto& root : _world.roots()) {
        if (SceneObject* found = FindIn(*root, path, nth)) return found;
    }
    return nullptr;
}

std::optional<Drive::Spot> Drive::Place(const std::vector<std::string>& words,
                                        std::size_t& at) const {
    if (at >= words.size()) return std::nullopt;
    // Two numbers in a row are a pixel; anything else is a name of one word. `at` moves past what
    // was read, by 2 or 1.
    if (at + 1 < words.size()) {
        const auto x = ParseFloat(words[at]), y = ParseFloat(words[at + 1]);
        if (x && y) {
            at += 2;
            return Spot{Vec2(*x, *y)};
        }
    }
    const SceneObject* object = FindVisible(words[at++]);
    if (!object) return std::nullopt;
    // The rectangle exists, because FindVisible returns only objects that have one.
    return Spot{PlaceOnScreen(*object)->Center(), object};
}

void Drive::Drawn(const RenderTarget& target) {
    if (_shot.empty()) return;
    // A picture that can't be saved marks the run as failed, but _shot is emptied all the same, so
    // that Shoot doesn't wait for ever.
    if (!SavePng(target.Read(), _shot)) _failed = true;
    _shot.clear();
}

} // namespace engine
