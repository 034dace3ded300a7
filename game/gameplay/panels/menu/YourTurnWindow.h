#pragma once

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Handlers.h"
#include "engine/motion/Motion.h"
#include "game/gameplay/controller/panels/IYourTurnWindow.h"
#include "game/gameplay/panels/player/PlayerSummaryView.h"

namespace game {

/// Tells a player that it's his turn: by a banner that disappears by itself, or by NextPlayerPopUp if he takes over a
/// shared device on which the cards are hidden from the others.
class YourTurnWindow : public engine::Component, public IYourTurnWindow, public engine::PointerClickHandler {
public:
  engine::Ref<engine::ElementGroup> Banner;
  engine::Ref<engine::Label> Caption;
  PlayerNameView Player;

  bool Open(int32_t playerId) override;
  void Close();
  bool IsWaitingForNextPlayer() const override { return isWaiting; }
  void ResetLastPlayer() override { lastPlayerId = -1; }

  void OnPointerClick(engine::Pointer& pointer) override;

private:
  void show();
  void coverUntilTaken(int32_t playerId);

  int32_t lastPlayerId = -1;
  /// The player who took the shared device last. -1 before the first one.
  int32_t holderId = -1;
  bool isWaiting = false;
  engine::Motion animation;
};

void AddYourTurnWindow(engine::Node& screen);

}  // namespace game
