#include "game/learning/rulebook/RulebookPieces.h"

#include <fmt/format.h>

#include <algorithm>
#include <initializer_list>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/GridGroup.h"
#include "engine/interface/LineGroup.h"
#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/foundation/Enums.h"
#include "game/gameplay/board/places/CityCost.h"
#include "game/gameplay/board/places/HouseIcon.h"
#include "game/gameplay/board/provinces/ProvinceBonusToken.h"
#include "game/gameplay/cards/card/CardView.h"
#include "game/gameplay/cards/slot/GoodCostElement.h"
#include "game/gameplay/controller/CardPayment.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/learning/rulebook/RulebookCardTables.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/cards/CardCreatorSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/maps/BoardFile.h"
#include "game/rules/maps/MapRules.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/windows/input/GamepadMeanings.h"
#include "game/windows/look/Controls.h"

namespace game {

using engine::Node;

namespace {

constexpr GoodType CityGoods[] = {GoodType::BRICK, GoodType::FOOD,  GoodType::TOOL,
                                  GoodType::WINE,  GoodType::CLOTH, GoodType::SALT};

/// Adds a grid whose cells have this size. Nothing in it reacts to the pointer.
Node& addPlaces(Node& parent, const glm::vec2& size) {
  Node& places = look::AddBox(parent, "Piece").GetNode();
  places.Add<engine::GridGroup>().SetCellSize(size);
  places.Add<engine::ElementGroup>().SetBlocksHits(false);
  look::Stretch(places, engine::Horizontal);
  return places;
}

Node& addPlace(Node& places) {
  Node& place = look::AddColumn(places, "Place", 4);
  place.Find<engine::VerticalGroup>()->SetAlignment({0.5f, 1});
  return place;
}

void addName(Node& place, std::string_view key) {
  auto& name = look::AddText(place, "Name", key, look::SmallTextSize);
  look::FitText(name);
  name.Restyle([](engine::TextStyle& style) {
    style.Bold = true;
    style.Alignment = engine::TextAlignment::MiddleCenter;
  });
}

// Cities as on the board, with what the next house there costs.

constexpr float CitySize = 88;
constexpr float CityWidth = 200;
constexpr float NarrowCityWidth = 110;
constexpr float HouseSize = 40;
constexpr PlayerColor Neighbours[] = {PlayerColor::Green, PlayerColor::Orange};

Node& addCity(Node& places, GoodType made, size_t houses = 0) {
  Node& place = addPlace(places);
  if (houses > 0) {
    Node& roofs = look::AddRow(place, "Houses", 2);
    roofs.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
    for (size_t i = 0; i < houses; ++i) AddHouseIcon(roofs, Neighbours[i], false, HouseSize);
  }
  Node& middle = look::AddRow(place, "Middle");
  middle.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  Node& disc = look::AddBox(middle, "City").GetNode();
  look::SetSize(disc, CitySize, CitySize);
  const bool isCapital = made == GoodType::NONE;
  look::AddPicture(disc, "Disc", isCapital ? "button_round_red" : "button_round").GetRectangle().Stretch();
  auto& good = look::AddPicture(disc, "Good", "ic_colonist");
  if (!isCapital) good.SetPicture(SpritesManager::GetGoodIconSmall(made));
  good.GetRectangle().Stretch(glm::vec4(CitySize * 0.2f));
  return place;
}

void addCost(Node& place, GoodType made, size_t houses) {
  CostData cost;
  cost.Coins = CitiesSystem::GetBuildCostCoins(made, houses);
  cost.Goods = StorehouseSystem::GetCostArray(CitiesSystem::GetBuildCostGoods({made, 1}));
  AddCityCost(place).Show(cost, cost);
}

void addCities(Node& parent) {
  Node& places = addPlaces(parent, {NarrowCityWidth, 124});
  addName(addCity(places, GoodType::NONE), "LKey_Capital");
  for (const GoodType good : CityGoods) addName(addCity(places, good), EnumsLogic::ToLKey(good));
}

void addHousePrices(Node& parent) {
  Node& places = addPlaces(parent, {CityWidth, 206});
  for (const GoodType good : CityGoods) {
    Node& city = addCity(places, good);
    addName(city, EnumsLogic::ToLKey(good));
    addCost(city, good, 0);
  }
}

void addPricesBesideOthers(Node& parent) {
  Node& places = addPlaces(parent, {CityWidth, 190});
  for (size_t houses = 0; houses <= std::size(Neighbours); ++houses) {
    addCost(addCity(places, GoodType::WINE, houses), GoodType::WINE, houses);
  }
}

// Colonists, as they lie on the board and as they can stand on it.

constexpr float ColonistSize = 80;

void addPieces(Node& parent, std::string_view set) {
  Node& line = look::AddRow(parent, "Piece", 12);
  for (const std::string_view kind : {"land", "sea"}) {
    Node& piece = look::AddBox(line, "Colonist").GetNode();
    look::SetSize(piece, ColonistSize, ColonistSize);
    auto& color = look::AddPicture(piece, "Color", fmt::format("ic_colonist_{}_{}_2", kind, set));
    color.SetColor(TintOf(PlayerColor::Red, false));
    color.GetRectangle().Stretch();
    look::AddPicture(piece, "Drawing", fmt::format("ic_colonist_{}_{}_1", kind, set)).GetRectangle().Stretch();
  }
}

void addColonists(Node& parent) {
  addPieces(parent, "0");
}

void addWoodenColonists(Node& parent) {
  addPieces(parent, "wooden");
}

// Signs of provinces.

constexpr glm::vec2 MarkerSize{192, 76};
constexpr float MarkerScale = 0.8f;

ProvinceBonusToken& addMarker(Node& places, const BoardProvince& province) {
  auto& marker = AddProvinceBonusToken(look::AddBox(places, "Place").GetNode(), province);
  marker.GetTransform().SetLocalScale(glm::vec3(MarkerScale));
  return marker;
}

void addMarkers(Node& parent, bool showCoins) {
  constexpr GoodType Bonuses[] = {GoodType::TOOL, GoodType::WINE, GoodType::CLOTH, GoodType::FISH};
  Node& places = addPlaces(parent, MarkerSize);
  const auto board = ReadBoard(MapName::Italy);
  for (size_t i = 0; i < std::size(Bonuses); ++i) {
    auto& sign = addMarker(places, board.Provinces.at(i));
    sign.Swap(showCoins);
    sign.SetGoodAndCoins({Bonuses[i], 1}, ProvincesSystem::CoinsOnMarker(Bonuses[i]));
  }
}
void addMarkersWithGoods(Node& parent) {
  addMarkers(parent, false);
}
void addMarkersWithCoins(Node& parent) {
  addMarkers(parent, true);
}

void addProvinceWithFood(Node& parent) {
  Node& places = addPlaces(parent, MarkerSize * glm::vec2(1.5f, 1));
  for (const BoardProvince& province : ReadBoard(MapName::Aegyptus).Provinces) {
    if (province.BonusFoodOrder < 0 || province.BonusFoodOrder > 1) continue;
    auto& marker = addMarker(places, province);
    marker.SetGoodAndCoins({GoodType::WINE, 1}, ProvincesSystem::CoinsOnMarker(GoodType::WINE));
    marker.ShowFood(province.BonusFoodOrder == 0);
  }
}

void addLandOfIncense(Node& parent) {
  Node& places = addPlaces(parent, MarkerSize);
  const auto board = ReadBoard(MapName::Aegyptus);
  const auto land = std::ranges::find(board.Provinces, TradingPostType::Francincense, &BoardProvince::Post);
  addMarker(places, *land).SetGoodAndCoins({GoodType::CLOTH, 1}, ProvincesSystem::CoinsOnMarker(GoodType::CLOTH));
  look::AddPicture(look::AddBox(places, "Place").GetNode(), "Post", "ic_tradingpost").GetRectangle().Stretch();
}

void addBonusCoins(Node& parent) {
  Node& places = addPlaces(parent, MarkerSize);
  AddMapBonusToken(look::AddBox(places, "Place").GetNode(), {0, 0}, RulesOf(MapName::Corsica).PrefectCoins);
}

// Prices of cards.

constexpr float PricedCardScale = 0.5f;
constexpr glm::vec2 ShownCardSize = CardSize * PricedCardScale;
constexpr float PriceHeight = 44;

void addGoods(Node& line, const std::vector<GoodTypeWithQuantity>& price) {
  for (const GoodType good : UnitsOf(price)) AddGoodCost(line).Setup(good, good);
}

Node& addPrice(Node& place) {
  Node& price = look::AddRow(place, "Price", 3);
  price.Find<engine::HorizontalGroup>()->SetAlignment({0.5f, 0.5f});
  return price;
}

void addCardPlaces(Node& parent, RuleVariantAlternativeBankCosts costs) {
  Node& places = addPlaces(parent, ShownCardSize + glm::vec2(10, PriceHeight));
  for (int32_t slot = 0; slot < CardBankSystem::RevealedCount; ++slot) {
    Node& place = addPlace(places);
    Node& card = look::AddBox(place, "Card").GetNode();
    look::SetSize(card, ShownCardSize.x, ShownCardSize.y);
    look::AddPicture(card, "Back", "card_back").GetRectangle().Stretch();
    Node& price = addPrice(place);
    const auto cost = CardBankSystem::GetSlotCost(slot, costs);
    if (cost.empty()) look::AddText(price, "Free").SetText("0");
    addGoods(price, cost);
  }
}
void addUsualPlaces(Node& parent) {
  addCardPlaces(parent, RuleVariantAlternativeBankCosts::Disabled);
}
void addAlternativePlaces(Node& parent) {
  addCardPlaces(parent, RuleVariantAlternativeBankCosts::Enabled);
}

void addCard(Node& place, PersonalityType shown, float scale) {
  Node& box = look::AddBox(place, "Card").GetNode();
  look::SetSize(box, CardSize.x * scale, CardSize.y * scale);
  auto& card = AddCard(box);
  card.GetTransform().SetLocalScale(glm::vec3(scale));
  CardData data;
  data.Personalities.push_back({shown, CardData::PersonalityOrigin::Base});
  card.Setup(data);
}

/// Adds a card with its own price and the surcharge of its place.
void addCardWithPrice(Node& parent) {
  constexpr auto Shown = PersonalityType::Weaver;
  constexpr int32_t Slot = 3;
  /// The two prices and the sign between them are wider than the card.
  constexpr float PriceWidth = 150;
  Node& place = addPlace(parent);
  look::SetSize(place, PriceWidth, ShownCardSize.y + PriceHeight);
  addCard(place, Shown, PricedCardScale);
  Node& price = addPrice(place);
  addGoods(price, CardCreatorSystem::CostOf(Shown));
  look::AddText(price, "Plus").SetText("+");
  addGoods(price, CardBankSystem::GetSlotCost(Slot, RuleVariantAlternativeBankCosts::Disabled));
}

// Lists: signs, and what they mean.

struct Meaning {
  std::vector<std::string_view> Pictures;
  std::string_view Key;
};

constexpr float SignSizeInList = 44;

TextWithIcon_Core& addMeaning(Node& list, const std::vector<std::string_view>& pictures, std::string_view key = {}) {
  Node& row = look::AddRow(list, "Meaning", 8);
  for (const std::string_view picture : pictures) {
    look::SetSize(look::AddPicture(row, "Sign", picture).GetNode(), SignSizeInList, SignSizeInList);
  }
  auto& text = look::AddText(row, "Text", key);
  text.Restyle([](engine::TextStyle& style) { style.Alignment = engine::TextAlignment::MiddleLeft; });
  look::Stretch(text.GetNode(), engine::Horizontal);
  return text;
}

Node& addList(Node& parent) {
  Node& list = look::AddColumn(parent, "List", 8);
  look::Stretch(list, engine::Horizontal);
  return list;
}

void addMeanings(Node& parent, std::initializer_list<Meaning> meanings) {
  Node& list = addList(parent);
  for (const auto& [pictures, key] : meanings) addMeaning(list, pictures, key);
}

void addOwnPanel(Node& parent) {
  addMeanings(parent, {{{"ic_coin"}, "LKey_Playerspanel_Coins_Tooltip"},
                       {{"ic_house"}, "LKey_Playerspanel_House_Tooltip"},
                       {{"ic_playerspanel_cards"}, "LKey_Playerspanel_Cards_Tooltip"},
                       {{"ic_playerspanel_moves"}, "LKey_Playerspanel_MovementPoints_Tooltip"},
                       {{"ic_laurel"}, "LKey_PersonalPoints"}});
}

void addOpponentsPanel(Node& parent) {
  addOwnPanel(parent);
  Node& list = *parent.FindChild("List");
  addMeaning(list, {"ic_storage_buy"}, "LKey_Playerspanel_StorageUsed_Tooltip");
  addMeaning(list, {"ic_pm"}, "LKey_PrefectusMagnus Category");
}

void addGamepadButtons(Node& parent) {
  Node& list = addList(parent);
  for (const auto& [pictures, key] : GamepadMeanings) {
    addMeaning(list, pictures[1].empty() ? std::vector{pictures[0]} : std::vector{pictures[0], pictures[1]}, key);
  }
}

/// Adds a list of all cards of the base game with what they do.
void addCardList(Node& parent) {
  Node& list = addList(parent);
  for (const auto& card : CardsOf(RulebookCategory::CardsType::Base).Groups.front()) {
    addMeaning(list, {SpritesManager::GetPersonalitySpriteName(card.Personality1)})
        .SetText(LocalizationHelper::DescribePersonality(card.Personality1));
  }
}

struct Piece {
  std::string_view Name;
  RulebookCategory::AssetType Type;
  void (*Add)(Node& parent);
};
using enum RulebookCategory::AssetType;
constexpr Piece Pieces[] = {
    {"rulebook_players_panel_1", Graphic, addOwnPanel},
    {"rulebook_players_panel_2", Graphic, addOwnPanel},
    {"rulebook_players_panel", Graphic, addOpponentsPanel},
    {"rulebook_colonists_2d", Graphic, addColonists},
    {"rulebook_colonists_3d", Graphic, addWoodenColonists},
    {"rulebook_cities_types", Graphic, addCities},
    {"rulebook_cities_basic_cost", Graphic, addHousePrices},
    {"rulebook_cities_cost", Graphic, addPricesBesideOthers},
    {"rulebook_bonus_marker_2D", Graphic, addMarkersWithGoods},
    {"rulebook_bonus_marker_3D", Graphic, addMarkersWithCoins},
    {"rules_aegyptus_bonusfoodmarker", Graphic, addProvinceWithFood},
    {"rules_aegyptus_frankencisetradingpost", Graphic, addLandOfIncense},
    {"rules_mapsestertiibonus", Graphic, addBonusCoins},
    {"rulebook_bank_slot", Graphic, addUsualPlaces},
    {"rulebook_bank_slot_alternative", Graphic, addAlternativePlaces},
    // In the file of the rulebook, these two pieces are named "TODO".
    {"TODO", Graphic, addCardWithPrice},
    {"TODO", Prefab, addCardList},
    {"Rulebook Switch Controllers Description", Prefab, addGamepadButtons},
    {"Rulebook Xbox Controllers Description", Prefab, addGamepadButtons},
};

}  // namespace

bool AddRulebookPiece(Node& parent, const RulebookCategory& category) {
  const auto* piece = std::ranges::find_if(Pieces, [&](const Piece& candidate) {
    return candidate.Name == category.AssetName && candidate.Type == category.CategoryAssetType;
  });
  if (piece == std::end(Pieces)) return false;
  piece->Add(parent);
  return true;
}

}  // namespace game
