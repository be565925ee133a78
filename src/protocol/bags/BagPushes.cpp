#include "protocol/Reading.h"

// Items that the server puts into the player's bags, or takes out, without a request.
static const bool registeredBagPushes = Commands::Add({
    {.name = "AddItemToBag",
     .read =
         [](const services::GameServerEvent& event) {
             SmartfoxManager::AddItemToBag(event.params->GetObject("object"));
         }},
    {.name = "RemoveItemFromBag",
     .read =
         [](const services::GameServerEvent& event) {
             SmartfoxManager::RemoveItemFromBag(event.params->GetObject("object"));
         }},
    {.name = "AddItemsToBag",
     .read =
         [](const services::GameServerEvent& event) {
             SmartfoxManager::AddItemsToBag(*event.params);
         }},
});
