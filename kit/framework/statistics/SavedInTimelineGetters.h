#pragma once

#include "kit/framework/statistics/Interfaces.h"

// Read back what the newest actions carry: those from the given one on, and older ones as long as they can be
// undone. An action that is not among the done ones finds nothing.

namespace game {

class SavedAchievementsInTimelineGetter_core : public IAchievementsChecker_core {
public:
  std::vector<AchievementUnlocked_core> GetUnlockedAchievements(const GameModel_core& gameModel,
                                                                const TimelineElement_core& lastDoneTimelineElement,
                                                                int32_t localPlayerId) override;
};

class SavedStatsInTimelineGetter_core : public IStatsChecker_core {
public:
  std::vector<StatChange_core> GetStatsChanges(const GameModel_core& gameModel,
                                               const TimelineElement_core& lastDoneTimelineElement,
                                               int32_t localPlayerId) override;
};

}  // namespace game
