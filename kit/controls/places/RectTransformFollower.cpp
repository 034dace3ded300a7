/*
 * Copies geometry from Target to the element's own rectangle in each late update. Mode decides
 * which parts are written, and the others keep their values. Without a Target nothing changes.
 */
#include "kit/controls/places/RectTransformFollower.h"

#include "engine/interface/LayoutGroup.h"

namespace game {

/// The width that the element needs if its own row has to contain both targets.
float RectTransformFollower::widthOfContents() const {
  const auto* row = GetNode().Find<engine::LayoutGroup>();
  const float second = SecondTarget ? engine::Rectangle::Of(*SecondTarget).Width() : 0;
  return engine::Rectangle::Of(*Target).Width() + second + (row ? row->Padding().Sum(engine::Horizontal) : 0);
}

void RectTransformFollower::OnLateUpdate() {
  if (!Target) return;
  const auto& target = engine::Rectangle::Of(*Target);
  auto& own = GetRectangle();
  const auto resize = [&own](const glm::vec2& size) {
    own.SetWidth(size.x);
    own.SetHeight(size.y);
  };
  switch (Mode) {
    case FollowMode::SIZE_AND_POSITION:
      // The pivot comes before size and position, because both are applied relative to it.
      own.SetPivot(target.Pivot());
      resize(target.Size() + Padding);
      own.SetPosition(target.Position());
      break;
    case FollowMode::POSITION:
      own.SetPosition(target.Position());
      break;
    case FollowMode::SIZE:
      resize(target.Size());
      break;
    case FollowMode::WIDTH_ONLY:
      // Targets 120 and 80 wide, 10 of row padding on each side and a Padding.x of 4 give 120 + 80
      // + 20 + 4 = 224.
      own.SetWidth(widthOfContents() + Padding.x);
      break;
    case FollowMode::HEIGHT_ONLY:
      own.SetHeight(target.Height() + Padding.y);
      break;
  }
}

}  // namespace game
