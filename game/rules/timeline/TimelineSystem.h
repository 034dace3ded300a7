#pragma once

#include <ranges>
#include <vector>

#include "engine/world/World.h"
#include "game/rules/model/Actions.h"
#include "game/rules/model/Interfaces.h"

namespace game {

class AddAndRemoveComponentsSystem;
class GameDataSystem;
class SwitchParallelTurnsSystem;
class TimelineTruncateSystem;

enum class TimelineModificationType { Insert, Remove, Archive };

/// The two lists of a game: the actions that the rules wait for, in the order in which they are to be played, and those
/// that were done, oldest first. The player id -1 stands for any player in every question.
class TimelineSystem : public engine::System, public IUndoResult {
  // It stands first because the functions below take its type from here.
  auto newestFirst() const {
    const auto done = GetDoneBuffer();
    return std::ranges::subrange(done.begin(), done.end()) | std::views::reverse |
           std::views::transform(&TimelineListElement::Entity);
  }

public:
  /// Edits the expected list. Insert puts an action before the one at that position, at the end for -1, and passes over
  /// a null one; the others take the action at that position, Archive to the done list. The requester gets the record.
  bool ModifyExpected(Entity requester, Entity entityToInsert, TimelineModificationType type, int32_t actionId,
                      bool addResult);
  /// Lays actions one behind the other right after the requester, each with a record. Null ones are passed over.
  class FollowUps {
  public:
    FollowUps(TimelineSystem& timeline, Entity requester)
        : timeline(timeline), requester(requester), position(timeline.GetExpectedIndex(requester) + 1) {}
    void Add(Entity expected) {
      if (expected) timeline.ModifyExpected(requester, expected, TimelineModificationType::Insert, position++, true);
    }

  private:
    TimelineSystem& timeline;
    Entity requester;
    int32_t position;
  };
  FollowUps After(Entity requester) { return FollowUps(*this, requester); }
  /// Removes the last place of an action from the expected list, without a record.
  bool RemoveSpecificExpected(Entity expected);
  /// Archives every current action that is done, and makes the next ones current: the front of the list, or in parallel
  /// turns the first action of each player.
  ActionStatus MoveCurrentActionToDone();
  void UndoResult(Entity entity) override;

  /// Whether the player may take back something he chose: above the newest barrier and above any other player's action.
  bool CanUndo(int32_t playerId) const;

  int32_t GetExpectedIndex(Entity entity) const;
  Entity GetFirstExpected() const;
  Entity GetNextExpected() const;
  int32_t GetExpectedCount() const { return expected().Length(); }
  std::vector<Entity> GetExpectedList() const { return entitiesOf(expected()); }

  /// Only what is left of it in long online games; GetDoneCount counts everything.
  std::vector<Entity> GetDoneList() const { return entitiesOf(GetDoneBuffer()); }
  engine::Buffer<const TimelineListElement> GetDoneBuffer() const {
    return GetWorld().GetBuffer<TimelineListElement>(doneEntity);
  }
  engine::Buffer<TimelineListElement> GetDoneBuffer() { return GetWorld().GetBuffer<TimelineListElement>(doneEntity); }
  Entity GetLastDoneAction(int32_t playerId) const;
  /// What this turn has brought so far, newest first. It began where the turn before it ended; partners share theirs.
  std::vector<Entity> GetAllDoneEntitiesUntilStartOfTurn() const;

  int32_t GetCurrentActionsCount() const { return GetWorld().Count(engine::With<CurrentActionTag>()); }
  int32_t GetDoneCount() const;
  int32_t GetRoundNumber() const;
  int32_t GetPlayerTurnNumber(int32_t playerId) const;
  int32_t GetTotalTurnsCount() const;

  // What a player has done since he last did something else: newest first, back to his newest action with one of the
  // Stops. T may be a component or a buffer.
  template <typename T, typename... Stops>
  std::vector<Entity> GetAllDoneEntitiesOfTypeTillAnotherAction(int32_t playerId) const {
    std::vector<Entity> found;
    for (const Entity action : newestFirst()) {
      if (!belongsTo(action, playerId)) continue;
      if ((GetWorld().template Has<Stops>(action) || ...)) break;
      if (GetWorld().template Has<T>(action)) found.push_back(action);
    }
    return found;
  }
  template <typename T, typename... Stops>
  std::vector<T> GetAllDoneActionsComponentsOfTypeTillAnotherAction(int32_t playerId) const {
    return valuesOf<T>(GetAllDoneEntitiesOfTypeTillAnotherAction<T, Stops...>(playerId));
  }
  template <typename T, typename... Stops>
  std::vector<std::vector<T>> GetAllDoneActionsBufferComponentsOfTypeTillAnotherAction(int32_t playerId) const {
    return buffersOf<T>(GetAllDoneEntitiesOfTypeTillAnotherAction<T, Stops...>(playerId));
  }

