#pragma once

#include "kit/framework/statistics/Interfaces.h"

namespace game {

/// Counts the statistics of a game. The changes are first stored with each done action, and applied when the action can
/// no longer be undone.
class LocalStatsManager_core : public IStatsReceiver_core {
public:
  /// The objects that the manager uses. Pointers may be null: the work that needs them is then left out.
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
  /// Applies the changes of an action that can't be undone, and those of the actions right before it that could still
  /// be undone. To be called after each action that can't be undone.
  virtual void ChangeStatsBasedOnComponentsInGameModel(const GameModel_core& gameModel,
                                                       const TimelineElement_core& lastDoneTimelineElement,
                                                       int32_t localPlayerId);
  /// Passes the values on to SlaveReceivers, so that managers can be chained.
  void ReceiveNewStatValues(const std::vector<StatValue_core>& newStatValues) override;

private:
  void increaseStats(const std::vector<StatChange_core>& changes);

  Parts parts;
};

}  // namespace game
