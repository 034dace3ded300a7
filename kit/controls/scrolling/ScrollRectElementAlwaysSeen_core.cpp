/*
 * Measures in every update how far the element's origin lies above or below the view, and switches
 * the marker by that distance.
 */
#include "kit/controls/scrolling/ScrollRectElementAlwaysSeen_core.h"

#include <algorithm>

namespace game {

void ScrollRectElementAlwaysSeen_core::OnUpdate() {
  if (!ElementInScrollRect || !ScrollRect || !GameObjectWhenElementNotVisible) return;
  const auto& element = engine::Rectangle::Of(*ElementInScrollRect);
  const auto& view = engine::Rectangle::Of(*ScrollRect);
  const engine::Rect opening = view.LocalRect();
  const float height = element.ConvertTo(view, {0, 0}).y;
  const float distance = std::max({height - opening.Max().y, opening.Min.y - height, 0.f});
  // Without the first condition, a threshold of 0 would show the marker for a visible element too.
  GameObjectWhenElementNotVisible->SetActive(distance > 0 && distance >= MaximumDistanceForGameObjectToShow);
}

}  // namespace game
