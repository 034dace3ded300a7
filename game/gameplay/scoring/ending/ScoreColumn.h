#pragma once

#include <vector>

#include "engine/interface/Label.h"
#include "game/rules/cards/ScoredSide.h"

namespace game {

/// The points of a player or a team as a column in his colour: a drum for each god who has given some. It grows out of
/// the terrace on which it stands.
class ScoreColumn : public engine::Element {
public:
  struct Drum {
    engine::Ref<engine::Node> Stone;
    /// The god's icon and his points. Hidden if the drum is too low for them.
    engine::Ref<engine::Node> Note;
    int32_t Points = 0;
  };
  /// The drums of the column, from the lowest to the highest.
  std::vector<Drum> Drums;
  /// The top of the column, which lies on the last drum. The points are above it.
  engine::Ref<engine::Node> Capital;
  engine::Ref<engine::Label> Number;
  /// The wreath around the winner's points. Hidden on other columns.
  engine::Ref<engine::Node> Wreath;
  int32_t FirstPlayer = -1;
  /// The height that each point adds to a drum, in units of the podium.
  float PointHeight = 1;

  /// Lets the column grow or shrink to its first `drums` drums, within `duration` seconds.
  void Grow(size_t drums, double duration);
  void Crown();
  bool IsOf(const ScoredSide& side) const { return side.Has(FirstPlayer); }

private:
  void show(float points);

  float shown = 0;
};

// Sizes in units of the podium.
constexpr float PodiumHeight = 740;
constexpr float WidthOfColumn(const ScoredSide& side) {
  return side.Players.size() > 1 ? 330 : 190;
}
/// The height of the winner's shaft, which is the highest.
constexpr float HighestShaft = 322;
constexpr float TerraceHeight = 112;

ScoreColumn& AddScoreColumn(engine::Node& podium, const ReadableGame& model, const ScoredSide& side,
                            const std::vector<ScoringType>& sources);

}  // namespace game
