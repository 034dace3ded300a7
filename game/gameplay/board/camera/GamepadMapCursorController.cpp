#include "game/gameplay/board/camera/GamepadMapCursorController.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <utility>

#include "engine/graphics/Screen.h"
#include "engine/interface/Control.h"
#include "engine/interface/Handlers.h"
#include "engine/scene/Scene.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/look/Look.h"
#include "game/windows/popups/PopUpWindow.h"

namespace game {

namespace {

constexpr float CursorSize = 64;
/// Units of the canvas in a second, when the stick is moved as far as it goes.
constexpr float Speed = 600;
constexpr double FadeTime = 0.5;

constexpr glm::vec4 RegularColor = ColorExtender::FromBytes(245, 234, 204);
constexpr glm::vec4 HoverColor = ColorExtender::FromBytes(102, 160, 29);

}  // namespace

void GamepadMapCursorController::OnEnabled() {
  GamepadMapCursorController_core::OnEnabled();
  ListenWhileEnabled(PadlinkDozezInputManager::Instance().OnButtonDown,
                     [this](ActionType action, int) { onButtonDown(action); });
  ResetCursorPosition();
}

bool GamepadMapCursorController::isFocusedOnMap() const {
  const auto* manager = GetNode().FindAbove<ViewControllersManager>();
  return manager && PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::CONTROLLER &&
         manager->SwitchSelectableController().CurrentArea() == SelectableArea::Map;
}

void GamepadMapCursorController::ResetCursorPosition() {
  position = GetScene().Service<engine::Screen>().Size() * 0.5f;
}

engine::Hit GamepadMapCursorController::Target() const {
  const auto hits = GetScene().Service<engine::Canvases>().HitsAt(*Board, position);
  return hits.empty() ? engine::Hit() : hits.front();
}

void GamepadMapCursorController::OnUpdate() {
  const bool isShown = isFocusedOnMap();
  if (Cursor->GetNode().IsActive() != isShown) Cursor->GetNode().SetActive(isShown);
  if (isShown) move();
}

void GamepadMapCursorController::move() {
  const glm::vec2 stick = PadlinkDozezInputManager::Instance().LeftStick();
  const float length = std::min(glm::length(stick), 1.f);
  if (length > 0) {
    // Small movements are slow, so that small things are met.
    const float way = Speed * GetTransform().Scale().x * length * length * length;
    position += glm::normalize(stick) * way * static_cast<float>(GetScene().GetClock().SmoothDelta());
    position = glm::clamp(position, glm::vec2(0), GetScene().Service<engine::Screen>().Size());
  }
  Cursor->GetTransform().SetPosition({position, 0});
  const auto* control = engine::FindHandler<engine::PointerClickHandler>(Target().Target.Get());
  const bool isOverControl = control && control->Find<engine::Control>();
  if (std::exchange(isHovering, isOverControl) == isOverControl) return;
  Cursor->FadeTint(isOverControl ? HoverColor : RegularColor, FadeTime);
}

void GamepadMapCursorController::onButtonDown(ActionType action) {
  if (action != ActionType::Confirm || !isFocusedOnMap() || PopUpWindow::IsAnyPopupInstanceVisible()) return;
  engine::Pointer pointer;
  pointer.Position = position;
  pointer.Hit = Target();
  engine::SendUp(pointer.Hit.Target.Get(), &engine::PointerClickHandler::OnPointerClick, pointer);
}

void AddGamepadMapCursor(engine::Node& screen, CameraControllerBase_core& camera, engine::Canvas& board) {
  engine::Node& node = look::AddBox(screen, "Map cursor").GetNode();
  auto& ring = look::AddPicture(node, "Ring", "cursor_ring");
  ring.SetTakesHits(false);
  ring.GetRectangle().SetSizeDelta(glm::vec2(CursorSize));
  ring.SetTint(RegularColor);
  ring.GetNode().SetActive(false);
  auto& cursor = node.Add<GamepadMapCursorController>();
  cursor.Camera = camera;
  cursor.Board = board;
  cursor.Cursor = ring;
}

}  // namespace game
