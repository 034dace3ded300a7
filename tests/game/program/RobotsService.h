#pragma once

#include <cstdlib>
#include <memory>
#include <random>
#include <vector>

#include "game/online/desk/OnlineDesk.h"
#include "game/online/menus/OnlineWindows.h"
#include "game/program/OnlineGame.h"
#include "game/shell/loading/SceneLoader_core.h"
#include "tests/game/online/server/FragileLine.h"
#include "tests/game/online/server/LocalServer.h"
#include "tests/game/online/service/PlayingDevice.h"

namespace game {

/// A number from an environment variable, or `usual` if it isn't set.
inline uint32_t setting(const char* name, uint32_t usual) {
  const char* value = std::getenv(name);
  return value ? static_cast<uint32_t>(std::stoul(value)) : usual;
}

/// A server, and the robot's connection to it. It is a base class, so that both exist before the robot's program is
/// started.
struct RobotsService {
  online::LocalServer Server;
  online::FragileLine* Line = nullptr;
  OnlineService Service{engine::ServerAddress(),
                        [this] { return std::make_unique<online::FragileLine>(Server.Dial(), Line); },
                        [this] { return Server.Now(); }};

  /// The other players. Derived classes have to delete them before the robot's program ends.
  std::vector<std::unique_ptr<PlayingDevice>> Others;

  /// Lets all connections go on that Break has paused.
  void Resume() {
    if (Line) Line->SetPaused(false);
    for (const auto& other : Others) other->SetPaused(false);
  }

  /// Causes a random fault: cuts the connection of the robot, of another player or of everybody, restarts the server,
  /// or pauses a connection until the next fault.
  void Break(std::mt19937& random) {
    Resume();
    switch (random() % 6) {
      case 0:
        if (Line) Line->Break();
        break;
      case 1:
        if (Line) Line->SetPaused(true);
        break;
      case 2:
        if (!Others.empty()) Others[random() % Others.size()]->SetPaused(true);
        break;
      case 3:
        Server.Restart();
        break;
      case 4:
        Server.CutAll();
        break;
      default:
        if (!Others.empty()) Others[random() % Others.size()]->Cut();
    }
  }

  void AddOnlinePlay(engine::Templates& templates) {
    AddOnlineMenus(templates, [this](engine::Scene& scene) {
      if (scene.Find<OnlineGame>()) return;
      auto& root = scene.AddRoot("Online");
      root.SurvivesClearing = true;
      auto& game = root.Add<OnlineGame>();
      game.SetService(Service);
      SceneLoader_core::Instance().OnlineService = game;
      scene.Service<OnlineDesk>() = {
          .Account = &Service.Account, .People = &Service.People, .Rooms = &Service.Rooms, .Talk = &Service.Talk};
    });
  }
};

}  // namespace game
