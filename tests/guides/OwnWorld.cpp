#include "guides/OwnWorld.h"

#include "Scripts/Qelm_Framework/Qelm_TimeUtils.h"
#include "protocol/SmartfoxManager.h"
#include "server/InnerDoor.h"
#include "services/gameserver/TcpGameServerClient.h"

OwnWorld::OwnWorld()
    : _server(
          std::make_shared<WorldServer>(WorldServer::Settings{.seed = 1}, Qelm_TimeUtils::Now())) {
    SmartfoxManager::SetClientFactory(
        [server = _server] { return std::make_shared<InnerDoor>(server, Qelm_TimeUtils::Now); });
}

OwnWorld::~OwnWorld() {
    SmartfoxManager::SetClientFactory(
        [] { return std::make_shared<services::TcpGameServerClient>(); });
}

WorldPlayer& OwnWorld::player() const {
    return *_server->FindPlayerByName("Ana");
}

void OwnWorld::SetTutorial(const OnboardingStatus& status) {
    player().onboarding = status;
}

void OwnWorld::Disconnect() {
    _server->Kick(player(), WorldLine::Reason::Unknown);
}
