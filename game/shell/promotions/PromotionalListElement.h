#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/ElementGroup.h"
#include "engine/interface/Label.h"
#include "engine/interface/LayoutElement.h"
#include "game/localization/Localize.h"
#include "game/services/web/PromotionInfo.h"
#include "game/shell/promotions/DownloadImageFromURL.h"

namespace game {

/// One of the maker's other games in a list. It is seen as soon as its banner is here.
class PromotionalListElement : public engine::Component {
public:
  engine::Ref<engine::ElementGroup> CanvasGroup;
  engine::Ref<engine::LayoutElement> Place;
  engine::Ref<DownloadImageFromURL> MainImage;
  /// The whole element.
  engine::Ref<engine::Button> Button;
  // The rest may be missing.
  engine::Ref<DownloadImageFromURL> IconImage;
  engine::Ref<engine::Label> GameTitleLabel;
  engine::Ref<engine::Label> PriceLabel;
  /// Says that the game is new, for example. It stands on a sign of its own.
  engine::Ref<Localize> SaleLabel;
  engine::Ref<engine::Button> OpenURLButton;
  engine::Ref<Localize> OpenURLButtonTitleLocalization;

  engine::Event<void(PromotionalListElement&)> OnPromotionClicked;
  engine::Event<void(PromotionalListElement&)> OnPromotionElementVisibleStateChanged;
  engine::Event<void(PromotionalListElement&)> OnImageDownloadFinished;

  void Setup(const game::PromotionInfo& promotionInfo);
  const game::PromotionInfo& PromotionInfo() const { return info; }
  bool IsMainTextureLoaded() const { return MainImage->IsAnyTextureLoaded(); }
  /// The last download of the banner has brought none.
  bool FailedToDownloadImage() const { return failedToDownloadImage; }

  /// What a button says that leads there.
  static std::string_view GetCaptionKey(const game::PromotionInfo& promotionInfo);
  static std::string_view GetToStoreCTALocalizationKey();
  static void OpenPage(const game::PromotionInfo& promotionInfo);

protected:
  void OnCreated() override;

private:
  void refreshVisibility();

  game::PromotionInfo info;
  bool failedToDownloadImage = false;
};

/// What the text of a sign says; the sign is hidden where that is nothing.
void ShowPromotionSign(Localize& text, CrossPromoType type);
/// Across the upper edge of a button. Answers its text.
Localize& AddPromotionSign(engine::Node& button);

}  // namespace game
