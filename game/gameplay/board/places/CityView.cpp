#include "game/gameplay/board/places/CityView.h"

#include "engine/interface/LineGroup.h"
#include "game/catalogue/SpritesManager.h"
#include "game/gameplay/board/places/PlaceParts.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float CitySize = 96;
constexpr float HouseSize = 44;
constexpr float GoodSize = 32;

void clear(const engine::Ref<engine::Node>& node) {
  for (engine::Node* child : node->Children()) child->DestroyNow();
}

/// A row in the middle of a point above or below the place.
engine::Node& addRow(engine::Node& parent, std::string name, float y) {
  engine::Node& row = look::AddRow(parent, std::move(name), 2);
  row.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  auto& place = engine::Rectangle::Of(row);
  place.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
  place.SetSizeDelta({300, HouseSize});
  place.SetAnchoredPosition({0, y});
  return row;
}

void addHouse(engine::Node& row, const glm::vec4& color) {
  engine::Node& house = look::AddBox(row, "House").GetNode();
  look::SetSize(house, HouseSize, HouseSize);
  for (const auto& [picture, tint] :
       {std::pair{"ic_action_build_bottom", glm::vec4(1)}, {"ic_action_build_top", color}}) {
    auto& part = look::AddPicture(house, "Part", picture);
    part.SetTakesHits(false);
    part.SetColor(tint);
    part.GetRectangle().Stretch();
  }
}

void addCost(engine::Node& row, const GameModel& model, Entity city) {
  const auto& cities = model.GetSystem<CitiesSystem>();
  for (const auto& good : cities.GetBuildCostGoods(city)) {
    if (good.Quantity == 0) continue;
    auto& icon = look::AddPicture(row, "Good", "White");
    icon.SetPicture(SpritesManager::GetGoodIconSmall(good));
    icon.SetTakesHits(false);
    look::SetSize(icon.GetNode(), GoodSize, GoodSize);
  }
  auto& coin = look::AddPicture(row, "Coin", "ic_coin");
  coin.SetTakesHits(false);
  look::SetSize(coin.GetNode(), GoodSize, GoodSize);
  auto& coins = look::AddText(row, "Coins", "", 28);
  coins.SetText(std::to_string(cities.GetBuildCostCoins(city, true)));
  Engrave(coins);
}

}  // namespace

void CityView::Show(const GameModel& model) {
  const auto& cities = model.GetSystem<CitiesSystem>();
  const auto good = cities.GetProductionGood(City);
  // The capital makes nothing: everybody starts there.
  const bool makesGoods = good.GoodType != GoodType::NONE;
  makesGoods ? Good->SetPicture(SpritesManager::GetGoodIconSmall(good)) : Good->SetPicture("ic_colonist");
  clear(Houses);
  for (const int32_t owner : cities.GetPlayersWithHouses(City)) {
    const Color32 color = EnumsLogic::GetPlayerColor32(model.GetSystem<PlayersSystem>().GetPlayerColor(owner));
    addHouse(*Houses, ColorExtender::FromBytes(color.R, color.G, color.B));
  }
  clear(Cost);
  if (makesGoods) addCost(*Cost, model, City);
}

CityView& AddCityView(engine::Node& canvas, Entity city, std::string_view name, bool isCapital) {
  engine::Node& node = look::AddBox(canvas, std::string(name), glm::vec2(CitySize)).GetNode();
  auto& view = node.Add<CityView>();
  view.City = city;
  const glm::vec2 size(isCapital ? CitySize * 1.2f : CitySize);
  AddPart(node, "Disc", isCapital ? "button_round_red" : "button_round", size, {0, 0});
  view.Good = AddPart(node, "Good", "White", size * 0.6f, {0, 0});
  view.Name = AddName(node, name, 32, {0, -CitySize * 0.5f - 18});
  view.Houses = addRow(node, "Houses", CitySize * 0.5f + HouseSize * 0.4f);
  view.Cost = addRow(node, "Cost", -CitySize * 0.5f - 54);
  return view;
}

}  // namespace game
