/*
 * Moves a player's token round the ring, with the payment, the coins found and the choice of a
 * counter as follow-up actions. A target is judged against the moves that the player has already
 * done this turn, so one turn covers at most one round. Applying a move writes its source into the
 * action; later judgements and the undo both depend on that. The undo has two parts: revert
 * restores the token and the coins left on the way, and UndoResult restores the coins found on the
 * target.
 */
#include "game/rules/fishmarket/MoveTokenOnFishMarketSystem.h"

#include <algorithm>

#include "game/rules/fishmarket/FishMarketSystem.h"
#include "game/rules/goods/GainCoinsSystem.h"
#include "game/rules/goods/PayCoinsSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/Results.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {
namespace {

/// The number of steps forwards round the ring from one spot to another; a full round if both spots are equal.
int32_t distance(int32_t from, int32_t to, int32_t pathLength) {
  // On a ring of ten, 8 to 1 is 1 - 8 + 10 = 3 steps, and 3 to 3 is 10.
  return to > from ? to - from : to - from + pathLength;
}

bool passedOver(const MoveTokenOnFishMarketA& move, int32_t spot) {
  const auto [target, source] = move;
  // Placing the token passes nothing. A full round isn't treated as passing here, but it uses up
  // the limit of steps, which rules out a further move.
  if (source == -1 || source == target) return false;
  // The second case is a move across the end of the ring: from 8 to 2 on a ring of ten, it passes
  // 9, 0 and 1.
  return source < target ? spot > source && spot < target : spot > source || spot < target;
}

/// The number of steps of all these moves together, which are listed newest first. Placing the token on the market
/// isn't a step.
int32_t distanceTravelled(const std::vector<MoveTokenOnFishMarketA>& moves, int32_t pathLength) {
  if (moves.empty()) return 0;
  // Each move starts where the one before it ended and the total stays within a round, so start
  // and end are enough: 2 to 5 to 9 counts as 2 to 9, that is 7 steps.
  const MoveTokenOnFishMarketA& oldest = moves.back();
  const int32_t end = moves.front().TargetIndex;
  if (oldest.SourceIndex != -1) return distance(oldest.SourceIndex, end, pathLength);
  // A token that was just placed has made no step, but distance would count equal spots as a full
  // round.
  return oldest.TargetIndex == end ? 0 : distance(oldest.TargetIndex, end, pathLength);
}

}  // namespace

Entity MoveTokenOnFishMarketSystem::CreateNewMoveTokenOnMarketEntity(int32_t playerId) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(playerId, ActionSkippability::CanBeSkipped,
                                                                    MoveTokenOnFishMarketE{});
}

std::vector<MoveTokenOnFishMarketA> MoveTokenOnFishMarketSystem::movesThisTurn(int32_t playerId) const {
  return GetWorld()
      .GetSystem<TimelineSystem>()
      .GetAllDoneActionsOfTypeTillActionOfAnotherPlayer<MoveTokenOnFishMarketA>(playerId);
}

ActionStatus MoveTokenOnFishMarketSystem::IsMoveTokenActionLegal(int32_t playerId, int32_t targetIndex) const {
  const auto& market = GetWorld().GetSystem<FishMarketSystem>();
  if (!market.IsPathIndexLegal(targetIndex)) return ActionStatus::FishMarketSpotIndexNotValid;
  // The first placement can go to any spot of the ring, with no limit of steps.
  if (!market.HasPlayerTokenOnFishMarket(playerId)) return ActionStatus::OK;

  const auto moves = movesThisTurn(playerId);
  if (std::ranges::any_of(moves, [&](const auto& move) { return passedOver(move, targetIndex); })) {
    return ActionStatus::SelectedSkippedSpotOnFishMarket;
  }
  if (std::ranges::find(moves, targetIndex, &MoveTokenOnFishMarketA::TargetIndex) != moves.end()) {
    return ActionStatus::FishMarketSpotAlreadyUsed;
  }
  const int32_t pathLength = market.GetPathLength();
  const int32_t allowed = !moves.empty() && moves.front().SourceIndex == -1 ? pathLength - 1 : pathLength;
  // After a move from 2 to 5 on a ring of ten, going on to 2 gives 3 + 7 = 10 steps and is still
  // allowed. From there, any further step exceeds the round.
  const int32_t total =
      distanceTravelled(moves, pathLength) + distance(market.GetIndexOfPlayerToken(playerId), targetIndex, pathLength);
  return total > allowed ? ActionStatus::CantDoAnyMoreMovesOnFishMarket : ActionStatus::OK;
}

