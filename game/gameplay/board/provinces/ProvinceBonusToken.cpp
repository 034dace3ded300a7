/*
 * Builds the signs of provinces and runs the token on them, whose good and coins take turns in the
 * medal. SetGoodAndCoins stores the values, Swap and ChangeBonusTokenWithAnim choose the side, and
 * showSides writes both sides into the pictures and texts. showsCoins changes as soon as a turn
 * begins, so during a turn it names the side that is coming, not the visible one. A waiting
 * callback stays in afterTurn until the turn shows its side or is cut short.
 */
#include "game/gameplay/board/provinces/ProvinceBonusToken.h"

#include <fmt/format.h>

#include <algorithm>
#include <glm/common.hpp>

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/cartography/Canvas.h"
#include "game/catalogue/SpritesManager.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/gameplay/board/camera/MatchRotationWithCamera.h"
#include "game/gameplay/board/places/PlaceParts.h"
#include "game/rules/maps/BoardFile.h"
#include "game/services/texts/PictureInText.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

// Sizes and positions in the sign. The province's name is in the upper half, and the good or the coins are in the lower
// half.
constexpr float SheetHeight = 98;
constexpr float NameSize = 32;
constexpr float NameMiddle = 29;
constexpr float BandHeight = 34;
constexpr float BandEdge = 4;
constexpr float Margin = 12;
constexpr float MedalSize = 62;
// The medal in the row reaches from -50 to 12 and the band of the name from 12 to 46, so the two
// meet without overlapping. A change to one of these sizes or middles affects the others.
constexpr float RowMiddle = -19;
constexpr float BackSize = 42;
constexpr float BackWidth = 76;

// Shorter than TurnTime, so the old side is fully gone after 1 second, 0.1 seconds before the new
// one replaces it.
constexpr engine::Pace Fade{.Duration = 1};
/// Seconds from the start of the token's turning until its other side appears.
constexpr double TurnTime = 1.1;
/// The alpha of the small picture of the token's other side.
constexpr float BackAlpha = 0.6f;

constexpr float FoodSize = 50;
// The alpha of the food in provinces that don't have it now.
constexpr float AbsentFoodAlpha = 0.42f;
constexpr float AbsentFoodAlphaInPerspective = 0.75f;
constexpr float AbsentFoodScale = 0.76f;
constexpr float PrefectSize = 46;

constexpr glm::vec4 TokenGlowColor = ColorExtender::FromBytes(255, 206, 96);
constexpr float GlowAlpha = 0.7f;

engine::PictureView& addSheet(engine::Node& sign, const glm::vec2& size, const glm::vec4& color) {
  auto& sheet = AddPart(sign, "Sheet", "panel", size, {0, 0});
  sheet.SetKeepsAspect(false);
  sheet.SetFit(engine::PictureView::Fit::Sliced);
  sheet.SetBorderScale(0.5f);
  sheet.SetColor(color);
  return sheet;
}

/// Adds a round frame to the sign, and returns the node for the frame's contents.
engine::Node& addMedal(engine::Node& sign, const glm::vec2& middle) {
  // The frame is a sibling of the returned node, not its parent, so it stays visible while a turn
  // fades the contents.
  AddPart(sign, "Medal", "card_frame", glm::vec2(MedalSize), middle);
  auto& face = look::AddBox(sign, "Face", glm::vec2(MedalSize));
  face.SetAnchoredPosition(middle);
  return face.GetNode();
}

}  // namespace

void ProvinceBonusToken::SetGoodAndCoins(const GoodTypeWithQuantity& newGood, int32_t newCoins) {
  good = newGood;
  coins = newCoins;
  // During an animation, turn() shows the new values.
  if (!turning.IsRunning()) showSides();
}

void ProvinceBonusToken::showSides() {
  // Negative coins mean that the amount isn't known yet.
  const std::string number = coins < 0 ? "?" : std::to_string(coins);
  Picture->SetPicture(showsCoins ? SpritesManager::GetCoinsIcon() : SpritesManager::GetGoodIconSmall(good));
  Number->SetText(showsCoins ? number : "");
  BackText->SetText(showsCoins ? PictureInText(SpritesManager::GetGoodSpriteName(good, true))
                               : fmt::format("<icon=ic_coin> {}", number));
}

