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

/// The two lists of actions of a game: the expected ones, in the order in which they have to be answered, and the done
/// ones, oldest first. In queries, the player id -1 means any player, unless said otherwise.
class TimelineSystem : public engine::System, public IUndoResult {
  // The entities of the done actions, newest first. Declared before the functions that need its deduced return type.
  auto newestFirst() const {
    const auto done = GetDoneBuffer();
    return std::ranges::subrange(done.begin(), done.end()) | std::views::reverse |
           std::views::transform(&TimelineListElement::Entity);
  }

public:
  /// Changes the expected list at the index `actionId`. Insert adds `entityToInsert` before this index, or at the end
  /// for -1; a null entity is ignored. Remove takes the action out, Archive moves it to the done list. With
  /// `addResult`, `requester`, the action that causes the change, gets an undo record. Returns false if there is no
  /// such index.
  bool ModifyExpected(Entity requester, Entity entityToInsert, TimelineModificationType type, int32_t actionId,
                      bool addResult);
  /// Inserts actions into the expected list one after another, right behind the action that causes them and with undo
  /// records. Null entities are ignored.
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
  /// Removes an action from the expected list, without an undo record. Returns false if it isn't there.
  bool RemoveSpecificExpected(Entity expected);
  /// Moves all current actions that are done to the done list, and makes the next ones current: the first of the
  /// expected list, or in a parallel turn the first of each player.
  ActionStatus MoveCurrentActionToDone();
  void UndoResult(Entity entity) override;

  /// Whether the player can undo his newest action that wasn't automatic. He can't if that action or a later one is
  /// final (CantUndoTag), or if another player has acted since.
  bool CanUndo(int32_t playerId) const;

  int32_t GetExpectedIndex(Entity entity) const;
  Entity GetFirstExpected() const;
  Entity GetNextExpected() const;
  int32_t GetExpectedCount() const { return expected().Length(); }
  std::vector<Entity> GetExpectedList() const { return entitiesOf(expected()); }

  /// The done actions, oldest first. In online games, old ones are deleted (see TimelineTruncateSystem); GetDoneCount
  /// still counts them.
  std::vector<Entity> GetDoneList() const { return entitiesOf(GetDoneBuffer()); }
  engine::Buffer<const TimelineListElement> GetDoneBuffer() const {
    return GetWorld().GetBuffer<TimelineListElement>(doneEntity);
  }
  engine::Buffer<TimelineListElement> GetDoneBuffer() { return GetWorld().GetBuffer<TimelineListElement>(doneEntity); }
  Entity GetLastDoneAction(int32_t playerId) const;
  /// The done actions of the current turn, newest first. The turns of two partners count as one.
  std::vector<Entity> GetAllDoneEntitiesOfTurn() const;
  /// The done actions of the current turn since the last choice of a card from the hand, newest first. Before the first
  /// choice, these are all actions of the turn.
  std::vector<Entity> GetAllDoneEntitiesUntilStartOfTurn() const;

  int32_t GetCurrentActionsCount() const { return GetWorld().Count(engine::With<CurrentActionTag>()); }
  int32_t GetDoneCount() const;
  int32_t GetRoundNumber() const;
  int32_t GetPlayerTurnNumber(int32_t playerId) const;
  int32_t GetTotalTurnsCount() const;

  // The player's done actions that have the component or list T, newest first. The search ends at his newest action
  // that has a component of one of the types Stops.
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

  /// The player's newest done action that has the component T, or null.
  template <typename T>
  Entity GetLastDoneActionWithComponent(int32_t playerId) const {
    for (const Entity action : newestFirst()) {
      if (GetWorld().template Has<T>(action) && belongsTo(action, playerId)) return action;
    }
    return {};
  }
  /// The player's newest done action that has the component T, or null. The search ends at the newest action of any
  /// player that has the component Stop.
  template <typename T, typename Stop>
  Entity GetLastDoneActionWithComponentTillAnotherAction(int32_t playerId) const {
    for (const Entity action : newestFirst()) {
      if (GetWorld().template Has<Stop>(action)) break;
      if (GetWorld().template Has<T>(action) && belongsTo(action, playerId)) return action;
    }
    return {};
  }
  /// The player's newest done action that has a list of T with at least one element, or null.
  template <typename T>
  Entity GetLastDoneActionWithBufferedComponent(int32_t playerId) const {
    for (const Entity action : newestFirst()) {
      if (!GetWorld().template Has<T>(action) || !belongsTo(action, playerId)) continue;
      if (!GetWorld().template GetBuffer<T>(action).Empty()) return action;
    }
    return {};
  }
  /// The components T of all actions that the player has done since another player acted, newest first. Empty for the
  /// player id -1.
  template <typename T>
  std::vector<T> GetAllDoneActionsOfTypeTillActionOfAnotherPlayer(int32_t playerId) const {
    std::vector<Entity> found;
    for (const Entity action : newestFirst()) {
      if (playerId == -1 || !belongsTo(action, playerId)) break;
      if (GetWorld().template Has<T>(action)) found.push_back(action);
    }
    return valuesOf<T>(found);
  }

  /// The components T of all done actions of the player, oldest first.
  template <typename T>
  std::vector<T> GetDoneActionsOfType(int32_t playerId) const {
    return valuesOf<T>(filter<T>(GetDoneBuffer(), playerId));
  }
  template <typename T>
  int32_t GetDoneCountOfType(int32_t playerId) const {
    return static_cast<int32_t>(filter<T>(GetDoneBuffer(), playerId).size());
  }

  /// The player's expected actions that have the component or list T, in the order in which they have to be answered.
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

  /// Copies the entities of a list, so that callers can change the list while they iterate.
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
