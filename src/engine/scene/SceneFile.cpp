/*
 * Turns XML text into scene objects, and copies objects that exist. Building has two passes: the
 * first creates objects and components from the elements and queues the attribute texts of each
 * component, the second writes these texts into the fields and looks up references. Only then are
 * the topmost objects switched on together. If reading or binding throws, the builder's destructor
 * removes what was made. Cloning keeps the same order: first the objects and components, then the
 * fields, then the activation.
 */
#include "engine/scene/SceneFile.h"

#include "engine/core/ContentPath.h"
#include "engine/core/Fields.h"
#include "engine/core/LineOf.h"
#include "engine/core/Log.h"
#include "engine/core/ReadToEnd.h"
#include "engine/core/Text.h"
#include "engine/core/Unicode.h"
#include "engine/core/World.h"

#include <pugixml.hpp>

#include <algorithm>
#include <fstream>
#include <iterator>
#include <map>
#include <optional>
#include <set>

namespace engine {

namespace {

using Parameters = std::map<std::string, std::string, std::less<>>;

using Text = std::shared_ptr<const std::string>;

// A place in a file. Its line is only counted for an error message.
struct Where {
    std::string name;
    // Shared, because a queued component keeps its place until its fields are bound, when the
    // Source that it came from is already gone.
    Text text;
    std::ptrdiff_t offset = 0;

    std::string Say(const std::string& what) const {
        return name + ":" + std::to_string(LineOf(*text, offset)) + ": " + what;
    }
    [[noreturn]] void Fail(const std::string& what) const { throw SceneError(Say(what)); }
};

// A component refers to an object that doesn't exist.
struct MissingObject : SceneError {
    MissingObject(const std::string& what, std::string component)
        : SceneError(what), component(std::move(component)) {}
    // The class of the component whose reference failed. BuildPanelAlone leaves this class out and
    // tries again.
    std::string component;
};
using Classes = std::set<std::string, std::less<>>;

// One file being read: its text for line numbers, its parameters for "$name" in attributes.
struct Source {
    std::string name;
    Text text;
    pugi::xml_document document;
    // Filled by Include alone. In a file that is built directly it stays empty, so that any
    // "$name" there is an error.
    Parameters parameters;

    Where At(pugi::xml_node node) const { return {name, text, node.offset_debug()}; }
    [[noreturn]] void Fail(pugi::xml_node at, const std::string& what) const { At(at).Fail(what); }

    // An attribute's text with its parameters filled in.
    std::string Value(pugi::xml_node at, pugi::xml_attribute attribute) const {
        std::string value = attribute.value();
        // Replaces one parameter per round. With w = "100", the text "$w 20" has its dollar at 0
        // and the end of the name at 2; it becomes "100 20", and the search goes on at 3.
        for (std::size_t dollar = value.find('$'); dollar != value.npos;) {
            std::size_t end = dollar + 1;
            // The cast is needed because std::isalnum is undefined for negative values, which a
            // plain char can hold for bytes above 127.
            while (end < value.size() &&
                   (std::isalnum(static_cast<unsigned char>(value[end])) || value[end] == '_')) {
                ++end;
            }
            const std::string parameter = value.substr(dollar + 1, end - dollar - 1);
            const auto found = parameters.find(parameter);
            if (found == parameters.end()) Fail(at, "no parameter \"" + parameter + "\"");
            value.replace(dollar, end - dollar, found->second);
            // Continues behind the inserted text, so a "$" within a parameter's value isn't
            // replaced in this call, and a value that contains its own name can't loop forever.
            dollar = value.find('$', dollar + found->second.size());
        }
        return value;
    }
};

// Scenes use the same templates a hundred times over: each file is read once.
Text ReadText(const std::string& file) {
    static std::map<std::string, Text, std::less<>> texts;
    // This inserts an empty entry for a new file. If reading throws, the entry stays null and the
    // next call tries again. Once read, a text is kept until the program ends, so later changes on
    // disk go unnoticed.
    Text& text = texts[file];
    if (text) return text;
    const auto path = ContentPath(file);
    std::ifstream stream(path, std::ios::binary);
    // On some systems a directory can be opened as a stream, so it is ruled out separately.
    if (!stream || std::filesystem::is_directory(path)) throw SceneError(file + ": cannot be read");
    return text = std::make_shared<const std::string>(ReadToEnd<std::string>(stream));
}

// Builds objects switched off, then binds the fields, when everything that they may refer to
// exists.
class Builder {
    // Objects are built by recursion. The limit turns runaway nesting into an error with a line
    // number before the stack is used up. The topmost object has depth 0, so depth 200 is still
    // accepted and 201 is not.
    static constexpr int DeepestObject = 200;

public:
    // Leaves out components of the classes `without`.
    explicit Builder(World& world, Classes without = {})
        : _world(world), _without(std::move(without)) {}

