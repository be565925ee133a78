#include "services/adverts/Adverts.h"

#include "services/adverts/PlayedAdverts.h"

namespace services {

static std::unique_ptr<Adverts>& Installed() {
    static std::unique_ptr<Adverts> kit;
    return kit;
}

Adverts& Adverts::Get() {
    if (!Installed()) Installed() = std::make_unique<PlayedAdverts>();
    return *Installed();
}

const char* Adverts::Describe(Happening happening) {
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
    Installed() = std::move(kit);
}

} // namespace services
