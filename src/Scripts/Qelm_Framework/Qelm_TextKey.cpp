/*
 * Puts the text for its key into the label beside it, on being enabled and on each language
 * change.
 */
#include "Scripts/Qelm_Framework/Qelm_TextKey.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "engine/core/Fields.h"
#include "engine/ui/Label.h"

ENGINE_COMPONENT(Qelm_TextKey);

void Qelm_TextKey::Fields(engine::FieldList& f) {
    f("key", _key);
}

void Qelm_TextKey::OnEnabled() {
    // Removing first keeps a single subscription however often the object is enabled.
    Qelm_Language::Changed -= {this, &Qelm_TextKey::Show};
    Qelm_Language::Changed += {this, &Qelm_TextKey::Show};
    Show();
}

void Qelm_TextKey::Show() {
    auto* label = GetComponent<engine::Label>();
    if (label && !_key.empty()) Qelm_Language::SetTextByKey(*label, _key);
}