    // Destroys what has been built, unless Finish was reached.
    ~Builder() {
        // Finish empties this list before it activates the objects. It suffices to destroy the
        // topmost ones, since everything else was built below them.
        for (const auto& [object, active] : _tops) {
            if (object) object->DestroyNow();
        }
    }

    void BuildScene(const std::string& file) {
        Source source = Parse(file, ReadText(file));
        const auto root = source.document.document_element();
        if (root.name() != std::string_view("scene")) source.Fail(root, "expected <scene>");
        // Each element here is built at depth 0 and so becomes a topmost object of its own.
        // Comments and loose text are passed over.
        for (pugi::xml_node child : root.children()) {
            if (child.type() == pugi::node_element) BuildObject(source, child, nullptr);
        }
    }

    // Builds any file, to look at it while it is being made: a panel gets a canvas of its own.
    void BuildAlone(const std::string& file) {
        // Parsed here only to see which root element it has. The text comes from the cache
        // afterwards, so the file isn't read twice.
        if (Parse(file, ReadText(file)).document.child("scene")) return BuildScene(file);
        // The panel is included rather than built directly, because only Include gives its
        // parameters their default values.
        const std::string screen =
            "<object name='Screen'><Canvas/><include file='" + file + "'/></object>";
        BuildTop(file, std::make_shared<const std::string>(screen), nullptr);
    }

    // Builds one object from a text whose root is <object>. Even with a parent it counts as
    // topmost: it stays off until Finish and is destroyed if an error comes first. The name serves
    // for error messages.
    SceneObject& BuildTop(const std::string& name, Text text, SceneObject* parent) {
        Source source = Parse(name, std::move(text));
        const auto root = source.document.document_element();
        if (root.name() != std::string_view("object")) source.Fail(root, "expected <object>");
        return BuildObject(source, root, parent);
    }

    void Finish() {
        // Binding may throw. The list of topmost objects is still full at this point, so the
        // destructor then removes them all.
        for (const Pending& pending : _pending) {
            Bind(pending);
        }
        std::vector<SceneObject*> active;
        // Emptying the list hands the objects over: from here on the destructor destroys nothing,
        // even if the activation throws. Objects whose file says that they are inactive stay off.
        for (const auto& [object, switchedOn] : std::exchange(_tops, {})) {
            if (switchedOn) active.push_back(object);
        }
        _world.ActivateTogether(active);
    }

private:
    // A component whose fields are still to be set. The object owns the component; the values are
    // the attribute texts with parameters already filled in, because the Source won't exist any
    // more when they are bound.
    struct Pending {
        Component* component;
        Where where;
        std::map<std::string, std::string, std::less<>> values;
    };

    Source Parse(const std::string& name, Text text) const {
        Source source;
        source.name = name;
        source.text = std::move(text);
        // Checked before parsing, so that the message can point to the line of the first bad byte.
        if (const auto end = EndOfUtf8(*source.text); end < source.text->size())
            Where{name, source.text, static_cast<std::ptrdiff_t>(end)}.Fail(
                "save the file as UTF-8, this isn't");
        const auto result = source.document.load_buffer(source.text->data(), source.text->size());
        if (!result) Where{name, source.text, result.offset}.Fail(result.description());
        if (!source.document.document_element()) Where{name, source.text}.Fail("is empty");
        return source;
    }

    SceneObject& BuildObject(Source& source, pugi::xml_node node, SceneObject* parent) {
        if (_depth > DeepestObject) source.Fail(node, "objects stand too deep inside one another");
        if (node.name() == std::string_view("include")) return Include(source, node, parent);
        if (node.name() != std::string_view("object")) {
            source.Fail(node,
                        "expected <object> or <include>, found <" + std::string(node.name()) + ">");
        }
        return Build(source, node, parent);
    }

