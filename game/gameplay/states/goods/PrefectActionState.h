#pragma once

#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/gameplay/controller/board/IProvinceView.h"

namespace game {

/// The base of input states that highlight some provinces, and darken the rest of the board.
class PrefectActionState : public GameplayControllerState {
public:
  bool Undo() override;

protected:
  void onEnter() override;
  void onExit() override;

  /// The provinces to highlight. Called once, when the state is entered.
  virtual std::vector<Entity> findProvinces() const = 0;
  virtual ProvinceOffer offerOf(Entity province) const = 0;
  virtual void enableGlowInProvinces(bool enable);

  void refreshProvinceTokens();
  /// Shows gained goods in the player's storehouse, beside those that he has.
  void showGoods(const std::vector<GoodTypeWithQuantity>& gains);

  const std::vector<Entity>& provinces() const { return litProvinces; }

private:
  std::vector<Entity> litProvinces;
};

}  // namespace game
