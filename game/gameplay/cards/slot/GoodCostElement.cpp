#include "game/gameplay/cards/slot/GoodCostElement.h"

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "game/catalogue/SpritesManager.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float Size = 32;
constexpr float BadgeSize = 20;
constexpr float GlowSize = 58;
constexpr glm::vec4 GlowColor = ColorExtender::FromBytes(214, 44, 30);
/// The duration of each change of the red light, in seconds.
constexpr double GlowTime = 1;
constexpr double GlowPause = 0.1;

engine::PictureView& addBadge(engine::Node& parent, std::string name, const glm::vec2& corner) {
  auto& badge = look::AddPicture(parent, std::move(name), "White");
  badge.SetTakesHits(false);
  auto& place = badge.GetRectangle();
  place.SetAnchors(corner, corner);
  place.SetPivot(corner);
  place.SetSizeDelta(glm::vec2(BadgeSize));
  place.SetAnchoredPosition({0, 0});
  badge.GetNode().SetActive(false);
  return badge;
}

void showBadge(engine::PictureView& badge, GoodType good) {
  badge.GetNode().SetActive(good != GoodType::NONE);
  if (good != GoodType::NONE) badge.SetPicture(SpritesManager::GetGoodIconSmall(good));
}

}  // namespace

void GoodCostElement::Setup(GoodType newGood, GoodType baseGood) {
  good = newGood;
  SetMeans(CardPayment::Means::Good);
  showBadge(*BaseBadge, baseGood == good ? GoodType::NONE : baseGood);
}

void GoodCostElement::SetMeans(CardPayment::Means value) {
  means = value;
  const bool isSalt = means == CardPayment::Means::Salt;
  Icon->SetPicture(SpritesManager::GetGoodIconSmall(isSalt ? GoodType::SALT : good));
  showBadge(*SaltBadge, isSalt ? good : GoodType::NONE);
  Good->SetAlpha(means == CardPayment::Means::Missing ? MissingAlpha : 1);
}

void GoodCostElement::SetDiscount(bool isFree) {
  Cross->GetNode().SetActive(isFree);
}

void GoodCostElement::AnimateGlow() {
  if (means != CardPayment::Means::Missing) return;
  auto flash = engine::Sequence(*this);
  flash.Append(engine::MoveFrom(engine::AlphaOf(*RedGlow), 0, 1, {.Duration = GlowTime}));
  flash.AppendPause(GlowPause);
  flash.Append(engine::Move(engine::AlphaOf(*RedGlow), 0, {.Duration = GlowTime}));
}

GoodCostElement& AddGoodCost(engine::Node& row, float missingAlpha) {
  engine::Node& node = look::AddBox(row, "Good", glm::vec2(Size)).GetNode();
  look::SetSize(node, Size, Size);
  auto& cost = node.Add<GoodCostElement>();
  cost.MissingAlpha = missingAlpha;
  auto& glow = look::AddPicture(node, "RedGlow", "glow");
  glow.SetTakesHits(false);
  glow.SetColor(ColorExtender::ModifyAlpha(GlowColor, 0));
  glow.GetRectangle().Stretch(glm::vec4((Size - GlowSize) / 2));
  cost.RedGlow = glow;
  engine::Node& good = look::AddLayer(node, "Good");
  cost.Good = good.Add<engine::ElementGroup>();
  auto& icon = look::AddPicture(good, "Icon", "White");
  icon.SetTakesHits(false);
  icon.GetRectangle().Stretch();
  cost.Icon = icon;
  cost.SaltBadge = addBadge(good, "Salt", {1, 0});
  cost.BaseBadge = addBadge(good, "Base", {0, 1});
  auto& cross = look::AddPicture(node, "Cross", "close");
  cross.SetTakesHits(false);
  cross.GetRectangle().Stretch(glm::vec4(5));
  cross.GetNode().SetActive(false);
  cost.Cross = cross;
  return cost;
}

}  // namespace game
