#pragma once

#include <vector>

#include "engine/interface/Element.h"
#include "engine/interface/PictureView.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// So many goods of one kind side by side, one picture for each. They move closer to each other where they are many.
class GoodsGroup : public engine::Element {
public:
  /// Salt that stands in for another good has that good on it.
  void Setup(GoodType good, int32_t quantity, GoodType standsFor = GoodType::NONE);

  float IconSize = 0;
  float MostWidth = 0;
};

GoodsGroup& AddGoodsGroup(engine::Node& parent, std::string name, float iconSize, float mostWidth);

}  // namespace game
