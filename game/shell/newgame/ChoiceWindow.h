#pragma once

#include <vector>

#include "game/shell/menu/MainMenuWindowTemplate_core.h"
#include "game/shell/newgame/ChoiceCard.h"
#include "game/windows/controls/buttons/ConfirmButtonSetup.h"

namespace game {

/// A window in which the user chooses one of several cards and confirms it. The choice outlives the visit.
class ChoiceWindow : public MainMenuWindowTemplate_core {
public:
  /// Says what confirming leads to.
  engine::Ref<ConfirmButtonSetup> ConfirmCaption;

  ChoiceCard* CurrentSelected() const { return currentSelected.Get(); }
  /// As by a click.
  void SelectFirst();
  bool SelectDefaultSelectable() override;

protected:
  void add(ChoiceCard& card);
  /// What most users want, so that they only have to go on. It is chosen when the window opens for the first time.
  virtual ChoiceCard* proposedCard() const { return cards.empty() ? nullptr : cards.front().Get(); }
  /// Another card was chosen, or the window was opened.
  virtual void RefreshButtons();

  void OnEnabled() override;
  void OnBackButtonClicked() override;
  void onControllerButtonDown(ActionType buttonType, int controllerId) override;

private:
  void onSlotClicked(ChoiceCard& card);
  void onDoubleClicked(ChoiceCard& card);

  std::vector<engine::Ref<ChoiceCard>> cards;
  engine::Ref<ChoiceCard> currentSelected;
};

}  // namespace game
