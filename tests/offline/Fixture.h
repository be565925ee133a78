/*
 * Gives each test its own world and log capture, and a row lookup by idItem that throws when the
 * id is absent.
 */
#pragma once

#include "data/GameData.h"
#include "engine/core/World.h"
#include "support/LogCapture.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>

// A world whose GameData is empty.
class OfflineTest : public testing::Test {
protected:
    // The result refers into rows, which must outlive it.
    template<class Rows>
    static const auto& RowOf(const Rows& rows, int id) {
        const auto found = std::ranges::find_if(rows, [&](auto& row) { return row.idItem == id; });
        if (found == rows.end()) throw std::out_of_range("no row " + std::to_string(id));
        return *found;
    }

    engine::World world;
    LogCapture log;
};
