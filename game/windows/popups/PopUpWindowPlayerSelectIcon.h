#pragma once

#include "game/windows/popups/PlayerColorSelectionPanel.h"
#include "game/windows/popups/PopUpWindow.h"

namespace game {

/// Lets a player choose his colour. One click is enough.
class PopUpWindowPlayerSelectIcon : public PopUpWindow {
public:
  static PopUpWindowPlayerSelectIcon& Instance() { return instance<PopUpWindowPlayerSelectIcon>("Popup ChooseSymbol"); }
  static bool IsAnyInstanceLive() { return live<PopUpWindowPlayerSelectIcon>() != nullptr; }

  /// The colour is Invalid when the player has cancelled.
  using ColorHandler = std::function<void(bool confirmed, PlayerColor selectedColor)>;
  /// One flag for each colour, from Red to Purple. The player may have a colour already.
  void Show(std::vector<bool> availableColors, ColorHandler handler, PlayerColor own = {});

  engine::Ref<game::PlayerColorSelectionPanel> PlayerColorSelectionPanel;
  engine::Ref<SelectableComponent> DefaultSelectable;

protected:
  void OnCreated() override;
  void SelectDefaultSelectable() override;
};

}  // namespace game
