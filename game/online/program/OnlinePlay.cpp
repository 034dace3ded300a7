#include "game/online/program/OnlinePlay.h"

#include "engine/connection/WebSocketLine.h"
#include "engine/scene/Scene.h"
#include "game/foundation/GlobalConsts_core.h"
#include "game/online/client/GameServer.h"
#include "game/online/desk/OnlineDesk.h"
#include "game/online/menus/OnlineWindows.h"
#include "game/shell/loading/SceneLoader_core.h"

namespace game {

void OnlinePlay::changeServer() {
  const auto server = online::GameServer().value_or(engine::ServerAddress{});
  previous = std::exchange(service, std::make_unique<OnlineService>(
                                        server, [server] { return engine::OpenWebSocket(server); },
                                        GlobalConsts_core::NowTimeInMilliseconds));
  GetNode().Find<OnlineGame>()->SetService(*service);
  GetScene().Service<OnlineDesk>() = {.Account = &service->Account,
                                      .People = &service->People,
                                      .Rooms = &service->Rooms,
                                      .Talk = &service->Talk,
                                      .ChangeServer = [this] { changeServer(); }};
}

void AddOnlinePlay(engine::Templates& templates) {
  AddOnlineMenus(templates, [](engine::Scene& scene) {
    if (scene.Find<OnlinePlay>()) return;
    auto& root = scene.AddRoot("Online");
    root.SurvivesClearing = true;
    SceneLoader_core::Instance().OnlineService = root.Add<OnlineGame>();
    root.Add<OnlinePlay>();
  });
}

}  // namespace game
