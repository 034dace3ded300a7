#pragma once

#include <vector>

#include "game/rules/model/Answers.h"

namespace game {

class ReadableGame;
class ViewControllersManager;

/// Shows the colonists that the player has just bought, as long as he can undo the purchases. On the board, they are
/// already in their cities. In the storehouse, they are marked as leaving, together with the goods or coins that they
/// cost.
class RecruitingPreview {
public:
  RecruitingPreview(const ReadableGame& model, const ViewControllersManager& windows)
      : model(model), windows(windows) {}

  void Show(int32_t player, const std::vector<BuyColonistA>& bought, bool arePaidInCoins);
  void Clear(int32_t player);
  /// Shows in the storehouse which good the player would get from this Roman castle.
  void ShowGoodOf(Entity castle, int32_t player) const;

private:
  void showStorehouse(int32_t player, bool arePaidInCoins) const;

  const ReadableGame& model;
  const ViewControllersManager& windows;
  /// The bought colonists that are currently shown on the board.
  std::vector<BuyColonistA> shown;
};

}  // namespace game
