/*
 * Tells whether the arrow key or the letter key for a swipe has just gone down. Each function uses
 * the keys opposite to its name: a swipe left answers to Right or D. Scancodes stand for positions
 * on the keyboard, so the letters keep their places on other layouts.
 */
#include "kit/controls/input/KeyboardInputManager_Core.h"

#include "engine/input/Input.h"
#include "engine/scene/Scene.h"

namespace game {

namespace {

bool wentDown(engine::Scene& scene, SDL_Scancode arrow, SDL_Scancode letter) {
  const auto& keys = scene.Service<engine::Input>().Keys();
  return keys.WentDown(arrow) || keys.WentDown(letter);
}

}  // namespace

bool KeyboardInputManager_Core::IsSwipeUpKeyDown(engine::Scene& scene) {
  return wentDown(scene, SDL_SCANCODE_DOWN, SDL_SCANCODE_S);
}

bool KeyboardInputManager_Core::IsSwipeDownKeyDown(engine::Scene& scene) {
  return wentDown(scene, SDL_SCANCODE_UP, SDL_SCANCODE_W);
}

bool KeyboardInputManager_Core::IsSwipeLeftKeyDown(engine::Scene& scene) {
  return wentDown(scene, SDL_SCANCODE_RIGHT, SDL_SCANCODE_D);
}

bool KeyboardInputManager_Core::IsSwipeRightKeyDown(engine::Scene& scene) {
  return wentDown(scene, SDL_SCANCODE_LEFT, SDL_SCANCODE_A);
}

}  // namespace game
