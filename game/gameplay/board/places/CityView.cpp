#include "game/gameplay/board/places/CityView.h"

#include <algorithm>

#include "engine/interface/LineGroup.h"
#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/cartography/Canvas.h"
#include "game/catalogue/SpritesManager.h"
#include "game/foundation/Enums.h"
#include "game/foundation/GlobalPrefsExtensions.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/gameplay/board/BoardTags.h"
#include "game/gameplay/board/places/HouseIcon.h"
#include "game/gameplay/board/places/PlaceParts.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayHelper.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/gameplay/controller/PlayersChoices.h"
#include "game/rules/board/BuildHousesSystem.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/forum/AulusArcadiusSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float CitySize = 96;
constexpr float NameSize = 32;
// The positions of the name and the price below the middle of the city, and the size of the price. In units of the
// canvas.
constexpr float NameMiddle = 61;
constexpr float NameEnd = 78;
constexpr float CostMiddle = 102;
constexpr float CostHeight = 50;
constexpr float CostWidth = 300;
/// The number of letters up to which a name has the usual size. Longer names are smaller, so that they don't reach
/// neighbouring cities.
constexpr float MostLetters = 13;
constexpr float SmallestName = 28;
/// The average width of a letter, as a part of the font size.
constexpr float LetterWidth = 0.62f;
constexpr float HouseSize = 56;
/// The width of the light behind a planned house, relative to the house.
constexpr float HouseGlowPart = 1.9f;
/// The space between houses. It is negative, because they overlap a little.
constexpr float HouseSpacing = -7;
constexpr float CapitalName = 1.25f;
/// The brightness of a city's name, relative to the colour of its province.
constexpr float NameTone = 0.65f;
constexpr glm::vec4 CapitalColor = ColorExtender::FromBytes(128, 34, 20);
// The alpha of the good of a city or a Roman castle that can't be chosen.
constexpr float UnavailableCityAlpha = 0.48f;
constexpr float UnavailableCastleAlpha = 0.6f;
constexpr float RimPart = 1.14f;
constexpr float ShadowPart = 1.75f;
constexpr glm::vec2 ShadowFall(7, -10);
constexpr glm::vec4 ShadowColor(0.1f, 0.05f, 0.02f, 0.75f);

float nameSize(std::string_view name, bool isCapital) {
  const float size = std::min(NameSize, NameSize * MostLetters / static_cast<float>(name.size()));
  return std::max(SmallestName, isCapital ? size * CapitalName : size);
}

/// The price of a house in a city for the local player.
CostData priceOf(const GameplayHelper& helper, Entity city) {
  const auto& model = helper.Game();
  auto cost = model.GetSystem<BuildHousesSystem>().GetCost({}, {city});
  if (model.ForumTilesSystem()) {
    model.GetSystem<AulusArcadiusSystem>().LowerCitiesCostIfPossible(helper.GetLastLocalAndHumanOrReplayRequester(),
                                                                     cost);
  }
  return cost.front();
}

/// Lets a new house appear.
void appear(engine::Node& house) {
  constexpr double Delay = 0.6;
  auto& group = *house.Find<engine::ElementGroup>();
  group.SetAlpha(0);
  engine::Move(engine::AlphaOf(group), 1, {.Duration = 0.75, .Delay = Delay});
  Settle(house, Delay);
}

/// Adds a light behind a house that the player is about to build. It goes on and off until the house is removed.
void addPreviewGlow(engine::Node& house) {
  auto& glow = AddPart(house, "Glow", "glow", glm::vec2(HouseSize * HouseGlowPart), {0, 0});
  glow.GetNode().SetFirst();
  glow.SetAlpha(0);
  auto blinking = engine::Sequence(glow);
  for (const float alpha : {1.f, 0.f}) {
    blinking.AppendPause(0.6);
    blinking.Append(engine::Move(engine::AlphaOf(glow), alpha, {.Duration = 0.7}));
  }
  blinking.Repeat();
}

}  // namespace

void CityView::Refresh(const ReadableGame& model) {
  PlaceView::Refresh(model);
  const auto& cities = model.GetSystem<CitiesSystem>();
  const bool isCastle = model.HasComponent<RomanCastleComponent>(Place);
  const auto good =
      isCastle ? model.GetComponentData<RomanCastleComponent>(Place).GoodTypeToGet : cities.GetProductionGood(Place);
  // The good of a Roman castle is only there until a player takes it.
  Good->GetNode().SetActive(!isCastle || good.Quantity > 0);
  // The capital produces nothing. All players start there, so it shows a colonist.
  if (good.GoodType == GoodType::NONE) {
    Good->SetPicture("ic_colonist");
  } else {
    Good->SetPicture(SpritesManager::GetGoodIconSmall(good));
  }
  showHouses(model);
  RefreshCost(model);
}