    SceneObject& Build(Source& source, pugi::xml_node node, SceneObject* parent) {
        SceneObject& object = parent ? parent->AddChild("object") : _world.AddObject("object");
        const bool top = _depth == 0;
        // Entered before anything below can throw, so that the destructor also finds an object
        // that is only half built.
        if (top) _tops.emplace_back(&object, true);
        // Everything inside now counts as nested and isn't entered among the topmost objects. An
        // exception leaves the depth raised, which does no harm as the functions that own a
        // builder give it up then.
        ++_depth;
        for (pugi::xml_attribute attribute : node.attributes()) {
            const std::string value = source.Value(node, attribute);
            if (!SetObjectAttribute(object, attribute.name(), value)) {
                source.Fail(node, "<object> has no " + std::string(attribute.name()) + "=\"" +
                                      value + "\"");
            }
        }
        if (top) {
            // The topmost object stays off until Finish: then all below becomes active together.
            _tops.back().second = object.activeSelf();
            object.SetActive(false);
        }
        BuildContents(source, node, object);
        --_depth;
        return object;
    }

    // Serves both an <object> and the extra elements inside an <include>. Any element that isn't a
    // param, an object or an include is taken for a component of that class.
    void BuildContents(Source& source, pugi::xml_node node, SceneObject& object) {
        for (pugi::xml_node child : node.children()) {
            if (child.type() != pugi::node_element) continue;
            const std::string_view name = child.name();
            // Parameters are read by Include, straight from the root of the included file.
            if (name == "param") continue;
            if (name == "object" || name == "include") {
                BuildObject(source, child, &object);
            } else {
                BuildComponent(source, child, object);
            }
        }
    }

    // Returns false for an unknown name as well as for a value that can't be read: a known name
    // with a bad value fails its condition and falls through to the last branch. The caller
    // reports both with one message.
    bool SetObjectAttribute(SceneObject& object, std::string_view name, const std::string& value) {
        Vec3 vector;
        bool flag = true;
        if (name == "name") {
            object.SetName(value);
        } else if (name == "active" && ReadField(value, flag)) {
            object.SetActive(flag);
        } else if (name == "position" && ReadField(value, vector)) {
            object.SetLocalPosition(vector);
        } else if (name == "rotation" && ReadField(value, vector)) {
            object.SetLocalEuler(vector);
        } else if (name == "scale" && ReadField(value, vector)) {
            object.SetLocalScale(vector);
        } else if (name == "persistent" && ReadField(value, flag)) {
            if (flag) _world.KeepAcrossScenes(object);
        } else {
            return false;
        }
        return true;
    }

    // Builds the root object of the file named by the <include> element `node`, using the element's
    // parameters. Elements inside the <include> are added to that object.
    SceneObject& Include(Source& source, pugi::xml_node node, SceneObject* parent) {
        const std::string file = source.Value(node, node.attribute("file"));
        if (file.empty()) source.Fail(node, "<include> needs file=\"...\"");
        // The set holds the files whose inclusion is under way. If A includes B and B includes A
        // again, the second insertion of A fails here instead of recursing. The name is taken out
        // at the end, so the same file may be included many times side by side.
        if (!_including.insert(file).second) source.Fail(node, file + " includes itself");

        std::optional<Source> included;
        try {
            included.emplace(Parse(file, ReadText(file)));
        } catch (const SceneError& error) {
            // Reports a file that can't be read or parsed at the <include> that asked for it. The
            // message then has both places, the including line first and the inner error after it.
            source.Fail(node, error.what());
        }
        pugi::xml_node root = included->document.document_element();
        if (root.name() != std::string_view("object")) included->Fail(root, "expected <object>");
        // Each <param> declares a parameter and its default. This must come before the loop over
        // the element's attributes, which can set only parameters that are already declared.
        for (pugi::xml_node parameter : root.children("param")) {
            included->parameters[parameter.attribute("name").value()] =
                source.Value(node, parameter.attribute("value"));
        }
        static constexpr std::string_view OfObject[] = {"name",     "active", "position",
                                                        "rotation", "scale",  "persistent"};
        // A declared parameter takes precedence over an object attribute of the same name. If the
        // file declares width with the default 10, then width="50" name="Left" sets the parameter
        // to 50 and renames the root object, while an undeclared height="5" is an error.
        for (pugi::xml_attribute attribute : node.attributes()) {
            const std::string_view name = attribute.name();
            const std::string value = source.Value(node, attribute);
            if (name == "file") continue;
            if (const auto parameter = included->parameters.find(name);
                parameter != included->parameters.end()) {
                parameter->second = value;
            } else if (std::ranges::find(OfObject, name) != std::end(OfObject)) {
                // Replaces what the included file says about its root. Only this parsed document
                // changes, not the cached text, so other includes of the file aren't affected.
                root.remove_attribute(attribute.name());
                root.append_attribute(attribute.name()).set_value(value.c_str());
            } else {
                source.Fail(node, file + " has no parameter \"" + std::string(name) + "\"");
            }
        }
        SceneObject& object = Build(*included, root, parent);
        // Build has lowered the depth again. Unless it is raised here, the children of a topmost
        // <include> would count as topmost objects themselves. They stand in the including file,
        // so its parameters and line numbers apply to them.
        ++_depth;
        BuildContents(source, node, object);
        --_depth;
        _including.erase(file);
        return object;
    }

