#pragma once

#include <array>
#include <optional>

#include "engine/interface/Element.h"
#include "engine/interface/Handlers.h"

namespace engine {

class ScrollBar;

/// Shows a part of a larger content, which the user can scroll.
class ScrollView : public Element, public ScrollHandler, public DragPreparationHandler, public DragHandler {
public:
  /// Whether the content may be moved beyond its ends: freely, with an elastic return, or not at all.
  enum class Movement { Free, Elastic, Clamped };

  Rectangle* Content() const;
  void SetContent(const Ref<Node>& node);
  /// The visible area. By default it is that of the view itself.
  Rectangle& Viewport() const;
  void SetViewport(const Ref<Node>& node) { viewport = node; }

  bool ScrollsAlong(Axis axis) const { return scrolls[axis]; }
  void SetScrollsAlong(Axis axis, bool value) { scrolls[axis] = value; }
  Movement Edges = Movement::Elastic;
  /// About how many seconds the elastic return takes.
  float Elasticity = 0.1f;
  /// Whether the content glides on after a drag. Deceleration is the fraction of the velocity that is left after a
  /// second.
  bool HasInertia = true;
  float Deceleration = 0.135f;
  /// How far one line of the wheel scrolls, in units.
  float Sensitivity = 10;

  /// The scroll position: 0, 0 shows the lower-left end of the content, 1, 1 the upper-right one.
  glm::vec2 NormalizedPosition() const;
  void SetNormalizedPosition(const glm::vec2& value);
  void SetNormalizedPosition(Axis axis, float value);
  /// The velocity of the content, in units per second.
  const glm::vec2& Velocity() const { return velocity; }
  void SetVelocity(const glm::vec2& value) { velocity = value; }
  void StopMovement() { velocity = {0, 0}; }
  /// Raised once in each frame in which place or size of the content has changed, for whatever reason.
  Event<void(const glm::vec2& normalized)> Changed;

  /// Connects a scroll bar. With `hides`, the bar is hidden while the whole content is visible.
  void SetBar(Axis axis, const Ref<ScrollBar>& bar, bool hides = false);
  ScrollBar* FindBar(Axis axis) const { return bars[axis].Shown.Get(); }

  void OnScroll(Pointer& pointer) override;
  void OnDragPrepared(Pointer& pointer) override;
  void OnDragBegun(Pointer& pointer) override;
  void OnDragged(Pointer& pointer) override;
  void OnDragEnded(Pointer& pointer) override;

protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateUpdate() override;

private:
  struct Bar {
    Ref<ScrollBar> Shown;
    bool Hides = false;
    Subscription Moves;
  };

  /// The content's rectangle in the coordinates of the visible area.
  Rect contentRect() const;
  /// How far the content has to move back to fill the visible area again, if it is moved by `movedBy`.
  glm::vec2 overshoot(const glm::vec2& movedBy) const;
  void moveBy(const glm::vec2& way);
  void glide(float seconds);
  void showBars();
  std::optional<glm::vec2> pointAt(const Pointer& pointer) const;

  Ref<Node> content;
  Ref<Node> viewport;
  std::array<bool, 2> scrolls{true, true};
  std::array<Bar, 2> bars;
  glm::vec2 velocity{0};

  bool isDragging = false;
  glm::vec2 dragStart{0};
  glm::vec2 contentAtDragStart{0};
  Rect knownContent;
  glm::vec2 knownOpening{0};
};

}  // namespace engine
