#pragma once

#include "engine/interface/ElementGroup.h"
#include "engine/interface/Handlers.h"
#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/gameplay/controller/panels/IYourTurnWindow.h"

namespace game {

/// Calls the next player. Where several share a device it covers the cards of the one before until it is clicked.
class YourTurnWindow : public engine::Component, public IYourTurnWindow, public engine::PointerClickHandler {
public:
  engine::Ref<engine::ElementGroup> Banner;
  engine::Ref<engine::Label> PlayerName;
  engine::Ref<engine::PictureView> Shade, PlayerIconFill, PlayerIconStroke;

  bool Open(int32_t playerId) override;
  void Close();
  void ResetLastPlayer() override { lastPlayerId = -1; }

  void OnPointerClick(engine::Pointer& pointer) override;

private:
  engine::Routine show();

  int32_t lastPlayerId = -1;
  engine::RoutineHandle animation;
};

void AddYourTurnWindow(engine::Node& screen);

}  // namespace game
