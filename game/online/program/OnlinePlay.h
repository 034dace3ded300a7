#pragma once

#include <memory>

#include "engine/scene/Component.h"
#include "game/online/gameplay/OnlineGame.h"

namespace engine {
class Templates;
}

namespace game {

/// Online play in the running program: it answers the online windows, whatever scene is open. The OnlineGame beside it
/// serves it.
class OnlinePlay : public engine::Component {
protected:
  void OnCreated() override { changeServer(); }
  void OnUpdate() override { previous.reset(); }

private:
  void changeServer();

  std::unique_ptr<OnlineService> service;
  /// Whoever called for another server may still be called by this one.
  std::unique_ptr<OnlineService> previous;
};

/// Adds the online windows, with the server of this installation behind them.
void AddOnlinePlay(engine::Templates& templates);

}  // namespace game
