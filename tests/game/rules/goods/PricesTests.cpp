#include <fmt/ranges.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/GoodsSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/goods/Stock.h"

namespace {

using namespace game;
using enum GoodType;

constexpr GoodType AllGoods[] = {BRICK, FOOD, TOOL, WINE, CLOTH, SALT, FISH};

/// The goods as text, like "2 CLOTH 1 ANY".
std::string text(const Goods& goods) {
  std::string text;
  for (const auto& [good, quantity] : goods) text += fmt::format(" {} {}", quantity, NameOf(good));
  return text.empty() ? "nothing" : text.substr(1);
}
/// Counts single goods and returns them as text, ordered by type.
std::string count(const std::vector<GoodType>& markers) {
  Goods goods;
  for (const GoodType good : AllGoods) {
    if (const auto found = std::ranges::count(markers, good)) goods.push_back({good, static_cast<int32_t>(found)});
  }
  return text(goods);
}

RulesDataContainer withSalt() {
  RulesDataContainer rules = PlainRules();
  rules.ruleVariantSaltGood = RuleVariantSaltGood::Enabled;
  return rules;
}

/// The prices of all cards with this number of personalities, as text.
std::string cardPrices(size_t sides, const RulesDataContainer& rules) {
  const GameModel model(NewGame(6, MapName::Italy, rules), 7);
  std::set<std::string> cards;
  for (const Entity card : model.World().Entities(engine::With<CardInBank>())) {
    const auto personalities = model.GetSystem<PersonalitiesSystem>().GetPersonalities(card);
    if (personalities.size() != sides) continue;
    std::string name;
    for (const PersonalityType personality : personalities) {
      name += fmt::format("{}{}", name.empty() ? "" : "/", NameOf(personality));
    }
    cards.insert(fmt::format("{} {}", name, text(model.GetSystem<CardBankSystem>().GetCardCost(card))));
  }
  return fmt::format("{}", fmt::join(cards, ", "));
}

std::string slotPrices(RuleVariantAlternativeBankCosts variant) {
  RulesDataContainer rules = PlainRules();
  rules.ruleVariantAlternativeBankCosts = variant;
  const GameModel model(NewGame(2, MapName::Italy, rules), 7);
  std::vector<std::string> slots;
  for (int32_t slot = 0; slot < CardBankSystem::RevealedCount; ++slot) {
    slots.push_back(text(model.GetSystem<CardBankSystem>().GetSlotCost(slot, 0)));
  }
  return fmt::format("{}", fmt::join(slots, ", "));
}

std::string goodsOfCities(MapName map, bool salt) {
  std::vector<std::string> letters;
  for (const CityType letter : {CityType::A, CityType::B, CityType::C, CityType::D}) {
    letters.push_back(count(GoodsSystem::GetGoodsForCityType(letter, map, salt)));
  }
  return fmt::format("{}", fmt::join(letters, ", "));
}

std::string coinsAtTheStart(int seats, const RulesDataContainer& rules) {
  const GameModel model(NewGame(seats, MapName::Italy, rules), 7);
  std::vector<int32_t> coins;
  for (const int32_t player : model.GetSystem<PlayersSystem>().GetPlayersIdsInOrder()) {
    coins.push_back(model.GetComponentData<Coins>(model.GetPlayerEntityWithID(player)).Value);
  }
  return fmt::format("{}", fmt::join(coins, " "));
}

const struct {
  const char* What;
  std::string (*Read)();
  const char* Expected;
} Tables[] = {
    {"a good",
     [] {
       Goods values;
       for (const GoodType good : AllGoods) values.push_back({good, EnumsLogic::GetValue(good, true)});
       return text(values);
     },
     "3 BRICK 4 FOOD 5 TOOL 6 WINE 7 CLOTH 7 SALT 3 FISH"},
    {"the first and the third house in a city of each good",
     [] {
       GameModel model(NewGame(3), 7);
       auto& cities = model.GetSystem<CitiesSystem>();
       std::vector<std::string> prices;
       for (const GoodType good : {BRICK, FOOD, TOOL, WINE, CLOTH, SALT}) {
         const Entity city = cities.CreateCityEntity("City", {ColonistType::LandColonist, CityType::A}, {});
         model.World().Set(city, ProductionGood{{good, 1}});
         const int32_t first = cities.GetBuildCostCoins(city, true);
         for (const int32_t player : {0, 1}) cities.BuildAHouse(city, player);
         prices.push_back(fmt::format("{} {} {}", first, cities.GetBuildCostCoins(city, true),
                                      text(cities.GetBuildCostGoods(city))));
       }
       return fmt::format("{}", fmt::join(prices, ", "));
     },
     "1 3 1 FOOD, 2 6 1 BRICK 1 FOOD, 3 9 1 BRICK 1 TOOL, 4 12 1 BRICK 1 WINE, 5 15 1 BRICK 1 CLOTH, "
     "5 15 1 TOOL 1 WINE"},
    {"cards", [] { return cardPrices(1, PlainRules()); },
     "Architect 1 TOOL, Colonist 1 FOOD, Consul 1 CLOTH, Diplomat 1 FOOD, Diplomat 1 TOOL, Farmer 1 BRICK 1 FOOD, "
     "Mason 1 FOOD, Mercator5 1 WINE, Prefect 1 WINE, Smith 1 BRICK 1 TOOL, Vintner 1 BRICK 1 WINE, "
     "Weaver 1 BRICK 1 CLOTH"},
    {"double cards",
     [] {
       RulesDataContainer rules = PlainRules();
       rules.ruleVariantVenusDeck = RuleVariantVenusDeck::Enabled;
       return cardPrices(2, rules);
     },
     "Architect/Mercator5 1 TOOL, Architect/Prefect 1 WINE, Mercator5/Prefect 1 WINE"},
    {"slots of the bank", [] { return slotPrices(RuleVariantAlternativeBankCosts::Disabled); },
     "nothing, 1 ANY, 1 ANY, 1 CLOTH, 1 CLOTH, 1 ANY 1 CLOTH, 2 CLOTH"},
    {"slots with other costs", [] { return slotPrices(RuleVariantAlternativeBankCosts::Enabled); },
     "nothing, 1 ANY, 1 ANY, 1 WINE, 1 CLOTH, 1 ANY 1 WINE, 1 WINE 1 CLOTH"},
    {"coins at the start", [] { return coinsAtTheStart(4, PlainRules()); }, "5 6 7 8"},
    {"coins of teams",
     [] {
       RulesDataContainer rules = PlainRules();
       rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
       return coinsAtTheStart(4, rules);
     },
     "5 6 5 6"},
    {"coins to buy goods from",
     [] {
       RulesDataContainer rules = PlainRules();
       rules.ruleVariantAlternativeStart = RuleVariantAlternativeStart::Enabled;
       return coinsAtTheStart(3, rules);
     },
     "25 26 27"},
    {"goods of cities A to D", [] { return goodsOfCities(MapName::Italy, false); },
     "2 BRICK 2 FOOD 1 TOOL 1 WINE 1 CLOTH, 2 BRICK 2 FOOD 2 TOOL 1 WINE 1 CLOTH, "
     "3 BRICK 2 FOOD 2 TOOL 2 WINE 1 CLOTH, 1 BRICK 1 FOOD 1 TOOL 1 WINE 1 CLOTH"},
    {"goods of many cities with salt", [] { return goodsOfCities(MapName::Byzantium, true); },
     "2 BRICK 2 FOOD 1 TOOL 1 WINE 1 CLOTH 1 SALT, 2 BRICK 2 FOOD 2 TOOL 1 WINE 1 CLOTH 1 SALT, "
     "3 BRICK 2 FOOD 2 TOOL 2 WINE 1 CLOTH 1 SALT, 1 BRICK 1 FOOD 1 TOOL 1 WINE 1 CLOTH 1 SALT"},
    {"goods of provinces", [] { return count(ProvincesSystem::GetBonusMarkersList(PlainRules())); },
     "3 BRICK 6 FOOD 6 TOOL 5 WINE 4 CLOTH"},
    {"goods of provinces with salt", [] { return count(ProvincesSystem::GetBonusMarkersList(withSalt())); },
     "5 BRICK 7 FOOD 6 TOOL 6 WINE 5 CLOTH"},
};

TEST(Prices, AreThoseOfTheGame) {
  for (const auto& table : Tables) EXPECT_EQ(table.Read(), table.Expected) << table.What;
}

}  // namespace
