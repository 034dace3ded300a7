#include "game/shell/newgame/ChoiceWindow.h"

#include "game/services/texts/FillText.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/controls/scrolling/ScrollRectEnsureVisible.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

void ChoiceWindow::add(ChoiceCard& card) {
  cards.emplace_back(card);
  Listen(card.OnClicked, &ChoiceWindow::onSlotClicked);
  Listen(card.OnDoubleClicked, &ChoiceWindow::onDoubleClicked);
}

void ChoiceWindow::SelectFirst() {
  if (!cards.empty()) onSlotClicked(*cards.front());
}

void ChoiceWindow::onSlotClicked(ChoiceCard& card) {
  if (currentSelected) currentSelected->SetSelected(false);
  currentSelected = card;
  card.SetSelected(true);
  // Lets the keyboard go on from the card that was clicked.
  auto* selectable = card.GetNode().Find<SelectableComponent>();
  if (selectable && PadlinkDozezInputManager::Instance().CurrentSelectedComponent()) {
    selectable->Enter(NavigationDirection::DOWN);
  }
  RefreshButtons();
}

void ChoiceWindow::onDoubleClicked(ChoiceCard& card) {
  if (&card == currentSelected) OnConfirmButtonClicked();
}

void ChoiceWindow::RefreshButtons() {
  ConfirmButton->SetCustomInteractable(currentSelected != nullptr);
  ConfirmCaption->Setup(LocalizationHelper_core::ConfirmButtonTextType::Next);
}

void ChoiceWindow::OnEnabled() {
  MainMenuWindowTemplate_core::OnEnabled();
  RefreshButtons();
  auto* list = currentSelected ? currentSelected->GetNode().FindAbove<ScrollRectEnsureVisible>() : nullptr;
  if (list) list->CenterOnItemWithFrameDelay(engine::Rectangle::Of(currentSelected->GetNode()));
}

bool ChoiceWindow::SelectDefaultSelectable() {
  if (PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::MOUSE_OR_TOUCH) return false;
  const ChoiceCard* card = currentSelected ? currentSelected.Get() : cards.empty() ? nullptr : cards.front().Get();
  auto* selectable = card ? card->GetNode().Find<SelectableComponent>() : nullptr;
  return selectable ? selectable->Enter(NavigationDirection::DOWN)
                    : MainMenuWindowTemplate_core::SelectDefaultSelectable();
}

void ChoiceWindow::OnConfirmButtonClicked() {
  PopUpWindowWithMessage::Instance().Show(Translate("LKey_Menu_ChooseFirst"));
}

void ChoiceWindow::OnBackButtonClicked() {
  if (currentSelected) RememberSelection(*currentSelected);
  MainMenuWindowTemplate_core::OnBackButtonClicked();
}

/// Lets the Confirm button go on to the next window if the selected card is already chosen.
void ChoiceWindow::onControllerButtonDown(ActionType buttonType, int controllerId) {
  const auto& manager = PadlinkDozezInputManager::Instance();
  const auto* focused = manager.CurrentSelectedComponent();
  const bool isOnChoice = focused && currentSelected && &focused->GetNode() == &currentSelected->GetNode();
  if (buttonType == ActionType::Confirm && isOnChoice && manager.CanControllerButtonsBeProceededInWindows()) {
    return OnConfirmButtonClicked();
  }
  MainMenuWindowTemplate_core::onControllerButtonDown(buttonType, controllerId);
}

}  // namespace game
