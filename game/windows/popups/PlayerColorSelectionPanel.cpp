#include "game/windows/popups/PlayerColorSelectionPanel.h"

#include <array>

#include "game/foundation/Enums.h"
#include "game/rules/model/EnumsLogic.h"

namespace game {

int PlayerColorSelectionPanel::GetSiblingIndexForPlayerColor(PlayerColor color) {
  constexpr std::array places{0, 3, 0, 4, 1, 2, 5};
  const auto number = static_cast<size_t>(color);
  return number < places.size() ? places[number] : 0;
}

void PlayerColorSelectionPanel::OnCreated() {
  for (const auto& button : ColorsButtons) {
    Listen(button->OnPlayerColorButtonClicked, [this](PlayerColor color, GroupColor) {
      SelectedPlayerColor = color;
      OnPlayerColorSelected(color);
    });
  }
}

void PlayerColorSelectionPanel::Setup(const std::vector<bool>& availableColors) {
  for (size_t index = 0; index < ColorsButtons.size(); ++index) {
    const auto color = EnumsLogic::ToPlayerColor(static_cast<int32_t>(index));
    const bool isFree = index < availableColors.size() && availableColors[index];
    ColorsButtons[index]->Setup(color, GroupColor::Invalid, isFree);
  }
  SelectedPlayerColor = PlayerColor::Invalid;
}

}  // namespace game
