#pragma once

#include "engine/interface/Element.h"

namespace engine {

/// Cuts off what stands out of the rectangle, for drawing and for pointers.
class RectangleMask : public RoleElement<RectangleMask, &ElementRoles::Mask> {
public:
  /// How far inside the edges it cuts: left, bottom, right, top. Negative values let more be seen.
  const glm::vec4& Padding() const { return padding; }
  void SetPadding(const glm::vec4& value);
  /// In the rectangle's own space.
  Rect Area() const;

private:
  glm::vec4 padding{0};
};

}  // namespace engine
