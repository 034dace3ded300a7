/*
 * Shows one game and hides it until its banner is there. Setup() copies the game's data, starts
 * the downloads and fills the optional parts. The events of the banner then lead to
 * refreshVisibility(), which switches layout, hits and alpha together and tells the listeners
 * about a change. A click on the element is only passed on as an event, while OpenURLButton opens
 * the page itself.
 */
#include "game/shell/promotions/PromotionalListElement.h"

#include "engine/network/WebOpener.h"
#include "game/services/platform/PlatformVerifier.h"
#include "game/services/statistics/AnalyticsHelper_core.h"

namespace game {

namespace {

void showText(const engine::Ref<engine::Label>& label, std::string_view text) {
  if (!label) return;
  label->GetNode().SetActive(!text.empty());
  label->SetPlainText(text);
}

}  // namespace

// Switches the parent of the text, so that the whole sign disappears and not just its words.
void ShowPromotionSign(Localize& text, CrossPromoType type) {
  const auto key = PromotionInfo::GetLocalizationKeyForCrossPromoType(type);
  text.GetNode().Parent()->SetActive(!key.empty());
  if (!key.empty()) text.SetKey(key);
}

void PromotionalListElement::OnCreated() {
  Require<&PromotionalListElement::CanvasGroup, &PromotionalListElement::Place, &PromotionalListElement::MainImage,
          &PromotionalListElement::Button>();
  Listen(Button->Clicked, [this] { OnPromotionClicked(*this); });
  if (OpenURLButton) Listen(OpenURLButton->Clicked, [this] { OpenPage(info); });
  Listen(MainImage->OnImageVisibleStateChanged, &PromotionalListElement::refreshVisibility);
  Listen(MainImage->OnDownloadFinished, [this] {
    // A finished download may have failed, which shows only in the missing texture.
    failedToDownloadImage = !IsMainTextureLoaded();
    OnImageDownloadFinished(*this);
  });
  refreshVisibility();
}

void PromotionalListElement::Setup(const game::PromotionInfo& promotionInfo) {
  // Has to be stored, because the listener of OpenURLButton reads it at the click, and so opens
  // the page of the latest game.
  info = promotionInfo;
  MainImage->SetupURL(info.MainImageURL);
  if (IconImage) IconImage->SetupURL(info.IconURL);
  showText(GameTitleLabel, info.GameTitle);
  showText(PriceLabel, info.Price);
  if (SaleLabel) ShowPromotionSign(*SaleLabel, info.CrossPromoType);
  if (OpenURLButton) OpenURLButton->GetNode().SetActive(!info.PromoURL.empty());
  if (OpenURLButtonTitleLocalization) OpenURLButtonTitleLocalization->SetKey(GetCaptionKey(info));
  refreshVisibility();
}

void PromotionalListElement::refreshVisibility() {
  const bool isVisible = IsMainTextureLoaded();
  // An element without a banner takes no place, so it leaves no gap in the row.
  Place->SetIgnored(!isVisible);
  CanvasGroup->SetBlocksHits(isVisible);
  CanvasGroup->SetInteractable(isVisible);
  const float alpha = isVisible ? 1 : 0;
  // The alpha serves as the memory of the last state. It is set to exactly 0 or 1 here, so the
  // comparison is exact, and repeated calls raise no event.
  if (CanvasGroup->Alpha() == alpha) return;
  CanvasGroup->SetAlpha(alpha);
  OnPromotionElementVisibleStateChanged(*this);
}

std::string_view PromotionalListElement::GetCaptionKey(const game::PromotionInfo& promotionInfo) {
  return promotionInfo.IsStoreURL ? GetToStoreCTALocalizationKey() : "LKey_More...";
}

std::string_view PromotionalListElement::GetToStoreCTALocalizationKey() {
  return PlatformVerifier::CurrentPlatformType() == PlatformType::GooglePlay ? "LKey_See in Google Play" : "LKey_Buy";
}

void PromotionalListElement::OpenPage(const game::PromotionInfo& promotionInfo) {
  if (promotionInfo.PromoURL.empty()) return;
  AnalyticsHelper_core::Instance().LogOpenCrosspromotionLink(promotionInfo.GameTitle);
  engine::WebOpener::OpenURL(promotionInfo.PromoURL);
}

}  // namespace game
