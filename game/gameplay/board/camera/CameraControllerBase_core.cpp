#include "game/gameplay/board/camera/CameraControllerBase_core.h"

#include <SDL_keyboard.h>

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <numeric>
#include <utility>

#include "engine/graphics/Screen.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Pointers.h"
#include "engine/scene/Scene.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/gameplay/board/BoardScale.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/board/ICameraLocker_core.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/screen/MainCanvasManager.h"

namespace game {

namespace {

// Speeds of the board when keys, a stick or the mouse at the screen's edge move it, in board units per second.
constexpr float KeySpeed = 16;
constexpr float StickSpeed = 8;
constexpr float EdgeSpeed = 8;
/// The speed of zooming with keys and triggers. 1 is as fast as one line of the mouse wheel per second.
constexpr float ZoomSpeed = 9;

constexpr engine::Pace Travel{.Duration = 0.8, .Curve = engine::Ease::InOutCubic};
constexpr engine::Pace WheelTurn{.Duration = 0.2, .Curve = engine::Ease::OutQuadratic};

/// The factor by which one line of the mouse wheel changes the distance between camera and board.
constexpr float ZoomPerWheelLine = 1.1f;

/// The strength of the brake on a board that still moves after a drag. It stops the board after about half a second.
constexpr float GlideBrake = 30;
constexpr float SlowestGlide = 2;

/// The largest width of the table that is visible beside the board, in board units.
constexpr float Frame = 2;

/// The diagonal in inches up to which a screen counts as small.
constexpr float SmallScreenInches = 10;
/// The height of the main canvas on usual screens, in its own units. On small screens the canvas is lower, which makes
/// all texts larger.
constexpr float UsualCanvas = 1000;
/// The largest scale of pieces. With a larger one, neighbours would overlap.
constexpr float StrongestMagnifier = 1.1f;
/// The value of sizeOfPieces from which on the names of cities can be read well.
constexpr float ReadablePieces = 0.44f;
/// The lowest value of sizeOfPieces at which a game begins with a view of the whole board. With a lower value, it
/// begins with a nearer view.
constexpr float SmallestPieces = 0.39f;
/// The width of the strip at the edge of the screen where the mouse moves the board, as a part of the screen's size.
constexpr float Edge = 0.01f;
/// The factor between two distances of the camera that are tried one after the other, until everything is visible.
constexpr float FramingStep = 1.02f;
constexpr int MostFramingSteps = 150;
/// The distance of the camera from which on zooming out also moves the camera to the middle of the board. It is given
/// as a part of the distance from which the whole board is visible.
constexpr float CentringStart = 0.8f;
/// The smallest ratio between the clear area of the screen and the area of the places to which the camera moves.
constexpr float LeastRoom = 1.08f;
/// The height of the text about an opponent's move, which hangs below the hint bar. In units of the canvas.
constexpr float HeightOfWords = 84;
/// The number of intermediate views that firstOnWay tries.
constexpr int PartsOfWay = 32;

constexpr std::pair<SDL_Scancode, glm::vec2> Directions[] = {
    {SDL_SCANCODE_A, {-1, 0}}, {SDL_SCANCODE_LEFT, {-1, 0}}, {SDL_SCANCODE_D, {1, 0}}, {SDL_SCANCODE_RIGHT, {1, 0}},
    {SDL_SCANCODE_S, {0, -1}}, {SDL_SCANCODE_DOWN, {0, -1}}, {SDL_SCANCODE_W, {0, 1}}, {SDL_SCANCODE_UP, {0, 1}},
};

/// The sum of the values of all keys that are currently held.
template <typename Value, size_t Count>
Value heldOf(const engine::Input& input, const std::pair<SDL_Scancode, Value> (&keys)[Count]) {
  Value sum(0);
  for (const auto& [key, value] : keys) {
    if (input.Keys().IsHeld(key)) sum += value;
  }
  return sum;
}

/// Finds the key for a character on the user's keyboard layout. Returns `usual` if the character needs Shift on all
/// keys.
SDL_Scancode keyOf(SDL_Keycode sign, SDL_Scancode usual) {
  const SDL_Scancode key = SDL_GetScancodeFromKey(sign);
  return key == SDL_SCANCODE_UNKNOWN ? usual : key;
}

/// The direction of zooming by keys: 1 while a plus key is held, -1 while a minus key is held, otherwise 0.
float heldApproach(const engine::Input& input) {
  const std::pair<SDL_Scancode, float> approaches[] = {{keyOf(SDLK_PLUS, SDL_SCANCODE_EQUALS), 1},
                                                       {SDL_SCANCODE_KP_PLUS, 1},
                                                       {keyOf(SDLK_MINUS, SDL_SCANCODE_MINUS), -1},
                                                       {SDL_SCANCODE_KP_MINUS, -1}};
  return heldOf(input, approaches);
}

/// The lower left and the upper right corner of the smallest rectangle that contains all positions.
std::pair<glm::vec2, glm::vec2> boundsOf(const std::vector<glm::vec3>& positions) {
  glm::vec2 lowest(positions.front()), highest(lowest);
  for (const glm::vec2 position : positions) {
    lowest = glm::min(lowest, position);
    highest = glm::max(highest, position);
  }
  return {lowest, highest};
}

glm::vec2 directionOf(const glm::vec2& way) {
  return way == glm::vec2(0) ? way : glm::normalize(way);
}

}  // namespace

void CameraControllerBase_core::SetBoard(const glm::vec2& size, bool isLarge) {
  half = size * 0.5f;
  const float dots = GetScene().Service<engine::Screen>().DotsPerInch;
  const bool isSmall = dots > 0 && glm::length(screen()) / dots <= SmallScreenInches;
  limits = distances(isSmall, isLarge);
  pieces = {{{-half, 0}}, {{half.x, -half.y, 0}}, {{-half.x, half.y, 0}}, {{half, 0}}};
  sizesOfWhole.reset();
  viewBeforeVisit.reset();
  stopTravel();
  show({{0, 0}, limits.Start});
}

void CameraControllerBase_core::Begin(std::vector<Piece> all) {
  if (all.empty()) return;
  pieces = std::move(all);
  sizesOfWhole.reset();
  stopTravel();
  showFirst();
}

void CameraControllerBase_core::showFirst() {
  const CameraView whole = viewOfAll();
  if (sizeOfPieces(whole.Distance) >= SmallestPieces) {
    // Show the whole board as near to the middle of the screen as the panels allow.
    show(firstClear(cornersOf(pieces, whole.Distance), {{0, whole.Middle.y}, whole.Distance}, whole, 1));
  } else {
    showOwn();
  }
  first = playersView = goal;
}

void CameraControllerBase_core::showOwn() {
  float distance = viewOfAll().Distance;
  while (distance > limits.Nearest && sizeOfPieces(distance) < ReadablePieces) distance /= FramingStep;
  std::vector<Piece> ownPieces;
  std::ranges::copy_if(pieces, std::back_inserter(ownPieces), &Piece::IsOwn);
  const auto own = cornersOf(ownPieces.empty() ? pieces : ownPieces, distance);
  auto others = cornersOf(pieces, distance);
  const auto [lowest, highest] = boundsOf(own);
  const glm::vec2 middle = (lowest + highest) * 0.5f;
  std::ranges::sort(others, {}, [&](const glm::vec2& place) { return glm::distance(place, middle); });
  show(framed(withOthers(own, others, distance), distance));
}

std::vector<glm::vec3> CameraControllerBase_core::cornersOf(const std::vector<Piece>& seen, float distance) {
  aim({{0, 0}, distance});
  std::vector<glm::vec3> corners;
  for (const auto& [place, room, isOwn] : seen) {
    for (const glm::vec2 corner : {room.Min, room.Max()}) {
      corners.push_back(place + FacingRotation() * glm::vec3(corner * PieceScale(), 0));
    }
  }
  aim(current);
  return corners;
}

float CameraControllerBase_core::sizeOfPieces(float distance) {
  aim({{0, 0}, distance});
  const float unit = glm::distance(Camera->WorldToScreen({0, 0, 0}), Camera->WorldToScreen({1, 0, 0}));
  const float size = unit * PieceScale() / UnitsPerBoardUnit;
  aim(current);
  const float height = canvasHeight();
  return size / screen().y * height * height / UsualCanvas;
}

glm::vec2 CameraControllerBase_core::screen() const {
  return GetScene().Service<engine::Screen>().Size();
}

float CameraControllerBase_core::canvasHeight() const {
  const auto* canvas = ClearView ? ClearView->FindAbove<MainCanvasManager>() : nullptr;
  return canvas ? canvas->ReferenceResolution().y : UsualCanvas;
}

float CameraControllerBase_core::magnifier() const {
  return std::clamp(UsualCanvas / canvasHeight(), 1.f, StrongestMagnifier);
}

void CameraControllerBase_core::OnStarted() {
  auto* canvas = ClearView ? ClearView->FindAbove<MainCanvasManager>() : nullptr;
  if (!canvas) return;
  Listen(canvas->OnMainCanvasReferenceResolutionChanged, [this](MainCanvasManager&) { adjustToPanels(); });
  Listen(canvas->OnScreenBreakpointChanged, [this](ScreenSizeType) { adjustToPanels(); });
}

void CameraControllerBase_core::adjustToPanels() {
  if (goal == first) {
    showFirst();
  } else {
    show(current);
  }
}

glm::vec2 CameraControllerBase_core::PointAt(const glm::vec2& pixel) const {
  const engine::Ray ray = Camera->RayAt(pixel);
  if (ray.Direction.z <= 0) return current.Middle;
  return ray.Origin - ray.Direction * (ray.Origin.z / ray.Direction.z);
}

bool CameraControllerBase_core::isLocked() const {
  return locker && locker->ShouldCameraBeLocked();
}

CameraControllerBase_core::CameraView CameraControllerBase_core::viewOfAll() {
  const ScreenSizes sizes{screen(), ClearArea()};
  if (sizesOfWhole == sizes) return whole;
  sizesOfWhole = sizes;
  const auto isSeenFrom = [&](float distance) {
    const auto corners = cornersOf(pieces, distance);
    whole = keptOnBoard(framed(corners, distance));
    return isWithin(sizes.Clear, corners, whole, 1);
  };
  float distance = limits.Nearest;
  for (int tries = 0; tries < MostFramingSteps && !isSeenFrom(distance); ++tries) distance *= FramingStep;
  return whole;
}

CameraControllerBase_core::CameraView CameraControllerBase_core::within(CameraView view) {
  view.Distance = std::clamp(view.Distance, limits.Nearest, farthestOfAll());
  return keptOnBoard(view);
}

CameraControllerBase_core::CameraView CameraControllerBase_core::keptOnBoard(CameraView view) {
  const engine::Rect clear = ClearArea();
  const glm::vec2 middle = clear.Center();
  aim({{0, 0}, view.Distance});
  const glm::vec2 low(PointAt({clear.Min.x, middle.y}).x, PointAt({middle.x, clear.Min.y}).y);
  const glm::vec2 high(PointAt({clear.Max().x, middle.y}).x, PointAt({middle.x, clear.Max().y}).y);
  aim(current);
  // A board that is smaller than the clear area is shown in its middle.
  const glm::vec2 least = -half - Frame - low;
  const glm::vec2 most = half + Frame - high;
  const glm::vec2 centre = (least + most) * 0.5f;
  // Horizontally, the board may also be in the middle of the screen.
  const glm::vec2 onScreen(0, centre.y);
  view.Middle =
      glm::clamp(view.Middle, glm::min(glm::min(least, centre), onScreen), glm::max(glm::max(most, centre), onScreen));
  return view;
}

void CameraControllerBase_core::show(const CameraView& view) {
  current = within(view);
  if (!IsAnimating()) goal = current;
  aim(current);
  OnCameraDimensionChanged();
}

void CameraControllerBase_core::travel(const CameraView& to, const engine::Pace& pace) {
  gliding.reset();
  engine::StopMotions(*this);
  goal = within(to);
  const auto step = [this, from = current, to = goal](float part) {
    show({glm::mix(from.Middle, to.Middle, part), glm::mix(from.Distance, to.Distance, part)});
  };
  engine::Run(*this, step, pace).SetCompletion([this] {
    for (const auto& action : std::exchange(afterMove, {})) action();
  });
}

void CameraControllerBase_core::stopTravel() {
  gliding.reset();
  engine::StopMotions(*this);
  goal = current;
  for (const auto& action : std::exchange(afterMove, {})) action();
}

void CameraControllerBase_core::keepPlayersView() {
  viewBeforeVisit.reset();
  playersView = goal;
}

void CameraControllerBase_core::Drag(const glm::vec2& from, const glm::vec2& to) {
  if (isLocked()) return;
  stopTravel();
  const glm::vec2 way = PointAt(from) - PointAt(to);
  const auto& clock = GetScene().GetClock();
  dragSpeed = way / std::max(static_cast<float>(clock.Delta()), 0.001f);
  dragFrame = clock.Frame();
  show({current.Middle + way, current.Distance});
  keepPlayersView();
  OnCameraDragged();
}

void CameraControllerBase_core::EndDrag() {
  const float speed = glm::length(dragSpeed);
  // If the pointer has stopped before it is released, the board stops, too.
  if (isLocked() || speed < SlowestGlide || GetScene().GetClock().Frame() > dragFrame + 1) return;
  const float reach = std::sqrt(GlideBrake / std::acos(-1.f)) * 2 * limits.Glide;
  gliding = Glide{dragSpeed * std::min(1.f, reach / speed)};
}

CameraControllerBase_core::CameraView CameraControllerBase_core::zoomed(const CameraView& from, float distance,
                                                                        const glm::vec2& pixel) {
  distance = std::clamp(distance, limits.Nearest, farthestOfAll());
  aim(from);
  const glm::vec2 place = PointAt(pixel);
  aim({from.Middle, distance});
  const glm::vec2 shift = place - PointAt(pixel);
  aim(current);
  // When the player zooms out as far as possible, he sees the whole board.
  const CameraView all = viewOfAll();
  const float centred =
      distance >= from.Distance ? glm::smoothstep(CentringStart * all.Distance, all.Distance, distance) : 0;
  return {glm::mix(from.Middle + shift, all.Middle, centred), distance};
}

void CameraControllerBase_core::Zoom(float lines, const glm::vec2& pixel) {
  if (isLocked() || lines == 0) return;
  travelTo(goal.Distance * std::pow(ZoomPerWheelLine, -lines), steadyPixel(pixel));
  keepPlayersView();
}

void CameraControllerBase_core::travelTo(float distance, const glm::vec2& pixel) {
  travel(zoomed(goal, distance, pixel), WheelTurn);
}

void CameraControllerBase_core::Pinch(const glm::vec2& resting, const glm::vec2& from, const glm::vec2& to) {
  if (isLocked()) return;
  stopTravel();
  const float spread = std::max(glm::distance(to, resting), 1.f) / std::max(glm::distance(from, resting), 1.f);
  show(zoomed(current, current.Distance / spread, resting));
  keepPlayersView();
  OnCameraDragged();
}

engine::Rect CameraControllerBase_core::ClearArea() const {
  const auto* clear = ClearView ? engine::Rectangle::Find(*ClearView) : nullptr;
  if (!clear) return {{0, 0}, screen()};
  const glm::vec2 low(clear->PointToWorld({clear->LocalRect().Min, 0}));
  return {low, glm::vec2(clear->PointToWorld({clear->LocalRect().Max(), 0})) - low};
}

CameraControllerBase_core::CameraView CameraControllerBase_core::centred(const glm::vec2& place, float distance) {
  aim({place, distance});
  const glm::vec2 shift = place - PointAt(areaForPlaces().Center());
  aim(current);
  return {place + shift, distance};
}

/// The view from this distance in which the positions are in the middle of the clear area on the screen. In
/// perspective, that differs from a view of the middle point between the positions.
CameraControllerBase_core::CameraView CameraControllerBase_core::framed(const std::vector<glm::vec3>& positions,
                                                                        float distance) {
  const auto [lowest, highest] = boundsOf(positions);
  aim(centred((lowest + highest) * 0.5f, distance));
  glm::vec2 low(Camera->WorldToScreen(positions.front())), high(low);
  for (const auto& position : positions) {
    const glm::vec2 pixel(Camera->WorldToScreen(position));
    low = glm::min(low, pixel);
    high = glm::max(high, pixel);
  }
  return centred(PointAt((low + high) * 0.5f), distance);
}

engine::Rect CameraControllerBase_core::areaForPlaces() const {
  engine::Rect area = ClearArea();
  const auto* clear = viewBeforeVisit && ClearView ? engine::Rectangle::Find(*ClearView) : nullptr;
  if (clear && clear->Height() > 0) area.Size.y *= std::max(1 - HeightOfWords / clear->Height(), 0.5f);
  return area;
}

bool CameraControllerBase_core::isClear(const std::vector<glm::vec3>& positions, const CameraView& view,
                                        float sizeFactor) {
  return isWithin(areaForPlaces(), positions, view, sizeFactor);
}

bool CameraControllerBase_core::isWithin(const engine::Rect& clear, const std::vector<glm::vec3>& positions,
                                         const CameraView& view, float sizeFactor) {
  const glm::vec2 reach = clear.Size * 0.5f / sizeFactor;
  aim(view);
  const bool areAllClear = std::ranges::all_of(positions, [&](const glm::vec3& position) {
    const glm::vec2 way = glm::abs(glm::vec2(Camera->WorldToScreen(position)) - clear.Center());
    return way.x <= reach.x && way.y <= reach.y;
  });
  aim(current);
  return areAllClear;
}

void CameraControllerBase_core::MoveClearViewToAllOrFirst(const std::vector<glm::vec3>& positions,
                                                          const std::vector<glm::vec3>& others, float sizeFactor) {
  if (positions.empty()) return;
  // Start from the player's own view, even if the camera currently shows an opponent's action.
  const CameraView from = std::exchange(viewBeforeVisit, std::nullopt).value_or(goal);
  const float farthest = std::max(limits.Farthest, from.Distance);
  moveToSee(withOthers(positions, others, farthest), sizeFactor, from);
}

std::vector<glm::vec3> CameraControllerBase_core::withOthers(std::vector<glm::vec3> positions,
                                                             const std::vector<glm::vec3>& others, float distance) {
  for (const glm::vec3& other : others) {
    positions.push_back(other);
    if (!viewOf(positions, LeastRoom, distance, distance)) positions.pop_back();
  }
  return positions;
}

void CameraControllerBase_core::VisitPlaces(const std::vector<glm::vec3>& positions, float sizeFactor) {
  if (positions.empty()) return;
  if (!viewBeforeVisit) viewBeforeVisit = goal;
  moveToSee(positions, sizeFactor, goal);
}

void CameraControllerBase_core::ReturnToPlayersView() {
  viewBeforeVisit.reset();
  travel(playersView, Travel);
}

void CameraControllerBase_core::ReturnFromVisit() {
  if (viewBeforeVisit) travel(*std::exchange(viewBeforeVisit, std::nullopt), Travel);
}

void CameraControllerBase_core::moveToSee(const std::vector<glm::vec3>& positions, float sizeFactor,
                                          const CameraView& from) {
  // If all places are visible already, keep the view, so that the places stay under the player's pointer.
  if (isClear(positions, from, 1)) {
    if (from != goal) travel(from, Travel);
    return;
  }
  // Only move the camera farther away, never nearer, because the player has chosen the distance.
  const float farthest = std::max(limits.Farthest, from.Distance);
  auto view = viewOf(positions, sizeFactor, from.Distance, farthest);
  if (!view) {
    // If two places don't fit into the view together, show more of the surroundings of the first one.
    const glm::vec2 first(positions.front());
    const glm::vec2 sum = std::accumulate(positions.begin(), positions.end(), glm::vec3(0));
    const glm::vec2 place = positions.size() == 2 ? (first + sum) / 3.f : sum / static_cast<float>(positions.size());
    view = centred(place, farthest);
  }
  travel(firstClear(positions, from, *view, std::min(sizeFactor, LeastRoom)), Travel);
}

std::optional<CameraControllerBase_core::CameraView> CameraControllerBase_core::viewOf(
    const std::vector<glm::vec3>& positions, float sizeFactor, float nearest, float farthest) {
  for (float distance = nearest;; distance = std::min(distance * FramingStep, farthest)) {
    const CameraView view = within(framed(positions, distance));
    if (isClear(positions, view, sizeFactor)) return view;
    if (distance >= farthest) return isClear(positions, view, 1) ? std::optional(view) : std::nullopt;
  }
}

/// Moves the view as little as possible, so that the player keeps his orientation.
CameraControllerBase_core::CameraView CameraControllerBase_core::firstClear(const std::vector<glm::vec3>& positions,
                                                                            const CameraView& from,
                                                                            const CameraView& to, float room) {
  CameraView view = firstOnWay(positions, from, to, room);
  // Don't move along an axis if that isn't necessary.
  for (const int axis : {0, 1}) {
    CameraView nearer = view;
    nearer.Middle[axis] = from.Middle[axis];
    view = firstOnWay(positions, nearer, view, room);
  }
  return view;
}

CameraControllerBase_core::CameraView CameraControllerBase_core::firstOnWay(const std::vector<glm::vec3>& positions,
                                                                            const CameraView& from,
                                                                            const CameraView& to, float room) {
  for (int step = 0; step < PartsOfWay; ++step) {
    const float part = static_cast<float>(step) / PartsOfWay;
    const CameraView view =
        within({glm::mix(from.Middle, to.Middle, part), glm::mix(from.Distance, to.Distance, part)});
    if (isClear(positions, view, room)) return view;
  }
  return to;
}

bool CameraControllerBase_core::IsInClearView(const glm::vec3& position) const {
  return ClearArea().Contains(glm::vec2(Camera->WorldToScreen(position)));
}

void CameraControllerBase_core::MoveCameraToPosition(const glm::vec3& position, bool animating) {
  const CameraView view{position, goal.Distance};
  if (animating) return travel(view, Travel);
  stopTravel();
  show(view);
}

double CameraControllerBase_core::GetCameraMoveAnimationTime() const {
  return Travel.Duration;
}

void CameraControllerBase_core::AddAfterMoveAnimationAction(std::function<void()> action) {
  if (!IsAnimating()) return action();
  afterMove.push_back(std::move(action));
}

void CameraControllerBase_core::OnUpdate() {
  if (isLocked()) {
    gliding.reset();
    return;
  }
  const auto seconds = static_cast<float>(GetScene().GetClock().Delta());
  if (gliding) glide(seconds);
  followKeysAndSticks(seconds);
}

void CameraControllerBase_core::glide(float seconds) {
  const float time = gliding->Time + seconds * 0.5f;
  const glm::vec2 way = gliding->Speed * std::exp(-GlideBrake * time * time) * seconds;
  gliding->Time += seconds;
  const glm::vec2 before = current.Middle;
  show({current.Middle + way, current.Distance});
  keepPlayersView();
  if (gliding->Time > 0.6f || current.Middle == before) gliding.reset();
}

void CameraControllerBase_core::followKeysAndSticks(float seconds) {
  const auto& input = PadlinkDozezInputManager::Instance();
  glm::vec2 speed(0);
  float approach = 0;
  if (input.CurrentControllType() == ControllType::CONTROLLER) {
    speed = input.RightStick() * StickSpeed;
    approach = input.TriggersAsAxis();
  } else {
    const auto* windows = GetNode().FindAbove<ViewControllersManager>();
    if (!windows || !windows->IsKeyboardFocusedAtInput()) {
      const auto& keys = GetScene().Service<engine::Input>();
      speed = directionOf(heldOf(keys, Directions)) * KeySpeed;
      approach = heldApproach(keys);
    }
    if (speed == glm::vec2(0)) speed = edgeDirection() * EdgeSpeed;
  }
  if (speed == glm::vec2(0) && approach == 0) return;
  stopTravel();
  const float distance = current.Distance * std::pow(ZoomPerWheelLine, -approach * ZoomSpeed * seconds);
  CameraView view = approach == 0 ? current : zoomed(current, distance, screen() * 0.5f);
  view.Middle += speed * seconds;
  show(view);
  keepPlayersView();
  OnCameraDragged();
}

glm::vec2 CameraControllerBase_core::edgeDirection() const {
  if (!GlobalPrefs_core::Instance().MapBorderScrolling.Get()) return glm::vec2(0);
  const auto* mouse = GetScene().Service<engine::Pointers>().Find(engine::Pointer::LeftButton);
  // Only the mouse moves the board at the edge of the screen. A touch changes the pointer's position, but not that of
  // the mouse.
  if (!mouse || mouse->Position != GetScene().Service<engine::Input>().MousePosition()) return glm::vec2(0);
  const glm::vec2 place = mouse->Position / screen();
  const auto isWithin = [&](float margin) {
    return place.x >= margin && place.y >= margin && place.x <= 1 - margin && place.y <= 1 - margin;
  };
  return isWithin(0) && !isWithin(Edge) ? directionOf(mouse->Position - screen() * 0.5f) : glm::vec2(0);
}

}  // namespace game
