#include "game/gameplay/board/places/CityView.h"

#include <algorithm>

#include "engine/interface/LineGroup.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/catalogue/SpritesManager.h"
#include "game/foundation/GlobalPrefsExtensions.h"
#include "game/gameplay/board/BoardTags.h"
#include "game/gameplay/board/places/HouseIcon.h"
#include "game/gameplay/board/places/PlaceParts.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/rules/board/BuildHousesSystem.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float CitySize = 96;
constexpr float NameSize = 32;
constexpr float NameHeight = 36;
/// Neighbours have no room for more letters of that size.
constexpr float MostLetters = 10.5f;
constexpr float SmallestName = 24;
constexpr float HouseSize = 44;

float nameSize(std::string_view name) {
  return std::clamp(NameSize * MostLetters / static_cast<float>(name.size()), SmallestName, NameSize);
}

void rise(engine::Node& house) {
  engine::MoveFrom(engine::LocalScale(house), glm::vec3(0), glm::vec3(1),
                   {.Duration = 0.35, .Curve = engine::Ease::OutBack});
}

}  // namespace

void CityView::show(const GameModel& model) {
  PlaceView::show(model);
  const auto& cities = model.GetSystem<CitiesSystem>();
  const bool isCastle = model.HasComponent<RomanCastleComponent>(Place);
  const auto good =
      isCastle ? model.GetComponentData<RomanCastleComponent>(Place).GoodTypeToGet : cities.GetProductionGood(Place);
  // A castle gives its good once.
  Good->GetNode().SetActive(!isCastle || good.Quantity > 0);
  // The capital makes nothing: everybody starts there.
  good.GoodType == GoodType::NONE ? Good->SetPicture("ic_colonist")
                                  : Good->SetPicture(SpritesManager::GetGoodIconSmall(good));
  showHouses(model);
  Cost->GetNode().SetActive(isCostOfUse(model));
  if (!hasOwnCost) Cost->Show(model.GetSystem<BuildHousesSystem>().GetCost({}, {Place}).front());
}

/// Nobody builds twice in a city, and some players want to see prices only when they build.
bool CityView::isCostOfUse(const GameModel& model) const {
  const auto& cities = model.GetSystem<CitiesSystem>();
  const auto* helper = GameplayHelper::Instance();
  if (cities.GetProductionGood(Place).GoodType == GoodType::NONE) return false;
  if (!helper) return true;
  const auto owners = cities.GetPlayersWithHouses(Place);
  if (std::ranges::find(owners, helper->GetLastLocalAndHuman()) != owners.end()) return false;
  return helper->IsDuringArchitectAction() ||
         GlobalPrefsExtensions::Instance().HousesCostViewVisibility.Get() == HousesCostViewVisibility::Visible;
}

void CityView::showHouses(const GameModel& model) {
  for (engine::Node* child : Houses->Children()) child->DestroyNow();
  const auto owners = model.GetSystem<CitiesSystem>().GetPlayersWithHouses(Place);
  for (const int32_t owner : owners) AddHouseIcon(*Houses, TintOf(model, owner), HouseSize);
  const bool isPlanned = temporaryHouse != PlayerColor::Invalid;
  if (isPlanned) AddHouseIcon(*Houses, TintOf(model, temporaryHouse), HouseSize);
  Houses->SetActive(isPlanned || !owners.empty());
}

void CityView::PlayOneShotOfBuildingAnimation(int32_t playerId) {
  const auto owners = GameModel::Instance()->GetSystem<CitiesSystem>().GetPlayersWithHouses(Place);
  const auto houses = Houses->Children();
  const auto owner = std::ranges::find(owners, playerId) - owners.begin();
  if (owner < std::ssize(houses)) rise(*houses[owner]);
  PulseCity();
}

void CityView::ShadeOff(bool shaded) {
  PlaceView::ShadeOff(shaded);
  Cost->ShadeOff(shaded);
}

void CityView::CreateTemporaryHouse(PlayerColor color, bool, bool withoutAnimation) {
  temporaryHouse = color;
  if (const auto* model = GameModel::Instance()) showHouses(*model);
  if (!withoutAnimation) rise(*Houses->Children().back());
}

void CityView::RemoveDummyHouse() {
  temporaryHouse = PlayerColor::Invalid;
  if (const auto* model = GameModel::Instance()) showHouses(*model);
}

void CityView::ShowCost(const CostData& cost) {
  hasOwnCost = true;
  Cost->Show(cost);
}

void CityView::SetDefaultCost() {
  hasOwnCost = false;
  ResetMissing();
  if (const auto* model = GameModel::Instance()) show(*model);
}

CityView& AddCityView(engine::Node& canvas, const CityTag& city) {
  const std::string& name = city.GetNode().Name;
  engine::Node& node = look::AddBox(canvas, name, glm::vec2(CitySize)).GetNode();
  auto& view = node.Add<CityView>();
  FurnishPlace(view, city.Entity, CitySize);
  const bool isCapital = city.CityType == CityType::Capital;
  const glm::vec2 size(isCapital ? CitySize * 1.2f : CitySize);
  engine::Node& body = view.Body->GetNode();
  const auto* disc = city.IsRomanCastle ? "roman_castle" : isCapital ? "button_round_red" : "button_round";
  AddPart(body, "Disc", disc, size, {0, 0});
  view.Good = AddPart(body, "Good", "White", size * 0.6f, {0, 0});

  engine::Node& houses = look::AddRow(*view.Above, "Houses", 2);
  houses.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  view.Houses = houses;
  engine::Node& title = look::AddBox(*view.Below, "Name").GetNode();
  look::SetSize(title, 0, NameHeight);
  title.SetFirst();
  auto& cost = AddCityCost(*view.Below);
  cost.GetNode().SetIndex(1);
  view.Cost = cost;
  return view;
}

engine::Node& AddCityName(engine::Node& names, const CityTag& city) {
  const std::string& name = city.GetNode().Name;
  engine::Node& node = look::AddBox(names, name).GetNode();
  AddName(node, name, nameSize(name), {0, -(CitySize + NameHeight) * 0.5f});
  return node;
}

}  // namespace game
