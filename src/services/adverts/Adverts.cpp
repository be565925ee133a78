/*
 * Keeps the one advert kit of the process, makes a PlayedAdverts when none is there, and puts its
 * happenings into words.
 */
#include "services/adverts/Adverts.h"

#include "services/adverts/PlayedAdverts.h"

namespace services {

static std::unique_ptr<Adverts>& InstalledAdverts() {
    static std::unique_ptr<Adverts> kit;
    return kit;
}

Adverts& Adverts::Get() {
    if (!InstalledAdverts()) InstalledAdverts() = std::make_unique<PlayedAdverts>();
    return *InstalledAdverts();
}

const char* Adverts::Describe(Happening happening) {
    // In the order of Happening, whose value is the index: Clicked is 2 and gives " was clicked."
    static constexpr const char* Texts[] = {
        " paid.",
        " recorded an impression.",
        " was clicked.",
        " full screen content opened.",
        " full screen content closed.",
        " failed to open full screen content.",
    };
    return Texts[std::size_t(happening)];
}

void Adverts::Install(std::unique_ptr<Adverts> kit) {
    // Destroys the former kit, so references from an earlier Get end here.
    InstalledAdverts() = std::move(kit);
}

} // namespace services
