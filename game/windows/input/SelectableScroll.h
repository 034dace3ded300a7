#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Rectangle;
class ScrollView;
}  // namespace engine

namespace game {

class SelectableComponent;

/// Stands on the content of a scroll view, and scrolls the view to the component that keyboard or gamepad has selected
/// there. In menus, the right stick or the keys that stand for it also scroll the content. In a game, the right stick
/// moves the map instead.
class SelectableScroll : public engine::Component {
public:
  /// Whether `from` is in a scrolled content, and `to` outside of it.
  static bool LeadsOut(const SelectableComponent& from, const SelectableComponent& to);
  /// Whether the selection stays in its scrolled content instead of moving to `next`, which is outside. True while the
  /// user holds a direction. Pressing it again selects `next`.
  static bool KeepsSelectionFrom(const SelectableComponent& next);
  /// Whether `other` is in a scrolled content that doesn't contain `selected`, and is scrolled out of sight.
  static bool IsHiddenFrom(const SelectableComponent& selected, const SelectableComponent& other);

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
