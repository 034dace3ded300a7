#include "game/program/OnlinePlay.h"

#include <ctime>

#include "engine/connection/WebSocketLine.h"
#include "engine/scene/Scene.h"
#include "game/foundation/GlobalConsts_core.h"
#include "game/online/client/GameServer.h"
#include "game/online/desk/OnlineDesk.h"
#include "game/online/menus/OnlineWindows.h"
#include "game/shell/loading/SceneLoader_core.h"

namespace game {

namespace {

/// The time in milliseconds since 1970, UTC. The device's clock is read only once. After that, the time since the start
/// of the device is added, so that the result never jumps when somebody sets the device's clock.
int64_t steadyDate() {
  const auto sinceBoot = [] {
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return int64_t{time.tv_sec} * 1000 + time.tv_nsec / 1'000'000;
  };
  static const int64_t bootDate = GlobalConsts_core::NowTimeInMilliseconds() - sinceBoot();
  return bootDate + sinceBoot();
}

}  // namespace

void OnlinePlay::changeServer() {
  const auto server = online::GameServer().value_or(engine::ServerAddress{});
  // The network thread is created once and used for all tries to connect: creating it takes longer than a frame.
  const auto dial = [server, threads = std::shared_ptr<engine::LineThreads>()]() mutable {
    if (!threads) threads = std::make_shared<engine::LineThreads>(1);
    return engine::OpenWebSocket(server, threads);
  };
  previous = std::exchange(service, std::make_unique<OnlineService>(server, dial, steadyDate));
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
