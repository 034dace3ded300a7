/*
 * Keeps both lists as buffers on two entities of the world and moves actions through them. An
 * action enters the expected list through ModifyExpected and gets the CurrentActionTag when it is
 * to be answered. Once it also has the DoneActionTag, MoveCurrentActionToDone archives it and
 * marks its successors. The records written on the way let UndoResult reverse single steps,
 * provided that the newest is undone first. Counts that must outlast deleted actions come from
 * TimelineTruncateSystem.
 */
#include "game/rules/timeline/TimelineSystem.h"

#include <algorithm>

#include "game/foundation/DebugLogger_core.h"
#include "game/rules/model/AddAndRemoveComponentsSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/Results.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/SwitchParallelTurnsSystem.h"
#include "game/rules/timeline/TimelineTruncateSystem.h"

namespace game {

void TimelineSystem::OnCreate() {
  auto& world = GetWorld();
  componentsSystem = &world.GetSystem<AddAndRemoveComponentsSystem>();
  gameDataSystem = &world.GetSystem<GameDataSystem>();
  parallelTurnsSystem = &world.GetSystem<SwitchParallelTurnsSystem>();
  timelineTruncateSystem = &world.GetSystem<TimelineTruncateSystem>();
  doneEntity = findOrCreateList(TimelineListType::Done);
  expectedEntity = findOrCreateList(TimelineListType::Expected);
}

// Looks for an existing list first, so a world that already holds its lists keeps them and gets no
// second, empty one.
Entity TimelineSystem::findOrCreateList(TimelineListType type) {
  auto& world = GetWorld();
  for (const Entity entity : world.Entities(engine::With<TimelineList, TimelineListElement>())) {
    if (world.Get<TimelineList>(entity).TimelineListType == type) return entity;
  }
  const Entity created = world.Create<TimelineListElement, TimelineList>();
  world.Set(created, TimelineList{type});
  return created;
}

bool TimelineSystem::ModifyExpected(Entity requester, Entity entityToInsert, TimelineModificationType type,
                                    int32_t actionId, bool addResult) {
  const auto actions = expected();
  const bool inserts = type == TimelineModificationType::Insert;
  if (inserts && !entityToInsert) return true;
  if (inserts && actionId == -1) actionId = actions.Length();
  // Insert may also use the index just behind the last action, the others may not. With three
  // expected actions, Insert accepts 0 to 3, Remove and Archive accept 0 to 2, and nothing at all
  // if the list is empty.
  if (actionId < 0 || actionId > actions.Length() - (inserts ? 0 : 1)) {
    DebugLogger_core::LogError("ModifyExpected knows no action with this actionId");
    return false;
  }

  if (inserts) {
    actions.Insert(actionId, {entityToInsert});
    if (addResult) componentsSystem->AddResult(requester, ActionInsertedResult{entityToInsert});
    return true;
  }
  const Entity action = actions[actionId].Entity;
  actions.RemoveAt(actionId);
  if (type == TimelineModificationType::Remove) {
    if (addResult) componentsSystem->AddResult(requester, ActionRemovedResult{actionId, action});
    return true;
  }
  // Has to come before the action is added. The first call sets the done count to the length of
  // the list, so an action that was already in it would be counted there and again by
  // IncreaseDoneCount.
  timelineTruncateSystem->TruncateTimelineIfNeeded();
  GetDoneBuffer().Add({action});
  timelineTruncateSystem->IncreaseDoneCount();
  if (addResult) componentsSystem->AddResult(requester, ActionArchivedResult{actionId});
  return true;
}

bool TimelineSystem::RemoveSpecificExpected(Entity action) {
  const auto actions = expected();
  for (int32_t i = actions.Length() - 1; i >= 0; --i) {
    if (actions[i].Entity != action) continue;
    actions.RemoveAt(i);
    return true;
  }
  return false;
}

ActionStatus TimelineSystem::MoveCurrentActionToDone() {
  Entity lastArchived;
  for (const Entity action : GetWorld().Entities(engine::With<CurrentActionTag, DoneActionTag>())) {
    const int32_t index = GetExpectedIndex(action);
    if (index < 0) continue;
    // The action is its own requester, so the records of its archiving and of the lost tag are
    // attached to the action itself.
    ModifyExpected(action, action, TimelineModificationType::Archive, index, true);
    componentsSystem->RemoveComponent<CurrentActionTag>(action, action, true);
    lastArchived = action;
  }
  if (!lastArchived) return ActionStatus::ThereIsNoCurrentDoneAction;
  // Running out of expected actions is an error unless the game has ended.
  if (expected().Empty()) return gameDataSystem->IsGameEnded() ? ActionStatus::OK : ActionStatus::ExpectedListIsEmpty;
  markNextActions(lastArchived);
  return ActionStatus::OK;
}

// In a series turn only the first expected action becomes current, so the list must not be empty
// here. In a parallel turn, with the expected players 0, 0, 1 and then the end flag, the first and
// third actions become current. The second waits until player 0 has finished his first.
void TimelineSystem::markNextActions(Entity requester) {
  const auto makeCurrent = [&](Entity action) {
    componentsSystem->AddComponent<CurrentActionTag>(requester, action, true);
  };
  if (!gameDataSystem->IsInParallelTurn()) {
    makeCurrent(GetFirstExpected());
    return;
  }
  std::vector<int32_t> served;
  for (const Entity action : GetExpectedList()) {
    if (parallelTurnsSystem->IsExpectedAnEndParallelTurnFlag(action)) {
      // The end flag becomes current only when no player has a current action left. Until then it
      // just bounds the search, so nothing behind it starts early.
      if (GetCurrentActionsCount() == 0) makeCurrent(action);
      return;
    }
    const int32_t player = GetWorld().Get<PlayerID>(action).Value;
    if (std::ranges::find(served, player) != served.end()) continue;
    makeCurrent(action);
    served.push_back(player);
  }
}

void TimelineSystem::UndoResult(Entity entity) {
  auto& world = GetWorld();
  const auto putBack = [&](int32_t actionId, Entity action) {
    // The list may be shorter than it was when the record was written. Index 4 in a list of two
    // actions becomes 2, the end.
    expected().Insert(std::clamp(actionId, 0, expected().Length()), {action});
  };
  if (world.Has<ActionInsertedResult>(entity)) {
    const Entity inserted = world.Get<ActionInsertedResult>(entity).ActionEntityInserted;
    if (const int32_t index = GetExpectedIndex(inserted); index >= 0) expected().RemoveAt(index);
    // The entity is destroyed even if it is no longer in the expected list, so nothing may refer
    // to it after the undo.
    world.Destroy(inserted);
  } else if (world.Has<ActionArchivedResult>(entity)) {
    // As in ModifyExpected, the first count must see the list before it changes, or the removed
    // action would be subtracted twice. The record holds only the index; the action is taken to be
    // the newest done one, hence the need to undo in reverse order.
    timelineTruncateSystem->TruncateTimelineIfNeeded();
    const auto done = GetDoneBuffer();
    if (done.Empty()) return;
    const Entity newest = done[done.Length() - 1].Entity;
    done.RemoveAt(done.Length() - 1);
    timelineTruncateSystem->DecreaseDoneCount();
    putBack(world.Get<ActionArchivedResult>(entity).ActionId, newest);
  } else if (world.Has<ActionRemovedResult>(entity)) {
    const auto removed = world.Get<ActionRemovedResult>(entity);
    putBack(removed.ActionId, removed.ActionEntity);
  }
}

// Steps back over automatic actions to the first one that the player chose himself. The automatic
// ones are checked too, so a CantUndoTag on one of them or another owner also prevents the undo.
// False if the list ends before such an action is found.
bool TimelineSystem::CanUndo(int32_t playerId) const {
  auto& world = GetWorld();
  for (const Entity action : newestFirst()) {
    if (!world.Exists(action) || !belongsTo(action, playerId) || world.Has<CantUndoTag>(action)) return false;
    if (!world.Has<AutomaticActionTag>(action)) return true;
  }
  return false;
}

// Returns -1 if the action isn't in the list. FollowUps adds 1 to this, so the follow-ups of a
// requester that is no longer expected go to the front.
int32_t TimelineSystem::GetExpectedIndex(Entity entity) const {
  const auto actions = expected();
  const auto found = std::ranges::find(actions, entity, &TimelineListElement::Entity);
  return found == actions.end() ? -1 : static_cast<int32_t>(found - actions.begin());
}

Entity TimelineSystem::GetFirstExpected() const {
  return expected().Empty() ? Entity{} : expected()[0].Entity;
}

Entity TimelineSystem::GetNextExpected() const {
  return expected().Length() < 2 ? Entity{} : expected()[1].Entity;
}

Entity TimelineSystem::GetLastDoneAction(int32_t playerId) const {
  for (const Entity action : newestFirst()) {
    if (belongsTo(action, playerId)) return action;
  }
  return {};
}

std::vector<Entity> TimelineSystem::GetAllDoneEntitiesUntilStartOfTurn() const {
  auto actions = GetAllDoneEntitiesOfTurn();
  const auto isCardChoice = [&](Entity action) { return GetWorld().Has<SelectCardFromHandA>(action); };
  // The list is newest first, so this cuts off the latest card choice and everything older.
  // Without a choice, find_if returns the end and nothing is erased.
  actions.erase(std::ranges::find_if(actions, isCardChoice), actions.end());
  return actions;
}

// Collects back to the ConfirmEndTurnA that closed the previous turn, which is left out. Without a
// partner (-1) this is the newest one, whoever did it. With partners 0 and 2, a confirmation by
// either is passed over and included, and the search stops at that of player 1 or 3.
std::vector<Entity> TimelineSystem::GetAllDoneEntitiesOfTurn() const {
  const int32_t player = GetWorld().GetSystem<CurrentActionSystem>().GetCurrentPlayerId();
  const int32_t partner = GetWorld().GetSystem<PlayersSystem>().GetPartnersId(player);
  const auto endedInThisTurn = [&](Entity action) {
    return partner != -1 && (belongsTo(action, player) || belongsTo(action, partner));
  };
  std::vector<Entity> actions;
  for (const Entity action : newestFirst()) {
    if (GetWorld().Has<ConfirmEndTurnA>(action) && !endedInThisTurn(action)) break;
    actions.push_back(action);
  }
  return actions;
}

int32_t TimelineSystem::GetDoneCount() const {
  return timelineTruncateSystem->GetDoneCount();
}
int32_t TimelineSystem::GetRoundNumber() const {
  return timelineTruncateSystem->GetRoundNumber();
}
int32_t TimelineSystem::GetPlayerTurnNumber(int32_t playerId) const {
  return timelineTruncateSystem->GetPlayerTurnNumber(playerId);
}
int32_t TimelineSystem::GetTotalTurnsCount() const {
  return timelineTruncateSystem->GetTotalTurnsCount();
}

}  // namespace game
