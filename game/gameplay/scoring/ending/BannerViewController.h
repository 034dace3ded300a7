#pragma once

#include "engine/interface/ElementGroup.h"
#include "game/rules/cards/ScoredSide.h"

namespace game {

/// A player or a team on a step of the podium, with laurels and points.
class BannerViewController : public engine::Element {
public:
  engine::Ref<engine::ElementGroup> Whole;

  /// Grows into its place after so many seconds.
  void Enter(double delay);
};

/// In units of the canvas. Partners stand side by side.
constexpr float BannerWidth(const ScoredSide& side) {
  return side.Players.size() > 1 ? 340 : 250;
}

BannerViewController& AddBanner(engine::Node& podium, const GameModel& model, const ScoredSide& side);

}  // namespace game
