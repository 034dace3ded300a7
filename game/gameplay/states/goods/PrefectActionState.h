#pragma once

#include <vector>

#include "game/gameplay/controller/GameplayControllerState.h"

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
  virtual void enableGlowInProvinces(bool enable);

  /// Takes back everything since the card was chosen. False where there was nothing.
  bool undoToChoiceOfCard();
  void refreshProvinceTokens();
  void showHint(std::string message, const std::string& helpKey);
  /// In the panel of the player, beside what he has.
  void showStorehouse(int32_t playerId, const std::vector<GoodTypeWithQuantity>& gains);

  const std::vector<Entity>& provinces() const { return litProvinces; }

private:
  std::vector<Entity> litProvinces;
};

}  // namespace game
