#include "game/windows/input/ChangeDropdownOnGamepad.h"

#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

void ChangeDropdownOnGamepad::OnEnabled() {
  auto& manager = PadlinkDozezInputManager::Instance();
  ListenWhileEnabled(manager.OnControllTypeChanged, &ChangeDropdownOnGamepad::apply);
  apply(manager.CurrentControllType());
}

void ChangeDropdownOnGamepad::apply(ControllType type) {
  const bool isGamepad = type == ControllType::CONTROLLER;
  const auto& pattern = isGamepad ? GamepadPattern : NormalPattern;
  if (!Arrow || !Label || !Adjusted || !pattern) return;
  Arrow->SetActive(!isGamepad);
  Label->Restyle([&](engine::TextStyle& style) {
    style.Alignment = isGamepad ? engine::TextAlignment::MiddleCenter : engine::TextAlignment::MiddleLeft;
  });
  engine::Rectangle::Of(*Adjusted).CopyPlace(engine::Rectangle::Of(*pattern));
}

}  // namespace game
