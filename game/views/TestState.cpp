/*
 * Adds an empty window to the screen and lets a state open it on refresh and close it on exit.
 * Without such a window, both do nothing and the active view is null.
 */
#include "game/views/TestState.h"

#include "game/gameplay/controller/GameWindow.h"

namespace game {

void AddTestWindow(engine::Node& screen) {
  GameWindow(screen, "Test", {}, {800, 400}).View.GetNode().Add<TestWindow>();
}

bool TestState::RefreshState() {
  if (auto* window = viewControllersManager().Find<TestWindow>()) window->RequestOpening();
  return true;
}

ViewController* TestState::WhichViewControllerShouldBeActiveNow() {
  return viewControllersManager().Find<TestWindow>();
}

void TestState::onExit() {
  if (auto* window = viewControllersManager().Find<TestWindow>()) window->RequestClosing();
}

}  // namespace game
