#pragma once

#include "engine/interface/Label.h"

namespace game {

/// Says in the main menu that a game over days waits for the user, or has ended without him. Whoever stays signed in is
/// signed in for that.
class WaitingGamesNotice : public engine::Component {
public:
  engine::Ref<engine::Label> Sign;

protected:
  void OnEnabled() override;

private:
  void show(std::string_view key);
  engine::Routine signIn();
  engine::Routine watch();
};

}  // namespace game
