/*
 * Gathers the records of achievements and statistics from the components of done actions' answers,
 * going from the newest action back. Both getters run the same search, collect, and differ just in
 * the component and field they ask for. The player id plays no part.
 */
#include "kit/framework/statistics/SavedInTimelineGetters.h"

#include "kit/framework/model/GameModel_core.h"

namespace game {

namespace {

/// How many of the newest actions are searched at most. No move has more.
constexpr int MostActions = 30;

template <typename Component, auto Record>
auto collect(const GameModel_core& gameModel, const TimelineElement_core& lastDone) {
  std::vector<std::remove_cvref_t<decltype(std::declval<Component&>().*Record)>> records;
  bool isFound = false;
  int read = 0;
  for (const auto& element : std::views::reverse(gameModel.Timeline->DoneActions.List)) {
    const bool mayStillBeRead = read++ < MostActions && gameModel.CanActionBeUndo(*element) == ActionStatus_core::Ok;
    // The loop can't stop before lastDone is found, and lastDone is read even if it can't be
    // undone, because isFound is set after its components are read. With actions 1 to 5, lastDone
    // 5, and only 3 and 4 undoable, it reads 5, 4 and 3 and stops at 2.
    if (isFound && !mayStillBeRead) break;
    if (element->PAD) {
      for (const auto* component : element->PAD->template GetComponentsOfType<Component>()) {
        records.push_back(component->*Record);
      }
    }
    isFound = isFound || element.get() == &lastDone;
  }
  if (!isFound) records.clear();
  return records;
}

}  // namespace

std::vector<AchievementUnlocked_core> SavedAchievementsInTimelineGetter_core::GetUnlockedAchievements(
    const GameModel_core& gameModel, const TimelineElement_core& lastDoneTimelineElement, int32_t /*localPlayerId*/) {
  return collect<AchievementUnlockedComponent_core, &AchievementUnlockedComponent_core::AchievementUnlocked>(
      gameModel, lastDoneTimelineElement);
}

std::vector<StatChange_core> SavedStatsInTimelineGetter_core::GetStatsChanges(
    const GameModel_core& gameModel, const TimelineElement_core& lastDoneTimelineElement, int32_t /*localPlayerId*/) {
  return collect<StatisticsChangeComponent_core, &StatisticsChangeComponent_core::StatChange>(gameModel,
                                                                                              lastDoneTimelineElement);
}

}  // namespace game
