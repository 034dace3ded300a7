#include "game/gameplay/board/camera/GamepadMapCursorController.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <limits>
#include <utility>

#include "engine/graphics/Screen.h"
#include "engine/interface/Control.h"
#include "engine/interface/Handlers.h"
#include "engine/scene/Scene.h"
#include "game/gameplay/board/canvas/BoardCanvas.h"
#include "game/gameplay/board/places/LineView.h"
#include "game/gameplay/board/places/PlaceView.h"
#include "game/gameplay/board/provinces/ProvinceTokenViewController.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

constexpr float CursorSize = 64;
constexpr float DotSize = 10;
/// The distance of the gamepad's button icon from the cursor's corner.
constexpr float SignInset = 2;
/// The difference in size between the cursor and a choice that it surrounds.
constexpr float FrameMargin = 24;
/// The cursor's speed in units of the canvas per second, with the stick fully deflected.
constexpr float Speed = 900;
/// The factor for the cursor's speed while the cursor is over something that can be chosen. A slow cursor is easier to
/// stop.
constexpr float SpeedOverChoice = 0.4f;
constexpr double FadeTime = 0.1;
/// The longest time in seconds for which a push of the stick counts as short. A short push moves the cursor to the next
/// choice.
constexpr double ShortPush = 0.25;
/// The distance within which the cursor snaps to a choice, in units of the canvas.
constexpr float RestReach = 80;
/// The exponent by which choices beside the direction of a push count as farther away. The higher it is, the more the
/// cursor prefers choices straight ahead.
constexpr float Straightness = 2;
constexpr float WidestAngle = 6;
/// The cosine of the angle from which on two directions count as opposite.
constexpr float Opposite = -0.9f;
/// How fast the cursor glides to its position, per second: the rate of an exponential smoothing.
constexpr float GlideSpeed = 20;
/// Points around the cursor, in pixels from its middle, that are also tested for hits. So small targets are easier to
/// hit.
constexpr float Reach = 7;
constexpr glm::vec2 Points[] = {{0, 0}, {Reach, Reach}, {Reach, -Reach}, {-Reach, Reach}, {-Reach, -Reach}};

constexpr glm::vec4 RegularColor = ColorExtender::FromBytes(245, 234, 204);

glm::vec3 placeOf(engine::Node& choice) {
  const auto& area = engine::Rectangle::Of(choice);
  return area.PointToWorld({area.LocalRect().Center(), 0});
}

}  // namespace

void GamepadMapCursorController::OnEnabled() {
  GamepadMapCursorController_core::OnEnabled();
  ListenWhileEnabled(PadlinkDozezInputManager::Instance().OnButtonDown,
                     [this](ActionType action, int) { onButtonDown(action); });
}

bool GamepadMapCursorController::isFocusedOnMap() const {
  const auto* manager = GetNode().FindAbove<ViewControllersManager>();
  return manager && !manager->IsCovered() &&
         PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::CONTROLLER &&
         manager->SwitchSelectableController().CurrentArea() == SelectableArea::Map;
}

void GamepadMapCursorController::ResetCursorPosition() {
  position = shown = Camera->ClearArea().Center();
  chosen = nullptr;
  snapsByItself = true;
  beginning.reset();
}

bool GamepadMapCursorController::Step(const glm::vec2& way) {
  findChoices();
  if (choices.empty()) return false;
  engine::Node* found = choiceAfter({.From = position, .Start = chosen.Get(), .Way = way});
  if (!found && !chosen) found = nearest(std::numeric_limits<float>::max());
  if (!found) return true;
  chosen = found;
  snapsByItself = false;
  bringToSight(*chosen);
  return true;
}

/// Whether a click on this hit chooses something that the player can choose now. Cities and lines also take clicks when
/// they can't be chosen.
bool GamepadMapCursorController::isChoice(const engine::Hit& hit) const {
  const auto* clicked = engine::FindHandler<engine::PointerClickHandler>(hit.Target.Get());
  if (!clicked) return false;
  const auto* line = clicked->Find<LineView>();
  return line ? line->Status() == LineStatus::Available : find(clicked) != nullptr;
}

engine::Hit GamepadMapCursorController::Target() const {
  // A choice to which the cursor has snapped is the target, even if something else covers the choice.
  if (chosen) return {*chosen, engine::Rectangle::Of(*chosen).LocalRect().Center()};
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
  if (!isShown) return;
  findChoices();
  const glm::vec2 stick = PadlinkDozezInputManager::Instance().LeftStick();
  if (stick != glm::vec2(0)) {
    follow(stick);
  } else {
    if (push) endPush();
    keepOnChoice();
  }
  stayInSight();
  show();
}

