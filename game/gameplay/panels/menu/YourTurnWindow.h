#pragma once

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Handlers.h"
#include "game/gameplay/controller/panels/IYourTurnWindow.h"
#include "game/gameplay/panels/player/PlayerSummaryView.h"

namespace game {

/// Calls the next player: with a banner that goes by itself, or where several share a device, until he has taken it.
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
  engine::Routine show();
  /// With the time that he has, where that is limited.
  std::string captionNow() const;
  void showWhatHeMissed();

  int32_t lastPlayerId = -1;
  /// Who took a shared device last.
  int32_t holderId = -1;
  bool isWaiting = false;
  engine::RoutineHandle animation;
};

void AddYourTurnWindow(engine::Node& screen);

}  // namespace game
