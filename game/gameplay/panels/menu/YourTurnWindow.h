#pragma once

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Handlers.h"
#include "game/gameplay/controller/panels/IYourTurnWindow.h"
#include "game/gameplay/panels/player/PlayerSummaryView.h"

namespace game {

/// Tells a player that it's his turn: by a banner that disappears by itself, or by NextPlayerPopUp if he takes over a
/// shared device.
class YourTurnWindow : public engine::Component, public IYourTurnWindow, public engine::PointerClickHandler {
public:
  engine::Ref<engine::ElementGroup> Banner;
  engine::Ref<engine::Label> Caption;
  PlayerNameView Player;

  bool Open(int32_t playerId) override;
  void HandOver(int32_t playerId) override {
    waitFor(playerId, [] {});
  }
  void PutDown() override { holderId = -1; }
  void Close();
  bool IsWaitingForNextPlayer() const override { return isWaiting; }
  void ResetLastPlayer() override { lastPlayerId = -1; }

  void OnPointerClick(engine::Pointer& pointer) override;

private:
  engine::Routine show();
  /// The caption of the banner. It includes the end of the player's time, if that is limited.
  std::string captionNow() const;
  /// Asks the player to take over the shared device, calls `onTaken` when he has confirmed that, and returns true. If
  /// he already has the device or plays alone at it, only returns false.
  bool waitFor(int32_t playerId, std::function<void()> onTaken);
  void showWhatHeMissed();

  int32_t lastPlayerId = -1;
  /// The player who has the shared device. -1 if nobody has it.
  int32_t holderId = -1;
  bool isWaiting = false;
  engine::RoutineHandle animation;
};

void AddYourTurnWindow(engine::Node& screen);

}  // namespace game
