#include "game/gameplay/board/provinces/ProvinceBonusToken.h"

#include <fmt/format.h>

#include <glm/common.hpp>

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/board/places/PlaceParts.h"
#include "game/rules/maps/BoardFile.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float MedalSize = 72;
constexpr float SheetHeight = 66;
constexpr float NameSize = 25;
constexpr float BackSize = 24;
constexpr float LetterWidth = 19;
constexpr float Margin = 14;

constexpr engine::Pace Fade{.Duration = 1};
/// From the begin of a turn on until the other side appears.
constexpr double TurnTime = 1.1;
constexpr float BackAlpha = 0.75f;

constexpr glm::vec4 GlowColor = ColorExtender::FromBytes(255, 206, 96);
constexpr float GlowAlpha = 0.7f;

glm::vec4 colorOf(uint32_t hex) {
  return ColorExtender::FromBytes(static_cast<float>(hex >> 16 & 0xff), static_cast<float>(hex >> 8 & 0xff),
                                  static_cast<float>(hex & 0xff));
}

}  // namespace

void ProvinceBonusToken::SetGoodAndCoins(const GoodTypeWithQuantity& newGood, int32_t newCoins) {
  good = newGood;
  coins = newCoins;
  // Between the sides of a turn, the new one is shown when it appears.
  if (!turning.IsRunning()) showSides();
}

void ProvinceBonusToken::showSides() {
  Picture->SetPicture(showsCoins ? SpritesManager::GetCoinsIcon() : SpritesManager::GetGoodIconSmall(good));
  Number->SetText(showsCoins ? std::to_string(coins) : "");
  BackText->SetText(showsCoins ? fmt::format("<icon={}>", SpritesManager::GetGoodSpriteName(good, true))
                               : fmt::format("<icon=ic_coin> {}", coins));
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

glm::vec2 SignSize(std::string_view name) {
  return {MedalSize + Margin + static_cast<float>(name.size()) * LetterWidth, MedalSize};
}

ProvinceBonusToken& AddProvinceBonusToken(engine::Node& signs, const BoardProvince& province) {
  const glm::vec2 size = SignSize(province.Name);
  engine::Node& node = look::AddBox(signs, province.Name, size).GetNode();
  auto& token = node.Add<ProvinceBonusToken>();
  node.Add<engine::Graphic>();
  token.Button = node.Add<engine::Button>();

  auto& glow = AddPart(node, "Glow", "glow", size + glm::vec2(90, 110), {0, 0});
  glow.SetKeepsAspect(false);
  glow.SetColor(ColorExtender::ModifyAlpha(GlowColor, 0));
  token.Glow = glow;

  const float left = -size.x * 0.5f;
  const float textWidth = size.x - MedalSize;
  const float textMiddle = left + MedalSize + textWidth * 0.5f - 4;
  auto& sheet = AddPart(node, "Sheet", "panel", {size.x - MedalSize * 0.5f, SheetHeight}, {MedalSize * 0.25f, 0});
  sheet.SetKeepsAspect(false);
  sheet.SetFit(engine::PictureView::Fit::Sliced);
  sheet.SetBorderScale(0.5f);
  // As its land on the map.
  sheet.SetColor(glm::mix(glm::vec4(1), colorOf(province.Colors[0]), 0.3f));
  AddName(node, province.Name, NameSize, {textMiddle, 11}).SetColor(colorOf(province.Colors[1]));

  engine::Node& back = look::AddBox(node, "Back", {textWidth, 28}).GetNode();
  engine::Rectangle::Of(back).SetAnchoredPosition({textMiddle, -15});
  token.Back = back.Add<engine::ElementGroup>();
  token.Back->SetAlpha(BackAlpha);
  auto& backText = look::AddText(back, "Text", {}, BackSize);
  backText.SetTakesHits(false);
  backText.GetRectangle().Stretch();
  token.BackText = backText;

  AddPart(node, "Medal", "card_frame", glm::vec2(MedalSize), {left + MedalSize * 0.5f, 0});
  engine::Node& face = look::AddBox(node, "Face", glm::vec2(MedalSize)).GetNode();
  engine::Rectangle::Of(face).SetAnchoredPosition({left + MedalSize * 0.5f, 0});
  token.Face = face.Add<engine::ElementGroup>();
  token.Picture = AddPart(face, "Picture", "ic_coin", glm::vec2(MedalSize * 0.72f), {0, 0});
  token.Number = AddName(face, "", 32, {0, 0});
  return token;
}

}  // namespace game
