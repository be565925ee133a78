#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/Math.h"

#include <pugixml.hpp>

#include <string>

class AbstractAvatarController;

// Fills a room with avatars that exist on this client only, and lets them play a scene for a
// picture or a film. The script, a file in content/bots, says what kind of room it needs, who
// stands where, and what happens:
//
//     <bots room="disco">
//         <bot number="1" race="0" index="1" cell="16 12 3" turn="4"/>
//         <do after="1" bot="1" animation="4"/>    a second after the last step
//
// The scene begins when the first room is ready, if that room is of the script's kind.
class BotManager : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void OnCreated() override;

private:
    void ChangeColor(const std::string& scene);
    void OnReady();
    bool IsItsRoom() const;
    void AddUser(pugi::xml_node bot);
    engine::Routine Play();
    void Do(pugi::xml_node step);
    void DoWith(AbstractAvatarController& avatar, pugi::xml_node step);
    void MoveCamera(pugi::xml_node step);

    std::string IdOf(pugi::xml_node node) const;
    void ShowCanvas(int index); // -1: none of its children

    std::string script, botBaseName = "Bot ";
    engine::Ref<engine::SceneObject> _canvas; // its children can be shown over the picture
    engine::Ref<engine::SceneObject> _target; // what the camera follows
    pugi::xml_document _document;
};
