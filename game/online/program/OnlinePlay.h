#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "game/online/gameplay/OnlineGame.h"

namespace engine {
class Templates;
}

namespace game {

/// Online play in the running program: provides the online windows of all scenes with a service. The OnlineGame on the
/// same node calls the service in each frame.
class OnlinePlay : public engine::Component {
protected:
  void OnCreated() override { changeServer(); }
  void OnUpdate() override { previous.reset(); }

private:
  void changeServer();

  std::unique_ptr<OnlineService> service;
  /// The service of the server before, which is deleted in the next frame: it may still be in the middle of a call.
  std::unique_ptr<OnlineService> previous;
};

/// Adds the online windows, connected to the server that this installation uses (see GameServer.h).
void AddOnlinePlay(engine::Templates& templates);

}  // namespace game
