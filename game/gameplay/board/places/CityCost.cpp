#include "game/gameplay/board/places/CityCost.h"

#include <algorithm>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/LineGroup.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/board/places/PlaceParts.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float GoodSize = 50;
/// The font size at which digits are as high as the goods beside them.
constexpr float NumberSize = 56;
constexpr float DigitWidth = 30;
constexpr float ShadedAlpha = 0.5f;
/// The colour of a light background behind each good. Goods are dark, and so are parts of the map.
constexpr glm::vec4 GroundColor = ColorExtender::FromBytes(250, 240, 214, 190);
constexpr glm::vec4 LoweredColor = ColorExtender::FromBytes(44, 112, 30);
constexpr glm::vec4 MissingColor = ColorExtender::FromBytes(206, 44, 30);

}  // namespace

void CityCost::Show(const CostData& cost, int32_t usualCoins) {
  if (shown && shown->Coins == cost.Coins && shown->Goods == cost.Goods && usual == usualCoins) return;
  shown = cost;
  usual = usualCoins;
  build();
}

void CityCost::SetMissing(GoodType good) {
  missing.push_back(good);
  build();
}

void CityCost::ResetMissing() {
  if (missing.empty()) return;
  missing.clear();
  build();
}

void CityCost::AnimateMissing() {
  for (engine::Node* part : GetNode().Children()) {
    if (!part->FindChild("Missing")) continue;
    engine::MoveFrom(engine::LocalScale(*part), glm::vec3(1.5f), glm::vec3(1), {.Duration = 0.6});
  }
}

void CityCost::build() {
  for (engine::Node* child : GetNode().Children()) child->DestroyNow();
  if (!shown) return;
  const auto addPart = [&](const engine::Picture* picture, GoodType good) -> engine::Node& {
    engine::Node& part = look::AddBox(GetNode(), "Part", glm::vec2(GoodSize)).GetNode();
    look::SetSize(part, GoodSize, GoodSize);
    const bool isMissing = std::ranges::find(missing, good) != missing.end();
    auto& ground = look::AddPicture(part, isMissing ? "Missing" : "Ground", "circle");
    ground.SetTakesHits(false);
    ground.SetColor(isMissing ? MissingColor : GroundColor);
    ground.GetRectangle().Stretch(glm::vec4(-5));
    auto& icon = look::AddPicture(part, "Icon", "White");
    icon.SetPicture(picture);
    icon.SetTakesHits(false);
    icon.GetRectangle().Stretch();
    return part;
  };
  for (const auto& good : shown->GoodsToList()) {
    for (int32_t i = 0; i < good.Quantity; ++i) addPart(SpritesManager::GetGoodIconSmall(good), good.GoodType);
  }
  const bool isLowered = shown->Coins < usual;
  if (shown->Coins == 0 && !isLowered) return;
  addPart(SpritesManager::GetCoinsIcon(), GoodType::NONE);
  const std::string coins = std::to_string(shown->Coins);
  auto& number = look::AddText(GetNode(), "Number", "", NumberSize);
  number.SetText(coins);
  Engrave(number);
  if (isLowered) number.SetColor(LoweredColor);
  look::SetSize(number.GetNode(), DigitWidth * static_cast<float>(coins.size()), NumberSize);
}

void CityCost::ShadeOff(bool shaded) {
  GetNode().Find<engine::ElementGroup>()->SetAlpha(shaded ? ShadedAlpha : 1);
}

CityCost& AddCityCost(engine::Node& parent) {
  engine::Node& row = look::AddRow(parent, "Cost", 1);
  row.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  row.Add<engine::ElementGroup>();
  return row.Add<CityCost>();
}

}  // namespace game
