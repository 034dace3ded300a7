#pragma once

#include "kit/framework/statistics/Interfaces.h"

namespace game {

/// Counts the statistics of a game: it marks each done action with what it changes, and applies the marks once the
/// actions stand.
class LocalStatsManager_core : public IStatsReceiver_core {
public:
  /// Whatever is missing is passed over.
  struct Parts {
    IStatsChecker_core* Checker = nullptr;
    IStatsChecker_core* Getter = nullptr;
    IStatsStorage_core* Storage = nullptr;
    const IStatsDependentOnOtherStatsManager_core* DependentStats = nullptr;
    std::vector<IStatsReceiver_core*> SlaveReceivers;
  };
  explicit LocalStatsManager_core(Parts parts) : parts(std::move(parts)) {}

  virtual void AddComponents(const GameModel_core& gameModel, const TimelineElement_core& doneTimelineElement,
                             int32_t localPlayerId);
  /// For an action that can't be undone: it counts with all that came since the last such action.
  virtual void ChangeStatsBasedOnComponentsInGameModel(const GameModel_core& gameModel,
                                                       const TimelineElement_core& lastDoneTimelineElement,
                                                       int32_t localPlayerId);
  /// Managers can be chained.
  void ReceiveNewStatValues(const std::vector<StatValue_core>& newStatValues) override;

private:
  void increaseStats(const std::vector<StatChange_core>& changes);

  Parts parts;
};

}  // namespace game
