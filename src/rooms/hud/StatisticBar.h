#pragma once

#include "engine/core/SceneObject.h"
#include "engine/ui/RectTransform.h"

#include <algorithm>

// Fills a bar: an object that is stretched over its track. An empty bar is not shown.
inline void FillStatisticBar(engine::RectTransform& bar, int value, int full) {
    const float part = full > 0 ? static_cast<float>(value) / static_cast<float>(full) : 0;
    bar.SetAnchorMax({std::clamp(part, 0.0f, 1.0f), 1});
    bar.object().SetActive(value > 0);
}
