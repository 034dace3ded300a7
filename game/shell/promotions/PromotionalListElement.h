#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/ElementGroup.h"
#include "engine/interface/Label.h"
#include "engine/interface/LayoutElement.h"
#include "game/localization/Localize.h"
#include "game/services/web/PromotionInfo.h"
#include "game/shell/promotions/DownloadImageFromURL.h"

namespace game {

/// One of the maker's other games in a list. It is invisible until its banner has been loaded.
class PromotionalListElement : public engine::Component {
public:
  engine::Ref<engine::ElementGroup> CanvasGroup;
  engine::Ref<engine::LayoutElement> Place;
  engine::Ref<DownloadImageFromURL> MainImage;
  /// The button that covers the whole element.
  engine::Ref<engine::Button> Button;
  // The following parts may be missing.
  engine::Ref<DownloadImageFromURL> IconImage;
  engine::Ref<engine::Label> GameTitleLabel;
  engine::Ref<engine::Label> PriceLabel;
  /// The text of a sign, for example that the game is new.
  engine::Ref<Localize> SaleLabel;
  engine::Ref<engine::Button> OpenURLButton;
  engine::Ref<Localize> OpenURLButtonTitleLocalization;

  engine::Event<void(PromotionalListElement&)> OnPromotionClicked;
  engine::Event<void(PromotionalListElement&)> OnPromotionElementVisibleStateChanged;
  engine::Event<void(PromotionalListElement&)> OnImageDownloadFinished;

  void Setup(const game::PromotionInfo& promotionInfo);
  const game::PromotionInfo& PromotionInfo() const { return info; }
  bool IsMainTextureLoaded() const { return MainImage->IsAnyTextureLoaded(); }
  /// Whether the last download of the banner has failed.
  bool FailedToDownloadImage() const { return failedToDownloadImage; }

  /// The key for the caption of a button that opens the game's page.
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

/// Sets the text of a sign. The sign is hidden if this type has none.
void ShowPromotionSign(Localize& text, CrossPromoType type);
/// Adds a sign across the upper edge of a button. Returns its text.
Localize& AddPromotionSign(engine::Node& button);

}  // namespace game
