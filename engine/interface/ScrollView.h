#pragma once

#include <array>
#include <optional>

#include "engine/interface/Element.h"
#include "engine/interface/Handlers.h"

namespace engine {

class ScrollBar;

/// Moves its content behind a smaller opening.
class ScrollView : public Element, public ScrollHandler, public DragPreparationHandler, public DragHandler {
public:
  /// What holds the content back at its ends.
  enum class Movement { Free, Elastic, Clamped };

  Rectangle* Content() const;
  void SetContent(const Ref<Node>& node);
  /// The opening. Without one it is the view itself.
  Rectangle& Viewport() const;
  void SetViewport(const Ref<Node>& node) { viewport = node; }

  bool ScrollsAlong(Axis axis) const { return scrolls[axis]; }
  void SetScrollsAlong(Axis axis, bool value) { scrolls[axis] = value; }
  Movement Edges = Movement::Elastic;
  /// Seconds that the way back takes, about.
  float Elasticity = 0.1f;
  /// Whether the content glides on after a drag, and what is left of its velocity after a second.
  bool HasInertia = true;
  float Deceleration = 0.135f;
  /// Units per line of the wheel.
  float Sensitivity = 10;

  /// 0, 0 shows the lower-left end of the content, 1, 1 the upper-right one.
  glm::vec2 NormalizedPosition() const;
  void SetNormalizedPosition(const glm::vec2& value);
  void SetNormalizedPosition(Axis axis, float value);
  /// Units per second.
  const glm::vec2& Velocity() const { return velocity; }
  void SetVelocity(const glm::vec2& value) { velocity = value; }
  void StopMovement() { velocity = {0, 0}; }
  /// Once in every frame in which the content has moved or has another size, whoever did it.
  Event<void(const glm::vec2& normalized)> Changed;

  /// Shows the position and moves the content. It is hidden while everything is seen, if that is asked for.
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

  /// That of the content within the opening.
  Rect contentRect() const;
  /// How far the content has to move back so that it fills the opening.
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
