/*
 * Attaches the achievements that achievementsChecker finds to the answer of a done action, without
 * unlocking them. Unlocking is a later step of its own: achievementGetter supplies the
 * achievements again, new values of statistics call for them, or a caller names one. These ways
 * meet in unlock, which alone writes to achievementStorage and raises the event.
 */
#include "kit/framework/statistics/LocalAchievementsManager_core.h"

#include "game/foundation/GlobalConsts_core.h"
#include "kit/framework/statistics/AddComponentsToAnswer.h"

namespace game {

void LocalAchievementsManager_core::AddComponents(const GameModel_core& gameModel,
                                                  const TimelineElement_core& doneTimelineElement,
                                                  int32_t localPlayerId) {
  if (!achievementsChecker) return;
  AddComponentsToAnswer<AchievementUnlockedComponent_core>(
      doneTimelineElement, achievementsChecker->GetUnlockedAchievements(gameModel, doneTimelineElement, localPlayerId));
}

void LocalAchievementsManager_core::UnlockAchievementsBasedOnComponentsInGameModel(
    const GameModel_core& gameModel, const TimelineElement_core& doneTimelineElement, int32_t localPlayerId) {
  if (!achievementGetter) return;
  std::vector<int32_t> ids;
  for (const auto& unlocked :
       achievementGetter->GetUnlockedAchievements(gameModel, doneTimelineElement, localPlayerId)) {
    ids.push_back(unlocked.achievementId);
  }
  unlock(ids);
}

void LocalAchievementsManager_core::ReceiveNewStatValues(const std::vector<StatValue_core>& newStatValues) {
  if (!achievementsRelatedToStatsManager) return;
  std::vector<int32_t> ids;
  for (const auto& value : newStatValues) {
    for (const int32_t id : achievementsRelatedToStatsManager->GetAchievementsRelatedToStat(value.id)) {
      if (achievementsRelatedToStatsManager->ShouldAchievementBeUnlocked(id, value.value)) ids.push_back(id);
    }
  }
  unlock(ids);
}

bool LocalAchievementsManager_core::IsAchievementUnlocked(int32_t achievementId) const {
  return achievementStorage.GetAchievementState(achievementId).state == IAchievementUnlockStateType_core::Unlocked;
}

void LocalAchievementsManager_core::unlock(const std::vector<int32_t>& achievementIds) {
  // The time is taken once, so achievements unlocked together carry the same date.
  const int64_t now = GlobalConsts_core::NowTimeInMilliseconds();
  std::vector<AchievementState_core> unlocked;
  for (const int32_t id : achievementIds) {
    // The state is read anew for each id, so an id that comes twice, say from two statistics, is
    // skipped once the storage holds it as unlocked.
    if (IsAchievementUnlocked(id)) continue;
    // The reference from emplace_back holds only until the next insertion, so it is used at once.
    achievementStorage.SetAchievementState(unlocked.emplace_back(id, now, IAchievementUnlockStateType_core::Unlocked));
  }
  for (const auto& state : unlocked) OnAchievementUnlocked(state);
}

}  // namespace game
