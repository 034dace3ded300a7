#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Node.h"

namespace game {

/// Says in the main menu that a game over days waits for the user. Whoever stays signed in is signed in for that.
class WaitingGamesNotice : public engine::Component {
public:
  engine::Ref<engine::Node> Sign;

protected:
  void OnEnabled() override;

private:
  engine::Routine signIn();
  engine::Routine watch();
};

}  // namespace game