    void BuildComponent(Source& source, pugi::xml_node node, SceneObject& object) {
        // Left out before its attributes are looked at, so nothing in them can cause an error.
        if (_without.contains(node.name())) return;
        Pending pending;
        for (pugi::xml_attribute attribute : node.attributes()) {
            // If an attribute is given twice, emplace keeps the first.
            pending.values.emplace(attribute.name(), source.Value(node, attribute));
        }
        pending.where = source.At(node);
        auto component = ComponentTypes::Create(node.name());
        if (!component) source.Fail(node, "no component <" + std::string(node.name()) + ">");
        // Done before the component joins its object, so that it arrives with its order and its
        // enabled state.
        TakeReserved(*component, pending);
        pending.component = &object.AddComponent(std::move(component));
        _pending.push_back(std::move(pending));
    }

    // Takes "order" and "enabled" out of the values, since they belong to every component and are
    // not among its fields. If they stayed, Binding::Finish would report them as unknown.
    void TakeReserved(Component& component, Pending& pending) const {
        if (const auto order = pending.values.extract("order")) {
            int value = 0;
            if (!ReadField(order.mapped(), value)) pending.where.Fail("order is a number");
            component.SetOrder(value);
        }
        if (const auto enabled = pending.values.extract("enabled")) {
            bool value = true;
            if (!ReadField(enabled.mapped(), value)) pending.where.Fail("enabled is true or false");
            component.SetEnabled(value);
        }
    }

    void Bind(const Pending& pending) const;
    SceneObject* Resolve(SceneObject& from, std::string_view name) const;
    friend class Binding;

    World& _world;
    // Each topmost object, with the active state that it is to have after Finish.
    std::vector<std::pair<Ref<SceneObject>, bool>> _tops;
    // In document order, which is also the order of binding.
    std::vector<Pending> _pending;
    std::set<std::string> _including;
    Classes _without;
    // The number of objects open around the element being built. 0 means that the next object is a
    // topmost one.
    int _depth = 0;
};

SceneObject* FindInside(SceneObject& top, std::string_view name) {
    return top.name() == name ? &top : top.FindBelow(name);
}

// Finds the nearest object of that name. Searches the component's object and everything below it,
// then each parent in the same way, then the whole scene.
SceneObject* Builder::Resolve(SceneObject& from, std::string_view name) const {
    // Each step up searches a larger subtree that contains the one before, so the nearer object
    // wins. When two panels side by side both have a "Title", a component in either of them finds
    // its own.
    for (SceneObject* each = &from; each; each = each->parent()) {
        if (SceneObject* found = FindInside(*each, name)) return found;
    }
    return _world.Find(name);
}

// Sets the fields of one component from its element.
class Binding : public FieldList {
public:
    // Keeps references only, so the builder and the pending entry must outlive it. Bind creates it
    // on the stack for one component.
    Binding(const Builder& builder, const Builder::Pending& pending)
        : _builder(builder), _pending(pending) {}

