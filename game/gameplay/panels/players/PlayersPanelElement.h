#pragma once

#include <map>
#include <vector>

#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

class GameModel;

/// What everybody may know of another player, in one row.
class PlayersPanelElement : public engine::Element {
public:
  // Its parts.
  engine::Ref<engine::Label> Name, Coins, Houses, Cards, Moves, Storehouse, Points;
  engine::Ref<engine::PictureView> PlayerIconFill, PlayerIconStroke, TeamIcon, PraefectusIcon, Type, Glow, Shade;
  std::vector<engine::Ref<engine::PictureView>> LastAction;
  /// His goods, and below them those that he is about to gain.
  engine::Ref<engine::Node> Goods;
  engine::Ref<engine::Node> Gains;

  int32_t PlayerId = -1;

  void Show(const GameModel& model);
  void SetAsCurrentPlayer(bool current);
  void RefreshTransaction(const std::vector<GoodTypeWithQuantity>& gains);

private:
  void showGoods(const GameModel& model);
};

/// Below its container.
PlayersPanelElement& AddPlayersPanelElement(engine::Node& rows);

}  // namespace game
