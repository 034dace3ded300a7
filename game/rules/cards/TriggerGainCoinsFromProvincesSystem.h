#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action of the Prefect that takes the coins of all provinces that have produced. These provinces can then produce
/// again. With the fish market, the player also gains a good of his choice, and provinces that haven't produced will
/// produce two fish instead of one.
class TriggerGainCoinsFromProvincesSystem
    : public ActionSystem<TriggerGainCoinsFromProvincesE, TriggerGainCoinsFromProvincesA>,
      public IUndoResult {
public:
  Entity CreateGetCoinsFromProvincesExpected(int32_t playerId);
  int32_t GetCoinsToGain() const;
  /// Sets the coins of a province, with an undo record on `requester`, the action that causes the change.
  void ChangeCoinsOfProvince(Entity requester, Entity province, int32_t coins);

  void UndoResult(Entity entity) override;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;

private:
  bool hasFishMarket() const;
  /// Whether the province now produces a quantity of fish other than `quantity`, and can be changed to it.
  bool changesFish(Entity province, int32_t quantity) const;
  void moveFish(Entity action, const std::vector<Entity>& harvested, const std::vector<Entity>& active);
};

}  // namespace game
