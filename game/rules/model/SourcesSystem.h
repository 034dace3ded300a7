#pragma once

#include <algorithm>

#include "engine/world/World.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

/// The source of an action: the personality of a card, a forum tile or the fish market.
class SourcesSystem : public engine::System {
public:
  bool HasMercatorSourceOrFishMarketSource(Entity entity) const;
  /// The personality that caused the action; NoType if its source isn't a personality.
  PersonalityType GetPersonalitySource(Entity entity) const;
  ForumTileType GetForumTileSource(Entity entity) const;
  bool ContainsPersonalitySource(Entity entity, PersonalityType personalityType) const;
  bool ContainsFishMarketSourceTag(Entity entity) const;

  bool ExpectedActionContainsPersonalitySource(PersonalityType personalityType) const;
  bool DoneActionThisTurnContainsPersonalitySource(PersonalityType personalityType) const;
  bool PersonalitySourceExistOnExpectedOrDoneThisTurn(PersonalityType personalityType) const;

  template <typename T>
  bool ExpectedActionContainsComponent() const {
    return anyHas<T>(timelineSystem->GetExpectedList());
  }
  template <typename T>
  bool DoneActionThisTurnContainsComponent() const {
    return anyHas<T>(timelineSystem->GetAllDoneEntitiesUntilStartOfTurn());
  }
  template <typename T>
  bool EntityWithComponentExistOnExpectedOrDoneThisTurn() const {
    return ExpectedActionContainsComponent<T>() || DoneActionThisTurnContainsComponent<T>();
  }

  // Copy the source of an action to another action that it has just created. There is no undo record, since undo
  // deletes the whole new action.
  void CopyPersonalitySourceIfNeeded(Entity copyFrom, Entity copyTo);
  void CopyFishMarketSourceIfNeeded(Entity copyFrom, Entity copyTo);

protected:
  void OnCreate() override;

private:
  template <typename T>
  bool anyHas(const std::vector<Entity>& actions) const {
    return std::ranges::any_of(actions, [this](Entity action) { return GetWorld().Has<T>(action); });
  }

  TimelineSystem* timelineSystem = nullptr;
};

}  // namespace game
