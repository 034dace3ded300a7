#pragma once

#include <vector>

#include "engine/interface/ScrollView.h"

namespace game {

/// Glides along a scrolled row until some of its elements stand in the middle.
class ScrollViewScroller : public engine::Component {
public:
  engine::Ref<engine::ScrollView> ScrollView;
  /// Seconds that it takes.
  double ScrollSpeed = 0.3;

  /// The middle between the first and the last one. Without any, the row stays.
  void ScrollToCenterOfElementsHorizontaly(const std::vector<engine::Node*>& elements);
};

}  // namespace game
