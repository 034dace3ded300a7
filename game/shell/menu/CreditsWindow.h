#pragma once

#include "engine/interface/Button.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"

namespace game {

/// Names those whose work is in the game.
class CreditsWindow : public MainMenuWindowTemplate_core {
public:
  engine::Ref<engine::Button> WebsiteButton;

protected:
  void OnCreated() override;
};

}  // namespace game
