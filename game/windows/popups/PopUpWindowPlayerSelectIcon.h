#pragma once

#include "game/windows/popups/PlayerColorSelectionPanel.h"
#include "game/windows/popups/PopUpWindow.h"

namespace game {

/// Lets a player choose his colour. A click on a colour also confirms it.
class PopUpWindowPlayerSelectIcon : public PopUpWindow {
public:
  static PopUpWindowPlayerSelectIcon& Instance() { return instance<PopUpWindowPlayerSelectIcon>("Popup ChooseSymbol"); }
  static bool IsAnyInstanceLive() { return live<PopUpWindowPlayerSelectIcon>() != nullptr; }

  /// Called with the chosen colour, or with Invalid if the player has cancelled.
  using ColorHandler = std::function<void(bool confirmed, PlayerColor selectedColor)>;
  /// Asks the player for a colour. `availableColors` has a flag for each colour, from Red to Purple.
  void Show(std::vector<bool> availableColors, ColorHandler handler);

  engine::Ref<game::PlayerColorSelectionPanel> PlayerColorSelectionPanel;
  engine::Ref<SelectableComponent> DefaultSelectable;

protected:
  void OnCreated() override;
  void SelectDefaultSelectable() override;
};

}  // namespace game
