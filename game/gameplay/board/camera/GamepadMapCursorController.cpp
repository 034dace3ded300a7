#include "game/gameplay/board/camera/GamepadMapCursorController.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <utility>

#include "engine/graphics/Screen.h"
#include "engine/interface/Control.h"
#include "engine/interface/Handlers.h"
#include "engine/scene/Scene.h"
#include "game/gameplay/board/places/LineView.h"
#include "game/gameplay/board/places/PlaceView.h"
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
/// The part of it that is left over what can be chosen, so that the ring is easily stopped there.
constexpr float SpeedOverChoice = 0.4f;
constexpr double FadeTime = 0.1;
/// Small things are met from that far, too.
constexpr float Reach = 7;
constexpr glm::vec2 Points[] = {{0, 0}, {Reach, Reach}, {Reach, -Reach}, {-Reach, Reach}, {-Reach, -Reach}};

constexpr glm::vec4 RegularColor = ColorExtender::FromBytes(245, 234, 204);
constexpr glm::vec4 HoverColor = ColorExtender::FromBytes(102, 160, 29);

/// Whether a click there does what the player has to do now. Cities and lines can always be clicked.
bool isChoice(const engine::Hit& hit) {
  const auto* clicked = engine::FindHandler<engine::PointerClickHandler>(hit.Target.Get());
  if (!clicked || !clicked->Find<engine::Control>()) return false;
  if (const auto* place = clicked->FindAbove<PlaceView>()) return place->IsAvailable();
  const auto* line = clicked->Find<LineView>();
  return !line || line->Status() == LineStatus::Available;
}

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
  engine::Hit middle;
  for (const glm::vec2& offset : Points) {
    const auto hits = GetScene().Service<engine::Canvases>().HitsAt(*Board, position + offset);
    if (hits.empty()) continue;
    if (isChoice(hits.front())) return hits.front();
    if (offset == glm::vec2(0)) middle = hits.front();
  }
  return middle;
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
    const float speed = isHovering ? Speed * SpeedOverChoice : Speed;
    const float way = speed * GetTransform().Scale().x * length * length * length;
    position += glm::normalize(stick) * way * static_cast<float>(GetScene().GetClock().SmoothDelta());
    position = glm::clamp(position, glm::vec2(0), GetScene().Service<engine::Screen>().Size());
  }
  Cursor->GetTransform().SetPosition({position, 0});
  const bool isOverChoice = isChoice(Target());
  if (std::exchange(isHovering, isOverChoice) == isOverChoice) return;
  Cursor->FadeTint(isOverChoice ? HoverColor : RegularColor, FadeTime);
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
