/*
 * Changes the type of a player during a game and can take the change back. judge lets an action
 * through only if the player exists, the target is a listed type and the type would really change.
 * apply then keeps the old type in a result of the action, from which UndoResult restores it.
 */
#include "game/rules/timeline/ChangePlayerTypeSystem.h"

#include <algorithm>
#include <iterator>

#include "game/foundation/Enums.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/Results.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game {
namespace {

// The types that a player can be changed to; judge answers InvalidActionType for any other value.
constexpr PlayerType Types[] = {PlayerType::Human, PlayerType::AIEasy, PlayerType::AIMedium, PlayerType::AIHard,
                                PlayerType::AITest};

}  // namespace

bool ChangePlayerTypeSystem::CanTriggerExpectedForAnAction(const engine::Record& action, int32_t) {
  return action.Is<ChangePlayerTypeA>();
}

Entity ChangePlayerTypeSystem::CreateExpectedForAnAction(const engine::Record&, int32_t) {
  return GetWorld().GetSystem<CurrentActionSystem>().CreateExpected(
      LogicConsts::ControllerActionPlayerID, ActionSkippability::CantBeSkipped, ChangePlayerTypeE{});
}

ActionStatus ChangePlayerTypeSystem::judge(Entity action) {
  const auto [player, target] = GetWorld().Get<ChangePlayerTypeA>(action);
  const auto& players = GetWorld().GetSystem<PlayersSystem>();
  // This check comes first, since the last line reads the type of this player.
  if (!players.GetPlayerEntityWithID(player)) return ActionStatus::InvalidPlayerID;
  if (std::ranges::find(Types, target) == std::end(Types)) return ActionStatus::InvalidActionType;
  return players.GetPlayerType(player) == target ? ActionStatus::PlayerAlreadyIsGivenType : ActionStatus::OK;
}

void ChangePlayerTypeSystem::apply(Entity action) {
  auto& world = GetWorld();
  const auto [player, target] = world.Get<ChangePlayerTypeA>(action);
  // `type` refers to the component itself, so the result must be added before the assignment. In
  // the other order it would hold the new type, and undo would change nothing.
  auto& type = world.Edit<PlayerTypeComponent>(world.GetSystem<PlayersSystem>().GetPlayerEntityWithID(player)).Value;
  world.GetSystem<AddAndRemoveComponentsSystem>().AddResult(action, PlayerTypeChangedResult{player, type});
  type = target;
}

void ChangePlayerTypeSystem::UndoResult(Entity entity) {
  auto& world = GetWorld();
  if (!world.Has<PlayerTypeChangedResult>(entity)) return;
  const auto [player, previous] = world.Get<PlayerTypeChangedResult>(entity);
  world.Set(world.GetSystem<PlayersSystem>().GetPlayerEntityWithID(player), PlayerTypeComponent{previous});
}

}  // namespace game
