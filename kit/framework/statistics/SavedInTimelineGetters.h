#pragma once

#include "kit/framework/statistics/Interfaces.h"

// These return what is stored with the newest actions: with the given one, all after it, and those before it as long as
// they can be undone. Empty if the given action isn't among the done ones.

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
