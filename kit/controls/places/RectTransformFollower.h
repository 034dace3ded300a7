#pragma once

#include "engine/interface/Element.h"

namespace game {

/// Gives its element the position, the size or both of another element, which may have another parent.
class RectTransformFollower : public engine::Element {
public:
  enum class FollowMode : int32_t { SIZE_AND_POSITION, POSITION, SIZE, WIDTH_ONLY, HEIGHT_ONLY };

  engine::Ref<engine::Node> Target;
  FollowMode Mode = FollowMode::SIZE_AND_POSITION;
  /// How much larger than the target the element is.
  glm::vec2 Padding{0};

protected:
  void OnLateUpdate() override;
};

}  // namespace game
