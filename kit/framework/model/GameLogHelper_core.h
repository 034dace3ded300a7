#pragma once

#include "kit/framework/model/GameModel_core.h"

namespace game {

/// Writes the expected and the done actions of a game to the developers' log.
class GameLogHelper_core {
public:
  explicit GameLogHelper_core(const GameModel_core& gameModel) : gameModel(gameModel) {}
  virtual ~GameLogHelper_core() = default;

  // With `ignoreLists`, only the type of a list is written, and not its elements.

  virtual void LogExpected(bool ignoreLists) const;
  /// Logs the newest `howMany` done actions, or all for -1.
  virtual void LogLastDone(int32_t howMany, bool includeResults, bool ignoreLists) const;
  /// A text with the actions of an element. `maxReccusionValue` is the depth down to which nested records are
  /// described.
  virtual std::string GetTimelineElementDescription(const TimelineElement_core& timelineElement, bool includeResults,
                                                    bool ignoreLists, int maxReccusionValue) const;

private:
  const GameModel_core& gameModel;
};

}  // namespace game