void ProvinceBonusToken::Swap(bool toCoins) {
  // This also leaves a turn to the same side running, so a refresh in the middle of it doesn't cut
  // it short.
  if (showsCoins == toCoins) return;
  showsCoins = toCoins;
  turning.Stop();
  // The stopped turn may have faded both sides already, and the part of it that brings them back
  // won't run any more.
  Face->SetAlpha(1);
  Back->SetAlpha(BackAlpha);
  showSides();
  endTurn();
}

void ProvinceBonusToken::endTurn() {
  // afterTurn is emptied before the call, so a callback runs only once, even if it starts another
  // turn itself.
  if (const auto action = std::exchange(afterTurn, {})) action();
}

void ProvinceBonusToken::ChangeBonusTokenWithAnim(bool toCoins, std::function<void()> finished) {
  if (showsCoins == toCoins) {
    if (finished) finished();
    return;
  }
  showsCoins = toCoins;
  turning.Stop();
  // The stopped turn can't report its end any more, so its callback runs now, before the new one
  // takes its place.
  endTurn();
  afterTurn = std::move(finished);
  turning = StartRoutine(turn());
}

engine::Routine ProvinceBonusToken::turn() {
  Animations->StartProductionAnimation();
  engine::Move(engine::AlphaOf(*Face), 0, Fade);
  engine::Move(engine::AlphaOf(*Back), 0, Fade);
  auto wait = engine::Seconds(TurnTime);
  co_await wait;
  showSides();
  engine::Move(engine::AlphaOf(*Face), 1, Fade);
  engine::Move(engine::AlphaOf(*Back), BackAlpha, Fade);
  endTurn();
}

void ProvinceBonusToken::SetGlowEnabled(bool enabled) {
  glows = enabled;
  showGlow();
}

void ProvinceBonusToken::SetSelectionGlowEnabled(bool enabled) {
  isSelected = enabled;
  showGlow();
}

void ProvinceBonusToken::showGlow() {
  // Selection wins over the weaker glow: with both set the alpha is 1, with glows alone it is 0.7.
  const float alpha = isSelected ? 1 : glows ? GlowAlpha : 0;
  engine::Move(engine::AlphaOf(*Glow), alpha, {.Duration = 0.3});
}

void ProvinceBonusToken::ShowFood(bool isHere) {
  if (!Food) return;
  const bool isPerspective = GlobalPrefs_core::Instance().Enable3DView.Get();
  // The 3D setting is read on each call, so a change of it shows at the next one.
  Food->SetAlpha(isHere ? 1 : isPerspective ? AbsentFoodAlphaInPerspective : AbsentFoodAlpha);
  engine::Move(engine::LocalScale(Food->GetNode()), glm::vec3(isHere ? 1 : AbsentFoodScale),
               {.Duration = 0.4, .Curve = engine::Ease::Linear});
}

