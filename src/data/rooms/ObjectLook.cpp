/*
 * Ties the look of an object's part and the state of an interactive property to the keys of their
 * records, and copies a look from one part to another.
 */
#include "data/rooms/ObjectLook.h"

#include "data/RecordKeys.h"

template<>
struct Describe<MaterialStructInstance> {
    static constexpr RecordInfo Info{"MaterialStructInstance"};
    static void Keys(auto& key, auto& r) {
        key("idItem", r.id);
        key("colorId1", r.colorId1);
        key("stckId", r.stckId);
        key("txtId", r.txtId);
    }
};
DEFINE_RECORD(MaterialStructInstance);

template<>
struct Describe<ObjectExtraPropsInstance> {
    static constexpr RecordInfo Info{.name = "ObjectExtraPropsInstance", .mayBeAbsent = true};
    static void Keys(auto& key, auto& r) {
        key("type", r.type);
        key("extraPropState", r.currentState);
    }
};
DEFINE_RECORD(ObjectExtraPropsInstance);

// The id stays, because it says which part this look belongs to.
void MaterialStructInstance::UpdateMaterialValues(const MaterialStructInstance& look) {
    colorId1 = look.colorId1;
    txtId = look.txtId;
    stckId = look.stckId;
}
