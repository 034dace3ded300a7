#pragma once

#include "game/gameplay/controller/GameplayControllerState.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// An empty window within a running game, for experiments.
class TestWindow : public ViewController {};

void AddTestWindow(engine::Node& screen);

/// Shows the empty window. No decision of the game uses this state. To try it, assign it to a decision in
/// GameplayController::States.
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
