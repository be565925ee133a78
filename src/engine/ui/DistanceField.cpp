/*
 * Turns a bitmap of coverage into a smaller field of signed distances. MakeDistanceField() seeds
 * two fine grids of squared distances, one to the covered part and one to the uncovered part, and
 * Transform spreads the seeds over each grid in place. The difference of the two roots, averaged
 * over the fine pixels of each result pixel, becomes a byte.
 */
#include "engine/ui/DistanceField.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace engine {

namespace {

constexpr float Far = 1e10f;

// Squared distances along columns, then rows: each pass is the lower envelope of the parabolas that
// stand on the samples.
class Transform {
public:
    Transform(int width, int height)
        : _width(width), _height(height), _value(std::max(width, height)),
          _place(std::max(width, height)), _border(std::max(width, height) + 1) {}

    void Run(std::vector<float>& grid) {
        for (int x = 0; x < _width; ++x) {
            Line(&grid[x], _width, _height);
        }
        for (int y = 0; y < _height; ++y) {
            Line(&grid[std::size_t(y) * _width], 1, _width);
        }
    }

private:
    // Reads from a copy in _value, since the results overwrite samples that later places on the
    // line still need.
    void Line(float* line, int stride, int count) {
        for (int i = 0; i < count; ++i) {
            _value[i] = line[i * stride];
        }
        // A line through a margin has one value, and keeps it.
        if (std::equal(_value.begin() + 1, _value.begin() + count, _value.begin())) return;
        // The parabola on _place[k] is the lowest from _border[k] to _border[k + 1], so there is
        // one more border than parabolas.
        int last = 0;
        _place[0] = 0;
        _border[0] = -Far;
        for (int i = 1; i < count; ++i) {
            float crossing = Crossing(_place[last], i);
            // A parabola that is overtaken at or before its own left border is nowhere the lowest,
            // so it is dropped. The first one stops the loop: samples of at most Far cross no
            // lower than about -Far / 2.
            while (crossing <= _border[last]) {
                crossing = Crossing(_place[--last], i);
            }
            _place[++last] = i;
            _border[last] = crossing;
        }
        _border[last + 1] = Far;
        for (int i = 0, at = 0; i < count; ++i) {
            while (_border[at + 1] < float(i)) {
                ++at;
            }
            const float step = float(i - _place[at]);
            line[i * stride] = _value[_place[at]] + step * step;
        }
    }

    // Where the parabolas on two samples meet.
    float Crossing(int a, int b) const {
        // Needs a < b. With 0 at sample 0 and 8 at sample 2 it gives (8 + 4) / 4 = 3, where both
        // parabolas are 9 high.
        return (_value[b] - _value[a] + float(b * b - a * a)) / float(2 * (b - a));
    }

    int _width, _height;
    std::vector<float> _value;
    std::vector<int> _place;
    std::vector<float> _border;
};

} // namespace

Image MakeDistanceField(const Coverage& coverage, int scale, int range) {
    // Rounds up, so that no column is cut off: 45 columns at scale 2 and range 6 give 23 + 12 =
    // 35.
    const int width = (coverage.width + scale - 1) / scale + 2 * range;
    const int height = (coverage.height + scale - 1) / scale + 2 * range;
    const int fineWidth = width * scale, fineHeight = height * scale, margin = range * scale;

    // A pixel that the edge crosses tells by its coverage how far the edge is from its centre.
    std::vector<float> outside(std::size_t(fineWidth) * fineHeight, Far);
    std::vector<float> inside(outside.size(), 0);
    for (int y = 0; y < coverage.height; ++y) {
        for (int x = 0; x < coverage.width; ++x) {
            const float covered = coverage.pixels[y * coverage.pitch + x] / 255.0f;
            if (covered <= 0) continue;
            const std::size_t at = std::size_t(y + margin) * fineWidth + x + margin;
            // A coverage of 0.75 puts the edge 0.25 beyond the centre: outside gets 0 and inside
            // gets 0.0625, the square.
            const float beyond = 0.5f - covered;
            outside[at] = covered >= 1 ? 0 : std::max(0.0f, beyond) * std::max(0.0f, beyond);
            inside[at] = covered >= 1 ? Far : std::max(0.0f, -beyond) * std::max(0.0f, -beyond);
        }
    }
    Transform transform(fineWidth, fineHeight);
    transform.Run(outside);
    transform.Run(inside);

    Image field{width, height, Image::Format::Alpha, {}};
    field.pixels.resize(std::size_t(width) * height);
    // Divides by scale twice for the mean and once more to get from fine to result pixels. At
    // scale 2 and range 6, four fine pixels that lie 12 inside sum to 48, which adds 127 to 128.
    const float toByte = 127.0f / float(range * scale * scale * scale);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            float sum = 0;
            for (int fine = 0; fine < scale * scale; ++fine) {
                const std::size_t at =
                    std::size_t(y * scale + fine / scale) * fineWidth + x * scale + fine % scale;
                sum += std::sqrt(inside[at]) - std::sqrt(outside[at]);
            }
            // The clamp also takes in a bitmap without any coverage, where Far remains and the
            // result is 0.
            field.pixels[std::size_t(y) * width + x] =
                static_cast<std::uint8_t>(std::clamp(std::lround(128 + sum * toByte), 0l, 255l));
        }
    }
    return field;
}

} // namespace engine
