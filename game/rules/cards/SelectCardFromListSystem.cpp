/*
 * Turns the pick of one offered card into a choice between that card's personalities. The creator
 * stores the offered cards and the type of the requesting action on the expected entity; judge
 * later checks the pick against that offer, and apply reads the type to decide on side effects. A
 * card copied from another player is noted on the player's entity, and a card chosen for a play
 * from the hand is marked as discarded. UndoResult puts the previous note back from the result
 * that apply left on the action.
 */
#include "game/rules/cards/SelectCardFromListSystem.h"

#include <algorithm>

#include "game/rules/cards/DiscardedCardsSystem.h"
#include "game/rules/cards/SelectPersonalitySystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/Results.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

namespace {

bool isCopied(const engine::World& world, Entity action) {
  return world.Get<OtherActionSource>(action).ActionType == engine::ComponentTypes::Of<PlayOtherPlayerDiscardedCardE>();
}

}  // namespace

Entity SelectCardFromListSystem::CreateSelectCardFromListExpected(int32_t playerId,
                                                                  const std::vector<Entity>& cardsToSelectFrom,
                                                                  engine::ComponentType source) {
  auto& world = GetWorld();
  const Entity expected = world.GetSystem<CurrentActionSystem>().CreateExpected<SelectCardFromListE>(
      playerId, ActionSkippability::CantBeSkipped, cardsToSelectFrom);
  // apply reads this component without checking that it exists, so it has to be set here for the
  // choice to be playable.
  world.Put(expected, OtherActionSource{source});
  return expected;
}

ActionStatus SelectCardFromListSystem::judge(Entity action) {
  auto& world = GetWorld();
  const auto offered = world.GetBuffer<SelectCardFromListE>(action);
  const Entity selected = world.Get<SelectCardFromListA>(action).SelectedCard;
  // The search compares the Card member of the offer's entries. With an empty offer, it finds
  // nothing and any pick gives InvalidCard.
  const bool isOffered = std::ranges::find(offered, selected, &SelectCardFromListE::Card) != offered.end();
  return isOffered ? ActionStatus::OK : ActionStatus::InvalidCard;
}

void SelectCardFromListSystem::apply(Entity action) {
  auto& world = GetWorld();
  const Entity card = world.Get<SelectCardFromListA>(action).SelectedCard;
  if (isCopied(world, action)) noteCopiedCard(action, card);

  world.GetSystem<TimelineSystem>().After(action).Add(
      world.GetSystem<SelectPersonalitySystem>().CreateSelectPersonalityExpected(world.Get<PlayerID>(action).Value,
                                                                                 card));
  // A copied card has a different source type, so it gets no discard mark here.
  if (world.Get<OtherActionSource>(action).ActionType == engine::ComponentTypes::Of<SelectCardFromHandE>()) {
    world.GetSystem<DiscardedCardsSystem>().MarkCardAsDiscarded(action, card, true);
  }
}

/// Records the card that the player has copied. In team play, his partner can't copy it in the same round.
void SelectCardFromListSystem::noteCopiedCard(Entity action, Entity card) {
  auto& world = GetWorld();
  const int32_t player = world.Get<PlayerID>(action).Value;
  const Entity playerEntity = world.GetSystem<PlayersSystem>().GetPlayerEntityWithID(player);
  const bool copiedBefore = world.Has<LastCopiedCardByDyplomat>(playerEntity);
  const auto previous = copiedBefore ? world.Get<LastCopiedCardByDyplomat>(playerEntity) : LastCopiedCardByDyplomat{};
  // The result holds the state from before the copy, so it has to be written before the Put below.
  // If the player copied card A in round 2 and now copies B in round 3, the result keeps round 2,
  // A and RemoveComponent false. On a first copy, the old values are defaults and RemoveComponent
  // is true.
  world.GetSystem<AddAndRemoveComponentsSystem>().AddResult(
      action, LastCopiedCardByDyplomatChanged{player, previous.TurnNumber, previous.CopiedCard, !copiedBefore});
  world.Put(playerEntity, LastCopiedCardByDyplomat{world.GetSystem<TimelineSystem>().GetRoundNumber(), card});
}

void SelectCardFromListSystem::UndoResult(Entity entity) {
  auto& world = GetWorld();
  if (!world.Has<LastCopiedCardByDyplomatChanged>(entity)) return;
  const auto change = world.Get<LastCopiedCardByDyplomatChanged>(entity);
  const Entity player = world.GetSystem<PlayersSystem>().GetPlayerEntityWithID(change.PlayerId);
  // After a first copy there was no component to go back to. Writing the default values instead
  // would leave the player with a copy he didn't make.
  if (change.RemoveComponent) {
    world.Remove<LastCopiedCardByDyplomat>(player);
  } else {
    world.Set(player, LastCopiedCardByDyplomat{change.TurnNumber, change.SelectedCard});
  }
}

}  // namespace game
