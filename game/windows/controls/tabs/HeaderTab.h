#pragma once

#include "game/windows/controls/tabs/ButtonTab.h"

namespace game {

/// A tab in the header of a window.
class HeaderTab : public engine::Component {
public:
  engine::Ref<ButtonTab> Button;
  /// The node that grows while the tab is selected.
  engine::Ref<engine::Node> Tab;
  engine::Ref<engine::Graphic> Glow;
  bool ExpandWhenSelected = true;

  bool IsSelected() const { return selected; }
  void SetSelected(bool value);
  engine::Event<void(HeaderTab&)> OnTabClicked;

protected:
  void OnCreated() override;

private:
  bool selected = false;
};

}  // namespace game
