#pragma once

#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/gameplay/controller/board/IProvinceView.h"

namespace game {

/// The base of input states in which some provinces are highlighted, and the rest of the board is dark.
class PrefectActionState : public GameplayControllerState {
public:
  bool Undo() override;

protected:
  void onEnter() override;
  void onExit() override;

  /// The provinces to highlight. Called once, when the state begins.
  virtual std::vector<Entity> findProvinces() const = 0;
  virtual ProvinceOffer offerOf(Entity province) const = 0;
  virtual void enableGlowInProvinces(bool enable);

  void refreshProvinceTokens();
  /// Shows gained goods in the player's storehouse, and a hint with its page in the rulebook. A warning is added to the
  /// hint if there isn't room for all goods.
  void showGoods(const std::vector<GoodTypeWithQuantity>& gains, std::string hint, const std::string& helpKey);

  const std::vector<Entity>& provinces() const { return litProvinces; }

private:
  std::vector<Entity> litProvinces;
};

}  // namespace game
