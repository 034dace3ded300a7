#pragma once

#include "game/shell/menu/MainMenuWindowTemplate_core.h"
#include "game/shell/promotions/PromotionalListElement.h"
#include "game/windows/controls/tabs/HorizontalPicker.h"

namespace game {

/// Shows the maker's other games, as the server or this game lists them.
class PromotionWindow_core : public MainMenuWindowTemplate_core {
public:
  /// Builds an element with a PromotionalListElement component.
  engine::Builder PromotionalListElementTemplate;
  engine::Ref<engine::Node> PromotionsListContainer;
  /// The row that shows one element at a time, and holds the visible elements. Missing in a window that shows all
  /// elements at once.
  engine::Ref<HorizontalPicker> PromotionsPicker;

protected:
  void OnEnabled() override;

  virtual void refreshPromotionsList(bool forceLoadFromDefaultData);
  virtual void OnPromotionListElementVisibleStateChanged();
  virtual void OnPromotionClicked(PromotionalListElement& promotionListElement);

  /// The views of the games, in the order of the list.
  std::vector<engine::Ref<PromotionalListElement>> promotionViews;

private:
  void addElement();
  void deleteLast();
};

}  // namespace game
