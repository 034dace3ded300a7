#include "game/gameplay/board/provinces/ProvinceBonusToken.h"

#include <fmt/format.h>

#include <glm/common.hpp>

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/board/camera/MatchRotationWithCamera.h"
#include "game/gameplay/board/places/PlaceParts.h"
#include "game/rules/maps/BoardFile.h"
#include "game/services/texts/PictureInText.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float MedalSize = 66;
constexpr float SheetHeight = 74;
constexpr float NameSize = 26;
constexpr float BackSize = 40;
constexpr float LetterWidth = 17;
constexpr float Margin = 14;

constexpr engine::Pace Fade{.Duration = 1};
/// From the begin of a turn on until the other side appears.
constexpr double TurnTime = 1.1;
constexpr float BackAlpha = 0.9f;

constexpr float FoodSize = 50;
constexpr float AbsentFoodAlpha = 0.42f;
constexpr float AbsentFoodScale = 0.76f;
constexpr float PrefectSize = 46;

constexpr glm::vec4 GlowColor = ColorExtender::FromBytes(255, 206, 96);
constexpr float GlowAlpha = 0.7f;

glm::vec4 colorOf(uint32_t hex) {
  return ColorExtender::FromBytes(static_cast<float>(hex >> 16 & 0xff), static_cast<float>(hex >> 8 & 0xff),
                                  static_cast<float>(hex & 0xff));
}

engine::PictureView& addSheet(engine::Node& sign, const glm::vec2& size) {
  auto& sheet = AddPart(sign, "Sheet", "panel", {size.x - MedalSize * 0.5f, SheetHeight}, {MedalSize * 0.25f, 0});
  sheet.SetKeepsAspect(false);
  sheet.SetFit(engine::PictureView::Fit::Sliced);
  sheet.SetBorderScale(0.5f);
  return sheet;
}

/// At the left end. Answers the place for what is shown on it.
engine::Node& addMedal(engine::Node& sign, const glm::vec2& size) {
  const glm::vec2 middle((MedalSize - size.x) * 0.5f, 0);
  AddPart(sign, "Medal", "card_frame", glm::vec2(MedalSize), middle);
  auto& face = look::AddBox(sign, "Face", glm::vec2(MedalSize));
  face.SetAnchoredPosition(middle);
  return face.GetNode();
}

}  // namespace

void ProvinceBonusToken::SetGoodAndCoins(const GoodTypeWithQuantity& newGood, int32_t newCoins) {
  good = newGood;
  coins = newCoins;
  // Between the sides of a turn, the new one is shown when it appears.
  if (!turning.IsRunning()) showSides();
}

void ProvinceBonusToken::showSides() {
  const std::string number = coins < 0 ? "?" : std::to_string(coins);
  Picture->SetPicture(showsCoins ? SpritesManager::GetCoinsIcon() : SpritesManager::GetGoodIconSmall(good));
  Number->SetText(showsCoins ? number : "");
  BackText->SetText(showsCoins ? PictureInText(SpritesManager::GetGoodSpriteName(good, true))
                               : fmt::format("<icon=ic_coin> {}", number));
}

void ProvinceBonusToken::Swap(bool toCoins) {
  if (showsCoins == toCoins) return;
  showsCoins = toCoins;
  turning.Stop();
  Face->SetAlpha(1);
  Back->SetAlpha(BackAlpha);
  showSides();
  endTurn();
}

void ProvinceBonusToken::endTurn() {
  if (const auto action = std::exchange(afterTurn, {})) action();
}

void ProvinceBonusToken::ChangeBonusTokenWithAnim(bool toCoins, std::function<void()> finished) {
  if (showsCoins == toCoins) {
    if (finished) finished();
    return;
  }
  showsCoins = toCoins;
  turning.Stop();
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
  const float alpha = isSelected ? 1 : glows ? GlowAlpha : 0;
  engine::Move(engine::AlphaOf(*Glow), alpha, {.Duration = 0.3});
}

