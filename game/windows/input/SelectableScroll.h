#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Rectangle;
class ScrollView;
}  // namespace engine

namespace game {

class SelectableComponent;

/// Keeps what keyboard and gamepad select within the scrolled content on whose node it is in sight. In menus the right
/// stick, or the keys that stand for it, scrolls the content too; in a game it moves the map.
class SelectableScroll : public engine::Component {
public:
  /// Whether the first one stands in a content that the second one isn't part of.
  static bool LeadsOut(const SelectableComponent& from, const SelectableComponent& to);
  /// Whoever holds a direction stops at the end of what he scrolls through. A new press leads on.
  static bool KeepsSelectionFrom(const SelectableComponent& next);
  /// Whether the other one stands in a content of its own, where it isn't seen now.
  static bool IsHiddenFrom(const SelectableComponent& selected, const SelectableComponent& other);

  /// Wherever the selection stands: a text has nothing that could be selected.
  bool ScrollsAlways = false;

protected:
  void OnEnabled() override;
  void OnUpdate() override;

private:
  bool holdsSelection() const;
  void follow();
  bool isScrolled() const;
  /// False where it stays as it was.
  bool scroll(engine::ScrollView& view) const;
  void keepSelectionIn(const engine::Rectangle& opening) const;
  void glide(engine::ScrollView& view);

  /// What has to come into sight.
  engine::Ref<engine::Node> wanted;
  bool isGliding = false;
};

}  // namespace game
