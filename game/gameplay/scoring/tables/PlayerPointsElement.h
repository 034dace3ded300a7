#pragma once

#include "game/gameplay/scoring/ScoringParts.h"
#include "game/rules/cards/ScoredSide.h"

namespace game {

/// A player or a team in one group of the scoring tables. The element can unfold the numbers from which the points are
/// calculated.
class PlayerPointsElement : public engine::Element {
public:
  struct Player {
    PlayerNameView Name;
    engine::Ref<engine::Label> Points;
    engine::Ref<engine::Node> Details;
  };
  /// The player, or both partners of a team.
  std::vector<Player> Players;
  scoring::LaurelledNumber Total;
  /// The background of the viewing player's element, by which he finds himself in each group.
  engine::Ref<engine::Node> OwnShade;

  void Show(const ReadableGame& model, ScoringType source, const ScoredSide& side);
  void Unfold(bool unfolded);
};

PlayerPointsElement& AddPlayerPointsElement(engine::Node& row, size_t players);

}  // namespace game
