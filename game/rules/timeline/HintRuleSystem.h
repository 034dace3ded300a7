#pragma once

#include <cstdint>

#include "game/foundation/RulesDataContainer.h"
#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

enum class MapName : int32_t;

/// The action that shows a human player the special rules of the map and of the rule variants, once per game.
class HintRuleSystem : public ActionSystem<ShowHintRuleE, ShowHintRuleA> {
public:
  bool ShouldShowHintActionBeAdded(int32_t playerId) const;
  Entity CreateShowHintRuleExpected(int32_t playerId);
  bool PlayerSeenHint(int32_t playerId) const;
  bool HasAnyHumanPlayerHadShowHintActionAdded() const;

  static bool ShouldHintActionBeAddedMapWise(MapName mapName);
  static bool ShouldHintBeAddedRulesWise(const RulesDataContainer& rules);

protected:
  void OnCreate() override;
  void apply(Entity action) override;
  void revert(Entity action) override;

private:
  void setPlayerSeenHint(Entity action, bool value);

  Entity playersThatTriggeredShowHintEntity;
};

}  // namespace game
