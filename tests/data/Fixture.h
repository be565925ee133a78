#pragma once

#include "data/GameData.h"
#include "data/rooms/Matrix.h"
#include "engine/core/World.h"
#include "services/gameserver/DataObject.h"
#include "support/LogCapture.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

// A world whose GameData is empty, and functions to read records from JSON.
class DataTest : public testing::Test {
protected:
    // Sets the cell size that most rooms have, because the last test may have set another one.
    DataTest() { Matrix::SET_UNIT_MATRIX_XYZ(0.5f, 0.5f, 0.3f); }

    static services::DataObject Object(std::string_view json) {
        return services::DataObject::FromJson(json);
    }
    static services::DataArray Array(std::string_view json) {
        return services::DataArray::FromJson(json);
    }

    // Fills a catalog with rows that are for sale, and have only an id.
    template<class Row>
    static void Fill(AbstractCatalog<Row>& catalog, std::initializer_list<int> ids) {
        std::vector<Row> rows;
        for (int id : ids) {
            Row& row = rows.emplace_back();
            row.idItem = id;
            row.activeInCatalog = true;
        }
        ASSERT_TRUE(catalog.Initialize(std::move(rows)));
    }

    engine::World world;
    LogCapture log;
};
