#pragma once

#include "engine/interface/ScrollView.h"

namespace game {

enum class EnsureVisibleType { NO_TYPE, LEFT, CENTER, RIGHT, UP, DOWN };

/// Scrolls the view on the same node so that an element of its content is seen.
class ScrollRectEnsureVisible : public engine::Element {
public:
  /// The area in which the element is to be seen. If it isn't set, the viewport of the scroll view is used.
  engine::Ref<engine::Node> Mask;
  EnsureVisibleType VisibleType = EnsureVisibleType::CENTER;
  float Offset = 0;

  /// Whether the whole element is within the viewport.
  bool IsSeen(const engine::Rectangle& target) const;
  /// The scroll position, from 0 to 1 along each axis, at which the element is at the place `type` of the area. NO_TYPE
  /// stands for VisibleType.
  glm::vec2 GetNormalizedPosition(engine::Rectangle& target, EnsureVisibleType type) const;
  void CenterOnItem(engine::Rectangle& target, EnsureVisibleType type = EnsureVisibleType::NO_TYPE);
  /// Calls CenterOnItem at the end of the frame, when the layout is up to date.
  void CenterOnItemWithFrameDelay(engine::Rectangle& target, EnsureVisibleType type = EnsureVisibleType::NO_TYPE);
  void SetScrollPos(float value);
  /// Whether the scroll view is being moved by this component, and not by the user.
  bool IsModifyingScrollRectPosition() const { return modifying; }

private:
  engine::Routine centerLater(engine::Ref<engine::Node> target, EnsureVisibleType type);
  void moveTo(const glm::vec2& position);
  engine::ScrollView* view() const { return GetNode().Find<engine::ScrollView>(); }

  bool modifying = false;
};

}  // namespace game
