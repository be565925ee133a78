#pragma once

#include <algorithm>
#include <vector>

// Fits a look or state to the catalog's row: adds what is missing, and drops the surplus. The row
// may have changed since the look was stored, or a server may have left parts out.
template<class T>
void CompleteFrom(const std::vector<T>& row, std::vector<T>& own) {
    const auto known = std::ptrdiff_t(std::min(own.size(), row.size()));
    own.erase(own.begin() + known, own.end());
    own.insert(own.end(), row.begin() + known, row.end());
}
