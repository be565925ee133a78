/*
 * Keeps the one installed store: Get returns null until Install is called, and a second Install
 * destroys the first store.
 */
#include "services/store/PhoneStore.h"

namespace services {

static std::unique_ptr<PhoneStore>& InstalledStore() {
    static std::unique_ptr<PhoneStore> store;
    return store;
}

PhoneStore* PhoneStore::Get() {
    return InstalledStore().get();
}

void PhoneStore::Install(std::unique_ptr<PhoneStore> store) {
    InstalledStore() = std::move(store);
}

} // namespace services
