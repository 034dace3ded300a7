/*
 * Ends a turn and prepares the next one. apply counts the turn and, unless the game has ended,
 * passes the turn on, adds the expected actions of the new player after the confirmed action and
 * lets the round number follow. In team play a turn has two halves: the owner's tag stays where it
 * is while the partner plays, and moves only when the next team begins. Each prepared turn closes
 * with a new confirmation, which keeps the game going.
 */
#include "game/rules/timeline/ConfirmEndTurnSystem.h"

#include <algorithm>

#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/cards/DiscardedCardsSystem.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/cards/SelectCardFromHandSystem.h"
#include "game/rules/fishmarket/MoveTokenOnFishMarketSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/BuyStartingGoodsSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/RulesSystem.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/CurrentRoundSystem.h"
#include "game/rules/timeline/DetermineGameEndSystem.h"
#include "game/rules/timeline/HintRuleSystem.h"
#include "game/rules/timeline/PlayersOrderSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/StartTurnAsAPartnerSystem.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/rules/timeline/TimelineTruncateSystem.h"
#include "game/rules/timeline/TriggerEndGameSystem.h"

namespace game {

Entity ConfirmEndTurnSystem::CreateNewConfirmEndTurnExpected(int32_t playerId) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected(
      playerId, ActionSkippability::CantBeSkipped, ConfirmEndTurnE{});
  world.Add<CantUndoTag>(expected);
  return expected;
}

void ConfirmEndTurnSystem::apply(Entity action) {
  auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  // The owner of the team's turn is read before the turn passes on, since the number of the round depends on him.
  const int32_t bigTurnOwner = world.GetSystem<CurrentActionSystem>().GetBigTurnOwnerId();
  world.GetSystem<TimelineTruncateSystem>().IncreaseTurnNumber(player);

  // The check runs after the turn was counted but before anything is passed on. If the game has
  // ended, the current player and the round number stay as they are, and only the action that
  // triggers the end is added.
  if (world.GetSystem<DetermineGameEndSystem>().DetermineIfGameEnded()) {
    world.GetSystem<TimelineSystem>().After(action).Add(
        world.GetSystem<TriggerEndGameSystem>().CreateTriggerEndGameExpected(LogicConsts::ControllerActionPlayerID));
    return;
  }
  const RulesDataContainer rules = world.GetSystem<RulesSystem>().GetRulesDataContainer();
  const PassTurnType passTurnType = passCurrentPlayerTagToNextPlayer(rules, action, player);
  // The current player is read again here because the tag has just moved: this is the player whose
  // turn begins, not `player`.
  triggerStartOfATurnForAPlayer(rules, action, world.GetSystem<CurrentActionSystem>().GetCurrentPlayerId(),
                                passTurnType);
  // This has to follow the passing of the turn, since the round system compares the new current
  // player with the one who confirmed and does nothing while they are the same.
  world.GetSystem<CurrentRoundSystem>().IncreaseRoundNumberIfNeeded(action, player, bigTurnOwner);
}

void ConfirmEndTurnSystem::revert(Entity action) {
  // Only the turn count is taken back here. The round number returns through the result that
  // CurrentRoundSystem added to this action.
  GetWorld().GetSystem<TimelineTruncateSystem>().DecreaseTurnNumber(GetWorld().Get<PlayerID>(action).Value);
}

// The answer depends on who owns the team's turn, so it must be asked before the owner's tag moves
// on.
bool ConfirmEndTurnSystem::IsPartnerNext(int32_t playerId) const {
  auto& world = GetWorld();
  if (world.GetSystem<RulesSystem>().GetRulesDataContainer().ruleVariantTeamPlay != RuleVariantTeamPlay::Enabled) {
    return false;
  }
  const Entity cardChoice =
      world.GetSystem<TimelineSystem>()
          .GetLastDoneActionWithComponentTillAnotherAction<SelectCardFromHandA, ConfirmEndTurnA>(playerId);
  const bool playedForPartner = world.Has<PersonalitySource>(cardChoice) &&
                                world.Get<PersonalitySource>(cardChoice).Personality == PersonalityType::Zerevod;
  const bool ownsBigTurn = playerId == world.GetSystem<CurrentActionSystem>().GetBigTurnOwnerId();
  // A card choice with Zerevod as its source hands the turn to the partner in any case. Otherwise
  // only the owner does so, and only if he hasn't played as a partner himself. If players 0 and 2
  // are a team and 0 owns the turn, 0 passes to 2, but 2 then passes to the next team.
  return playedForPartner || (ownsBigTurn && !HasPlayedAsPartner(playerId));
}

// Looks for the done form of the action that triggerStartOfATurnForAPlayer adds when a turn passes
// to a partner.
bool ConfirmEndTurnSystem::HasPlayedAsPartner(int32_t playerId) const {
  return static_cast<bool>(
      GetWorld()
          .GetSystem<TimelineSystem>()
          .GetLastDoneActionWithComponentTillAnotherAction<StartTurnAsAPartnerA, ConfirmEndTurnA>(playerId));
}

