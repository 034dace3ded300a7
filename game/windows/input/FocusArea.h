#pragma once

#include "game/windows/input/SelectableComponent.h"

namespace game {

/// A part of a screen, such as a row of buttons, that remembers its own selection. Its node also has the
/// SelectableComponentContainer that moves the selection within the area.
class FocusArea : public engine::Component {
public:
  /// Whether the selected component is in the area.
  bool IsInFocus() const;
  /// Selects the component that was selected last in the area, or else the first one. Returns false if there is none.
  bool Enter();

protected:
  void OnEnabled() override;

private:
  engine::Ref<SelectableComponent> lastSelected;
};

}  // namespace game
