#pragma once

#include "data/Record.h"

#include <string>
#include <vector>

// The look of one part of an object. Looks and the catalog's parts go together by their place in
// their lists; one that could not be read keeps its place.
struct MaterialStructInstance {
    int id = 0; // of the part
    int colorId1 = 0;
    int txtId = 0;
    int stckId = 0;

    bool operator==(const MaterialStructInstance&) const = default;
    void UpdateMaterialValues(const MaterialStructInstance& look); // all but the id

    static MaterialStructInstance Unreadable() { return {.id = -1}; }
    bool isUnreadable() const { return id < 0; }
};
RECORD(MaterialStructInstance);

// The state of one interactive property of an object.
struct ObjectExtraPropsInstance {
    std::string type;
    int currentState = 0;

    bool operator==(const ObjectExtraPropsInstance&) const = default;
};
RECORD(ObjectExtraPropsInstance);