ConfirmEndTurnSystem::PassTurnType ConfirmEndTurnSystem::passCurrentPlayerTagToNextPlayer(
    const RulesDataContainer& rules, Entity requester, int32_t playerId) {
  auto& world = GetWorld();
  auto& order = world.GetSystem<PlayersOrderSystem>();
  if (rules.ruleVariantTeamPlay != RuleVariantTeamPlay::Enabled) {
    order.PassCurrentPlayerTagToNextPlayer(requester);
    return PassTurnType::Default;
  }

  const auto& players = world.GetSystem<PlayersSystem>();
  const int32_t partner = players.GetPartnersId(playerId);
  // The owner's tag isn't touched in this branch, so that the partner's own confirmation can still
  // tell whose team turn it was.
  if (IsPartnerNext(playerId)) {
    order.PassCurentPlayerTag(requester, partner);
    return PassTurnType::PassToPartner;
  }
  const bool ownsBigTurn = playerId == world.GetSystem<CurrentActionSystem>().GetBigTurnOwnerId();
  // The next player is counted from the owner, whichever partner confirms. With the order 0, 1, 2,
  // 3, teams 0 and 2, and owner 0, player 2 ends the team's turn and 1 follows. Counting from 2
  // would give 3 and leave out 1.
  const int32_t next = players.GetNextPlayerId(ownsBigTurn ? playerId : partner);
  order.PassCurentPlayerTag(requester, next);
  order.PassBigTurnOwnerTag(requester, next);
  return PassTurnType::Default;
}

/// Adds the actions of the next turn right after `requester`, the action that ended the previous turn.
void ConfirmEndTurnSystem::triggerStartOfATurnForAPlayer(const RulesDataContainer& rules, Entity requester,
                                                         int32_t playerId, PassTurnType passTurnType) {
  auto& world = GetWorld();
  auto next = world.GetSystem<TimelineSystem>().After(requester);

  auto& hints = world.GetSystem<HintRuleSystem>();
  if (hints.ShouldShowHintActionBeAdded(playerId)) next.Add(hints.CreateShowHintRuleExpected(playerId));

  if (rules.ruleVariantAlternativeStart == RuleVariantAlternativeStart::Enabled &&
      !world.GetSystem<GameDataSystem>().PlayerBoughtStartingGoods(playerId)) {
    next.Add(world.GetSystem<BuyStartingGoodsSystem>().CreateBuyStartingGoodsExpected(playerId));
  }

  if (EnumsLogic::IsAnyFishMarketEnabled(rules.ruleVariantFishMarket)) {
    auto& fishMarket = world.GetSystem<MoveTokenOnFishMarketSystem>();
    // The second half of a team's turn gets a token move only if no member of the team has made
    // one yet; a turn of the Default type gets it without this check.
    if (passTurnType == PassTurnType::Default || !fishMarket.IsFishActionAlreadyDoneByATeamMember(playerId)) {
      next.Add(fishMarket.CreateNewMoveTokenOnMarketEntity(playerId));
    }
  }

  if (passTurnType == PassTurnType::PassToPartner) {
    // `playerId` is the one who starts now, so his partner is the player who has just played the
    // card whose personality is needed.
    const int32_t partner = world.GetSystem<PlayersSystem>().GetPartnersId(playerId);
    next.Add(world.GetSystem<StartTurnAsAPartnerSystem>().CreateNewStartTurnAsAPartnerExpected(
        playerId, choosePartnersPersonality(partner)));
  } else {
    next.Add(world.GetSystem<SelectCardFromHandSystem>().CreateSelectCardFromHandExpected(playerId,
                                                                                          PersonalityType::NoType));
    // Cards and forum tiles shift only when a turn of the Default type begins, so the bank isn't
    // shifted between the two halves of a team's turn.
    world.GetSystem<CardBankSystem>().ShiftCardsInBankIndexes(requester, true);
    if (rules.ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled &&
        rules.ruleVariantForumTabelum == RuleVariantForumTabelum::Enabled) {
      world.GetSystem<ForumTilesSystem>().ShiftForumTilesIndexes(requester, true);
    }
  }
  // Added last, after the choices of the turn. Without it, no action would be there to pass the
  // turn on.
  next.Add(CreateNewConfirmEndTurnExpected(playerId));
}

/// The personality for the second half of a team's turn. If the played card has two personalities, it is the one that
/// wasn't used yet. `partnerId` is the player who has just played the card.
PersonalityType ConfirmEndTurnSystem::choosePartnersPersonality(int32_t partnerId) const {
  auto& world = GetWorld();
  const auto& personalities = world.GetSystem<PersonalitiesSystem>();
  const Entity card = world.GetSystem<DiscardedCardsSystem>().GetPlayerLastDiscardedCard(partnerId);
  if (!world.Has<Personality>(card)) return PersonalityType::Tribune;
  const PersonalityType lastSelected = personalities.GetLastSelectedPersonality();
  const auto onCard = personalities.GetPersonalities(card);
  // A card with a single personality gives the partner that same one, even if it was used already.
  PersonalityType chosen = onCard.empty() ? PersonalityType::NoType : onCard.front();
  if (onCard.size() > 1) {
    // For a card with Tribune and Diplomat, of which Tribune was selected last, this finds
    // Diplomat, and the search goes on with the copied card below. NoType remains if no entry
    // differs from the last selection.
    const auto other = std::ranges::find_if(onCard, [&](PersonalityType p) { return p != lastSelected; });
    chosen = other == onCard.end() ? PersonalityType::NoType : *other;
  }
  if (chosen != PersonalityType::Diplomat) return chosen;

  // The player has copied another card with his Diplomat. The partner gets the unused personality of the copied card.
  const Entity copying =
      world.GetSystem<TimelineSystem>().GetLastDoneActionWithBufferedComponent<SelectCardFromListE>(partnerId);
  // If no card was chosen from the list, or the copied card has fewer than two personalities,
  // there is no unused one, and the partner repeats the last selection.
  if (!world.Has<SelectCardFromListA>(copying)) return lastSelected;
  const auto copied = personalities.GetPersonalities(world.Get<SelectCardFromListA>(copying).SelectedCard);
  if (copied.size() < 2) return lastSelected;
  return copied[0] == lastSelected ? copied[1] : copied[0];
}

}  // namespace game