  /// The player's newest action with a T, or null.
  template <typename T>
  Entity GetLastDoneActionWithComponent(int32_t playerId) const {
    for (const Entity action : newestFirst()) {
      if (GetWorld().template Has<T>(action) && belongsTo(action, playerId)) return action;
    }
    return {};
  }
  /// The same, but only above the newest action with a Stop, which may be anybody's.
  template <typename T, typename Stop>
  Entity GetLastDoneActionWithComponentTillAnotherAction(int32_t playerId) const {
    for (const Entity action : newestFirst()) {
      if (GetWorld().template Has<Stop>(action)) break;
      if (GetWorld().template Has<T>(action) && belongsTo(action, playerId)) return action;
    }
    return {};
  }
  /// The player's newest action whose buffer of T holds something, or null.
  template <typename T>
  Entity GetLastDoneActionWithBufferedComponent(int32_t playerId) const {
    for (const Entity action : newestFirst()) {
      if (!GetWorld().template Has<T>(action) || !belongsTo(action, playerId)) continue;
      if (!GetWorld().template GetBuffer<T>(action).Empty()) return action;
    }
    return {};
  }
  /// What the player did since another one acted; nothing for -1.
  template <typename T>
  std::vector<T> GetAllDoneActionsOfTypeTillActionOfAnotherPlayer(int32_t playerId) const {
    std::vector<Entity> found;
    for (const Entity action : newestFirst()) {
      if (playerId == -1 || !belongsTo(action, playerId)) break;
      if (GetWorld().template Has<T>(action)) found.push_back(action);
    }
    return valuesOf<T>(found);
  }

  /// Oldest first.
  template <typename T>
  std::vector<T> GetDoneActionsOfType(int32_t playerId) const {
    return valuesOf<T>(filter<T>(GetDoneBuffer(), playerId));
  }
  template <typename T>
  int32_t GetDoneCountOfType(int32_t playerId) const {
    return static_cast<int32_t>(filter<T>(GetDoneBuffer(), playerId).size());
  }

  /// Front to back.
  template <typename T>
  std::vector<Entity> GetExpectedEntitiesOfType(int32_t playerId) const {
    return filter<T>(expected(), playerId);
  }
  template <typename T>
  std::vector<T> GetExpectedIComponentDataOfType(int32_t playerId) const {
    return valuesOf<T>(GetExpectedEntitiesOfType<T>(playerId));
  }
  template <typename T>
  std::vector<std::vector<T>> GetExpectedBufferElementsOfType(int32_t playerId) const {
    return buffersOf<T>(GetExpectedEntitiesOfType<T>(playerId));
  }

protected:
  void OnCreate() override;

private:
  Entity findOrCreateList(TimelineListType type);
  engine::Buffer<const TimelineListElement> expected() const {
    return GetWorld().GetBuffer<TimelineListElement>(expectedEntity);
  }
  engine::Buffer<TimelineListElement> expected() { return GetWorld().GetBuffer<TimelineListElement>(expectedEntity); }
  void markNextActions(Entity requester);

  /// A copy, since callers may change the list that they walk.
  static std::vector<Entity> entitiesOf(const engine::Buffer<const TimelineListElement>& elements) {
    std::vector<Entity> entities;
    entities.reserve(elements.Length());
    for (const TimelineListElement& element : elements) entities.push_back(element.Entity);
    return entities;
  }
  bool belongsTo(Entity action, int32_t playerId) const {
    return playerId == -1 || (GetWorld().Has<PlayerID>(action) && GetWorld().Get<PlayerID>(action).Value == playerId);
  }
  template <typename T>
  std::vector<Entity> filter(const engine::Buffer<const TimelineListElement>& actions, int32_t playerId) const {
    std::vector<Entity> found;
    for (const auto& [action] : actions) {
      if (GetWorld().template Has<T>(action) && belongsTo(action, playerId)) found.push_back(action);
    }
    return found;
  }
  template <typename T>
  std::vector<T> valuesOf(const std::vector<Entity>& actions) const {
    std::vector<T> values;
    for (const Entity action : actions) values.push_back(GetWorld().template Get<T>(action));
    return values;
  }
  template <typename T>
  std::vector<std::vector<T>> buffersOf(const std::vector<Entity>& actions) const {
    std::vector<std::vector<T>> buffers;
    for (const Entity action : actions) {
      const auto buffer = GetWorld().template GetBuffer<T>(action);
      buffers.emplace_back(buffer.begin(), buffer.end());
    }
    return buffers;
  }

  Entity doneEntity;
  Entity expectedEntity;
  AddAndRemoveComponentsSystem* componentsSystem = nullptr;
  GameDataSystem* gameDataSystem = nullptr;
  SwitchParallelTurnsSystem* parallelTurnsSystem = nullptr;
  TimelineTruncateSystem* timelineTruncateSystem = nullptr;
};

}  // namespace game
