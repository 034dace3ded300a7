#pragma once

#include <vector>

#include "game/windows/popups/PlayerColorButton.h"

namespace game {

/// All player colours, of which those can be taken that nobody has.
class PlayerColorSelectionPanel : public engine::Component {
public:
  /// In the order of the colours, from Red to Purple.
  std::vector<engine::Ref<PlayerColorButton>> ColorsButtons;
  /// What was clicked last; Invalid after each Setup.
  PlayerColor SelectedPlayerColor{};
  engine::Event<void(PlayerColor)> OnPlayerColorSelected;

  /// One flag for each colour, from Red to Purple. The player may have a colour already.
  void Setup(const std::vector<bool>& availableColors, PlayerColor own = {});
  /// Where the colour stands on the screen: as players know it from the board.
  static int GetSiblingIndexForPlayerColor(PlayerColor color);

protected:
  void OnCreated() override;
};

}  // namespace game
