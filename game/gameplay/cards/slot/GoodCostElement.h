#pragma once

#include "engine/interface/ElementGroup.h"
#include "engine/interface/PictureView.h"
#include "game/gameplay/controller/CardPayment.h"

namespace game {

/// One good of a price. It is pale if the player lacks it.
class GoodCostElement : public engine::Element {
public:
  // Parts, which are set when the view is built.
  engine::Ref<engine::ElementGroup> Good;
  engine::Ref<engine::PictureView> Icon;
  /// A small picture of the good that salt replaces.
  engine::Ref<engine::PictureView> SaltBadge;
  /// A small picture of the good that the player would have to pay without his forum tile.
  engine::Ref<engine::PictureView> BaseBadge;
  engine::Ref<engine::PictureView> Cross;
  /// The red light behind a missing good.
  engine::Ref<engine::PictureView> RedGlow;
  /// The alpha of the good if it is missing.
  float MissingAlpha = 1;

  void Setup(GoodType good, GoodType baseGood);
  GoodType CostType() const { return good; }
  void SetMeans(CardPayment::Means value);
  /// Crosses the good out if it doesn't have to be paid.
  void SetDiscount(bool isFree);
  /// Lets the good light up in red for a moment if it is missing.
  void AnimateGlow();

private:
  GoodType good = GoodType::NONE;
  CardPayment::Means means = CardPayment::Means::Good;
};

GoodCostElement& AddGoodCost(engine::Node& row, float missingAlpha = 1);

}  // namespace game
