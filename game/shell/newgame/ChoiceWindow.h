#pragma once

#include <vector>

#include "game/shell/menu/MainMenuWindowTemplate_core.h"
#include "game/shell/newgame/ChoiceCard.h"
#include "game/windows/controls/buttons/ConfirmButtonSetup.h"

namespace game {

/// A window in which the user chooses one of several cards and confirms it. At first no card is chosen. The choice is
/// kept after the window has closed.
class ChoiceWindow : public MainMenuWindowTemplate_core {
public:
  engine::Ref<ConfirmButtonSetup> ConfirmCaption;

  ChoiceCard* CurrentSelected() const { return currentSelected.Get(); }
  /// Chooses the first card, as a click would.
  void SelectFirst();
  bool SelectDefaultSelectable() override;

protected:
  void add(ChoiceCard& card);
  /// Updates the buttons after another card was chosen, and when the window opens.
  virtual void RefreshButtons();

  void OnEnabled() override;
  /// Tells the user that he has to choose a card. Derived windows call it if none is chosen.
  void OnConfirmButtonClicked() override;
  void OnBackButtonClicked() override;
  void onControllerButtonDown(ActionType buttonType, int controllerId) override;

private:
  void onSlotClicked(ChoiceCard& card);
  void onDoubleClicked(ChoiceCard& card);

  std::vector<engine::Ref<ChoiceCard>> cards;
  engine::Ref<ChoiceCard> currentSelected;
};

}  // namespace game
