#include <gtest/gtest.h>

#include "game/gameplay/panels/player/PlayerSummary.h"
#include "tests/game/rules/Games.h"

using namespace game;

TEST(PlayerSummary, TellsPointsOnlyWhereTheRulesAllowIt) {
  for (const bool areOpen : {false, true}) {
    RulesDataContainer rules = PlainRules();
    rules.ruleVariantLiveVictoryPoints =
        areOpen ? RuleVariantLiveVictoryPoints::Enabled : RuleVariantLiveVictoryPoints::Disabled;
    const GameModel model(NewGame(2, MapName::Italy, rules), 7);
    const int32_t player = 1 - model.GetPlayerIdWithPreafectusMagnusTag();
    EXPECT_EQ(Summarise(model, player).Points.has_value(), areOpen);
  }
}
