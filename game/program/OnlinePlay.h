#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "game/program/OnlineGame.h"

namespace engine {
class Templates;
}

namespace game {

/// Online play in the running program: connects the online windows of all scenes with the chosen server, by an
/// OnlineService. The OnlineGame on the same node updates this service in each frame.
class OnlinePlay : public engine::Component {
protected:
  void OnCreated() override { changeServer(); }
  void OnUpdate() override { previous.reset(); }

private:
  void changeServer();

  std::unique_ptr<OnlineService> service;
  /// The service for the previous server. It is deleted in the next frame, because it may still be in the middle of a
  /// call.
  std::unique_ptr<OnlineService> previous;
};

/// Adds the online windows, connected to the server that this installation uses (see GameServer.h).
void AddOnlinePlay(engine::Templates& templates);

}  // namespace game
