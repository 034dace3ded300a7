#pragma once

#include <algorithm>

#include "engine/world/World.h"
#include "game/rules/model/Actions.h"

namespace game {

class HintRuleSystem;
class PlayersSystem;
class TimelineSystem;

/// Whose turn it is, and which action is current.
class CurrentActionSystem : public engine::System {
public:
  /// Creates an action that a player will have to answer. The caller adds the expected component and puts it into the
  /// timeline.
  Entity CreateExpected(int32_t playerId, ActionSkippability skippability);
  /// Creates an action with this expected component.
  template <typename T>
  Entity CreateExpected(int32_t playerId, ActionSkippability skippability, const T& expected) {
    const Entity action = CreateExpected(playerId, skippability);
    GetWorld().Put(action, expected);
    return action;
  }
  /// Creates an action that offers a choice of things. Its expected component is a list with one element for each of
  /// them.
  template <typename T, typename Thing>
  Entity CreateExpected(int32_t playerId, ActionSkippability skippability, const std::vector<Thing>& offered) {
    const Entity action = CreateExpected(playerId, skippability);
    const auto elements = GetWorld().AddBuffer<T>(action);
    for (const Thing& thing : offered) elements.Add({thing});
    return action;
  }

  /// The action that the player must answer now, or null. For the player id -1, the first action of the expected list.
  Entity GetCurrentExpected(int32_t playerId) const;
  bool CanPlayerDoAnyActionNow(int32_t playerId) const;
  /// The player whose turn it is, or -1.
  int32_t GetCurrentPlayerId() const;
  /// The player to whom the team's turn belongs; -1 without team play.
  int32_t GetBigTurnOwnerId() const;
  /// Whether the player plays a card before his partner does in their team's turn. To be called only in team play.
  bool IsPlayerFirstPlayerToMakeATrueActionInATeam(int32_t playerId) const;

  /// Adds an action to the end of the expected list while a new game is set up. The first added action becomes current.
  void AppendFirstAction(Entity expected);
  /// Adds the action that shows the player a rule hint while a new game is set up. Does nothing if he isn't to see a
  /// hint, or if an earlier action shows it.
  void AppendHintIfNeeded(int32_t playerId);
  /// Creates the actions of the first turn of a new game.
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
