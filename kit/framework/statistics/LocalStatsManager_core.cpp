/*
 * Writes the changes that Checker finds into the answer of a done action, and later gets them
 * through Getter to add them to the stored values. increaseStats does the adding and calls itself
 * for dependent statistics, then hands the new totals to SlaveReceivers. Values that arrive
 * through ReceiveNewStatValues are passed on but not stored here.
 */
#include "kit/framework/statistics/LocalStatsManager_core.h"

#include "kit/framework/statistics/AddComponentsToAnswer.h"

namespace game {

void LocalStatsManager_core::AddComponents(const GameModel_core& gameModel,
                                           const TimelineElement_core& doneTimelineElement, int32_t localPlayerId) {
  if (!parts.Checker) return;
  AddComponentsToAnswer<StatisticsChangeComponent_core>(
      doneTimelineElement, parts.Checker->GetStatsChanges(gameModel, doneTimelineElement, localPlayerId));
}

void LocalStatsManager_core::ChangeStatsBasedOnComponentsInGameModel(
    const GameModel_core& gameModel, const TimelineElement_core& lastDoneTimelineElement, int32_t localPlayerId) {
  if (parts.Getter) increaseStats(parts.Getter->GetStatsChanges(gameModel, lastDoneTimelineElement, localPlayerId));
}

/// Applies the changes, and those of dependent statistics. Receivers get the dependent values first.
void LocalStatsManager_core::increaseStats(const std::vector<StatChange_core>& changes) {
  if (changes.empty()) return;
  std::vector<StatValue_core> values;
  for (const auto& change : changes) {
    const float before = parts.Storage ? parts.Storage->GetStatValue(change.statId) : 0;
    const StatValue_core& value = values.emplace_back(change.statId, before + change.deltaValue);
    // Saved before the next change is read, so that changes of one statistic add up: from 5, +2
    // and +3 give 7, then 10, and both totals are reported.
    if (parts.Storage) parts.Storage->SaveStatValue(value.id, value.value);
    // The recursion ends when no dependent change is left, so the rules must not form a circle.
    if (parts.DependentStats) increaseStats(parts.DependentStats->GetDependendendStatChanges(change, value));
  }
  ReceiveNewStatValues(values);
}

void LocalStatsManager_core::ReceiveNewStatValues(const std::vector<StatValue_core>& newStatValues) {
  for (auto* receiver : parts.SlaveReceivers) receiver->ReceiveNewStatValues(newStatValues);
}

}  // namespace game
