#pragma once

#include "data/catalogs/ObjectCatalogItem.h"

#include <string>
#include <vector>

class ObjectRoomController;

// An object to be looked at outside of any room, in a look of its own: brought first, then made.
class ObjectPreview {
public:
    using Look = std::vector<MaterialStructInstance>;

    ObjectPreview() = default; // of nothing
    ObjectPreview(ObjectCatalogItem& row, Look look) : _row(&row), _look(std::move(look)) {}

    void Load();
    // Nothing more will come. A part whose look cannot be had is no reason to show nothing.
    bool IsLoaded() const;
    ObjectRoomController* Make() const; // null without a model

private:
    ObjectCatalogItem* _row = nullptr;
    Look _look;
    std::vector<std::string> _awaited; // what the model and its look are made of
};
