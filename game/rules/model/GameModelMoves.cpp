#include <fmt/format.h>

#include <algorithm>
#include <ranges>

#include "game/foundation/DebugLogger_core.h"
#include "game/rules/board/BuildHousesSystem.h"
#include "game/rules/model/AddAndRemoveComponentsSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/ComponentTypes.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/GameModel.h"
#include "game/rules/model/Interfaces.h"
#include "game/rules/model/RuleSystems.h"
#include "game/rules/model/SavedWorld.h"
#include "game/rules/timeline/SecretTagsSystem.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/rules/timeline/TimelineTruncateSystem.h"

namespace game {

namespace {

/// The greatest accepted number of records in an answer. Real answers are shorter, and longer ones would only cost time
/// and space in saved games.
constexpr size_t LongestAnswer = 100;

size_t lengthOf(const ActionInfo& action) {
  size_t length = 0;
  action.ForEachAnswer([&](const engine::Record&) { ++length; });
  return length + action.BufferElementDataList.size();
}

/// Resets the answer of a skipped action to default values. The rules haven't checked the player's values, but might
/// use them later. Only answers that are single records need this: buffers are never added to a skipped action.
void clearAnswer(engine::World& world, Entity actionEntity) {
  for (const engine::ComponentType type : world.ComponentsOf(actionEntity)) {
    if (!IsComponentAnswer(type)) continue;
    world.Remove(actionEntity, type);
    world.Add(actionEntity, type);
  }
}

}  // namespace

ActionStatus GameModel::MakeMove(const ActionInfo& actionInfo) {
  if (lengthOf(actionInfo) > LongestAnswer) return ActionStatus::UnkownError;
  const engine::Record first =
      actionInfo.ComponentDataList.empty() ? engine::Record{} : actionInfo.ComponentDataList.front();
  return makeMove(first, actionInfo.PlayerID, {actionInfo.Skipped, actionInfo.AutomaticAction, actionInfo.CantUndo},
                  [&](Entity actionEntity) { return addComponentsToAction(actionInfo, actionEntity); });
}

ActionStatus GameModel::MakeMove(const TypedAnswer& answer, int32_t playerId, const AnswerMarks& marks) {
  return makeMove(answer.Component, playerId, marks, [&](Entity actionEntity) {
    if (answer.Component.Type()) {
      componentSystem->AddComponent(answer.Component.Type(), actionEntity, actionEntity, true);
      world->PutRecord(actionEntity, answer.Component);
    }
    if (answer.BufferType && !marks.Skipped) {
      componentSystem->AddComponent(answer.BufferType, actionEntity, actionEntity, true);
      world->AppendBufferRecords(actionEntity, answer.Elements);
    }
    return ActionStatus::OK;
  });
}

/// Makes a move: finds the action that it answers, adds the answer to it with `attach`, and lets the rules check and
/// apply it. If anything fails, all changes are undone.
template <typename Attach>
ActionStatus GameModel::makeMove(const engine::Record& firstAnswer, int32_t playerId, const AnswerMarks& marks,
                                 Attach attach) {
  Entity actionEntity;
  ActionStatus status = ActionStatus::UnkownError;
  try {
    const Entity triggered = triggerNewExpectedIfNeeded(firstAnswer, playerId);
    status = canPlayerDoAnyActionOrSkipActionNow(playerId, marks.Skipped);
    if (status != ActionStatus::OK) {
      if (triggered) undo(triggered);
      return status;
    }
    actionEntity = triggered ? triggered : currentActionSystem->GetCurrentExpected(playerId);
    status = attach(actionEntity);
    if (status == ActionStatus::OK && holdsForeignAnswer(actionEntity)) status = ActionStatus::UnkownError;
    if (status == ActionStatus::OK) status = proceedMakeMoveOrSkip(marks, actionEntity);
  } catch (const std::exception& failure) {
    DebugLogger_core::LogError(fmt::format("A move failed and is taken back: {}", failure.what()));
    status = ActionStatus::UnkownError;
  }
  if (status != ActionStatus::OK) undo(actionEntity);
  cacheFrequentlyUsedVariables();
  return status;
}

/// Creates the action for an answer that a player gives without being asked, and makes it current before the player's
/// present action. Returns null for all other answers.
Entity GameModel::triggerNewExpectedIfNeeded(const engine::Record& action, int32_t playerId) {
  if (!action.Type()) return {};
  const auto system = std::ranges::find_if(
      systems->Triggers, [&](auto* candidate) { return candidate->CanTriggerExpectedForAnAction(action, playerId); });
  if (system == systems->Triggers.end()) return {};

  const Entity expected = (*system)->CreateExpectedForAnAction(action, playerId);
  const Entity current = currentActionSystem->GetCurrentExpected(playerId);
  timelineSystem->ModifyExpected(expected, expected, TimelineModificationType::Insert,
                                 timelineSystem->GetExpectedIndex(current), true);
  componentSystem->AddComponent<CurrentActionTag>(expected, expected, true);
  componentSystem->RemoveComponent<CurrentActionTag>(expected, current, true);
  return expected;
}

ActionStatus GameModel::canPlayerDoAnyActionOrSkipActionNow(int32_t playerId, bool actionSkipped) const {
  if (!currentActionSystem->CanPlayerDoAnyActionNow(playerId)) return ActionStatus::ThisPlayerCantDoMoveNow;
  if (actionSkipped && !CanCurrentExpectedBeSkipped(playerId)) return ActionStatus::ThisActionCantBeSkipped;
  return ActionStatus::OK;
}

ActionStatus GameModel::addComponentsToAction(const ActionInfo& actionInfo, Entity actionEntity) {
  for (const engine::Record& answer : actionInfo.ComponentDataList) {
    if (!answer.Type()) return ActionStatus::NullParam;
    if (!IsComponentAnswer(answer.Type())) return ActionStatus::IActionDataNotImplemented;
    componentSystem->AddComponentAndSetData(answer, actionEntity, actionEntity, true);
  }
  for (const auto& elements : actionInfo.BufferElementDataList) {
    if (actionInfo.Skipped) break;
    if (elements.empty() || !elements.front().Type()) return ActionStatus::NullParam;
    const auto type = elements.front().Type();
    const bool isOneKind = std::ranges::all_of(elements, [&](const auto& element) { return element.Type() == type; });
    if (!IsBufferAnswer(type) || !isOneKind) return ActionStatus::IBufferElementDataNotImplemented;
    componentSystem->AddComponentAndSetData(elements, actionEntity, actionEntity, true);
  }
  return ActionStatus::OK;
}

/// Whether the action holds answers that don't belong to it. The rules check only answers that belong to the action,
/// but might use the others later.
bool GameModel::holdsForeignAnswer(Entity actionEntity) const {
  const auto own = GetMoveInfoFromMoveEntity(actionEntity);
  const size_t ownCount = own ? own->ComponentDataList.size() + own->BufferElementDataList.size() : 0;
  const auto types = world->ComponentsOf(actionEntity);
  return std::ranges::count_if(types, [](engine::ComponentType type) {
           return IsComponentAnswer(type) || IsBufferAnswer(type);
         }) > static_cast<ptrdiff_t>(ownCount);
}

ActionStatus GameModel::proceedMakeMoveOrSkip(const AnswerMarks& marks, Entity actionEntity) {
  const auto mark = [&]<typename Tag>() { componentSystem->AddComponent<Tag>(actionEntity, actionEntity, true); };
  if (marks.Automatic) mark.operator()<AutomaticActionTag>();
  if (marks.CantUndo) mark.operator()<CantUndoTag>();
  if (marks.Skipped) {
    clearAnswer(*world, actionEntity);
    world->Set(actionEntity, LegalCheck{ActionStatus::OK});
    mark.operator()<DoneActionTag>();
    mark.operator()<ActionSkippedTag>();
  } else {
    for (auto* system : systems->Actions) system->LegalCheck();
    for (auto* system : systems->Actions) system->MakeMove();
  }
  if (const ActionStatus verdict = getActionStatus(actionEntity); verdict != ActionStatus::OK) return verdict;
  // A game with impossible values could be saved, but not loaded again.
  if (!HasKnownValues(*world, actionEntity)) return ActionStatus::UnkownError;

  for (auto* system : systems->AfterAction) system->AfterActionUpdate(actionEntity);
  if (const ActionStatus moved = timelineSystem->MoveCurrentActionToDone(); moved != ActionStatus::OK) return moved;
  for (auto* system : systems->AfterCurrentActionChanged) system->AfterCurrentActionChanged(actionEntity);
  timelineTruncateSystem->DestroyOldSavedTurnIfNeeded(actionEntity);
  return ActionStatus::OK;
}

bool GameModel::Undo(int32_t playerId) {
  return undoLastDone(playerId, false);
}

bool GameModel::Revert(int32_t playerId) {
  return undoLastDone(playerId, true);
}

/// Undoes the player's last action, if no other player has acted since. `forceUndo` ignores whether the action is
/// final. Returns whether it was undone.
bool GameModel::undoLastDone(int32_t playerId, bool forceUndo) {
  const Entity action = GetLastDoneMoveEntity(playerId);
  if (!world->Has<LegalCheck>(action) || action != GetLastDoneMoveEntity(-1)) return false;
  if (!forceUndo && !CanUndo(action)) return false;
  undo(action);
  cacheFrequentlyUsedVariables();
  // In a damaged saved game, the action may lack the undo record that takes it out of the done list.
  return action != GetLastDoneMoveEntity(-1);
}

void GameModel::undo(Entity actionToUndo) {
  if (!world->Has<LegalCheck>(actionToUndo)) return;
  if (getActionStatus(actionToUndo) == ActionStatus::OK && !world->Has<ActionSkippedTag>(actionToUndo)) {
    for (auto* system : systems->Actions) system->Undo(actionToUndo);
  }
  for (const ResultEntityID result : std::views::reverse(GetBetterList<ResultEntityID>(actionToUndo))) {
    for (auto* system : systems->UndoResults) system->UndoResult(result.Entity);
    world->Destroy(result.Entity);
  }
  GetSystem<BuildHousesSystem>().OfferCitiesInReach();
  // If the action was created by triggerNewExpectedIfNeeded, the undo has destroyed it.
  if (!world->Exists(actionToUndo)) return;
  world->GetBuffer<ResultEntityID>(actionToUndo).Clear();
  world->Set(actionToUndo, LegalCheck{ActionStatus::UnkownError});
}

bool GameModel::RevertToPlayersLastTurn(int32_t playerId, std::vector<ActionInfo>& undoneMoves) {
  const auto choosesForumTile = [](const ActionInfo& action) {
    return std::ranges::any_of(action.ComponentDataList, [](const engine::Record& answer) {
      return answer.Is<SelectForumTileTypeFromListA>() || answer.Is<SelectForumTileFromListA>();
    });
  };

  undoneMoves.clear();
  bool passedAnotherPlayer = false;
  while (const auto action = GetMoveInfoFromMoveEntity(GetLastDoneMoveEntity(-1))) {
    if (action->PlayerID != playerId) {
      passedAnotherPlayer |= action->PlayerID != LogicConsts::ControllerActionPlayerID;
    } else if (passedAnotherPlayer && (!gameDataSystem->IsInParallelTurn() || choosesForumTile(*action))) {
      return true;
    }
    if (!Revert(-1)) return false;
    undoneMoves.insert(undoneMoves.begin(), *action);
  }
  return true;
}

void GameModel::RevealSecretCardsAndMarkLastPotentiallyCantUndoActionAsCantUndo() {
  GetSystem<SecretTagsSystem>().RevealSecretEntitiesAndMarkLastPotentiallyCantUndoActionAsCantUndo();
}

}  // namespace game