void CityView::RefreshCost(const ReadableGame& model) {
  const bool hasCost = isCostOfUse(model);
  Cost->GetNode().SetActive(hasCost);
  look::SetSize(*TitleRoom, 0, NameEnd - CitySize * 0.5f + (hasCost ? CostHeight : 0));
  Name->SetColor(hasOwnHouse(model) ? look::Ink : NameColor);
  if (!hasOwnCost) showCost(priceOf(HelperOf(*this), Place));
}

bool CityView::hasOwnHouse(const ReadableGame& model) const {
  const auto owners = model.GetSystem<CitiesSystem>().GetPlayersWithHouses(Place);
  return std::ranges::find(owners, HelperOf(*this).GetLastLocalAndHumanOrReplayRequester()) != owners.end();
}

/// Whether the city shows its price. It doesn't if the player already has a house there, nor if he has chosen in the
/// settings to see prices only while he builds.
bool CityView::isCostOfUse(const ReadableGame& model) const {
  const auto& cities = model.GetSystem<CitiesSystem>();
  const auto& helper = HelperOf(*this);
  if (cities.GetProductionGood(Place).GoodType == GoodType::NONE) return false;
  if (hasOwnHouse(model)) return false;
  return IsDuringArchitectAction(model, helper.GetLocalPlayerId()) ||
         GlobalPrefsExtensions::Instance().HousesCostViewVisibility.Get() == HousesCostViewVisibility::Visible;
}

/// The owners of the houses in this city, in the order in which the houses are drawn. The local player's house comes
/// last, where its preview was, too.
std::vector<int32_t> CityView::ownersInRow(const ReadableGame& model) const {
  const auto owners = model.GetSystem<CitiesSystem>().GetPlayersWithHouses(Place);
  auto row = OwnersInRow(HelperOf(*this));
  std::erase_if(row, [&](int32_t player) { return std::ranges::find(owners, player) == owners.end(); });
  return row;
}

void CityView::showHouses(const ReadableGame& model) {
  HouseRow row{.HasSymbols = GlobalPrefs_core::Instance().ColorblindModeOn.Get()};
  const auto& players = model.GetSystem<PlayersSystem>();
  for (const int32_t owner : ownersInRow(model)) row.Colors.push_back(players.GetPlayerColor(owner));
  row.IsLastPlanned =
      temporaryHouse != PlayerColor::Invalid && std::ranges::find(row.Colors, temporaryHouse) == row.Colors.end();
  if (row.IsLastPlanned) row.Colors.push_back(temporaryHouse);
  // Keep the houses if nothing has changed, because one of them may just be appearing.
  if (row == shownHouses) return;
  shownHouses = row;
  for (engine::Node* child : Houses->Children()) child->DestroyNow();
  for (const PlayerColor color : row.Colors) {
    AddHouseIcon(*Houses, color, IsTeamPlay(model), HouseSize).Add<engine::ElementGroup>();
  }
  if (row.IsLastPlanned) addPreviewGlow(*Houses->Children().back());
  Houses->SetActive(!row.Colors.empty());
}

void CityView::PlayOneShotOfBuildingAnimation(int32_t playerId) {
  const auto owners = ownersInRow(GameOf(*this));
  const auto houses = Houses->Children();
  const auto owner = std::ranges::find(owners, playerId) - owners.begin();
  // The house of a player who builds on this screen stands there since he has chosen the city.
  const bool isNew = temporaryHouse == PlayerColor::Invalid;
  if (isNew && owner < std::ssize(houses)) Settle(*houses[owner], 0);
  PulseCity();
  Animations->StartBuildAnimation();
}

void CityView::PlayOneShotOfProductionAnimation() {
  PulseCity();
  Animations->StartProductionAnimation();
}

void CityView::ShadeOff(bool shaded) {
  ShadeOffWithoutHouses(shaded);
  Houses->Find<engine::ElementGroup>()->SetAlpha(shaded ? ShadedAlpha : 1);
}

