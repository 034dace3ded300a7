#pragma once

#include "engine/interface/Button.h"
#include "game/localization/Localize.h"

namespace game {

class MainMenuWindowTemplate_core;

/// The button in the main menu for the maker's other games. It is hidden until the maker's server has named at least
/// one game.
class MainMenuSeeOurOtherGames : public engine::Component {
public:
  engine::Ref<engine::Button> SeeOurOtherGamesButton;
  /// Says that one of the games is new, or on sale.
  engine::Ref<Localize> SpecialPromoLocalization;
  engine::Ref<MainMenuWindowTemplate_core> MainWindow;
  engine::Ref<MainMenuWindowTemplate_core> CrosspromotionWindow;

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  void refresh();
};

}  // namespace game
