#pragma once

#include "kit/framework/statistics/Interfaces.h"

// These classes return the achievements and statistics that are stored with the newest actions: the given one, all
// after it, and those before it as long as they can be undone. The result is empty if the given action isn't done.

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
