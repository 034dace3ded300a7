#pragma once

#include "engine/interface/Element.h"

namespace game {

/// Gives its element the position, the size or both of another element, which may have another parent.
class RectTransformFollower : public engine::Element {
public:
  enum class FollowMode : int32_t { SIZE_AND_POSITION, POSITION, SIZE, WIDTH_ONLY, HEIGHT_ONLY };

  engine::Ref<engine::Node> Target;
  /// Its width is added to that of the target. Only used with WIDTH_ONLY.
  engine::Ref<engine::Node> SecondTarget;
  FollowMode Mode = FollowMode::SIZE_AND_POSITION;
  /// How much larger than the target the element is. Not used with SIZE.
  glm::vec2 Padding{0};

protected:
  void OnLateUpdate() override;

private:
  float widthOfContents() const;
};

}  // namespace game
