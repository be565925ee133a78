/*
 * Shows the message above a tree unless one of three limits forbids it: the saved total, the count
 * of this run, or an earlier message at the same tree.
 */
#include "outside/TreeMsgNoWoodManager.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "Scripts/Qelm_Framework/UI_RoomMessage.h"
#include "engine/core/SceneObject.h"
#include "outside/TreeController.h"
#include "rooms/scene/CurrentRoom.h"
#include "rooms/scene/UI_RoomReferences.h"

static constexpr const char* ShownTotal = "amountTreesWithMsg";

void TreeMsgNoWoodManager::ShowTextNoWood(const TreeController& tree) {
    const int shown = Qelm_PersistentDataManager::GetInteger(ShownTotal);
    // With a saved total of 59 the message still appears and 60 is stored; the next call ends
    // here.
    if (shown >= MAX_TREEES_SHOWN_TOTAL || amountTreesShown >= MAX_TREEES_SHOWN_PER_SESSION) return;
    // Comes after the limits, so that a tree they turn down isn't marked as shown.
    if (!_treesWithMessages.insert(tree.GetId()).second) return;
    Qelm_PersistentDataManager::SaveInteger(ShownTotal, shown + 1);
    ++amountTreesShown;
    const CurrentRoom* room = CurrentRoom::Instance();
    UI_RoomMessage* message = room ? room->GetRoomUIReferences()->roomMessage.get() : nullptr;
    if (!message) return;
    message->ShowMessageFromScreenPosition(tree.object().position() + engine::Vec3(0, 2, 0),
                                           Qelm_Language::GetTextByKey("label.noWoodInThisTree"));
}
