#include "engine/interface/Focus.h"

#include <optional>

#include "engine/input/Input.h"
#include "engine/interface/Handlers.h"
#include "engine/scene/Scene.h"

namespace engine {

namespace {

std::optional<Direction> directionOf(SDL_Scancode key) {
  switch (key) {
    case SDL_SCANCODE_UP:
      return Direction::Up;
    case SDL_SCANCODE_DOWN:
      return Direction::Down;
    case SDL_SCANCODE_LEFT:
      return Direction::Left;
    case SDL_SCANCODE_RIGHT:
      return Direction::Right;
    default:
      return std::nullopt;
  }
}

/// Returns the key that does the same as a button of the gamepad.
SDL_Scancode keyOf(SDL_GameControllerButton button) {
  switch (button) {
    case SDL_CONTROLLER_BUTTON_A:
      return SDL_SCANCODE_RETURN;
    case SDL_CONTROLLER_BUTTON_B:
      return SDL_SCANCODE_ESCAPE;
    case SDL_CONTROLLER_BUTTON_DPAD_UP:
      return SDL_SCANCODE_UP;
    case SDL_CONTROLLER_BUTTON_DPAD_DOWN:
      return SDL_SCANCODE_DOWN;
    case SDL_CONTROLLER_BUTTON_DPAD_LEFT:
      return SDL_SCANCODE_LEFT;
    case SDL_CONTROLLER_BUTTON_DPAD_RIGHT:
      return SDL_SCANCODE_RIGHT;
    default:
      return SDL_SCANCODE_UNKNOWN;
  }
}

}  // namespace

Focus::Focus(Scene& scene) : scene(scene) {
  frames = scene.During(Phase::PointerEvents).Subscribe([this] { readInput(); });
}

void Focus::Select(Node* node) {
  if (selected == node) return;
  const Ref<Node> before = std::exchange(selected, node);
  if (before) Send(*before, &SelectionHandler::OnDeselected);
  if (selected != node) return;
  if (node) Send(*node, &SelectionHandler::OnSelected);
  Changed(selected.Get());
}

void Focus::Submit() {
  if (selected) Send(*selected, &SubmitHandler::OnSubmitted);
}

void Focus::Cancel() {
  if (selected) Send(*selected, &CancelHandler::OnCancelled);
}

void Focus::Move(Direction direction) {
  if (selected) Send(*selected, &MoveHandler::OnMove, direction);
}

void Focus::readInput() {
  for (const InputEvent& event : scene.Service<Input>().Events()) {
    if (!selected) return;
    if (const auto* text = std::get_if<TextEvent>(&event)) {
      Send(*selected, &KeyHandler::OnText, *text);
    } else if (const auto* key = std::get_if<KeyEvent>(&event); key && key->Down) {
      press(*key);
    } else if (const auto* button = std::get_if<GamepadButtonEvent>(&event); button && button->Down) {
      navigate(keyOf(button->Button));
    }
  }
}

void Focus::press(const KeyEvent& key) {
  for (KeyHandler* handler : selected->FindAll<KeyHandler>()) {
    if (handler->OnKey(key)) return;
  }
  if (!key.Repeated || directionOf(key.Key)) navigate(key.Key);
}

void Focus::navigate(SDL_Scancode key) {
  if (!ActsOnKeys) return;
  if (const auto direction = directionOf(key)) {
    Move(*direction);
  } else if (key == SDL_SCANCODE_RETURN || key == SDL_SCANCODE_KP_ENTER) {
    Submit();
  } else if (key == SDL_SCANCODE_ESCAPE) {
    Cancel();
  }
}

}  // namespace engine
