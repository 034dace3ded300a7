/*
 * Shows what a province yields at the moment, as one icon with an optional number. AddProvinceSign
 * builds the parts once and Show fills them from the model, so a new sign needs a call of Show
 * before it says anything.
 */
#include "game/gameplay/board/provinces/ProvinceSign.h"

#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/board/places/PlaceParts.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/model/GameModel.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float SignSize = 96;

}  // namespace

void ProvinceSign::Show(const GameModel& model) {
  const auto& provinces = model.GetSystem<ProvincesSystem>();
  const bool isActive = provinces.IsProvinceActive(Province);
  const auto good = provinces.GetProductionGood(Province);
  // An active province without a good also gets the coin icon, but no number, because only
  // inactive provinces show their coins.
  Good->SetPicture(isActive && good.GoodType != GoodType::NONE ? SpritesManager::GetGoodIconSmall(good)
                                                               : SpritesManager::GetCoinsIcon());
  Coins->SetText(isActive ? "" : std::to_string(provinces.GetProductionCoins(Province)));
}

ProvinceSign& AddProvinceSign(engine::Node& canvas, Entity province, std::string_view name) {
  engine::Node& node = look::AddBox(canvas, std::string(name), glm::vec2(SignSize)).GetNode();
  auto& sign = node.Add<ProvinceSign>();
  sign.Province = province;
  AddPart(node, "Frame", "card_frame", {74, 74}, {0, 0});
  sign.Good = AddPart(node, "Good", "White", {54, 54}, {0, 0});
  auto& coins = AddName(node, "", 30, {0, 0});
  sign.Coins = coins;
  // The box is 96 high, so the title's middle at 54 lies 6 units above its upper edge.
  auto& title = AddName(node, name, 30, {0, 54});
  title.SetColor(ColorExtender::ModifyAlpha(look::Terracotta, 0.9f));
  return sign;
}

}  // namespace game
