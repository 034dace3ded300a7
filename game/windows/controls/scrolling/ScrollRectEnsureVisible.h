#pragma once

#include "engine/interface/ScrollView.h"

namespace game {

enum class EnsureVisibleType { NO_TYPE, LEFT, CENTER, RIGHT, UP, DOWN };

/// Moves the scroll view on the same node so that an element of its content is seen.
class ScrollRectEnsureVisible : public engine::Element {
public:
  /// The opening that counts. Without one it is that of the view.
  engine::Ref<engine::Node> Mask;
  EnsureVisibleType VisibleType = EnsureVisibleType::CENTER;
  float Offset = 0;

  /// Whether the whole element stands in the opening.
  bool IsSeen(const engine::Rectangle& target) const;
  /// Where the view would have to stand.
  glm::vec2 GetNormalizedPosition(engine::Rectangle& target, EnsureVisibleType type) const;
  void CenterOnItem(engine::Rectangle& target, EnsureVisibleType type = EnsureVisibleType::NO_TYPE);
  /// When the frame is laid out.
  void CenterOnItemWithFrameDelay(engine::Rectangle& target, EnsureVisibleType type = EnsureVisibleType::NO_TYPE);
  void SetScrollPos(float value);
  /// The view moves by this, not by the user.
  bool IsModifyingScrollRectPosition() const { return modifying; }

private:
  engine::Routine centerLater(engine::Ref<engine::Node> target, EnsureVisibleType type);
  void moveTo(const glm::vec2& position);
  engine::ScrollView* view() const { return GetNode().Find<engine::ScrollView>(); }

  bool modifying = false;
};

}  // namespace game
