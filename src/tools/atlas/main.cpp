// Draws the SVG pictures of a folder into atlas pages, for the build:
//
//     atlas OUT FOLDER
//
// OUT/page0.rgba … hold plain premultiplied pixels, so that the client need not unpack them;
// OUT/atlas.xml says where each picture is.
#include <librsvg/rsvg.h>
#include <pugixml.hpp>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <tuple>
#include <vector>

namespace fs = std::filesystem;

namespace {

// Pages are small, so that a screen loads few pictures that it doesn't show.
constexpr int PageSize = 1024;
constexpr int LargestShared = PageSize / 3; // larger pictures get a page of their own
constexpr int LargestPicture = 2048;
constexpr int Gap = 2;        // pixels between pictures, which would blend when scaled down
constexpr double Density = 2; // pixels for one unit of a picture's own size, unless it is huge

// Folders whose pictures are shown larger than their own size, and would be blurred.
constexpr std::array<std::string_view, 2> Enlarged{"logo", "patterns"};
constexpr double EnlargedDensity = 3;

// Folders that many screens need come first, together.
constexpr std::array<std::string_view, 7> Common{"general", "white",   "statistics", "hub",
                                                 "scenery", "chooser", "hud"};

struct Picture {
    std::string key;
    std::string group; // its folder: what is shown together lies on the same pages
    int width = 0, height = 0;
    double density = 1;               // pixels for one unit of its own size
    std::vector<std::uint8_t> pixels; // RGBA
    int page = 0, x = 0, y = 0;
};

struct Page {
    int width = PageSize, height = PageSize;
};

Picture Draw(const fs::path& file) {
    GError* error = nullptr;
    const std::unique_ptr<RsvgHandle, void (*)(void*)> svg(
        rsvg_handle_new_from_file(file.c_str(), &error), g_object_unref);
    if (!svg) throw std::runtime_error(file.string() + ": " + error->message);

    double width = 0, height = 0;
    if (!rsvg_handle_get_intrinsic_size_in_pixels(svg.get(), &width, &height)) {
        throw std::runtime_error(file.string() + ": needs a width and a height");
    }
    const std::string group = file.parent_path().filename().string();
    const bool isEnlarged = std::ranges::find(Enlarged, group) != Enlarged.end();
    const double scale =
        std::min(isEnlarged ? EnlargedDensity : Density, LargestPicture / std::max(width, height));

    Picture picture{.key = file.stem().string(),
                    .group = group,
                    .width = static_cast<int>(std::ceil(width * scale)),
                    .height = static_cast<int>(std::ceil(height * scale)),
                    .density = scale};
    const std::unique_ptr<cairo_surface_t, void (*)(cairo_surface_t*)> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, picture.width, picture.height),
        cairo_surface_destroy);
    const std::unique_ptr<cairo_t, void (*)(cairo_t*)> cairo(cairo_create(surface.get()),
                                                             cairo_destroy);
    const RsvgRectangle whole{0, 0, static_cast<double>(picture.width),
                              static_cast<double>(picture.height)};
    if (!rsvg_handle_render_document(svg.get(), cairo.get(), &whole, &error)) {
        throw std::runtime_error(file.string() + ": " + error->message);
    }
    cairo_surface_flush(surface.get());

    const auto* rows = cairo_image_surface_get_data(surface.get());
    const int stride = cairo_image_surface_get_stride(surface.get());
    picture.pixels.resize(std::size_t(4) * picture.width * picture.height);
    auto* out = picture.pixels.data();
    for (int y = 0; y < picture.height; ++y) {
        const auto* row = reinterpret_cast<const std::uint32_t*>(rows + std::ptrdiff_t(y) * stride);
        for (int x = 0; x < picture.width; ++x, out += 4) {
            const std::uint32_t argb = row[x];
            out[0] = static_cast<std::uint8_t>(argb >> 16);
            out[1] = static_cast<std::uint8_t>(argb >> 8);
            out[2] = static_cast<std::uint8_t>(argb);
            out[3] = static_cast<std::uint8_t>(argb >> 24);
        }
    }
    return picture;
}

