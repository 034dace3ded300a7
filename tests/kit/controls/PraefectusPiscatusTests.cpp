/*
 * Checks that additional fish can be claimed only between two actions that surround a production.
 * The test asks for a production, lets the toggle system put an action before and after it,
 * carries out both by hand and asks the claims system after each.
 */
#include <gtest/gtest.h>

#include "game/rules/cards/PraefectusMagnusSystem.h"
#include "game/rules/cards/TriggerProductionInAProvinceSystem.h"
#include "kit/controls/rules/EnableOrDisablePlayPraefectusPiscatusSystem.h"
#include "kit/controls/rules/GainAdditionalFishFromPraefectusPiscatusSystem.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/goods/Stock.h"

namespace {

using namespace game;

/// Carries out the actions of this module one by one, because no variant of the game contains them.
TEST(PraefectusPiscatus, ClaimsFishWhileHeProduces) {
  RulesDataContainer rules = PlainRules();
  rules.ruleVariantFishMarket = RuleVariantFishMarket::EnabledCaostal;
  GameModel model(NewGame(2, MapName::Italy, rules), 7);
  auto& timeline = model.GetSystem<TimelineSystem>();
  auto& toggle = model.GetSystem<EnableOrDisablePlayPraefectusPiscatusSystem>();
  auto& claims = model.GetSystem<GainAdditionalFishFromPraefectusPiscatusSystem>();
  const int32_t player = model.GetSystem<PraefectusMagnusSystem>().GetPlayerIdWithPreafectusMagnusTag();
  const auto claim = engine::Record::Of(GainAdditionalFishFromPraefectusPiscatusA{});
  Ask(model, model.GetSystem<TriggerProductionInAProvinceSystem>().CreateTriggerProductionExpected(player));

  const Entity production = timeline.GetFirstExpected();
  // The second call must add nothing before the production, or it would no longer stand at index
  // 1.
  for (int i = 0; i < 2; ++i) toggle.AfterActionUpdate(production);
  const auto expected = timeline.GetExpectedList();
  ASSERT_EQ(expected[1], production);
  EXPECT_FALSE(claims.CanTriggerExpectedForAnAction(claim, player));
  for (const auto& [action, open] : {std::pair{expected[0], true}, {expected[2], false}}) {
    // LegalCheck() and MakeMove() take no argument, so the tag tells them which action is meant.
    // It has to be removed before the next action gets it.
    model.World().Add<CurrentActionTag>(action);
    model.World().Add<EnableOrDisablePlayPraefectusPiscatusA>(action);
    toggle.LegalCheck();
    toggle.MakeMove();
    EXPECT_EQ(claims.CanTriggerExpectedForAnAction(claim, player), open);
    model.World().Remove<CurrentActionTag>(action);
  }
  // Undoing the closing action opens the claim again. Undo() is given the action itself, since
  // none carries the tag any more.
  toggle.Undo(expected[2]);
  EXPECT_TRUE(claims.CanTriggerExpectedForAnAction(claim, player));
}

}  // namespace
