#include "game/shell/promotions/PromotionWindow.h"

#include <algorithm>

#include "game/windows/controls/buttons/CustomInteractabilityControls.h"

namespace game {

void PromotionWindow::OnEnabled() {
  select(nullptr);
  PromotionWindow_core::OnEnabled();
}

void PromotionWindow::refreshPromotionsList(bool forceLoadFromDefaultData) {
  PromotionWindow_core::refreshPromotionsList(forceLoadFromDefaultData);
  const bool isListed =
      std::ranges::any_of(promotionViews, [this](const auto& view) { return view.Get() == currentSelected.Get(); });
  if (!isListed) currentSelected = nullptr;
  selectFirst();
  showDetails();
}

void PromotionWindow::OnPromotionListElementVisibleStateChanged() {
  if (currentSelected && !currentSelected->IsMainTextureLoaded()) select(nullptr);
  selectFirst();
}

void PromotionWindow::OnPromotionClicked(PromotionalListElement& promotionListElement) {
  select(dynamic_cast<PromotionalListElementTolvarine*>(&promotionListElement));
}

void PromotionWindow::selectFirst() {
  if (currentSelected) return;
  const auto first = std::ranges::find_if(promotionViews, [](const auto& view) { return view->IsMainTextureLoaded(); });
  if (first == promotionViews.end()) return;
  DefaultSelectableComponent = (*first)->Button->GetNode().Find<SelectableComponent>();
  OnPromotionClicked(**first);
}

void PromotionWindow::select(PromotionalListElementTolvarine* element) {
  if (currentSelected) currentSelected->SetSelected(false);
  currentSelected = element;
  if (element) element->SetSelected(true);
  showDetails();
}

void PromotionWindow::showDetails() {
  Details->SetActive(static_cast<bool>(currentSelected));
  if (!currentSelected) return;
  const auto& info = currentSelected->PromotionInfo();
  IconImage->SetupURL(info.IconURL);
  GameTitleText->SetPlainText(info.GameTitle);
  GameDescriptionText->SetPlainText(info.GameDescription);
  ConfirmButton->GetNode().SetActive(!info.PromoURL.empty());
  BuyText->SetKey(PromotionalListElement::GetCaptionKey(info));
  // Up leads from the button back to the game whose page it opens.
  ConfirmButton->GetNode().Find<SelectableComponent>()->SetSelectableInDirection(
      NavigationDirection::UP, currentSelected->Button->GetNode().Find<SelectableComponent>());
}

void PromotionWindow::OnConfirmButtonClicked() {
  if (currentSelected) PromotionalListElement::OpenPage(currentSelected->PromotionInfo());
}

}  // namespace game
