#pragma once

#include "engine/interface/ElementGroup.h"
#include "engine/interface/PictureView.h"
#include "game/gameplay/controller/CardPayment.h"

namespace game {

/// One good of a price. It shows whether the player has it.
class GoodCostElement : public engine::Element {
public:
  // Its parts.
  engine::Ref<engine::ElementGroup> Good;
  engine::Ref<engine::PictureView> Icon;
  /// The good that salt stands in for.
  engine::Ref<engine::PictureView> SaltBadge;
  /// The good that it would be without a forum tile.
  engine::Ref<engine::PictureView> BaseBadge;
  engine::Ref<engine::PictureView> Cross;
  /// The red ground and the sign of a good that the player lacks.
  engine::Ref<engine::PictureView> Missing, MissingSign;

  void Setup(GoodType good, GoodType baseGood);
  GoodType CostType() const { return good; }
  void SetMeans(CardPayment::Means value);
  /// Crossed out: it need not be paid.
  void SetDiscount(bool isFree);
  /// Draws the eye to what is missing.
  void AnimateGlow();

private:
  GoodType good = GoodType::NONE;
  CardPayment::Means means = CardPayment::Means::Good;
};

GoodCostElement& AddGoodCost(engine::Node& row);

}  // namespace game
