#pragma once

#include "engine/interface/Element.h"

namespace game {

/// Keeps its element where another one is, or as large, wherever both stand in the scene.
class RectTransformFollower : public engine::Element {
public:
  enum class FollowMode : int32_t { SIZE_AND_POSITION, POSITION, SIZE, WIDTH_ONLY, HEIGHT_ONLY };

  engine::Ref<engine::Node> Target;
  FollowMode Mode = FollowMode::SIZE_AND_POSITION;
  /// By how much it is larger.
  glm::vec2 Padding{0};

protected:
  void OnLateUpdate() override;
};

}  // namespace game
