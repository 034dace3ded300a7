#include "game/rules/maps/MapRules.h"

#include <algorithm>
#include <iterator>

#include "game/foundation/Enums.h"
#include "game/rules/model/LogicConsts.h"

namespace game {
namespace {

constexpr MapRules Maps[] = {
    {.Map = MapName::DivoziduRevorav},
    {.Map = MapName::Italy},
    {.Map = MapName::Ionium, .Matters = MapRuleMatters::OnBoard, .Crossings = true},
    {.Map = MapName::Hellas},
    {.Map = MapName::Byzantium, .ManyCities = true},
    {.Map = MapName::Hispania, .ManyCities = true},
    {.Map = MapName::Balearica, .Matters = MapRuleMatters::OnBoard, .Islands = true},
    {.Map = MapName::Cyprvs},
    {.Map = MapName::Aegyptus,
     .Matters = MapRuleMatters::OnBoard,
     .TradingPosts = true,
     .BonusFood = true,
     .SharedLines = true},
    {.Map = MapName::Creta,
     .Matters = MapRuleMatters::InProduction,
     .FreeChoiceProvince = true,
     .PrefectCoins = LogicConsts::AdditionalPrefectCoinsInCreta},
    {.Map = MapName::Britannia, .Matters = MapRuleMatters::WhenRecruiting, .TwoCapitals = true},
    {.Map = MapName::Germania,
     .Matters = MapRuleMatters::OnBoard,
     .SharedLines = true,
     .TwoCapitals = true,
     .RomanCastles = true,
     .StepsOfShips = 2},
    {.Map = MapName::Gallia, .Matters = MapRuleMatters::OnBoard, .Crossings = true, .Harbors = true},
    {.Map = MapName::Corsica,
     .Matters = MapRuleMatters::InProduction,
     .PrefectCoins = LogicConsts::AdditionalPrefectCoinsInCorsica},
    {.Map = MapName::IoniumSmall},
};
constexpr MapRules Plain;

}  // namespace

const MapRules& RulesOf(MapName map) {
  const auto* found = std::ranges::find(Maps, map, &MapRules::Map);
  return found == std::end(Maps) ? Plain : *found;
}

}  // namespace game
