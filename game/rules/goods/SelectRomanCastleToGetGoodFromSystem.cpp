/*
 * Lets a player take the good of a Roman castle on his own initiative. The trigger methods decide
 * whether an unasked answer is allowed and build the expected action for it, with the legal
 * castles as its list. Judge then checks the answer against that list, and apply queues a gain and
 * empties the castle. An emptied castle is no longer legal, until revert fills it again.
 */
#include "game/rules/goods/SelectRomanCastleToGetGoodFromSystem.h"

#include <algorithm>

#include "game/rules/board/LinesSystem.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/goods/GainGoodSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

std::vector<Entity> SelectRomanCastleToGetGoodFromSystem::GetLegalRomanCastlesToGetGoodFrom(int32_t playerId) const {
  auto& world = GetWorld();
  const auto& lines = world.GetSystem<LinesSystem>();
  std::vector<Entity> castles;
  for (const Entity line : lines.GetLinesWithColonistsOfPlayer(playerId)) {
    for (const Entity city : lines.GetEnds(line)) {
      // The ends of a line are cities of all kinds, so those without a castle are passed over
      // before the component is read. A castle with quantity 0 has already been emptied.
      if (!world.Has<RomanCastleComponent>(city)) continue;
      if (world.Get<RomanCastleComponent>(city).GoodTypeToGet.Quantity > 0) castles.push_back(city);
    }
  }
  return castles;
}

// Needs the Tribune as this turn's personality and no castle action already done. The search for
// done actions is bounded by SelectCardFromHandA, so castles taken in earlier turns don't count.
bool SelectRomanCastleToGetGoodFromSystem::hasRightToCastle(int32_t playerId) const {
  auto& world = GetWorld();
  return world.GetSystem<PersonalitiesSystem>().GetPersonalitySelectedThisTurn(playerId) == PersonalityType::Tribune &&
         world.GetSystem<TimelineSystem>()
             .GetAllDoneEntitiesOfTypeTillAnotherAction<SelectRomanCastleToGetGoodFromA, SelectCardFromHandA>(playerId)
             .empty();
}

bool SelectRomanCastleToGetGoodFromSystem::CanSelectRomanCastleActionBeDoneNow(int32_t playerId) const {
  const auto& storehouses = GetWorld().GetSystem<StorehouseSystem>();
  // Storage space matters for making the offer, but CanTriggerExpectedForAnAction doesn't ask for
  // it.
  return hasRightToCastle(playerId) && !GetLegalRomanCastlesToGetGoodFrom(playerId).empty() &&
         storehouses.GetStorageSpaceLeft(storehouses.GetStorehouseEntityWithPlayerID(playerId)) > 0;
}

bool SelectRomanCastleToGetGoodFromSystem::CanTriggerExpectedForAnAction(const engine::Record& action,
                                                                         int32_t playerId) {
  if (!action.Is<SelectRomanCastleToGetGoodFromA>()) return false;
  // A player without a current action can't act, and a new action must not change that.
  if (!GetWorld().GetSystem<CurrentActionSystem>().CanPlayerDoAnyActionNow(playerId)) return false;
  if (!hasRightToCastle(playerId)) return false;
  const Entity castle = action.As<SelectRomanCastleToGetGoodFromA>().SelectedRomanCastle;
  const auto legal = GetLegalRomanCastlesToGetGoodFrom(playerId);
  // The null entity is let through because it stands for declining, which must be possible
  // whatever castles are legal.
  return !castle || std::ranges::find(legal, castle) != legal.end();
}

// The legal castles are stored in the action at this moment. Judge searches this list and doesn't
// look at the board again.
Entity SelectRomanCastleToGetGoodFromSystem::CreateExpectedForAnAction(const engine::Record&, int32_t playerId) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected<SelectRomanCastleToGetGoodFromE>(
      playerId, ActionSkippability::CanBeSkipped, GetLegalRomanCastlesToGetGoodFrom(playerId));
}

ActionStatus SelectRomanCastleToGetGoodFromSystem::judge(Entity action) {
  const auto offered = GetWorld().GetBuffer<SelectRomanCastleToGetGoodFromE>(action);
  const Entity castle = GetWorld().Get<SelectRomanCastleToGetGoodFromA>(action).SelectedRomanCastle;
  return std::ranges::find(offered, castle, &SelectRomanCastleToGetGoodFromE::RomanCastle) != offered.end()
             ? ActionStatus::OK
             : ActionStatus::CityNotInRange;
}

// Returns a reference into the castle's component, so that apply and revert can write the quantity
// directly. Use it at once and don't keep it.
int32_t& SelectRomanCastleToGetGoodFromSystem::quantityIn(Entity action) {
  const Entity castle = GetWorld().Get<SelectRomanCastleToGetGoodFromA>(action).SelectedRomanCastle;
  return GetWorld().Edit<RomanCastleComponent>(castle).GoodTypeToGet.Quantity;
}

void SelectRomanCastleToGetGoodFromSystem::apply(Entity action) {
  auto& world = GetWorld();
  const Entity castle = world.Get<SelectRomanCastleToGetGoodFromA>(action).SelectedRomanCastle;
  // The gain has to be created before the castle is emptied, since it takes type and quantity from
  // the castle. In the other order it would be a gain of 0 goods.
  world.GetSystem<TimelineSystem>().After(action).Add(world.GetSystem<GainGoodSystem>().CreateGainGoodExpected(
      world.Get<PlayerID>(action).Value, world.Get<RomanCastleComponent>(castle).GoodTypeToGet,
      PersonalityType::NoType));
  quantityIn(action) = 0;
}

void SelectRomanCastleToGetGoodFromSystem::revert(Entity action) {
  // Puts back a fixed 1 and not a remembered number, which relies on a castle holding a single
  // good before it is taken. The type was never changed, so it needs no restoring.
  quantityIn(action) = 1;
}

}  // namespace game
