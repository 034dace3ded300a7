#pragma once

#include <vector>

#include "engine/interface/Element.h"
#include "engine/interface/PictureView.h"
#include "game/rules/model/GoodTypeWithQuantity.h"

namespace game {

/// Shows a number of equal goods side by side, with a picture for each. If there are many, the pictures overlap.
class GoodsGroup : public engine::Element {
public:
  /// Shows these goods. If they are salt that replaces another good, `standsFor` adds a small picture of that
  /// good to the last one.
  void Setup(GoodType good, int32_t quantity, GoodType standsFor = GoodType::NONE);

  float IconSize = 0;
  float MostWidth = 0;
};

GoodsGroup& AddGoodsGroup(engine::Node& parent, std::string name, float iconSize, float mostWidth);

}  // namespace game
