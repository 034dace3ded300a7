#pragma once

#include "game/gameplay/panels/player/PlayerSummaryView.h"
#include "game/windows/popups/PopUpWindow.h"

namespace engine {
class Templates;
}

namespace game {

/// Stands between two players who share a device. It covers the cards of both until the next one has taken it.
class NextPlayerPopUp : public PopUpWindow {
public:
  static constexpr std::string_view TemplateName = "PopUp Next Player";
  static NextPlayerPopUp& Instance() { return instance<NextPlayerPopUp>(TemplateName); }

  PlayerNameView Player;

  void Show(int32_t playerId, CloseHandler onTaken);

protected:
  /// The one who hands the device on may press too often.
  void onButtonDown(ActionType) override {}
};

void AddNextPlayerTemplate(engine::Templates& templates);

}  // namespace game
