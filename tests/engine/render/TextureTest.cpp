/*
 * Checks what tells textures and their states apart: equal pictures get different ids, and an edit
 * changes the version.
 */
#include "engine/render/Texture.h"

#include <gtest/gtest.h>

TEST(Texture, ChangesAreSeenByTheirVersion) {
    engine::Texture a({1, 1, engine::Image::Format::Alpha, {0}});
    engine::Texture b({1, 1, engine::Image::Format::Alpha, {0}});
    EXPECT_NE(a.id(), b.id());
    auto before = a.version();
    a.Edit().pixels[0] = 255;
    EXPECT_NE(a.version(), before);
    EXPECT_EQ(a.image().pixels[0], 255);
}
