#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// An empty window of a running game, to try something in.
class TestWindow : public ViewController {};

void AddTestWindow(engine::Node& screen);

/// Shows the empty window. No decision leads here: whoever wants to try it names one in GameplayController::States.
class TestState : public GameplayControllerState {
public:
  bool RefreshState() override;
  ButtonInteractableResult ShouldConfirmButtonBeInteractable() override { return ButtonInteractableResult::FALSE; }
  ViewController* WhichViewControllerShouldBeActiveNow() override;

protected:
  void onEnter() override { RefreshState(); }
  void onExit() override;
};

}  // namespace game
