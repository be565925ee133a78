/*
 * Makes a button from a template for each action, in the order given, names the object and its
 * label after it, and lets a click call the action.
 */
#include "tools/scenes/ActionButtons.h"

#include "engine/scene/SceneFile.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

void AddButtons(engine::SceneObject& column, const std::vector<Action>& actions) {
    for (const Action& action : actions) {
        auto& button = engine::Instantiate(column.world(), "templates/Action.xml", &column);
        button.SetName(action.name);
        button.GetComponentBelow<engine::Label>()->SetText(action.name);
        button.GetComponent<engine::Button>()->Clicked += action.act;
    }
}
