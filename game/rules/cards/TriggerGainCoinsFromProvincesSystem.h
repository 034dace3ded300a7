#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The Prefect: coins from all harvested provinces, which become active again. With a fish market the provinces that
/// were not harvested gain fish, and the player chooses a good.
class TriggerGainCoinsFromProvincesSystem
    : public ActionSystem<TriggerGainCoinsFromProvincesE, TriggerGainCoinsFromProvincesA>,
      public IUndoResult {
public:
  Entity CreateGetCoinsFromProvincesExpected(int32_t playerId);
  int32_t GetCoinsToGain() const;
  /// How many provinces will give two fish afterwards that give one now.
  int32_t CountProvincesWithMoreFish() const;
  /// With a record on the requester.
  void ChangeCoinsOfProvince(Entity requester, Entity province, int32_t coins);

  void UndoResult(Entity entity) override;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;

private:
  bool hasFishMarket() const;
  /// Whether a province gives another number of fish now, and may change.
  bool changesFish(Entity province, int32_t quantity) const;
  void moveFish(Entity action, const std::vector<Entity>& harvested, const std::vector<Entity>& active);
};

}  // namespace game
