#pragma once

#include "game/gameplay/controller/panels/IVisibleView.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

class ViewController;

/// The buttons that open the windows of a game, and its menu.
class UpperPanelController : public engine::Component, public IVisibleView {
public:
  using ButtonRef = engine::Ref<CustomInteractabilityButton_core>;
  ButtonRef Pause, MoreInfo, Cards, ForumTilesBank, FishMarket;

  /// Shows only the buttons for the modules of this game.
  void Refresh() override;

protected:
  void OnCreated() override;

private:
  void openMenu();
  static void toggle(ViewController& window);
};

}  // namespace game
