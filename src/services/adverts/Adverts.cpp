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

void Adverts::Install(std::unique_ptr<Adverts> kit) {
    Installed() = std::move(kit);
}

} // namespace services