    // To be called after the component's Fields, when the names of all its fields have been seen.
    // An attribute that matched none of them, such as a misspelt one, is then an error.
    void Finish() const {
        for (const auto& [name, value] : _pending.values) {
            if (!_known.contains(name)) {
                Fail("<" + Class() + "> has no field \"" + name + "\"");
            }
        }
    }

protected:
    // Called for each field that the component lists. A plain field without an attribute keeps the
    // value it has; a reference is looked up even then, by the field's own name.
    void Visit(std::string_view name, void* field, const FieldType& type, Need need) override {
        const auto found = _pending.values.find(name);
        const bool given = found != _pending.values.end();
        if (given) _known.emplace(name);
        if (type.refer) return Refer(name, given ? found->second : "", field, type, need);
        if (!given) return;
        if (!type.list) return Read(name, found->second, field, type);
        // A list is read entry by entry. Empty entries are skipped, so "a,,b" gives two and an
        // empty attribute gives none.
        for (std::string_view entry : Split(found->second, ',')) {
            if (!entry.empty()) Read(name, entry, field, type);
        }
    }

private:
    void Read(std::string_view name, std::string_view text, void* field,
              const FieldType& type) const {
        if (type.read(text, field)) return;
        Fail("<" + Class() + "> cannot take " + std::string(name) + "=\"" + std::string(text) +
             "\"");
    }

    // Without an attribute, the field refers to the object that has the field's name.
    void Refer(std::string_view name, std::string_view given, void* field, const FieldType& type,
               Need need) const {
        SceneObject& host = _pending.component->object();
        // An empty attribute counts as none. The result of refer is ignored here: namesakes
        // without the right component are passed over, and finding none at all is no error.
        if (type.list && given.empty()) {
            for (SceneObject* each : Namesakes(host, name)) {
                type.refer(*each, field);
            }
            return;
        }
        for (std::string_view entry : Split(given.empty() ? name : given, ',')) {
            // Only a reference without an attribute can be confined to the host and what lies
            // below it. A name that is written out is searched for everywhere.
            const bool inside = given.empty() && need == Need::IfInside;
            SceneObject* object = inside ? FindInside(host, entry) : _builder.Resolve(host, entry);
            if (object && type.refer(*object, field)) continue;
            // A missing target is forgiven only if the file didn't name one and the field can do
            // without it. A name that was written must lead to a fitting object.
            if (given.empty() && need != Need::Always) continue;
            const std::string what = object ? "\"" + object->Path() + "\" has no such component"
                                            : "no object named \"" + std::string(entry) + "\"";
            throw MissingObject(_pending.where.Say("<" + Class() + "> field \"" +
                                                   std::string(name) + "\": " + what),
                                Class());
        }
    }

    // For lists: all objects below `top` that have this name.
    static std::vector<SceneObject*> Namesakes(const SceneObject& top, std::string_view name) {
        std::vector<SceneObject*> found;
        // Goes depth first, so an object comes before its own descendants and siblings keep their
        // order.
        for (const auto& child : top.children()) {
            if (child->name() == name) found.push_back(child.get());
            std::ranges::copy(Namesakes(*child, name), std::back_inserter(found));
        }
        return found;
    }

    std::string Class() const { return std::string(ComponentTypes::NameOf(*_pending.component)); }
    [[noreturn]] void Fail(const std::string& what) const { _pending.where.Fail(what); }