void ProvinceBonusToken::ShowFood(bool isHere) {
  if (!Food) return;
  constexpr engine::Pace Resize{.Duration = 0.4, .Curve = engine::Ease::Linear};
  engine::Move(engine::AlphaOf(*Food), isHere ? 1 : AbsentFoodAlpha, Resize);
  engine::Move(engine::LocalScale(Food->GetNode()), glm::vec3(isHere ? 1 : AbsentFoodScale), Resize);
}

ProvinceBonusToken& AddProvinceBonusToken(engine::Node& signs, const BoardProvince& province) {
  const bool hasFood = province.BonusFoodOrder >= 0;
  const float nameWidth = Margin + static_cast<float>(province.Name.size()) * LetterWidth;
  const glm::vec2 size(MedalSize + nameWidth + (hasFood ? FoodSize : 0), MedalSize);
  engine::Node& node = look::AddBox(signs, province.Name, size).GetNode();
  auto& token = node.Add<ProvinceBonusToken>();
  node.Add<engine::Graphic>();
  token.Button = node.Add<engine::Button>();

  auto& glow = AddPart(node, "Glow", "glow", size + glm::vec2(90, 110), {0, 0});
  glow.SetKeepsAspect(false);
  glow.SetColor(ColorExtender::ModifyAlpha(GlowColor, 0));
  token.Glow = glow;
  // As its land on the map.
  addSheet(node, size).SetColor(glm::mix(glm::vec4(1), colorOf(province.Colors[0]), 0.3f));

  const float textWidth = size.x - MedalSize - (hasFood ? FoodSize : 0);
  const float textMiddle = -size.x * 0.5f + MedalSize + textWidth * 0.5f - 4;
  AddName(node, province.Name, NameSize, {textMiddle, 16}).SetColor(colorOf(province.Colors[1]));
  engine::Node& back = look::AddBox(node, "Back", {textWidth, 36}).GetNode();
  engine::Rectangle::Of(back).SetAnchoredPosition({textMiddle, -15});
  token.Back = back.Add<engine::ElementGroup>();
  token.Back->SetAlpha(BackAlpha);
  auto& backText = look::AddText(back, "Text", {}, BackSize);
  backText.SetTakesHits(false);
  backText.GetRectangle().Stretch();
  token.BackText = backText;
  if (province.Post == TradingPostType::Francincense) {
    AddPart(back, "Trading post", "ic_tradingpost", glm::vec2(BackSize), {textWidth * 0.5f - BackSize, 0});
  }
  if (hasFood) {
    token.Food = AddPart(node, "Food", "ic_good_food", glm::vec2(FoodSize), {(size.x - FoodSize) * 0.5f - 6, 0});
  }

  auto& animations = look::AddBox(node, "Animations");
  animations.SetAnchoredPosition({(MedalSize - size.x) * 0.5f, 0});
  token.Animations = animations.GetNode().Add<CityAnimationController>();
  engine::Node& face = addMedal(node, size);
  token.Face = face.Add<engine::ElementGroup>();
  token.Picture = AddPart(face, "Picture", "ic_coin", glm::vec2(MedalSize * 0.72f), {0, 0});
  token.Number = AddName(face, "", 32, {0, 0});
  return token;
}

void AddMapBonusToken(engine::Node& signs, const glm::vec2& at, int32_t coins) {
  const glm::vec2 size(MedalSize * 2 + Margin, MedalSize);
  engine::Node& node = look::AddBox(signs, "Bonus", size).GetNode();
  engine::Rectangle::Of(node).SetAnchoredPosition(at);
  node.Add<MatchRotationWithCamera>();
  addSheet(node, size);
  AddPart(node, "Prefect", "ic_personality_prefect", glm::vec2(PrefectSize), {MedalSize * 0.5f, 0});
  engine::Node& face = addMedal(node, size);
  AddPart(face, "Picture", "ic_coin", glm::vec2(MedalSize * 0.72f), {0, 0});
  AddName(face, fmt::format("+{}", coins), 30, {0, 0});
}

}  // namespace game
