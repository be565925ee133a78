/*
 * Shows a state by firing a trigger on the shared animator, which ExtraPropsManager adds once the
 * controller has loaded; until then IsReady is false.
 */
#include "rooms/objects/ChangeStateOnTapExtraProp.h"

#include "engine/animation/Animator.h"
#include "rooms/objects/ExtraPropsManager.h"

bool ChangeStateOnTapExtraProp::IsReady() const {
    return extraPropsManager().animator();
}

void ChangeStateOnTapExtraProp::Show(int state, Entry entry) {
    extraPropsManager().animator()->SetTrigger("state_" + std::to_string(state) +
                                               (entry == Entry::Played ? "_anim" : ""));
}
