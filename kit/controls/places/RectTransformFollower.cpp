#include "kit/controls/places/RectTransformFollower.h"

namespace game {

void RectTransformFollower::OnLateUpdate() {
  if (!Target) return;
  const auto& target = engine::Rectangle::Of(*Target);
  auto& own = GetRectangle();
  const glm::vec2 size = target.Size() + Padding;
  const bool followsSize = Mode == FollowMode::SIZE_AND_POSITION || Mode == FollowMode::SIZE;
  if (followsSize || Mode == FollowMode::WIDTH_ONLY) own.SetWidth(size.x);
  if (followsSize || Mode == FollowMode::HEIGHT_ONLY) own.SetHeight(size.y);
  if (Mode == FollowMode::SIZE_AND_POSITION) own.SetPivot(target.Pivot());
  if (Mode == FollowMode::SIZE_AND_POSITION || Mode == FollowMode::POSITION) own.SetPosition(target.Position());
}

}  // namespace game
