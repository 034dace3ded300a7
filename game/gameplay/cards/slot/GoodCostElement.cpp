#include "game/gameplay/cards/slot/GoodCostElement.h"

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/catalogue/SpritesManager.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float Size = 32;
constexpr float BadgeSize = 20;
constexpr float WaivedAlpha = 0.42f;
/// How far the red background and the icon of a missing good reach beyond the good.
constexpr float Overhang = 2;
constexpr float MissingSignSize = 16;
constexpr glm::vec4 MissingGround = ColorExtender::FromBytes(255, 196, 178);
constexpr float Leap = 1.5f;
constexpr double LeapTime = 0.6;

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
  Good->SetAlpha(1);
  for (const auto& part : {Missing, MissingSign}) part->GetNode().SetActive(means == CardPayment::Means::Missing);
}

void GoodCostElement::SetDiscount(bool isFree) {
  Cross->GetNode().SetActive(isFree);
  if (isFree) Good->SetAlpha(WaivedAlpha);
}

void GoodCostElement::AnimateGlow() {
  if (means != CardPayment::Means::Missing) return;
  engine::MoveFrom(engine::LocalScale(GetNode()), glm::vec3(Leap), glm::vec3(1), {.Duration = LeapTime});
}

GoodCostElement& AddGoodCost(engine::Node& row) {
  engine::Node& node = look::AddBox(row, "Good", glm::vec2(Size)).GetNode();
  look::SetSize(node, Size, Size);
  auto& cost = node.Add<GoodCostElement>();
  auto& missing = look::AddPicture(node, "Missing", "label");
  missing.SetTakesHits(false);
  missing.SetKeepsAspect(false);
  missing.SetBorderScale(0.5f);
  missing.SetColor(MissingGround);
  missing.GetRectangle().Stretch(glm::vec4(-Overhang));
  cost.Missing = missing;
  engine::Node& good = look::AddLayer(node, "Good");
  cost.Good = good.Add<engine::ElementGroup>();
  auto& icon = look::AddPicture(good, "Icon", "White");
  icon.SetTakesHits(false);
  icon.GetRectangle().Stretch();
  cost.Icon = icon;
  cost.SaltBadge = addBadge(good, "Salt", {1, 0});
  cost.BaseBadge = addBadge(good, "Base", {0, 1});
  auto& sign = look::AddPicture(node, "MissingSign", "ic_delete_small");
  sign.SetTakesHits(false);
  sign.GetRectangle().SetAnchors({1, 1}, {1, 1});
  sign.GetRectangle().SetSizeDelta(glm::vec2(MissingSignSize));
  sign.GetRectangle().SetAnchoredPosition(glm::vec2(Overhang - MissingSignSize / 2));
  cost.MissingSign = sign;
  auto& cross = look::AddPicture(node, "Cross", "close");
  cross.SetTakesHits(false);
  cross.GetRectangle().Stretch(glm::vec4(5));
  cross.GetNode().SetActive(false);
  cost.Cross = cross;
  return cost;
}

}  // namespace game
