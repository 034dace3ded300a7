/*
 * Builds the node tree of the promotions window and stores the parts in the fields of
 * PromotionWindow. AddPromotionWindow makes the frame, a scrolled row for the games and a row of
 * details. The row of games starts empty: buildElement is only stored as the template, and runs
 * when the window adds an element. Texts and pictures start blank too, and are filled when a game
 * is shown.
 */
#include "engine/interface/LineGroup.h"
#include "game/shell/menu/MenuWindow.h"
#include "game/shell/promotions/PromotionWindow.h"
#include "game/windows/controls/buttons/TolvarineCustomInteractabilityGraphicsChanger.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

constexpr float WindowWidth = 1360;
constexpr float WindowHeight = 740;
constexpr glm::vec2 BannerSize{240, 320};
constexpr float CardMargin = 14;
// The banner plus a margin on both sides: 240 + 2 × 14 = 268 wide and 320 + 2 × 14 = 348 high. At
// the selected scale of 1.08 the card is about 376 high, which still fits into RowHeight.
constexpr glm::vec2 CardSize = BannerSize + glm::vec2(2 * CardMargin);
/// The height of the row of games, in units of the canvas. It leaves room for the selected card, which is larger.
constexpr float RowHeight = 400;
constexpr float CardSpacing = 28;
constexpr float GlowReach = 22;
constexpr float IconSize = 96;

// The picture takes no hits, so that it doesn't keep clicks from a button behind it. Its sprite is
// cleared, so that no white area shows before the download.
DownloadImageFromURL& addImage(Node& parent, std::string name, const glm::vec2& size) {
  auto& picture = look::AddPicture(parent, std::move(name), "White");
  picture.SetTakesHits(false);
  look::SetSize(picture.GetNode(), size.x, size.y);
  auto& image = picture.GetNode().Add<DownloadImageFromURL>();
  image.Image = picture;
  image.SetSprite(nullptr);
  return image;
}

// The negative margin lets the glow reach 22 units beyond each edge of the card. The card's layout
// has to ignore it, or it would take up room beside the banner. It stays inactive and transparent
// until SetSelected fades it in.
engine::Graphic& addGlow(Node& card) {
  Node& node = look::AddLayer(card, "Selected", glm::vec4(-GlowReach));
  node.Add<engine::LayoutElement>().SetIgnored(true);
  node.SetFirst();
  node.SetActive(false);
  auto& glow = node.Add<engine::PictureView>();
  glow.SetPicture("button_glow");
  glow.SetTakesHits(false);
  glow.SetAlpha(0);
  return glow;
}

void buildElement(Node& node) {
  engine::Rectangle::Of(node);
  auto& element = node.Add<PromotionalListElementTolvarine>();
  look::SetSize(node, CardSize.x, CardSize.y);
  element.Place = node.Find<engine::LayoutElement>();
  element.CanvasGroup = node.Add<engine::ElementGroup>();
  // Matches an element without a banner, so the first refreshVisibility() finds nothing changed
  // and raises no event.
  element.CanvasGroup->SetAlpha(0);

  // The card is a separate child, because SetSelected scales the button's node. The outer node,
  // which the row arranges, keeps its size, so the neighbours don't move.
  Node& card = look::AddLayer(node, "Card");
  auto& button = card.Add<CustomInteractabilityButton_core>();
  look::FurnishButton(button, "");
  card.Find<engine::LayoutGroup>()->SetPadding({CardMargin, CardMargin, CardMargin, CardMargin});
  card.Find<TolvarineCustomInteractabilityGraphicsChanger>()->ExpandOnHover = false;
  element.Button = button;
  element.MainImage = addImage(card, "Banner", BannerSize);
  element.Glow = addGlow(card);
  element.SaleLabel = AddPromotionSign(card);
  // Moves the sign down, so that it covers nothing of the header on small screens.
  engine::Rectangle::Of(*element.SaleLabel->GetNode().Parent()).SetAnchoredPosition({0, -14});
}

}  // namespace

// The sign is anchored to both upper corners and is 40 units narrower than its button, so 228 on a
// card of 268. ShowPromotionSign hides the parent of the returned text, so the text must stay a
// direct child of the sign.
Localize& AddPromotionSign(Node& button) {
  auto& sign = look::AddSurface(button, "Sign", look::Terracotta);
  sign.SetTakesHits(false);
  sign.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  sign.GetRectangle().SetAnchors({0, 1}, {1, 1});
  sign.GetRectangle().SetSizeDelta({-40, 28});
  sign.GetRectangle().SetAnchoredPosition({0, 8});
  auto& text = look::AddText(sign.GetNode(), "Text", "", 20);
  text.SetColor(look::Parchment);
  text.GetRectangle().Stretch();
  return text.GetNode().Add<Localize>();
}

PromotionWindow& AddPromotionWindow(Node& menu) {
  MenuWindow frame(menu, "Promotions", "LKey_Menu_OtherGames", WindowWidth, WindowHeight);
  auto& window = frame.Become<PromotionWindow>();
  window.PromotionalListElementTemplate = buildElement;
  Node& row = look::AddScrolledRow(frame.Body, "Games", CardSpacing);
  look::SetSize(*row.Parent()->Parent(), -1, RowHeight);
  window.PromotionsListContainer = row;

  Node& details = look::AddRow(frame.Body, "Details", 20);
  // The height is 96 + 40 = 136, enough for the title of 40 and the description of 84 beside the
  // icon.
  look::SetSize(details, -1, IconSize + 40);
  window.Details = details;
  window.IconImage = addImage(details, "Icon", glm::vec2(IconSize));
  Node& texts = look::AddColumn(details, "Texts");
  look::Stretch(texts, engine::Horizontal);
  const auto addLine = [&texts](std::string name, float size, float height) -> engine::Label& {
    auto& text = look::AddText(texts, std::move(name), "", size);
    look::FitText(text);
    text.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleLeft; });
    look::SetSize(text.GetNode(), -1, height);
    return text;
  };
  window.GameTitleText = addLine("Title", look::TextSize, 40);
  window.GameTitleText->Restyle([](engine::TextStyle& style) { style.Bold = true; });
  window.GameDescriptionText = addLine("Description", look::SmallTextSize, 84);
  auto& buy = look::AddButton(details, "Buy", "LKey_Buy");
  look::Emphasise(buy);
  window.ConfirmButton = buy;
  window.BuyText = buy.GetNode().FindChild("Caption")->Find<Localize>();
  return window;
}

}  // namespace game
