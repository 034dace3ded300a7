#pragma once

#include "game/gameplay/panels/player/PlayerSummaryView.h"
#include "game/windows/popups/PopUpWindow.h"

namespace engine {
class Templates;
}

namespace game {

/// The pop-up that asks people who share a device to pass the device on. It covers the cards of both players until the
/// next one has taken the device.
class NextPlayerPopUp : public PopUpWindow {
public:
  static constexpr std::string_view TemplateName = "PopUp Next Player";
  static NextPlayerPopUp& Instance() { return instance<NextPlayerPopUp>(TemplateName); }

  PlayerNameView Player;

  void Show(int32_t playerId, CloseHandler onTaken);

protected:
  /// Ignores the gamepad's buttons that close other pop-ups, because the previous player may press them by accident.
  void onButtonDown(ActionType) override {}
};

void AddNextPlayerTemplate(engine::Templates& templates);

}  // namespace game