// Places the pictures of each group in rows, the highest first.
std::vector<Page> Place(std::vector<Picture>& pictures) {
    std::vector<Page> pages;
    const auto small = std::ranges::partition(pictures, [](const Picture& picture) {
        return std::max(picture.width, picture.height) > LargestShared;
    });
    for (Picture& picture : std::span(pictures.begin(), small.begin())) {
        picture.page = static_cast<int>(pages.size());
        pages.push_back({picture.width, picture.height});
    }
    std::ranges::sort(small, {}, [](const Picture& picture) {
        return std::tuple(std::ranges::find(Common, picture.group), picture.group, -picture.height,
                          picture.key);
    });
    int x = Gap, y = PageSize, shelf = 0; // as if a page were full, so that a new one begins
    for (Picture& picture : small) {
        if (x + picture.width + Gap > PageSize) {
            x = Gap;
            y += shelf + Gap;
            shelf = 0;
        }
        if (y + picture.height + Gap > PageSize) {
            pages.emplace_back();
            x = y = Gap;
            shelf = 0;
        }
        picture.page = static_cast<int>(pages.size()) - 1;
        picture.x = x;
        picture.y = y;
        x += picture.width + Gap;
        shelf = std::max(shelf, picture.height);
        pages.back().height = y + shelf + Gap;
    }
    return pages;
}

void Write(const std::vector<Picture>& pictures, const std::vector<Page>& pages,
           const fs::path& out) {
    pugi::xml_document document;
    auto atlas = document.append_child("atlas");
    for (std::size_t number = 0; number < pages.size(); ++number) {
        const auto [width, height] = pages[number];
        std::vector<std::uint8_t> pixels(std::size_t(4) * width * height);
        auto page = atlas.append_child("page");
        page.append_attribute("width") = width;
        page.append_attribute("height") = height;
        for (const Picture& picture : pictures) {
            if (picture.page != static_cast<int>(number)) continue;
            for (int row = 0; row < picture.height; ++row) {
                std::copy_n(picture.pixels.begin() + std::ptrdiff_t(4) * row * picture.width,
                            4 * picture.width,
                            pixels.begin() +
                                4 * (std::ptrdiff_t(picture.y + row) * width + picture.x));
            }
            auto sprite = page.append_child("sprite");
            sprite.append_attribute("key") = picture.key.c_str();
            sprite.append_attribute("x") = picture.x;
            sprite.append_attribute("y") = picture.y;
            sprite.append_attribute("width") = picture.width;
            sprite.append_attribute("height") = picture.height;
            sprite.append_attribute("density") = picture.density;
        }
        const fs::path file = out / ("page" + std::to_string(number) + ".rgba");
        fs::remove(file); // not overwritten: a running client may still use it
        std::ofstream(file, std::ios::binary)
            .write(reinterpret_cast<const char*>(pixels.data()),
                   static_cast<std::streamsize>(pixels.size()));
    }
    // Written last: the build takes this file as the sign that all is done.
    if (!document.save_file((out / "atlas.xml").c_str())) {
        throw std::runtime_error("cannot write " + (out / "atlas.xml").string());
    }
}

} // namespace

int main(int argc, char** argv) try {
    if (argc != 3) throw std::runtime_error("usage: atlas OUT FOLDER");
    const fs::path out = argv[1];
    std::vector<Picture> pictures;
    for (const auto& file : fs::recursive_directory_iterator(argv[2])) {
        if (file.path().extension() == ".svg") pictures.push_back(Draw(file.path()));
    }
    const std::vector<Page> pages = Place(pictures);
    fs::create_directories(out);
    Write(pictures, pages, out);
} catch (const std::exception& error) {
    std::fprintf(stderr, "atlas: %s\n", error.what());
    return 1;
}