ActionStatus MoveTokenOnFishMarketSystem::judge(Entity action) {
  return IsMoveTokenActionLegal(GetWorld().Get<PlayerID>(action).Value,
                                GetWorld().Get<MoveTokenOnFishMarketA>(action).TargetIndex);
}

void MoveTokenOnFishMarketSystem::apply(Entity action) {
  auto& world = GetWorld();
  auto& market = world.GetSystem<FishMarketSystem>();
  auto next = world.GetSystem<TimelineSystem>().After(action);
  const int32_t player = world.Get<PlayerID>(action).Value;
  const int32_t target = world.Get<MoveTokenOnFishMarketA>(action).TargetIndex;
  // Has to be read before the token moves; afterwards it would be the target.
  const int32_t source = market.GetIndexOfPlayerToken(player);
  world.Edit<MoveTokenOnFishMarketA>(action).SourceIndex = source;

  market.MovePlayerToken(player, target);
  if (const int32_t cost = market.GetCoinsCostOfMoveFromSourceIndexToTarget(source, target); cost > 0) {
    next.Add(world.GetSystem<PayCoinsSystem>().CreatePayCoinsExpected(player, cost));
    market.LeaveCoinsOnPath(source, target);
  }
  // The target isn't among the passed spots, so this never includes coins that the same move has
  // just left.
  const int32_t found = market.GetCoinsBonusOfTargetIndex(target);
  if (found > 0) {
    market.AddCoinsToIndex(target, -found);
    next.Add(world.GetSystem<GainCoinsSystem>().CreateGetCoinsExpected(player, found));
    // The change is stored as a negative number, so that UndoResult can reverse it by its sign.
    world.GetSystem<AddAndRemoveComponentsSystem>().AddResult(action,
                                                              CoinsOnFishMarketSpotChangedResult{-found, target});
  }
  for (const Entity choice : market.CreateSelectActionEntities(player)) {
    // Each choice carries the number of coins found by the move that led to it.
    if (found > 0) world.Put(choice, Coins{found});
    next.Add(choice);
  }
  // On the coastal ring, a further move is queued behind the choice, so the player can go on to
  // another spot. He can skip it, which ends the chain.
  if (world.GetSystem<RulesSystem>().GetRulesDataContainer().ruleVariantFishMarket ==
      RuleVariantFishMarket::EnabledCaostal) {
    next.Add(CreateNewMoveTokenOnMarketEntity(player));
  }
}

void MoveTokenOnFishMarketSystem::revert(Entity action) {
  auto& market = GetWorld().GetSystem<FishMarketSystem>();
  const int32_t player = GetWorld().Get<PlayerID>(action).Value;
  const auto [target, source] = GetWorld().Get<MoveTokenOnFishMarketA>(action);
  // A source of -1 marks the first placement: there is no spot to return to and no coins were left
  // on the way.
  if (source == -1) {
    market.RemovePlayerToken(player, target);
  } else {
    market.RemoveCoinsOnPath(source, target);
    market.MovePlayerToken(player, source);
  }
}

void MoveTokenOnFishMarketSystem::UndoResult(Entity entity) {
  auto& world = GetWorld();
  if (!world.Has<CoinsOnFishMarketSpotChangedResult>(entity)) return;
  const auto [coinsChange, spot] = world.Get<CoinsOnFishMarketSpotChangedResult>(entity);
  // With 4 coins found, the stored change is -4 and the spot gets 4 back. This spot isn't on the
  // path that revert clears, so the two don't affect each other.
  world.GetSystem<FishMarketSystem>().AddCoinsToIndex(spot, -coinsChange);
}

bool MoveTokenOnFishMarketSystem::IsFishActionAlreadyDoneByATeamMember(int32_t teamMemberId) const {
  auto& world = GetWorld();
  // Searches the whole turn, whereas movesThisTurn stops at an action of another player.
  return std::ranges::any_of(world.GetSystem<TimelineSystem>().GetAllDoneEntitiesOfTurn(), [&](Entity action) {
    return world.Has<MoveTokenOnFishMarketE>(action) && world.Get<PlayerID>(action).Value == teamMemberId;
  });
}

}  // namespace game
