/*
 * Hands the settings of both components to a FieldList under the names opacity, touchable and
 * radius.
 */
#include "engine/ui/Groups.h"

#include "engine/core/Fields.h"

namespace engine {

ENGINE_COMPONENT(OpacityGroup);
ENGINE_COMPONENT(Mask);

void OpacityGroup::Fields(FieldList& f) {
    f("opacity", _opacity)("touchable", _touchable);
}

void Mask::Fields(FieldList& f) {
    f("radius", _radius);
}

} // namespace engine
