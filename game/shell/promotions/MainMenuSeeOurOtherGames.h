#pragma once

#include "engine/interface/Button.h"
#include "game/localization/Localize.h"

namespace game {

class MainMenuWindowTemplate_core;

/// Leads from the main menu to the maker's other games. It is offered once the maker's server has told of some.
class MainMenuSeeOurOtherGames : public engine::Component {
public:
  engine::Ref<engine::Button> SeeOurOtherGamesButton;
  /// Says that one of them is new, or on sale.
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
