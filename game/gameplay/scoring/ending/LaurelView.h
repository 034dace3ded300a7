#pragma once

#include "engine/interface/PictureView.h"

namespace game {

/// A laurel wreath of two branches, in the colour of a place in the ranking.
class LaurelView : public engine::Element {
public:
  engine::Ref<engine::PictureView> Left, Right;

  /// Shows gold, silver and bronze for the first three places, and green for all others.
  void SetPlace(int32_t place);
  /// Lets the branches grow from where they meet.
  void Grow(double delay = 0);
  /// Lets the branches sway without end, as in a light wind. `phase` is the part of the movement that is already over,
  /// from 0 to 1, so that several wreaths don't move in step.
  void Sway(double delay = 0, float phase = 0);
};

/// Adds a laurel wreath in the middle of the parent. `size` is its width and its height.
LaurelView& AddLaurel(engine::Node& parent, float size);

}  // namespace game