ProvinceBonusToken& AddProvinceBonusToken(engine::Node& signs, const BoardProvince& province) {
  const bool hasFood = province.BonusFoodOrder >= 0;
  const bool paysAtPost = province.Post == TradingPostType::Francincense;
  // The medal and the back take 62 + 76 = 138, food adds 50 and payment at a post adds 42. With
  // food only, the row is 188 wide and the sheet at least 188 + 24 = 212.
  const float rowWidth = MedalSize + BackWidth + (hasFood ? FoodSize : 0) + (paysAtPost ? BackSize : 0);
  engine::Node& node = look::AddBox(signs, province.Name).GetNode();
  // The name is made first because its measured width can widen the sheet.
  auto& name = AddName(node, province.Name, NameSize, {0, NameMiddle});
  name.SetColor(look::Parchment);
  name.Restyle([](engine::TextStyle& style) { style.OutlineWidth = 0; });
  const glm::vec2 size(std::max(rowWidth, name.Measure(engine::Horizontal).Preferred) + 2 * Margin, SheetHeight);
  engine::Rectangle::Of(node).SetSizeDelta(size);
  auto& token = node.Add<ProvinceBonusToken>();
  node.Add<engine::Graphic>();
  token.Button = node.Add<engine::Button>();

  auto& glow = AddPart(node, "Glow", "glow", size + glm::vec2(90, 110), {0, 0});
  glow.SetKeepsAspect(false);
  // Alpha 0 keeps the glow hidden until showGlow fades it in.
  glow.SetColor(ColorExtender::ModifyAlpha(TokenGlowColor, 0));
  token.Glow = glow;
  // The sign has the same colour as the province on the map and the rims of its cities.
  addSheet(node, size, glm::vec4(glm::mix(glm::vec3(1), ColorOf(province.Colors[0]), 0.3f), 1));
  auto& band = AddPart(node, "Band", "White", {size.x - 2 * BandEdge, BandHeight}, {0, NameMiddle});
  band.SetKeepsAspect(false);
  band.SetColor(glm::vec4(ColorOf(province.Colors[1]), 1));
  // The name is drawn over the band.
  name.GetNode().SetLast();

  // The row is centred on the sign. For a width of 188 the middle of the medal is at -63, that of
  // the back at 6 and that of the food at 69, so their edges meet at -32 and 44.
  const glm::vec2 medal((MedalSize - rowWidth) * 0.5f, RowMiddle);
  const glm::vec2 behindMedal = medal + glm::vec2((MedalSize + BackWidth) * 0.5f, 0);
  engine::Node& back = look::AddBox(node, "Back", {BackWidth, BackSize}).GetNode();
  engine::Rectangle::Of(back).SetAnchoredPosition(behindMedal);
  token.Back = back.Add<engine::ElementGroup>();
  token.Back->SetAlpha(BackAlpha);
  auto& backText = look::AddText(back, "Text", {}, BackSize);
  backText.SetTakesHits(false);
  backText.GetRectangle().Stretch();
  backText.Restyle([](engine::TextStyle& style) { style.Wraps = false; });
  token.BackText = backText;
  if (paysAtPost) {
    AddPart(back, "Trading post", "ic_tradingpost", glm::vec2(BackSize), {(BackWidth + BackSize) * 0.5f, 0});
  }
  if (hasFood) {
    const glm::vec2 end((rowWidth - FoodSize) * 0.5f, RowMiddle);
    token.Food = AddPart(node, "Food", "ic_good_food", glm::vec2(FoodSize), end);
  }

  auto& animations = look::AddBox(node, "Animations");
  animations.SetAnchoredPosition(medal);
  token.Animations = animations.GetNode().Add<CityAnimationController>();
  engine::Node& face = addMedal(node, medal);
  token.Face = face.Add<engine::ElementGroup>();
  token.Picture = AddPart(face, "Picture", "ic_coin", glm::vec2(MedalSize * 0.78f), {0, 0});
  token.Number = AddName(face, "", 34, {0, 0});
  return token;
}

void AddMapBonusToken(engine::Node& signs, const glm::vec2& at, int32_t coins) {
  // Room for two squares of 62 side by side and a margin: the medal is centred at -31 and the
  // Prefect at 31.
  const glm::vec2 size(MedalSize * 2 + Margin, MedalSize + Margin);
  engine::Node& node = look::AddBox(signs, "Bonus", size).GetNode();
  engine::Rectangle::Of(node).SetAnchoredPosition(at);
  node.Add<MatchRotationWithCamera>();
  addSheet(node, size, glm::vec4(1));
  AddPart(node, "Prefect", "ic_personality_prefect", glm::vec2(PrefectSize), {MedalSize * 0.5f, 0});
  engine::Node& face = addMedal(node, {-MedalSize * 0.5f, 0});
  AddPart(face, "Picture", "ic_coin", glm::vec2(MedalSize * 0.78f), {0, 0});
  AddName(face, fmt::format("+{}", coins), 30, {0, 0});
}

}  // namespace game
