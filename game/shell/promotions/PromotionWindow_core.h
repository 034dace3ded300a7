#pragma once

#include "game/shell/menu/MainMenuWindowTemplate_core.h"
#include "game/shell/promotions/PromotionalListElement.h"
#include "game/windows/controls/tabs/HorizontalPicker.h"

namespace game {

/// Shows the maker's other games, as the server or this game lists them.
class PromotionWindow_core : public MainMenuWindowTemplate_core {
public:
  /// Makes one element, with its PromotionalListElement.
  engine::Builder PromotionalListElementTemplate;
  engine::Ref<engine::Node> PromotionsListContainer;
  /// Holds the elements that are seen, where the window shows one at a time.
  engine::Ref<HorizontalPicker> PromotionsPicker;

protected:
  void OnEnabled() override;

  virtual void refreshPromotionsList(bool forceLoadFromDefaultData);
  virtual void OnPromotionListElementVisibleStateChanged();
  virtual void OnPromotionClicked(PromotionalListElement& promotionListElement);

  /// In the order of the list.
  std::vector<engine::Ref<PromotionalListElement>> promotionViews;

private:
  void addElement();
  void deleteLast();
};

}  // namespace game
