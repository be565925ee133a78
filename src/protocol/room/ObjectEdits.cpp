/*
 * Describes the edits of room objects for the wire and registers a command for each. The plain
 * edits use one record type for both request and echo, so a single list of keys serves both, and
 * AddEdit registers them all alike. Adding and removing have readers and refusals of their own,
 * because their replies are built differently. Failures keep the object's id, so that the reply
 * can be matched to the object it is about.
 */
#include "protocol/room/ObjectEdits.h"

#include "protocol/Reading.h"

using services::GameServerEvent;

template<>
struct Describe<ObjectToAdd> {
    static constexpr RecordInfo Info{"OutputAddObject"};
    static void Keys(auto& key, auto& r) {
        // The id also gets a key of its own beside the object. OnAddObject reads the same two keys
        // from the echo, and can then name the object even when "object" itself can't be read.
        key("idInstance", r.roomObjectData.idInstance);
        key("object", r.roomObjectData);
    }
};
DEFINE_RECORD(ObjectToAdd);

template<>
struct Describe<ObjectPlace> {
    static constexpr RecordInfo Info{"ObjectPlace"};
    static void Keys(auto& key, auto& r) {
        key("idInstance", r.idInstance);
        key("position", r.position);
        key("flip", r.flip);
    }
};
DEFINE_RECORD(ObjectPlace);

template<>
struct Describe<RemovedObject> {
    static constexpr RecordInfo Info{"RemovedObject"};
    static void Keys(auto& key, auto& r) {
        key("idInstance", r.idInstance);
        key("idItem", r.idItem);
    }
};
DEFINE_RECORD(RemovedObject);

template<>
struct Describe<PartColor> {
    static constexpr RecordInfo Info{"PartColor"};
    static void Keys(auto& key, auto& r) {
        key("idInstance", r.idInstance);
        key("layerId", r.layerId);
        // The wire's name differs from the field's here, as it does for "txtId", "stckId", "type"
        // and "extraPropState" below. The strings are what the server knows: a field may be
        // renamed freely, its key may not.
        key("colorId1", r.colorId);
    }
};
DEFINE_RECORD(PartColor);

template<>
struct Describe<PartTexture> {
    static constexpr RecordInfo Info{"PartTexture"};
    static void Keys(auto& key, auto& r) {
        key("idInstance", r.idInstance);
        key("layerId", r.layerId);
        key("txtId", r.textureId);
    }
};
DEFINE_RECORD(PartTexture);

template<>
struct Describe<PartSticker> {
    static constexpr RecordInfo Info{"PartSticker"};
    static void Keys(auto& key, auto& r) {
        key("idInstance", r.idInstance);
        key("layerId", r.layerId);
        key("stckId", r.stickerId);
    }
};
DEFINE_RECORD(PartSticker);

template<>
struct Describe<ObjectMaterial> {
    static constexpr RecordInfo Info{"ObjectMaterial"};
    static void Keys(auto& key, auto& r) {
        key("idInstance", r.idInstance);
        key("materialInstance", r.materialInstance);
    }
};
DEFINE_RECORD(ObjectMaterial);

template<>
struct Describe<ObjectState> {
    static constexpr RecordInfo Info{"ObjectState"};
    static void Keys(auto& key, auto& r) {
        key("idInstance", r.idInstance);
        key("type", r.typeExtraProp);
        key("extraPropState", r.newState);
    }
};
DEFINE_RECORD(ObjectState);

