#pragma once

#include "data/catalogs/ObjectCatalogItem.h"

#include <string>
#include <vector>

class ObjectRoomController;

// An object that is shown outside of any room, in a look of its own. Call Load, then Make once
// IsLoaded returns true.
class ObjectPreview {
public:
    using Look = std::vector<MaterialStructInstance>;

    ObjectPreview() = default; // shows nothing
    ObjectPreview(ObjectCatalogItem& row, Look look) : _row(&row), _look(std::move(look)) {}

    void Load();
    // True also when some assets cannot be loaded: the object is then shown without them.
    bool IsLoaded() const;
    ObjectRoomController* Make() const; // null without a model

private:
    ObjectCatalogItem* _row = nullptr;
    Look _look;
    std::vector<std::string> _awaited; // what the model and its look are made of
};
