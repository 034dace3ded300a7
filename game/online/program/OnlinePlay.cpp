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
  // A thread is made ready once: that takes longer than a frame, and a lost connection is dialled again and again.
  const auto dial = [server, threads = std::shared_ptr<engine::LineThreads>()]() mutable {
    if (!threads) threads = std::make_shared<engine::LineThreads>(1);
    return engine::OpenWebSocket(server, threads);
  };
  previous =
      std::exchange(service, std::make_unique<OnlineService>(server, dial, GlobalConsts_core::NowTimeInMilliseconds));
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
