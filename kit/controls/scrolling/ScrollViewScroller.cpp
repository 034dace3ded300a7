/*
 * Works out the normalized horizontal position that centres the elements and runs a motion there
 * from the present position.
 */
#include "kit/controls/scrolling/ScrollViewScroller.h"

#include <algorithm>
#include <cmath>

#include "engine/motion/Motion.h"

namespace game {

void ScrollViewScroller::ScrollToCenterOfElementsHorizontaly(const std::vector<engine::Node*>& elements) {
  if (elements.empty()) return;
  const auto& content = *ScrollView->Content();
  const auto& opening = ScrollView->Viewport();
  const float hidden = content.Width() - opening.Width();
  if (hidden <= 0) return;
  const auto middleOf = [&](const engine::Node& node) {
    const auto& rectangle = *engine::Rectangle::Find(node);
    return rectangle.ConvertTo(content, rectangle.LocalRect().Center()).x - content.LocalRect().Min.x;
  };
  const float middle = (middleOf(*elements.front()) + middleOf(*elements.back())) / 2;
  // With content of 1000 and a viewport of 400, a middle at 500 gives (500 - 200) / 600 = 0.5. A
  // middle at 100 would give less than 0 and is clamped to the start.
  const float to = std::clamp((middle - opening.Width() / 2) / hidden, 0.f, 1.f);

  ScrollView->StopMovement();
  // An earlier motion would otherwise keep setting the position against the new one.
  engine::StopMotions(*this);
  const float from = ScrollView->NormalizedPosition().x;
  engine::Run(*this,
              [this, from, to](float part) {
                ScrollView->SetNormalizedPosition(engine::Horizontal, std::lerp(from, to, part));
              },
              {.Duration = ScrollSpeed, .Curve = engine::Ease::InQuadratic});
}

}  // namespace game
