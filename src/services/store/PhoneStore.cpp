#include "services/store/PhoneStore.h"

namespace services {

static std::unique_ptr<PhoneStore>& Installed() {
    static std::unique_ptr<PhoneStore> store;
    return store;
}

PhoneStore* PhoneStore::Get() {
    return Installed().get();
}

void PhoneStore::Install(std::unique_ptr<PhoneStore> store) {
    Installed() = std::move(store);
}

} // namespace services
