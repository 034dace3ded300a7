#pragma once

#include <algorithm>

#include "engine/world/World.h"
#include "game/rules/model/Actions.h"

namespace game {

class HintRuleSystem;
class PlayersSystem;
class TimelineSystem;

/// Whose move it is, and what that move is.
class CurrentActionSystem : public engine::System {
public:
  /// A new action that the rules expect of a player, for its creator to complete.
  Entity CreateExpected(int32_t playerId, ActionSkippability skippability);
  /// The same with the expected component that tells what it is.
  template <typename T>
  Entity CreateExpected(int32_t playerId, ActionSkippability skippability, const T& expected) {
    const Entity action = CreateExpected(playerId, skippability);
    GetWorld().Put(action, expected);
    return action;
  }
  /// The same for a buffer with one element for each offered thing.
  template <typename T, typename Thing>
  Entity CreateExpected(int32_t playerId, ActionSkippability skippability, const std::vector<Thing>& offered) {
    const Entity action = CreateExpected(playerId, skippability);
    const auto elements = GetWorld().AddBuffer<T>(action);
    for (const Thing& thing : offered) elements.Add({thing});
    return action;
  }

  /// The action that the player must answer now, or null. For -1 the front of the expected list, whatever its tags.
  Entity GetCurrentExpected(int32_t playerId) const;
  bool CanPlayerDoAnyActionNow(int32_t playerId) const;
  /// -1 when nobody is on turn.
  int32_t GetCurrentPlayerId() const;
  /// In team play the player whose team turn it is; -1 otherwise.
  int32_t GetBigTurnOwnerId() const;
  /// In team play: which of two partners makes the first real action of their turn.
  bool IsPlayerFirstPlayerToMakeATrueActionInATeam(int32_t playerId) const;

  /// During the set-up of a new game: puts an action at the end of the expected list. The first one there is current.
  void AppendFirstAction(Entity expected);
  /// The same with the player's hint, if he is to see one and no other opening action brings it.
  void AppendHintIfNeeded(int32_t playerId);
  /// Lays the first turn of a new game.
  void InitActionsAtBegginingOfTheGame();

  template <typename T>
  bool HasActionResultOfType(Entity actionEntity) const {
    auto& world = GetWorld();
    return world.Has<ResultEntityID>(actionEntity) &&
           std::ranges::any_of(world.GetBuffer<ResultEntityID>(actionEntity),
                               [&](ResultEntityID result) { return world.Has<T>(result.Entity); });
  }

protected:
  void OnCreate() override;

private:
  TimelineSystem* timelineSystem = nullptr;
  HintRuleSystem* hintRuleSystem = nullptr;
  PlayersSystem* playersSystem = nullptr;
};

}  // namespace game
