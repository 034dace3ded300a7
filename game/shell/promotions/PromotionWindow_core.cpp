/*
 * Keeps one view for each game in the current list of promotions. Enabling the window fills the
 * views at once, and again whenever a new list has been downloaded. Views are reused: only the
 * difference in number is added or deleted at the end, then each view gets its game. When a view
 * appears or disappears, the picker, if there is one, is filled again with the visible views.
 */
#include "game/shell/promotions/PromotionWindow_core.h"

#include "game/services/web/CrosspromotionManager_core.h"

namespace game {

void PromotionWindow_core::OnEnabled() {
  MainMenuWindowTemplate_core::OnEnabled();
  ListenWhileEnabled(CrosspromotionManager_core::Instance().OnCrosspromotionInfoDownloaded,
                     [this](const PromotionInfoList&) { refreshPromotionsList(false); });
  refreshPromotionsList(false);
}

void PromotionWindow_core::refreshPromotionsList(bool forceLoadFromDefaultData) {
  // Copies the list, so that it stays the same while the views are changed.
  const auto list =
      CrosspromotionManager_core::Instance().GetCurrentPromotionInfo(forceLoadFromDefaultData).PromotionsList;
  while (promotionViews.size() > list.size()) deleteLast();
  while (promotionViews.size() < list.size()) addElement();
  // Both sizes are equal by now. With five views and three games, two views were deleted, and view
  // 2 now shows game 2.
  for (size_t index = 0; index < list.size(); ++index) promotionViews[index]->Setup(list[index]);
}

void PromotionWindow_core::addElement() {
  engine::Node& node = PromotionsListContainer->AddChild("Promotion", PromotionalListElementTemplate);
  auto& element = *node.Find<PromotionalListElement>();
  Listen(element.OnPromotionClicked, &PromotionWindow_core::OnPromotionClicked);
  Listen(element.OnPromotionElementVisibleStateChanged,
         [this](PromotionalListElement&) { OnPromotionListElementVisibleStateChanged(); });
  promotionViews.emplace_back(element);
}

// Needs at least one view. The node is fetched before pop_back() drops the reference, and leaves
// the picker before it is destroyed, so the picker doesn't keep a dead element.
void PromotionWindow_core::deleteLast() {
  engine::Node& node = promotionViews.back()->GetNode();
  promotionViews.pop_back();
  if (PromotionsPicker) PromotionsPicker->RemoveElement(node, false);
  node.Destroy();
}

void PromotionWindow_core::OnPromotionListElementVisibleStateChanged() {
  if (!PromotionsPicker) return;
  // The pictures arrive in any order, but the elements have to keep the order of the list.
  const engine::Ref<engine::Node> current = PromotionsPicker->CurrentElement();
  PromotionsPicker->ClearElements();
  for (const auto& view : promotionViews) {
    if (view->IsMainTextureLoaded()) PromotionsPicker->AddElement(view->GetNode());
  }
  if (current) PromotionsPicker->SwitchPickerToElement(*current, false);
}

void PromotionWindow_core::OnPromotionClicked(PromotionalListElement& promotionListElement) {
  if (PromotionsPicker) PromotionsPicker->SwitchPickerToElement(promotionListElement.GetNode(), true);
}

}  // namespace game