/// Keeps the cursor in the clear area. If the stick pushes it against the edge, the board moves instead.
void GamepadMapCursorController::stayInSight() {
  const engine::Rect clear = Camera->ClearArea();
  const glm::vec2 inside = glm::clamp(position, clear.Min, clear.Max());
  if (push && inside != position) Camera->Drag(position, inside);
  position = inside;
}

void GamepadMapCursorController::follow(const glm::vec2& stick) {
  const double seconds = GetScene().GetClock().SmoothDelta();
  if (push) {
    push->Seconds += GetScene().GetClock().Delta();
  } else {
    push = Push{.From = position, .Start = chosen.Get()};
  }
  const float length = std::min(glm::length(stick), 1.f);
  if (length > glm::length(push->Way)) push->Way = stick;
  chosen = nullptr;
  snapsByItself = false;
  // The speed grows with the cube of the deflection. So the cursor can be moved slowly to small targets.
  const float speed = isHovering ? Speed * SpeedOverChoice : Speed;
  const float way = speed * GetTransform().Scale().x * length * length * length;
  position += glm::normalize(stick) * way * static_cast<float>(seconds);
}

void GamepadMapCursorController::endPush() {
  const Push ended = *std::exchange(push, std::nullopt);
  if (ended.Seconds < ShortPush) chosen = choiceAfter(ended);
  if (!chosen) chosen = nearest(RestReach * GetTransform().Scale().x);
  if (chosen) bringToSight(*chosen);
}

/// Keeps the cursor on the choice to which it has snapped. The choice may move with the board or disappear.
void GamepadMapCursorController::keepOnChoice() {
  if (!find(chosen.Get())) chosen = nullptr;
  if (snapsByItself && !chosen) {
    // Set the position at once and not when the camera has arrived, because the player may press Confirm earlier.
    if (beginning) position = glm::vec2(Camera->Camera->WorldToScreen(*beginning));
    beginning.reset();
    chosen = nearest(std::numeric_limits<float>::max());
    isToBeShown = true;
  }
  if (chosen && isToBeShown && !Camera->IsAnimating()) {
    isToBeShown = false;
    // The camera has stopped, and the chosen place isn't visible.
    if (!Camera->ClearArea().Contains(Board->ToScreen(placeOf(*chosen)))) {
      chosen = nearest(std::numeric_limits<float>::max());
    }
    bringToSight(*chosen);
  }
  if (chosen) position = Board->ToScreen(placeOf(*chosen));
}

void GamepadMapCursorController::show() {
  const float part = std::min(GlideSpeed * static_cast<float>(GetScene().GetClock().Delta()), 1.f);
  shown = glm::distance(shown, position) < 1 || push ? position : glm::mix(shown, position, part);
  Cursor->GetTransform().SetPosition({shown, 0});
  const auto* choice = find(chosen.Get());
  const glm::vec2 size = (choice ? choice->Size : glm::vec2(0)) / GetTransform().Scale().x;
  Cursor->GetRectangle().SetSizeDelta(glm::max(size + FrameMargin, glm::vec2(CursorSize)));
  const bool isOverChoice = isChoice(Target());
  if (std::exchange(isHovering, isOverChoice) == isOverChoice) return;
  Cursor->FadeTint(isOverChoice ? ColorOfSelectedPlace : RegularColor, FadeTime);
  Dot->GetNode().SetActive(!isOverChoice);
}

glm::vec2 GamepadMapCursorController::GetSignPosition() const {
  return shown + (Cursor->GetRectangle().Size() / 2.f - SignInset) * GetTransform().Scale().x;
}

void GamepadMapCursorController::findChoices() {
  choices.clear();
  if (!Places) return;
  for (engine::Node* node : Places->Choices()) {
    // Colonists in a city are chosen together with the city, so they aren't added.
    if (node->Find<engine::PointerClickHandler>()) choices.push_back(choiceAt(*node));
  }
  for (auto* token : Places->Provinces->GetNode().FindAllBelow<ProvinceBonusToken>()) {
    if (!token->IsAvailable() || !token->GetNode().Find<engine::PointerClickHandler>()) continue;
    const auto corners = token->GetRectangle().WorldCorners();
    const glm::vec2 size = glm::abs(Board->ToScreen(corners[2]) - Board->ToScreen(corners[0]));
    choices.push_back(choiceAt(token->GetNode()));
    choices.back().Size = size;
  }
}

GamepadMapCursorController::Choice GamepadMapCursorController::choiceAt(engine::Node& node) const {
  const glm::vec3 place = placeOf(node);
  return {&node, place, Board->ToScreen(place)};
}

const GamepadMapCursorController::Choice* GamepadMapCursorController::find(const engine::Node* node) const {
  const auto found = std::ranges::find(choices, node, &Choice::Node);
  return found == choices.end() ? nullptr : &*found;
}

