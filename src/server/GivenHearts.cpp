#include "server/GivenHearts.h"

#include "data/RecordKeys.h"

#include <algorithm>

template<>
struct Describe<GivenHearts> {
    static constexpr RecordInfo Info{"GivenHearts"};
    static void Keys(auto& key, auto& r) { key("rooms", r.rooms); }
};
DEFINE_RECORD(GivenHearts);

bool GivenHearts::Contains(const std::string& roomIdInstance) const {
    return std::ranges::find(rooms, roomIdInstance) != rooms.end();
}
