#pragma once

#include <vector>

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Label.h"
#include "game/gameplay/scoring/ending/LaurelView.h"
#include "game/rules/cards/ScoredSide.h"

namespace game {

class ReadableGame;

/// A player or a team on the podium: columns as high as the place allows, each with a player's icon in a laurel wreath
/// on it, and a banner with the names, the points, and the place if it is behind the third.
class BannerViewController : public engine::Element {
public:
  /// Everything that is visible.
  engine::Ref<engine::ElementGroup> Whole;
  /// The players' icons, which rise onto their columns, and the wreaths around them.
  std::vector<engine::Ref<engine::Node>> Icons;
  std::vector<engine::Ref<LaurelView>> Laurels;
  engine::Ref<engine::Label> ScoreText;

  /// Lets everything grow out of the terrace after `delay` seconds.
  void Enter(double delay);
};

// Sizes in units of the podium.
constexpr float BannerHeight = 560;
constexpr float WidthOfBanner(const ScoredSide& side) {
  return side.Players.size() > 1 ? 360 : 190;
}

BannerViewController& AddBanner(engine::Node& podium, const ReadableGame& model, const ScoredSide& side);

}  // namespace game
