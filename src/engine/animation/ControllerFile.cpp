/*
 * Turns the XML text of an animator controller into an AnimatorController. ParseController loads
 * the document and hands its root to one ControllerFile, which holds the half-built controller
 * while the reader of each element adds to it. Names are looked up in what was stored so far, so
 * clips and floats come before the states and transitions that use them, and each state's next is
 * filled in last. Movements go from the key text through Keys and Sample into the times and values
 * of a Track. Input that is refused throws an error with its line number.
 */
#include "engine/animation/AnimatorController.h"
#include "engine/core/Ease.h"
#include "engine/core/Fields.h"
#include "engine/core/LineOf.h"
#include "engine/core/Text.h"
#include "engine/core/UnknownAttribute.h"

#include <pugixml.hpp>

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace engine {

namespace {

constexpr float SamplesPerSecond = 30;

// Lives for one call of ParseController. `text` only views the caller's XML and is kept to turn
// offsets into line numbers.
struct ControllerFile {
    std::string_view text;
    AnimatorController controller{};

    [[noreturn]] void Fail(std::ptrdiff_t at, const std::string& what) const {
        throw std::runtime_error("line " + std::to_string(LineOf(text, at)) + ": " + what);
    }
    [[noreturn]] void Fail(pugi::xml_node at, const std::string& what) const {
        Fail(at.offset_debug(), what);
    }

    // Fails if the element has an attribute that isn't in `names`.
    void Allow(pugi::xml_node node, std::initializer_list<std::string_view> names) const {
        // Without this check a misspelt attribute would go unnoticed, since Read treats an absent
        // one as normal.
        if (const auto unknown = UnknownAttribute(node, names))
            Fail(node, std::string("<") + node.name() + "> has no " + *unknown);
    }

    // An absent attribute leaves `value` as it was, so callers put the default there first. One
    // that is present but can't be parsed is an error.
    template<class T>
    void Read(pugi::xml_node node, const char* name, T& value) const {
        const pugi::xml_attribute attribute = node.attribute(name);
        if (attribute && !ReadField(std::string_view(attribute.value()), value)) {
            Fail(node, std::string("cannot take ") + name + "=\"" + attribute.value() + "\"");
        }
    }

    std::string Needed(pugi::xml_node node, const char* name) const {
        const std::string value = node.attribute(name).value();
        if (value.empty()) Fail(node, std::string("<") + node.name() + "> needs a " + name);
        return value;
    }

    // Gives the index in controller.states. It finds only states that were already read, so it
    // must not run before they are stored.
    std::size_t State(pugi::xml_node node, const char* attribute) const {
        const std::string name = Needed(node, attribute);
        const auto state = controller.FindState(name);
        if (!state) Fail(node, "there is no state \"" + name + "\"");
        return *state;
    }

    // --- Movements written in the file ---

    struct Key {
        float time;
        // A rotation is held here as three Euler angles and becomes a quaternion only in Append.
        // So the blend between keys runs over angles, and a full turn between two keys is kept,
        // although both its ends are the same orientation.
        Vec4 value;
    };

    static bool ReadValue(std::string_view text, Track::Property property, Vec4& value) {
        Color color;
        Vec3 vector;
        switch (property) {
        case Track::Property::Shape:
            return ReadField(text, value.x);
        case Track::Property::Material:
            // The forms are tried in turn: a colour, then four numbers, then one number that fills
            // all four, so that a lone 0.5 can become 0.5 0.5 0.5 0.5.
            if (ReadField(text, color)) {
                value = {color.r, color.g, color.b, color.a};
                return true;
            }
            if (ReadField(text, value)) return true;
            if (!ReadField(text, value.x)) return false;
            value = Vec4(value.x);
            return true;
        default:
            if (!ReadField(text, vector)) return false;
            value = Vec4(vector, 0);
            return true;
        }
    }

    // Reads "TIME: VALUE, TIME: VALUE", as in "0: 0 0 0, 0.6: 0 80 0", or one constant value.
    std::vector<Key> Keys(pugi::xml_node node, const char* attribute,
                          Track::Property property) const {
        std::vector<Key> keys;
        for (std::string_view entry : Split(node.attribute(attribute).value(), ',')) {
            Key key{};
            const auto colon = entry.find(':');
            const bool timed = colon != entry.npos;
            if (timed) {
                const auto time = ParseFloat(Trim(entry.substr(0, colon)));
                // An unreadable time becomes -1, which the check below refuses together with real
                // negative times.
                key.time = time.value_or(-1);
                entry = Trim(entry.substr(colon + 1));
            }
            // An entry without a time counts as time 0 and can only be the first. Equal times fail
            // too: after 0.6 the next key must be later than 0.6.
            const bool rising =
                key.time >= 0 && (keys.empty() || (timed && key.time > keys.back().time));
            // The limit of 600 seconds bounds the samples: one pair of keys gives at most 600
            // times 30, or 18000 pieces.
            if (!rising || key.time > 600 || !ReadValue(entry, property, key.value)) {
                Fail(node, std::string("cannot take ") + attribute + "=\"" +
                               node.attribute(attribute).value() + "\"");
            }
            keys.push_back(key);
        }
        return keys;
    }

    static void Append(Track& track, float time, const Vec4& value) {
        track.times.push_back(time);
        if (track.property == Track::Property::Rotation) {
            const Quat turn = RotationFromEuler(Vec3(value));
            track.values.insert(track.values.end(), {turn.x, turn.y, turn.z, turn.w});
        } else {
            // Copies the first `width` components, starting at x: three for a position or scale,
            // one for a shape, four for a material.
            track.values.insert(track.values.end(), &value.x, &value.x + track.width);
        }
    }

    // Cuts the curves into short straight pieces, since tracks can't hold curves.
    static void Sample(Track& track, const std::vector<Key>& keys, Ease ease) {
        // The first key is added on its own. After it each pair of keys adds only the pieces
        // behind its start, so a key shared by two pairs is stored once and the times keep rising.
        Append(track, keys[0].time, keys[0].value);
        for (std::size_t i = 1; i < keys.size(); ++i) {
            const Key &from = keys[i - 1], &to = keys[i];
            // Keys closer than 1/30 second would give no piece: 0.02 times 30 is 0.6, cut to 0.
            // One piece is the least, so that the later key is still reached.
            const int pieces = std::max(1, int((to.time - from.time) * SamplesPerSecond));
            for (int piece = 1; piece <= pieces; ++piece) {
                const float part = float(piece) / float(pieces);
                // Only the value follows the ease; the times are spread evenly. The ease starts
                // anew between each two keys.
                Append(track, glm::mix(from.time, to.time, part),
                       glm::mix(from.value, to.value, Evaluate(ease, part)));
            }
        }
    }

    // One move element can make several tracks for the same object, one for each kind of attribute
    // it has. `ease` arrives as the clip's own and is a copy, so a move that overrides it doesn't
    // change the moves after it.
    void ReadMove(pugi::xml_node node, Clip& clip, Ease ease) const {
        struct Kind {
            const char* attribute;
            Track::Property property;
            std::uint32_t width;
            bool isNamed; // the attribute holds a name, and "value" holds the keys
        };
        static constexpr Kind kinds[] = {{"position", Track::Property::Position, 3, false},
                                         {"rotation", Track::Property::Rotation, 4, false},
                                         {"scale", Track::Property::Scale, 3, false},
                                         {"shape", Track::Property::Shape, 1, true},
                                         {"material", Track::Property::Material, 4, true}};
        Allow(node,
              {"object", "ease", "value", "position", "rotation", "scale", "shape", "material"});
        Read(node, "ease", ease);
        const std::string target = Needed(node, "object");
        const std::size_t before = clip.tracks.size();
        for (const Kind& kind : kinds) {
            if (!node.attribute(kind.attribute)) continue;
            Track& track = clip.tracks.emplace_back();
            track.target = target;
            track.property = kind.property;
            track.width = kind.width;
            track.relative = !kind.isNamed;
            if (kind.isNamed) track.name = Needed(node, kind.attribute);
            Sample(track, Keys(node, kind.isNamed ? "value" : kind.attribute, kind.property), ease);
            clip.length = std::max(clip.length, track.times.back());
        }
        if (clip.tracks.size() == before) Fail(node, "<move> moves nothing");
    }

    void ReadClip(pugi::xml_node node) {
        Allow(node, {"name", "length", "ease"});
        auto clip = std::make_shared<Clip>();
        clip->name = Needed(node, "name");
        Ease ease = Ease::InOutSine;
        Read(node, "ease", ease);
        for (pugi::xml_node move : node.children()) {
            if (std::string_view(move.name()) != "move") Fail(move, "expected <move>");
            ReadMove(move, *clip, ease);
        }
        // Read after the moves, since they raise the length: a given length replaces the computed
        // one, even if it is shorter, and an absent one leaves it.
        Read(node, "length", clip->length);
        controller.clips.push_back(std::move(clip));
    }

    // --- States ---

    void ReadState(pugi::xml_node node) {
        Allow(node,
              {"name", "clip", "trigger", "next", "fade", "speed", "loop", "restart", "from"});
        AnimatorController::State state;
        state.name = Needed(node, "name");
        // next and the transitions refer to states by name, so a name must be unique.
        if (controller.FindState(state.name)) Fail(node, "a second state \"" + state.name + "\"");
        state.clipName = node.attribute("clip").value();
        const auto clip = std::ranges::find(controller.clips, state.clipName, &Clip::name);
        if (clip != controller.clips.end()) state.clip = *clip;
        // With a model, a clip name that isn't in this file is accepted: the state keeps the name
        // and its clip stays empty. Without a model it is an error. A state without a clip name is
        // allowed in both cases.
        if (!state.clip && !state.clipName.empty() && controller.model.empty()) {
            Fail(node, "there is no clip \"" + state.clipName + "\"");
        }
        for (std::string_view trigger : Split(node.attribute("trigger").value(), ',')) {
            if (!trigger.empty()) state.triggers.emplace_back(trigger);
        }
        Read(node, "fade", state.fade);
        Read(node, "speed", state.speed);
        Read(node, "loop", state.loop);
        Read(node, "restart", state.restart);
        const std::string_view from = node.attribute("from").value();
        if (!from.empty() && from != "end") Fail(node, "a state can only start from=\"end\"");
        state.fromEnd = from == "end";
        controller.states.push_back(std::move(state));
    }

    void ReadFloat(pugi::xml_node node) {
        Allow(node, {"name", "value"});
        AnimatorController::Number number{.name = Needed(node, "name")};
        Read(node, "value", number.value);
        controller.numbers.push_back(std::move(number));
    }

    void ReadTransition(pugi::xml_node node) {
        Allow(node, {"from", "to", "float", "above", "below"});
        AnimatorController::Transition transition;
        if (Needed(node, "from") != "*") transition.from = State(node, "from");
        transition.to = State(node, "to");
        const auto number = controller.FindNumber(Needed(node, "float"));
        if (!number)
            Fail(node,
                 std::string("there is no float \"") + node.attribute("float").value() + "\"");
        transition.number = *number;
        transition.above = bool(node.attribute("above"));
        // The two are equal when both or neither are present, and either case is refused. After
        // this, `above` alone tells which attribute holds the limit.
        if (transition.above == bool(node.attribute("below"))) {
            Fail(node, "<transition> needs either above or below");
        }
        Read(node, transition.above ? "above" : "below", transition.limit);
        controller.transitions.push_back(transition);
    }

    // Reads each kind of element before those that refer to it, whatever their order in the file.
    void ReadAll(pugi::xml_node root) {
        if (std::string_view(root.name()) != "controller") Fail(root, "expected <controller>");
        Allow(root, {"model"});
        controller.model = root.attribute("model").value();
        using Reader = void (ControllerFile::*)(pugi::xml_node);
        static constexpr std::pair<std::string_view, Reader> kinds[] = {
            {"clip", &ControllerFile::ReadClip},
            {"float", &ControllerFile::ReadFloat},
            {"state", &ControllerFile::ReadState},
            {"transition", &ControllerFile::ReadTransition}};
        // Looks for unknown elements first, because the loops below ask for children by name and
        // would pass over them in silence.
        for (pugi::xml_node node : root.children()) {
            const std::string_view name = node.name();
            if (std::ranges::find(kinds, name, &std::pair<std::string_view, Reader>::first) ==
                std::end(kinds)) {
                Fail(node, "no such element: <" + std::string(name) + ">");
            }
        }
        // The order of the table matters: ReadState looks up clips, and ReadTransition looks up
        // states and floats.
        for (const auto& [name, reader] : kinds) {
            for (pugi::xml_node node : root.children(name.data())) {
                (this->*reader)(node);
            }
        }
        if (controller.states.empty()) Fail(root, "there is no state");
        // next can name a state further down, so it waits until all are stored. ReadState adds one
        // state per element in document order, so the index keeps step with the elements.
        std::size_t index = 0;
        for (pugi::xml_node node : root.children("state")) {
            auto& state = controller.states[index++];
            if (node.attribute("next")) state.next = State(node, "next");
        }
    }
};

} // namespace

AnimatorController ParseController(std::string_view xml, const std::string& key) {
    ControllerFile file{.text = xml};
    pugi::xml_document document;
    const auto result = document.load_buffer(xml.data(), xml.size());
    if (!result) file.Fail(result.offset, result.description());
    file.controller.key = key;
    file.ReadAll(document.document_element());
    // `file.controller` is a member, so without the move it would be copied.
    return std::move(file.controller);
}

} // namespace engine
