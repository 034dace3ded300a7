#pragma once

#include "engine/interface/Element.h"

namespace engine {

/// Clips its element and everything below it to the rectangle, for drawing and for hits.
class RectangleMask : public RoleElement<RectangleMask, &ElementRoles::Mask> {
public:
  /// Distance of the clip area from the edges: left, bottom, right, top. Negative values enlarge it.
  const glm::vec4& Padding() const { return padding; }
  void SetPadding(const glm::vec4& value);
  /// The clip area in the rectangle's own coordinates.
  Rect Area() const;

private:
  glm::vec4 padding{0};
};

}  // namespace engine
