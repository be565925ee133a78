#pragma once

#include "engine/render/Texture.h"

#include <filesystem>
#include <optional>
#include <span>
#include <string_view>

namespace engine {

// Reads a PNG or JPEG. If it is broken, returns nothing and writes one line to the log.
std::optional<Image> DecodeImage(std::span<const std::uint8_t> bytes, std::string_view name);
std::optional<Image> ReadImage(const std::filesystem::path& file);

// Shown in place of a picture that cannot be read.
Image PlaceholderImage();

// False, with a line in the log, when the file cannot be written.
bool SavePng(const Image& image, const std::filesystem::path& file);

} // namespace engine
