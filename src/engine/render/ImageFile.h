#pragma once

#include "engine/render/Texture.h"

#include <filesystem>
#include <optional>
#include <span>
#include <string_view>

namespace engine {

// Reads a PNG or JPEG. A broken one gives one line in the log and nothing else.
std::optional<Image> DecodeImage(std::span<const std::uint8_t> bytes, std::string_view name);
std::optional<Image> ReadImage(const std::filesystem::path& file);

// What is shown in place of a picture that cannot be read.
Image PlaceholderImage();

// False, with a line in the log, when the file cannot be written.
bool SavePng(const Image& image, const std::filesystem::path& file);

} // namespace engine
