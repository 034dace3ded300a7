#pragma once

#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/gameplay/controller/board/IProvinceView.h"

namespace game {

/// The player looks at provinces: they light up, and the rest of the board is dark.
class PrefectActionState : public GameplayControllerState {
public:
  bool Undo() override;

protected:
  void onEnter() override;
  void onExit() override;

  /// Those that light up. They are the same until the state is left.
  virtual std::vector<Entity> findProvinces() const = 0;
  virtual ProvinceOffer offerOf(Entity province) const = 0;
  virtual void enableGlowInProvinces(bool enable);

  void refreshProvinceTokens();
  /// In the panel of the player, beside what he has. The hint also warns him of what finds no room there.
  void showGoods(const std::vector<GoodTypeWithQuantity>& gains, std::string hint, const std::string& helpKey);

  const std::vector<Entity>& provinces() const { return litProvinces; }

private:
  std::vector<Entity> litProvinces;
};

}  // namespace game
