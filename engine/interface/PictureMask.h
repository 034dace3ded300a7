#pragma once

#include <utility>

#include "engine/interface/Element.h"
#include "engine/scene/Scene.h"

namespace engine {

/// Shows the children only where the element's own picture is, for example within a circle.
class PictureMask : public RoleElement<PictureMask, &ElementRoles::PictureMask> {
public:
  /// Whether the picture itself is visible, too.
  bool ShowsPicture() const { return showsPicture; }
  void SetShowsPicture(bool value) {
    if (std::exchange(showsPicture, value) != value) GetScene().MarkChanged();
  }

private:
  bool showsPicture = true;
};

}  // namespace engine
