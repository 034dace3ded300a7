/*
 * Decides who gets the hint and remembers who has had it. The record is a single
 * PlayersThatTriggeredShowHint component, on an entity that OnCreate finds or creates.
 * ShouldShowHintActionBeAdded reads it, while apply and revert write it through setPlayerSeenHint.
 * Creating the expected action doesn't mark the player yet.
 */
#include "game/rules/timeline/HintRuleSystem.h"

#include <algorithm>

#include "game/foundation/Enums.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game {

void HintRuleSystem::OnCreate() {
  auto& world = GetWorld();
  // A world that already holds the record keeps it, so players who have seen the hint aren't asked
  // again and no second record appears.
  playersThatTriggeredShowHintEntity = world.Last(engine::With<PlayersThatTriggeredShowHint>());
  if (!playersThatTriggeredShowHintEntity) {
    playersThatTriggeredShowHintEntity = world.Create<PlayersThatTriggeredShowHint>();
  }
}

bool HintRuleSystem::ShouldHintActionBeAddedMapWise(MapName mapName) {
  return RulesOf(mapName).HasPage;
}

bool HintRuleSystem::ShouldHintBeAddedRulesWise(const RulesDataContainer& rules) {
  // One of these variants is enough. The alternative start isn't among them, so on its own it
  // brings no hint.
  return rules.ruleVariantSaltGood == RuleVariantSaltGood::Enabled ||
         rules.ruleVariantForumTabelum == RuleVariantForumTabelum::Enabled ||
         EnumsLogic::IsAnyFishMarketEnabled(rules.ruleVariantFishMarket) ||
         rules.ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled ||
         rules.ruleVariantVenusDeck == RuleVariantVenusDeck::Enabled;
}

bool HintRuleSystem::ShouldShowHintActionBeAdded(int32_t playerId) const {
  const auto& rules = GetWorld().GetSystem<RulesSystem>();
  // The map or the variants can give the reason, but the player must be human and not yet recorded
  // in either case.
  return (ShouldHintActionBeAddedMapWise(rules.GetMapName()) ||
          ShouldHintBeAddedRulesWise(rules.GetRulesDataContainer())) &&
         GetWorld().GetSystem<PlayersSystem>().GetPlayerType(playerId) == PlayerType::Human &&
         !PlayerSeenHint(playerId);
}

Entity HintRuleSystem::CreateShowHintRuleExpected(int32_t playerId) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, ActionSkippability::CanBeSkipped, ShowHintRuleE{});
  // When this action is done, the tag also makes SecretTagsSystem reveal all secret entities.
  world.Add<CantUndoTag>(expected);
  return expected;
}

bool HintRuleSystem::PlayerSeenHint(int32_t playerId) const {
  return HasPlayer(GetWorld().Get<PlayersThatTriggeredShowHint>(playersThatTriggeredShowHintEntity).PlayersThatSeenHint,
                   playerId);
}

bool HintRuleSystem::HasAnyHumanPlayerHadShowHintActionAdded() const {
  const auto& players = GetWorld().GetSystem<PlayersSystem>();
  // Reads the record of seen hints, so a hint that was created but not yet applied doesn't count.
  return std::ranges::any_of(players.GetPlayersData(), [&](const PlayerData& player) {
    return players.GetPlayerType(player.PlayerId) == PlayerType::Human && PlayerSeenHint(player.PlayerId);
  });
}

void HintRuleSystem::apply(Entity action) {
  setPlayerSeenHint(action, true);
}

void HintRuleSystem::revert(Entity action) {
  setPlayerSeenHint(action, false);
}

void HintRuleSystem::setPlayerSeenHint(Entity action, bool value) {
  auto& seen = GetWorld().Edit<PlayersThatTriggeredShowHint>(playersThatTriggeredShowHintEntity).PlayersThatSeenHint;
  // `seen` is a reference into the component, so this assignment updates the stored record itself.
  // The other players' entries have to survive it, which is why the new value is built from the
  // old one.
  seen = WithPlayer(seen, GetWorld().Get<PlayerID>(action).Value, value);
}

}  // namespace game
