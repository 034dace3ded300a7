#pragma once

#include <vector>

#include "game/rules/model/Answers.h"

namespace game {

class ReadableGame;
class ViewControllersManager;

/// Shows the colonists that were bought in this recruiting as long as the player can still think better of it. They
/// stand in their cities already, and leave the storehouse together with what they cost.
class RecruitingPreview {
public:
  RecruitingPreview(const ReadableGame& model, const ViewControllersManager& windows)
      : model(model), windows(windows) {}

  void Show(int32_t player, const std::vector<BuyColonistA>& bought, bool arePaidInCoins);
  void Clear(int32_t player);
  /// What the player would get from a Roman castle.
  void ShowGoodOf(Entity castle, int32_t player) const;

private:
  void showStorehouse(int32_t player, bool arePaidInCoins) const;

  const ReadableGame& model;
  const ViewControllersManager& windows;
  /// As the board shows them.
  std::vector<BuyColonistA> shown;
};

}  // namespace game
