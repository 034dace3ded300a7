/*
 * Builds a price as a row of icons and numbers, and remembers each of them as a sign with its
 * good, so that it can be dimmed or flashed later. Show rebuilds the row only if the price, the
 * usual price or the colour-blind setting differs from the last one built. The list of missing
 * goods is kept apart from the row, so its marks outlast a rebuild until ResetMissing clears them.
 */
#include "game/gameplay/board/places/CityCost.h"

#include <fmt/format.h>

#include <algorithm>
#include <glm/gtc/quaternion.hpp>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/LineGroup.h"
#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "game/catalogue/SpritesManager.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/gameplay/board/places/PlaceParts.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float GoodSize = 50;
/// The font size at which digits are as high as the goods beside them.
constexpr float NumberSize = 56;
constexpr float DigitWidth = 30;
/// The size and the alpha of the usual price, which stands in brackets beside a lower one.
constexpr float UsualSize = 42;
constexpr float UsualAlpha = 0.7f;
/// The width of the two bars that strike out a good.
constexpr float BarWidth = 6;
/// The colour of a light background behind each good. Goods are dark, and so are parts of the map.
constexpr glm::vec4 GroundColor = ColorExtender::FromBytes(250, 240, 214, 190);
constexpr glm::vec4 LoweredColor = ColorExtender::FromBytes(44, 112, 30);
constexpr glm::vec4 MissingColor = ColorExtender::FromBytes(206, 44, 30);
/// The alpha of what the player lacks.
constexpr float MissingAlpha = 0.48f;

/// Draws a cross over a good that needn't be paid.
void strikeOut(engine::Node& part) {
  for (const float angle : {45.f, -45.f}) {
    auto& bar = AddPart(part, "Struck", "White", {GoodSize * 1.1f, BarWidth}, {0, 0});
    // The bar is 55 long and 6 high, so the picture has to give up its own proportions.
    bar.SetKeepsAspect(false);
    bar.SetColor(MissingColor);
    bar.GetRectangle().SetLocalRotation(glm::angleAxis(glm::radians(angle), glm::vec3(0, 0, 1)));
  }
}

}  // namespace

void CityCost::Show(const CostData& cost, const CostData& usual) {
  const auto isSame = [](const CostData& one, const CostData& other) {
    return one.Coins == other.Coins && one.Goods == other.Goods;
  };
  const bool isColorblind = GlobalPrefs_core::Instance().ColorblindModeOn.Get();
  if (shown && isSame(*shown, cost) && isSame(full, usual) && hasHouse == isColorblind) return;
  // These must be set before build, which reads all three and dereferences shown.
  shown = cost;
  full = usual;
  hasHouse = isColorblind;
  build();
}

void CityCost::SetMissing(GoodType good) {
  // A good that is marked twice does no harm, because the list is only searched and cleared as a
  // whole.
  missing.push_back(good);
  refreshMissing();
}

void CityCost::ResetMissing() {
  missing.clear();
  refreshMissing();
}

bool CityCost::isMissing(const Sign& sign) const {
  return std::ranges::find(missing, sign.Good) != missing.end();
}

void CityCost::refreshMissing() {
  // Signs that aren't missing are set too, so that they return to their own alpha, such as 0.7 for
  // the usual price.
  for (const Sign& sign : signs) sign.Look->SetAlpha(isMissing(sign) ? MissingAlpha : sign.Alpha);
}

void CityCost::AnimateMissing() {
  constexpr double Fade = 0.4;
  for (const Sign& sign : signs) {
    // The ground lies beside the icon in the part that addIcon makes, so it is reached through
    // their parent.
    auto* ground = isMissing(sign) ? sign.Look->GetNode().Parent()->FindChild("Ground") : nullptr;
    if (!ground) continue;
    const auto color = engine::ColorOf(*ground->Find<engine::Graphic>());
    auto flash = engine::Sequence(*ground);
    flash.Append(engine::MoveFrom(color, GroundColor, MissingColor, {.Duration = Fade}));
    flash.AppendPause(Fade);
    flash.Append(engine::Move(color, GroundColor, {.Duration = Fade}));
  }
}

engine::PictureView& CityCost::addIcon() {
  engine::Node& part = look::AddBox(GetNode(), "Part", glm::vec2(GoodSize)).GetNode();
  look::SetSize(part, GoodSize, GoodSize);
  auto& ground = look::AddPicture(part, "Ground", "circle");
  ground.SetTakesHits(false);
  ground.SetColor(GroundColor);
  ground.GetRectangle().Stretch(glm::vec4(-5));
  auto& icon = look::AddPicture(part, "Icon", "White");
  icon.SetTakesHits(false);
  icon.GetRectangle().Stretch();
  return icon;
}

engine::Label& CityCost::addNumber(std::string name, const std::string& text, float size) {
  auto& number = look::AddText(GetNode(), std::move(name), "", size);
  number.SetText(text);
  Engrave(number);
  // The width follows the font size and the number of characters: "(12)" at size 42 gets 30 * 42 /
  // 56 * 4 = 90.
  look::SetSize(number.GetNode(), DigitWidth * size / NumberSize * static_cast<float>(text.size()), size);
  return number;
}

void CityCost::build() {
  for (engine::Node* child : GetNode().Children()) child->DestroyNow();
  // The signs refer to graphics that have just been destroyed.
  signs.clear();
  if (hasHouse) addIcon().SetPicture("ic_house");
  const auto goods = shown->GoodsToList();
  const auto usualGoods = full.GoodsToList();
  // Both lists are read with one index, so they must hold the same goods in the same order.
  for (size_t i = 0; i < goods.size(); ++i) {
    // Each unit has its own icon. If 1 is to be paid instead of 2, two icons appear and the second
    // is struck out.
    for (int32_t unit = 0; unit < std::max(goods[i].Quantity, usualGoods[i].Quantity); ++unit) {
      auto& icon = addIcon();
      icon.SetPicture(SpritesManager::GetGoodIconSmall(goods[i].GoodType));
      signs.push_back({goods[i].GoodType, icon});
      if (unit >= goods[i].Quantity) strikeOut(icon.GetNode());
    }
  }
  // The usual price decides here, so coins lowered to 0 still appear, as a green 0 with the usual
  // number beside it.
  if (full.Coins > 0) addCoins();
  // New signs get their alpha only here, both the pale one of missing goods and that of the usual
  // price.
  refreshMissing();
}

void CityCost::addCoins() {
  auto& icon = addIcon();
  icon.SetPicture(SpritesManager::GetCoinsIcon());
  // The icon and the numbers are all entered as NONE, so missing coins make them pale together.
  signs.push_back({GoodType::NONE, icon});
  auto& number = addNumber("Number", std::to_string(shown->Coins), NumberSize);
  signs.push_back({GoodType::NONE, number});
  if (shown->Coins >= full.Coins) return;
  number.SetColor(LoweredColor);
  signs.push_back({GoodType::NONE, addNumber("Usual", fmt::format("({})", full.Coins), UsualSize), UsualAlpha});
}

void CityCost::ShadeOff(bool shaded) {
  GetNode().Find<engine::ElementGroup>()->SetAlpha(shaded ? ShadedAlpha : 1);
}

CityCost& AddCityCost(engine::Node& parent) {
  engine::Node& row = look::AddRow(parent, "Cost", 1);
  row.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  // ShadeOff looks for this group on the same node and dims the whole row through it.
  row.Add<engine::ElementGroup>();
  return row.Add<CityCost>();
}

}  // namespace game
