#pragma once

#include <algorithm>
#include <vector>

// Looks and states that were stored before the catalog's row had all its parts, or that a server
// has left out: what is missing is as in the row, what is too much goes.
template<class T>
void CompleteFrom(const std::vector<T>& row, std::vector<T>& own) {
    const auto known = std::ptrdiff_t(std::min(own.size(), row.size()));
    own.erase(own.begin() + known, own.end());
    own.insert(own.end(), row.begin() + known, row.end());
}