void CityView::ShadeOffWithoutHouses(bool shaded) {
  PlaceView::ShadeOffWithoutHouses(shaded);
  Houses->Find<engine::ElementGroup>()->SetAlpha(1);
  Cost->ShadeOff(shaded);
}

void CityView::SetViewAsAvailable(bool available) {
  const bool isCastle = GameOf(*this).HasComponent<RomanCastleComponent>(Place);
  Good->SetAlpha(available ? 1 : isCastle ? UnavailableCastleAlpha : UnavailableCityAlpha);
}

void CityView::CreateTemporaryHouse(PlayerColor color, bool withoutAnimation) {
  temporaryHouse = color;
  showHouses(GameOf(*this));
  if (!withoutAnimation) appear(*Houses->Children().back());
}

void CityView::RemoveDummyHouse() {
  temporaryHouse = PlayerColor::Invalid;
  showHouses(GameOf(*this));
}

void CityView::ShowCost(const CostData& cost) {
  hasOwnCost = true;
  showCost(cost);
}

void CityView::showCost(const CostData& cost) {
  Cost->Show(cost, GameOf(*this).GetSystem<BuildHousesSystem>().GetCost({}, {Place}).front());
}

void CityView::SetDefaultCost() {
  hasOwnCost = false;
  ResetMissing();
  RefreshCost(GameOf(*this));
}

CityView& AddCityView(engine::Node& layer, engine::Node& titles, const CityTag& city) {
  const std::string& name = city.GetNode().Name;
  engine::Node& node = look::AddBox(layer, name, glm::vec2(CitySize)).GetNode();
  auto& view = node.Add<CityView>();
  FurnishPlace(view, city.Entity, CitySize);
  const bool isCapital = city.CityType == CityType::Capital;
  const float growth = isCapital ? 1.2f : 1;
  const glm::vec2 size(CitySize * growth);
  for (const auto& light : {view.Glow, view.Ring}) {
    light->GetRectangle().SetSizeDelta(light->GetRectangle().SizeDelta() * growth);
  }
  engine::Node& body = view.Body->GetNode();
  const auto* disc = city.IsRomanCastle ? "roman_castle" : isCapital ? "button_round_red" : "button_round";
  AddPart(body, "Shadow", "glow", size * ShadowPart, ShadowFall).SetColor(ShadowColor);
  const auto& province = *city.GetNode().FindAbove<ProvinceTag>();
  AddPart(body, "Rim", "circle", size * RimPart, {0, 0}).SetColor(glm::vec4(ColorOf(province.Color), 1));
  AddPart(body, "Disc", disc, size, {0, 0});
  view.Good = AddPart(body, "Good", "White", size * 0.74f, {0, 0});
  const glm::vec2 corner(CitySize * 0.36f, -CitySize * 0.36f);
  if (city.IsHarbor) AddPart(body, "Harbour", "ic_harbour", glm::vec2(CitySize * 0.42f), corner);

  engine::Node& houses = look::AddRow(*view.Above, "Houses", HouseSpacing);
  houses.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  houses.Add<engine::ElementGroup>();
  houses.SetActive(false);
  view.Houses = houses;
  // The name and the price take clicks for the city, too.
  const float letters = nameSize(name, isCapital);
  const float lettersWidth = LetterWidth * letters * static_cast<float>(name.size());
  auto& named = look::AddBox(node, "Named", {lettersWidth, CostMiddle + CostHeight * 0.5f - CitySize * 0.5f});
  named.SetAnchoredPosition({0, -(CitySize + named.SizeDelta().y) * 0.5f});
  named.GetNode().SetFirst();
  named.GetNode().Add<engine::Graphic>();

  view.Animations = look::AddBox(node, "Animations").GetNode().Add<CityAnimationController>();

  view.TitleRoom = look::AddBox(*view.Below, "TitleRoom").GetNode();
  view.TitleRoom->SetFirst();

  engine::Node& title = look::AddBox(titles, name).GetNode();
  view.Title = title;
  view.Cost = AddCityCost(title);
  auto& cost = engine::Rectangle::Of(view.Cost->GetNode());
  cost.SetSizeDelta({CostWidth, CostHeight});
  cost.SetAnchoredPosition({0, -CostMiddle});
  view.Name = AddName(title, name, letters, {0, -NameMiddle});
  view.Name->GetRectangle().SetWidth(lettersWidth + letters);
  view.NameColor = isCapital ? CapitalColor : glm::vec4(ColorOf(province.Color) * NameTone, 1);
  return view;
}

}  // namespace game
