#include "game/gameplay/controller/TestSettings.h"

namespace game {

NewGameData TestSettings::GetTestGameData() {
  NewGameData data;
  data.MapName = MapName::Germania;
  data.PlayersData = {{"Julia", PlayerType::Human, PlayerColor::Red}, {"Marcus", PlayerType::Human, PlayerColor::Blue}};
  data.RulesDataContainer.emplace().ruleVariantSaltGood = RuleVariantSaltGood::Enabled;
  return data;
}

}  // namespace game