void GamepadMapCursorController::bringToSight(engine::Node& choice) {
  const auto corners = engine::Rectangle::Of(choice).WorldCorners();
  if (Camera->IsInClearView(corners[0]) && Camera->IsInClearView(corners[2])) return;
  Camera->MoveClearViewToTransformList({corners[0], corners[2]}, 1);
}

/// The choice that is nearest to the cursor. Null if all are farther away than `reach`, in pixels. Choices under panels
/// are only taken if there is no other.
engine::Node* GamepadMapCursorController::nearest(float reach) const {
  const engine::Rect clear = Camera->ClearArea();
  engine::Node* nearest = nullptr;
  std::pair<bool, float> least;
  for (const auto& [node, place, pixel, size] : choices) {
    const std::pair rank(!clear.Contains(pixel), glm::distance(pixel, position));
    if (rank.second >= reach || (nearest && rank >= least)) continue;
    nearest = node;
    least = rank;
  }
  return nearest;
}

/// The next choice in the direction of a push, or null. Distances are measured on the board, because places far outside
/// of a tilted view have no position on the screen.
engine::Node* GamepadMapCursorController::next(const Push& push) const {
  const glm::vec2 direction = glm::normalize(push.Way);
  const Choice* start = find(push.Start);
  const glm::vec2 from = start ? start->Place : glm::vec2(Camera->PointAt(push.From));
  engine::Node* next = nullptr;
  float shortest = std::numeric_limits<float>::max();
  for (const auto& [node, place, pixel, size] : choices) {
    const glm::vec2 way = place - from;
    const float along = glm::dot(way, direction);
    if (along <= 0) continue;
    const float length = glm::length(way);
    const float detour = length * std::pow(length / along, Straightness);
    if (length > along * WidestAngle || detour >= shortest) continue;
    next = node;
    shortest = detour;
  }
  return next;
}

/// The choice to which a push of the stick moves the cursor, or null. If the direction is opposite to that of an
/// earlier push, this is the choice from which the earlier push started.
engine::Node* GamepadMapCursorController::choiceAfter(const Push& push) {
  const glm::vec2 direction = glm::normalize(push.Way);
  if (!trail.empty() && trail.back().To.Get() != push.Start) trail.clear();
  if (!trail.empty() && glm::dot(direction, trail.back().Direction) < Opposite && find(trail.back().From.Get())) {
    engine::Node* back = trail.back().From.Get();
    trail.pop_back();
    return back;
  }
  engine::Node* found = next(push);
  if (found && push.Start) trail.push_back({*push.Start, *found, direction});
  return found;
}

/// Whether Confirm would only click on the empty map, although the player has to choose a place there.
bool GamepadMapCursorController::leadsToNothing(const engine::Hit& hit) const {
  const auto* clicked = engine::FindHandler<engine::PointerClickHandler>(hit.Target.Get());
  const auto isProvince = [](const Choice& choice) { return choice.Node->Find<ProvinceBonusToken>() != nullptr; };
  return !choices.empty() && std::ranges::none_of(choices, isProvince) && clicked && !clicked->Find<engine::Control>();
}

void GamepadMapCursorController::onButtonDown(ActionType action) {
  if (action != ActionType::Confirm || !isFocusedOnMap()) return;
  engine::Pointer pointer;
  pointer.Position = position;
  pointer.Hit = Target();
  if (leadsToNothing(pointer.Hit)) {
    // Move the cursor to the nearest choice instead of clicking.
    chosen = nearest(std::numeric_limits<float>::max());
    if (chosen) bringToSight(*chosen);
    return FxSingleton_core::Instance().PlayFx(SoundType::InactiveClick);
  }
  // After a choice, the cursor may snap to the next one by itself.
  if (isChoice(pointer.Hit)) snapsByItself = true;
  engine::SendUp(pointer.Hit.Target.Get(), &engine::PointerClickHandler::OnPointerClick, pointer);
}

GamepadMapCursorController& AddGamepadMapCursor(engine::Node& screen, CameraControllerBase_core& camera,
                                                engine::Canvas& board) {
  engine::Node& node = look::AddBox(screen, "Map cursor").GetNode();
  auto& ring = look::AddPicture(node, "Ring", "cursor_ring");
  ring.SetTakesHits(false);
  ring.GetRectangle().SetSizeDelta(glm::vec2(CursorSize));
  ring.SetTint(RegularColor);
  ring.SetKeepsAspect(false);
  ring.SetFillsCenter(false);
  auto& dot = look::AddPicture(ring.GetNode(), "Dot", "cursor_dot");
  dot.SetTakesHits(false);
  dot.GetRectangle().SetSizeDelta(glm::vec2(DotSize));
  ring.GetNode().SetActive(false);
  auto& cursor = node.Add<GamepadMapCursorController>();
  cursor.Camera = camera;
  cursor.Board = board;
  cursor.Cursor = ring;
  cursor.Dot = dot;
  cursor.ResetCursorPosition();
  return cursor;
}

}  // namespace game
