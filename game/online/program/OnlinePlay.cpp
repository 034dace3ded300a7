#include "game/online/program/OnlinePlay.h"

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

/// Milliseconds since 1970, UTC, counted from the date at which the program asked first. Unlike the device's clock,
/// this one is never set back, so that nothing waits for a time that has passed already.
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
  // A thread is made ready once: that takes longer than a frame, and a lost connection is dialled again and again.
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
