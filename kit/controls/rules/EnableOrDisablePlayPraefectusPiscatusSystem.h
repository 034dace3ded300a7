#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/State.h"

namespace game {

/// Lets the holder of the Praefectus Magnus claim an additional fish during his production. Two inserted actions switch
/// that on before the production and off after it.
class EnableOrDisablePlayPraefectusPiscatusSystem
    : public ActionSystem<EnableOrDisablePlayPraefectusPiscatusE, EnableOrDisablePlayPraefectusPiscatusA>,
      public IAfterActionUpdate {
public:
  Entity CreateEnableOrDisablePlayPraefectusPiscatusEntity(int32_t playerId, PraefectusPiscatusEnabledToPlay state);
  PraefectusPiscatusEnabledToPlay IsPraefectusPiscatusEnabledToPlay() const {
    return GetWorld().Get<EnablePraefectusPiscatusToggle>(toggleEntity).EnabledToPlay;
  }

  void AfterActionUpdate(Entity currentActionEntity) override;

protected:
  void OnCreate() override;
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;
  void revert(Entity action) override;

private:
  void set(PraefectusPiscatusEnabledToPlay state) {
    GetWorld().Set(toggleEntity, EnablePraefectusPiscatusToggle{state});
  }

  Entity toggleEntity;
};

}  // namespace game
