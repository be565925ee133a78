#include "services/device/ReviewSheet.h"

namespace services {

static std::unique_ptr<ReviewSheet>& Installed() {
    static std::unique_ptr<ReviewSheet> sheet;
    return sheet;
}

ReviewSheet* ReviewSheet::Get() {
    return Installed().get();
}

void ReviewSheet::Install(std::unique_ptr<ReviewSheet> sheet) {
    Installed() = std::move(sheet);
}

} // namespace services
