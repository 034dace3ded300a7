#pragma once

#include <vector>

#include "engine/interface/ScrollView.h"

namespace game {

/// Scrolls smoothly to some elements of a row.
class ScrollViewScroller : public engine::Component {
public:
  engine::Ref<engine::ScrollView> ScrollView;
  /// The duration of the scrolling in seconds, despite the name.
  double ScrollSpeed = 0.3;

  /// Scrolls until the middle between the first and the last element is in the middle of the viewport. Does nothing for
  /// an empty list.
  void ScrollToCenterOfElementsHorizontaly(const std::vector<engine::Node*>& elements);  // Misspelt: Horizontally.
};

}  // namespace game
