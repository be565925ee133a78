/*
 * Keeps the installed sheet in a function's static, made at first use, so Install may run at any
 * time.
 */
#include "services/device/ReviewSheet.h"

namespace services {

static std::unique_ptr<ReviewSheet>& InstalledSheet() {
    static std::unique_ptr<ReviewSheet> sheet;
    return sheet;
}

ReviewSheet* ReviewSheet::Get() {
    return InstalledSheet().get();
}

void ReviewSheet::Install(std::unique_ptr<ReviewSheet> sheet) {
    InstalledSheet() = std::move(sheet);
}

} // namespace services
