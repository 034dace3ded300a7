#pragma once

#include "game/shell/promotions/PromotionWindow_core.h"
#include "game/shell/promotions/PromotionalListElementTolvarine.h"

namespace game {

/// Advertises the maker's other games: shows their icons in a row, and below it the details of the selected game.
class PromotionWindow : public PromotionWindow_core {
public:
  /// The node that contains all details of the selected game.
  engine::Ref<engine::Node> Details;
  engine::Ref<DownloadImageFromURL> IconImage;
  engine::Ref<engine::Label> GameTitleText;
  engine::Ref<engine::Label> GameDescriptionText;
  /// The caption of the confirm button, which opens the game's page.
  engine::Ref<Localize> BuyText;

protected:
  void OnEnabled() override;
  void OnConfirmButtonClicked() override;
  void refreshPromotionsList(bool forceLoadFromDefaultData) override;
  void OnPromotionListElementVisibleStateChanged() override;
  void OnPromotionClicked(PromotionalListElement& promotionListElement) override;

private:
  void select(PromotionalListElementTolvarine* element);
  void selectFirst();
  void showDetails();

  engine::Ref<PromotionalListElementTolvarine> currentSelected;
};

/// Adds the window to a menu. It is hidden at first.
PromotionWindow& AddPromotionWindow(engine::Node& menu);

}  // namespace game