// An object that the catalog does not know can't be shown: this player gets a failure instead.
static void OnAddObject(const GameServerEvent& event) {
    const services::DataObject& in = *event.params;
    if (!Succeeded<IncomingAddObject, Rule::Pass>(in)) return;
    const std::string& idInstance = in.GetText("idInstance");
    if (auto object = FromTrama<RoomObjectData>(in.GetObject("object"))) {
        // The id beside the object wins, and the object's own id is used only if that one is
        // empty: "" beside an object "a7" gives "a7". It is copied before the object is moved into
        // the reply on the next line.
        std::string id = idInstance.empty() ? object->idInstance : idInstance;
        return Deliver(IncomingAddObject({std::move(id), std::move(object)}));
    }
    Qelm_DebugConsole::ErrorLog("SmartfoxManager:OnAddObject", "idInstance:" + idInstance);
    // The id is kept and the object left unset, which is how AddedObject marks a failure.
    Deliver(IncomingAddObject::Failed(Qelm_TramaResult::OPERATION_ERROR, {idInstance, {}}));
}

// Builds the failure from the request alone, in the same form as OnAddObject's, so subscribers
// handle both alike. The cast is unchecked: it holds because this function is registered only for
// "AddObject", whose request is an OutputAddObject.
static Refusal RefuseAdd(const Qelm_AbstractTrama& request) {
    const auto& object = static_cast<const OutputAddObject&>(request).roomObjectData;
    return std::make_unique<IncomingAddObject>(
        IncomingAddObject::Failed(Qelm_TramaResult::OPERATION_ERROR, {object.idInstance, {}}));
}

// The reply names the item even if the removal has failed.
static void OnRemoveObject(const GameServerEvent& event) {
    const services::DataObject& in = *event.params;
    // Failed takes the state as it comes, 0 included, so this one line reports both a removal and
    // a refusal. Subscribers must look at the state before they take the object away.
    Deliver(IncomingRemoveObject::Failed(in.GetInt("state"), ReadRecord<RemovedObject>(in)));
}

static Refusal RefuseRemove(const Qelm_AbstractTrama& request) {
    // The request is itself a RemovedObject, so it can be passed on as the reply's content, with
    // both the instance and the item's id.
    return std::make_unique<IncomingRemoveObject>(IncomingRemoveObject::Failed(
        Qelm_TramaResult::OPERATION_ERROR, static_cast<const OutputRemoveObject&>(request)));
}

// Registers one edit under the request's name. `Output` and `Incoming` must belong together, as
// the pairs below do: the reader, the refusal and the matching of answers are all made from them.
template<class Output, class Incoming>
static void AddEdit(std::string_view analytics) {
    Commands::Add({{.name = Output::Id,
                    .read = Read<Incoming, Rule::Pass>,
                    .to = Command::SentTo::Room,
                    .refuse = RefuseEdit<Output, Incoming>,
                    .answers = IsSameObject<Incoming>,
                    .analytics = analytics}});
}

// The lambda runs while the program's static variables are being set up; the bool exists only to
// give it a place to run. A new edit with the same record in both directions needs just another
// AddEdit line.
static const bool registeredObjectEdits = [] {
    AddEdit<OutputMoveObject, IncomingMoveObject>("custom_item_move");
    AddEdit<OutputRotateObject, IncomingRotateObject>("custom_item_rotate");
    AddEdit<OutputChangeColorObject, IncomingChangeColorObject>("custom_item_change_color");
    AddEdit<OutputChangeTextureObject, IncomingChangeTextureObject>("custom_item_change_texture");
    AddEdit<OutputChangeStickerObject, IncomingChangeStickerObject>("custom_item_change_sticker");
    AddEdit<OutputChangeMaterialObject, IncomingChangeMaterialObject>("");
    AddEdit<OutputChangeExtraPropObject, IncomingChangeExtraPropObject>("custom_item_interact");
    return Commands::Add({
        {.name = "AddObject",
         .read = OnAddObject,
         .to = Command::SentTo::Room,
         .refuse = RefuseAdd,
         .answers = IsSameObject<IncomingAddObject>,
         .analytics = "custom_item_add"},
        {.name = "RemoveObject",
         .read = OnRemoveObject,
         .to = Command::SentTo::Room,
         .refuse = RefuseRemove,
         .answers = IsSameObject<IncomingRemoveObject>,
         .analytics = "custom_item_remove"},
    });
}();
