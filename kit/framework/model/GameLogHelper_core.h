#pragma once

#include "kit/framework/model/GameModel_core.h"

namespace game {

/// Writes what a game expects and what was done to the developers' log.
class GameLogHelper_core {
public:
  explicit GameLogHelper_core(const GameModel_core& gameModel) : gameModel(gameModel) {}
  virtual ~GameLogHelper_core() = default;

  // Where lists are ignored, their types stand in their place.

  virtual void LogExpected(bool ignoreLists) const;
  /// -1 for all.
  virtual void LogLastDone(int32_t howMany, bool includeResults, bool ignoreLists) const;
  /// Records in records are described down to a depth.
  virtual std::string GetTimelineElementDescription(const TimelineElement_core& timelineElement, bool includeResults,
                                                    bool ignoreLists, int maxReccusionValue) const;

private:
  const GameModel_core& gameModel;
};

}  // namespace game
