#pragma once

#include "data/GameData.h"
#include "data/rooms/Matrix.h"
#include "engine/core/World.h"
#include "services/gameserver/DataObject.h"
#include "support/LogCapture.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

// A world with an empty registry, and records written as JSON.
class DataTest : public testing::Test {
protected:
    // Cells as in most rooms, whatever the last test's were like.
    DataTest() { Matrix::SET_UNIT_MATRIX_XYZ(0.5f, 0.5f, 0.3f); }

    static services::DataObject Object(std::string_view json) {
        return services::DataObject::FromJson(json);
    }
    static services::DataArray Array(std::string_view json) {
        return services::DataArray::FromJson(json);
    }

    // Fills a catalog with rows of these ids and nothing else to them.
    template<class Row>
    static void Fill(AbstractCatalog<Row>& catalog, std::initializer_list<int> ids) {
        std::vector<Row> rows;
        for (int id : ids) {
            rows.emplace_back().idItem = id;
        }
        ASSERT_TRUE(catalog.Initialize(std::move(rows)));
    }

    engine::World world;
    LogCapture log;
};