    const Builder& _builder;
    const Builder::Pending& _pending;
    std::set<std::string, std::less<>> _known;
};

void Builder::Bind(const Pending& pending) const {
    Binding binding(*this, pending);
    pending.component->Fields(binding);
    binding.Finish();
}

} // namespace

void BuildSceneFromFile(World& world, const std::string& name) {
    Builder builder(world);
    if (name.ends_with(".xml")) {
        builder.BuildAlone(name);
    } else {
        builder.BuildScene("scenes/" + name + ".xml");
    }
    builder.Finish();
}

// Builds a panel without the classes that need objects outside of it.
static void BuildPanelAlone(World& world, const std::string& file) {
    // Each failed round adds one class to those left out and begins again with a new builder. The
    // old one is destroyed when the exception leaves the try block, so its objects are gone before
    // the next round.
    for (Classes without;;) {
        try {
            Builder builder(world, without);
            builder.BuildAlone(file);
            return builder.Finish();
        } catch (const MissingObject& missing) {
            // If the class was left out already, another round would fail in the same way, so the
            // error is passed on instead of looping.
            if (!without.insert(missing.component).second) throw;
            LogWarning(std::string(missing.what()) + "; shown without that class");
        }
    }
}

void BuildSceneOrSign(World& world, const std::string& name) {
    try {
        name.ends_with(".xml") ? BuildPanelAlone(world, name) : BuildSceneFromFile(world, name);
    } catch (const std::exception&) {
        // When reading or binding failed, the builder has already removed its objects, and the
        // sign doesn't mix with them.
        InstantiateText(world, R"(<object name="BrokenScene"><Canvas/>
            <object><RectTransform anchor="stretch"/><Shape fill="#F6ECDD"/></object>
            <object><RectTransform size="400 200"/><Label size="120" align="center" text="🚧"/></object>
            </object>)");
        throw;
    }
}

SceneObject& Instantiate(World& world, std::string_view file, SceneObject* parent) {
    const std::string name(file);
    Builder builder(world);
    SceneObject& object = builder.BuildTop(name, ReadText(name), parent);
    builder.Finish();
    return object;
}

SceneObject& InstantiateText(World& world, std::string_view xml, SceneObject* parent,
                             std::string_view source) {
    Builder builder(world);
    SceneObject& object =
        builder.BuildTop(std::string(source), std::make_shared<const std::string>(xml), parent);
    builder.Finish();
    return object;
}

// --- Copies ---

namespace {

// Remembers which copy belongs to which original. Build fills both maps, and CopyFields hands them
// to the fields as a CopyMap. What isn't in them lies outside the copied tree, or couldn't be
// copied, and a reference to it goes on leading to the original.
class Cloner : public CopyMap {
public:
    SceneObject* Copy(SceneObject* original) const override { return Find(_objects, original); }
    Component* Copy(Component* original) const override { return Find(_components, original); }

    // Copies the tree without its fields. The name and the active state of the root are left to
    // Clone; those of the children are set here.
    void Build(const SceneObject& original, SceneObject& copy) {
        _objects.emplace(&original, &copy);
        copy.SetLocalPosition(original.localPosition());
        copy.SetLocalRotation(original.localRotation());
        copy.SetLocalScale(original.localScale());
        for (const auto& component : original.components()) {
            auto made = ComponentTypes::CreateLike(*component);
            if (!made) {
                LogError(original.Path() + ": a component cannot be copied, it is not registered");
                continue;
            }
            made->SetEnabled(component->enabled());
            made->SetOrder(component->order());
            _components.emplace(component.get(), &copy.AddComponent(std::move(made)));
        }
        for (const auto& child : original.children()) {
            SceneObject& childCopy = copy.AddChild(child->name());
            childCopy.SetActive(child->activeSelf());
            Build(*child, childCopy);
        }
    }

    // Must follow the whole Build: a component in the first child may refer to the second, whose
    // copy has to be in the map by then.
    void CopyFields() const {
        for (const auto& [original, copy] : _components) {
            Collected from, to;
            // Fields isn't const because it hands out writable fields. Here only their addresses
            // are collected, and the original isn't changed.
            const_cast<Component*>(original)->Fields(from);
            copy->Fields(to);
            // The fields are paired by position, which works because both components list them
            // through the same Fields. The smaller count keeps the loop within both lists should
            // they differ.
            for (std::size_t i = 0; i < std::min(from.fields.size(), to.fields.size()); ++i) {
                from.fields[i].second->copy(from.fields[i].first, to.fields[i].first, *this);
            }
        }
    }

private:
    struct Collected : FieldList {
        std::vector<std::pair<void*, const FieldType*>> fields;
        void Visit(std::string_view, void* field, const FieldType& type, Need) override {
            fields.emplace_back(field, &type);
        }
    };

    template<class T>
    static T* Find(const std::map<const T*, T*>& copies, T* original) {
        const auto found = copies.find(original);
        return found == copies.end() ? original : found->second;
    }

    std::map<const SceneObject*, SceneObject*> _objects;
    std::map<const Component*, Component*> _components;
};

} // namespace

SceneObject& Clone(const SceneObject& original, SceneObject* parent, bool active) {
    SceneObject& copy =
        parent ? parent->AddChild(original.name()) : original.world().AddObject(original.name());
    // Switched off before anything is added, so that the copy isn't active while its fields still
    // lack their values.
    copy.SetActive(false);
    Cloner cloner;
    cloner.Build(original, copy);
    cloner.CopyFields();
    copy.SetActive(active);
    return copy;
}

} // namespace engine
