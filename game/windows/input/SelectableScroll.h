#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Rectangle;
class ScrollView;
}  // namespace engine

namespace game {

/// Stands on the content of a scroll view, and scrolls the view to the component that keyboard or gamepad has selected
/// there. The right stick, or the keys that stand for it, also scroll the content that holds the selection.
class SelectableScroll : public engine::Component {
public:
  /// Whether the right stick scrolls the content even if nothing in it is selected. For texts, which contain nothing to
  /// select.
  bool ScrollsAlways = false;

protected:
  void OnEnabled() override;
  void OnUpdate() override;

private:
  bool holdsSelection() const;
  void follow();
  bool isScrolled() const;
  /// Scrolls the view by the right stick. Returns false if its position hasn't changed.
  bool scroll(engine::ScrollView& view) const;
  void keepSelectionIn(const engine::Rectangle& viewport) const;
  void glide(engine::ScrollView& view);

  /// The node to which the view is being scrolled.
  engine::Ref<engine::Node> scrollTarget;
  bool isGliding = false;
};

}  // namespace game
