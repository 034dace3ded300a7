#pragma once

#include "engine/interface/Element.h"

namespace game {

/// Shows a marker while an element is scrolled out of sight.
class ScrollRectElementAlwaysSeen_core : public engine::Component {
public:
  engine::Ref<engine::Node> ElementInScrollRect;
  engine::Ref<engine::Node> ScrollRect;
  engine::Ref<engine::Node> GameObjectWhenElementNotVisible;
  /// The smallest distance between the element and the visible area at which the marker is shown. Despite the name,
  /// it's no maximum.
  float MaximumDistanceForGameObjectToShow = 0;

protected:
  void OnUpdate() override;
};

}  // namespace game
