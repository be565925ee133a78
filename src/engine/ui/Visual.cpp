/*
 * Hands the touch flag and the opacity to a FieldList under their names.
 */
#include "engine/ui/Visual.h"

#include "engine/core/Fields.h"

namespace engine {

void Visual::Fields(FieldList& f) {
    f("touchable", _touchable)("opacity", _opacity);
}

} // namespace engine
