#pragma once

#include "data/Record.h"

#include <string>
#include <vector>

// The look of one part of an object. It has the same index as the part in the catalog row, so an
// unreadable look keeps its place in the list.
struct MaterialStructInstance {
    int id = 0; // the part's id
    int colorId1 = 0;
    int txtId = 0;
    int stckId = 0;

    bool operator==(const MaterialStructInstance&) const = default;
    void UpdateMaterialValues(const MaterialStructInstance& look); // copies all but the id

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
