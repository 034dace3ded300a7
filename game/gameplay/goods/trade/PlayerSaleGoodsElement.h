#pragma once

#include <cstdint>
#include <vector>

#include "engine/interface/PictureView.h"
#include "game/gameplay/controller/panels/StorehouseGoodStatus.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

enum class PlayerColor : int32_t;

/// A row that shows what one player sold at the end of the game, and for how much.
class PlayerSaleGoodsElement : public engine::Element {
public:
  // Parts, which are set when the view is built.
  engine::Ref<engine::PictureView> PlayerStroke;
  engine::Ref<engine::PictureView> PlayerFill;
  engine::Ref<TextWithIcon> PlayerName;
  engine::Ref<engine::Node> Goods;
  engine::Ref<TextWithIcon> Coins;
  engine::Ref<engine::Node> Divider;

  void Setup(PlayerColor color, std::string_view name, const std::vector<GoodTypeWithQuantity>& goods, int32_t coins);
  void SetDivider(bool active) { Divider->SetActive(active); }
};

PlayerSaleGoodsElement& AddPlayerSale(engine::Node& rows);

}  // namespace game
