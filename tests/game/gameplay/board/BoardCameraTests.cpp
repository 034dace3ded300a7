#include <glm/vector_relational.hpp>

#include "engine/interface/Button.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/gameplay/board/camera/BoardGround.h"
#include "game/gameplay/board/camera/GamepadMapCursorController.h"
#include "game/gameplay/board/camera/OrthographicCameraController.h"
#include "game/gameplay/board/camera/PerspectiveCameraController.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/panels/ISwitchSelectableController.h"
#include "game/windows/screen/MainCanvasManager.h"
#include "tests/engine/interface/CanvasTest.h"
#include "tests/engine/storage/FailingDisk.h"

namespace {

using namespace game;

/// A board of 60 x 40 units on a screen of 800 x 600 pixels, under one of the two cameras.
struct BoardCamera : engine::CanvasTest, testing::WithParamInterface<bool> {
  const engine::TemporaryFolder folder;
  CameraControllerBase_core* camera = nullptr;
  BoardGround& ground = canvas->GetNode().Add<BoardGround>();

  BoardCamera() {
    frameLength = 0.01;
    SaveDataHandler_core::SetInstance(std::make_unique<SaveDataHandler_core>(folder.Path()));
    addCamera();
    canvas->SetWorld(engine::Ref<engine::View>(camera->Camera));
    canvas->GetRectangle().SetSizeDelta({400, 400});
    canvas->GetNode().Add<engine::Graphic>();
    ground.Camera = *camera;
    scene.RunFrame(0.01);
  }
  ~BoardCamera() override {
    scene.Clear();
    SaveDataHandler_core::SetInstance(nullptr);
  }

  void addCamera() {
    engine::Node& eye = scene.AddRoot("eye");
    if (GetParam()) {
      camera = &eye.Add<PerspectiveCameraController>();
    } else {
      camera = &eye.Add<OrthographicCameraController>();
    }
    camera->Camera = eye.Add<engine::Camera>();
    camera->SetBoard({60, 40}, false);
  }
  void begin(const std::vector<glm::vec3>& places, const std::vector<glm::vec3>& own = {}) {
    std::vector<CameraControllerBase_core::Piece> pieces;
    for (const auto& place : places) pieces.push_back({place});
    for (const auto& place : own) pieces.push_back({.Place = place, .IsOwn = true});
    camera->Begin(std::move(pieces));
  }
  glm::vec2 pixelOf(const glm::vec2& place) const { return camera->Camera->WorldToScreen({place, 0}); }
  void expectSeenAt(const glm::vec2& place, const glm::vec2& pixel) const {
    EXPECT_LT(glm::distance(pixelOf(place), pixel), 0.5f) << place.x << ", " << place.y;
  }
};
INSTANTIATE_TEST_SUITE_P(FlatAndTilted, BoardCamera, testing::Bool());

TEST_P(BoardCamera, MovesWithTheHandAlsoFromAPieceThatCanBeClicked) {
  auto& piece = add("city", {200, 200}, {3, 3});
  piece.GetRectangle().SetLocalRotation(camera->FacingRotation());
  int clicks = 0;
  const auto subscription = piece.GetNode().Add<engine::Button>().Clicked.Subscribe([&] { ++clicks; });
  const glm::vec2 pixel = camera->Camera->WorldToScreen(piece.GetRectangle().PointToWorld({1.5f, 1.5f, 0}));
  click(pixel);
  EXPECT_EQ(clicks, 1);

  press(pixel);
  move(pixel + glm::vec2(20, 0));
  const glm::vec2 held = camera->PointAt(pixel + glm::vec2(20, 0));
  move(pixel + glm::vec2(60, -45));
  expectSeenAt(held, pixel + glm::vec2(60, -45));
  wait(0.1);
  release(pixel + glm::vec2(60, -45));
  wait(1);
  expectSeenAt(held, pixel + glm::vec2(60, -45));
  EXPECT_EQ(clicks, 1);
}

TEST_P(BoardCamera, GlidesOnAsFarAtEveryFrameRate) {
  const auto glide = [&](double length) {
    frameLength = length;
    camera->MoveCameraToPosition({0, 0, 0}, false);
    scene.RunFrame(0.02);
    camera->Drag({400, 300}, {410, 300});
    camera->EndDrag();
    const float start = camera->PointAt({400, 300}).x;
    wait();
    return start - camera->PointAt({400, 300}).x;
  };
  const float way = glide(1.0 / 30);
  EXPECT_GT(way, 1);
  EXPECT_NEAR(way, glide(1.0 / 144), 0.05f);
}

TEST_P(BoardCamera, ShowsPlacesBesideThePanels) {
  auto& overlay = scene.AddRoot("overlay").Add<engine::Canvas>();
  auto& clear = add(overlay.GetNode(), "clear", {300, 150}, {450, 400});
  camera->ClearView = clear.GetNode();
  const std::vector<glm::vec3> places{{-8, -3, 0}, {4, 5, 0}, {6, -6, 0}};
  camera->MoveClearViewToTransformList(places, 1.1f);
  bool hasArrived = false;
  camera->AddAfterMoveAnimationAction([&] { hasArrived = true; });
  wait(0.5);
  EXPECT_FALSE(hasArrived);
  wait(0.5);
  EXPECT_TRUE(hasArrived);
  for (const auto& place : places) {
    const glm::vec2 pixel = pixelOf(place);
    EXPECT_TRUE(glm::all(glm::greaterThan(pixel, {300, 150})) && glm::all(glm::lessThan(pixel, {750, 550})))
        << pixel.x << ", " << pixel.y;
  }
  const glm::vec2 before = pixelOf(places[0]);
  camera->MoveClearViewToTransformList({places[1], places[2]}, 1.1f);
  wait(1);
  EXPECT_EQ(pixelOf(places[0]), before) << "It moves though all is clear already";
}

TEST_P(BoardCamera, BeginsFromAsNearAsAllPlacesAreSeenBesideThePanels) {
  auto& overlay = scene.AddRoot("overlay").Add<engine::Canvas>();
  camera->ClearView = add(overlay.GetNode(), "clear", {300, 150}, {450, 400}).GetNode();
  for (const float far : {8.f, 20.f}) {
    const std::vector<glm::vec3> places{{-far, -far * 0.6f, 0}, {far, far * 0.6f, 0}};
    begin(places);
    float widest = 0;
    for (const auto& place : places) {
      EXPECT_TRUE(camera->IsInClearView(place)) << far;
      const glm::vec2 way = glm::abs(pixelOf(place) - glm::vec2(525, 350)) / glm::vec2(225, 200);
      widest = std::max({widest, way.x, way.y});
    }
    EXPECT_GT(widest, 0.8f) << "half of the screen is empty";
  }
}

TEST_P(BoardCamera, KeepsItsFirstViewBesidePanelsThatGrowUntilThePlayerMovesTheBoard) {
  auto& overlay = scene.AddRoot("overlay").Add<engine::Canvas>();
  auto& panels = overlay.GetNode().Add<MainCanvasManager>();
  auto& clear = add(overlay.GetNode(), "clear", {300, 150}, {450, 400});
  addCamera();
  camera->ClearView = clear.GetNode();
  const std::vector<glm::vec3> places{{-8, -4, 0}, {8, 4, 0}};
  begin(places);
  scene.RunFrame(0.01);
  const auto grow = [&] {
    clear.GetRectangle().SetOffsetMin(clear.GetRectangle().OffsetMin() + glm::vec2(60, 0));
    panels.OnScreenBreakpointChanged(ScreenSizeType::Small);
  };
  grow();
  EXPECT_TRUE(camera->IsInClearView(places[0]) && camera->IsInClearView(places[1]));

  camera->Drag({400, 300}, {410, 300});
  const glm::vec2 chosen = pixelOf(places[0]);
  grow();
  expectSeenAt(places[0], chosen);
}

TEST_P(BoardCamera, GoesNoFartherThanItMust) {
  auto& overlay = scene.AddRoot("overlay").Add<engine::Canvas>();
  camera->ClearView = add(overlay.GetNode(), "clear", {300, 150}, {450, 400}).GetNode();
  const glm::vec3 place(2, -3, 0);
  camera->MoveClearViewToTransformList({place}, 1.1f);
  wait(1);
  camera->Drag(pixelOf(place), {330, 140});
  camera->MoveClearViewToTransformList({place}, 1.3f);
  wait(1);
  EXPECT_GT(pixelOf(place).y, 150);
  EXPECT_LT(pixelOf(place).y, 190) << "The player loses sight of what he was looking at";
  EXPECT_NEAR(pixelOf(place).x, 330, 8) << "It moves to the side though only the height was wrong";
}

TEST_P(BoardCamera, LosesNothingOutOfSightThatItCanKeep) {
  auto& overlay = scene.AddRoot("overlay").Add<engine::Canvas>();
  camera->ClearView = add(overlay.GetNode(), "clear", {300, 150}, {450, 400}).GetNode();
  const std::vector<glm::vec3> seen{{-4, 4, 0}, {4, 4, 0}};
  const glm::vec3 tooFar(29, 19, 0);
  for (const auto& [wanted, areKept] : {std::pair(glm::vec3(0, -12, 0), true), std::pair(tooFar, false)}) {
    camera->MoveClearViewToTransformList(seen, 1.1f);
    wait(1);
    ASSERT_TRUE(camera->IsInClearView(seen[0]) && !camera->IsInClearView(wanted));
    camera->MoveClearViewToAllOrFirst({wanted}, {seen[0], seen[1], {-29, 0, 0}}, 1.1f);
    wait(1);
    EXPECT_TRUE(camera->IsInClearView(wanted));
    EXPECT_EQ(camera->IsInClearView(seen[0]), areKept);
  }
  camera->MoveClearViewToTransformList(seen, 1.1f);
  wait(1);
  const glm::vec3 unseen(0, -12, 0);
  camera->MoveClearViewToAllOrFirst(seen, {unseen}, 1.1f);
  wait(1);
  EXPECT_TRUE(camera->IsInClearView(seen[0]) && camera->IsInClearView(unseen));
}

TEST_P(BoardCamera, ShowsAllPlacesAndNoEmptyMarginsFromAfar) {
  auto& overlay = scene.AddRoot("overlay").Add<engine::Canvas>();
  camera->ClearView = add(overlay.GetNode(), "clear", {300, 150}, {450, 400}).GetNode();
  const std::vector<glm::vec3> places{{-27, -18, 0}, {14, 15, 0}, {10, -16, 0}, {-20, 12, 0}};
  begin(places);
  // The result must not depend on the camera's present position.
  camera->MoveCameraToPosition({25, 19, 0}, false);
  for (int turns = 0; turns < 4; ++turns) {
    camera->Zoom(-10, {400, 300});
    wait(0.3);
  }
  float widest = 0;
  for (const glm::vec2 place : places) {
    const glm::vec2 way = glm::abs(pixelOf(place) - glm::vec2(525, 350)) / glm::vec2(225, 200);
    EXPECT_TRUE(glm::all(glm::lessThan(way, glm::vec2(1.01f)))) << way.x << ", " << way.y;
    widest = std::max({widest, way.x, way.y});
  }
  EXPECT_GT(widest, 0.9f);
}

TEST_P(BoardCamera, BeginsAtThePlayersOwnPlacesWhereNamesWouldBeTooSmallFromAfar) {
  auto& overlay = scene.AddRoot("overlay").Add<engine::Canvas>();
  camera->ClearView = add(overlay.GetNode(), "clear", {300, 150}, {220, 160}).GetNode();
  const glm::vec3 own(18, -10, 0), near(12, -7, 0), far(-28, 18, 0);
  begin({far, near, {28, -18, 0}}, {own});
  EXPECT_TRUE(camera->IsInClearView(own));
  EXPECT_TRUE(camera->IsInClearView(near));
  EXPECT_FALSE(camera->IsInClearView(far));
}

TEST_P(BoardCamera, ReturnsFromWhatOthersDoUnlessThePlayerHasMovedTheBoard) {
  const glm::vec2 own = camera->PointAt({400, 300});
  const std::vector<glm::vec3> far{{-25, 12, 0}};
  camera->VisitPlaces(far, 1.1f);
  wait(1);
  camera->VisitPlaces({{22, -12, 0}}, 1.1f);
  wait(1);
  EXPECT_GT(glm::distance(camera->PointAt({400, 300}), own), 5);
  camera->ReturnFromVisit();
  wait(1);
  expectSeenAt(own, {400, 300});

  camera->VisitPlaces(far, 1.1f);
  wait(1);
  camera->Drag({400, 300}, {410, 300});
  EXPECT_FALSE(camera->IsVisiting());
}

TEST_P(BoardCamera, KeepsTheViewThatThePlayerHasChosenWhereverTheGameLeadsHim) {
  camera->Drag({400, 300}, {420, 310});
  const glm::vec2 own = camera->PointAt({400, 300});
  camera->MoveClearViewToTransformList({{-25, 12, 0}}, 1.1f);
  wait(1);
  camera->VisitPlaces({{22, -12, 0}}, 1.1f);
  wait(1);
  EXPECT_GT(glm::distance(camera->PointAt({400, 300}), own), 5);
  camera->ReturnToPlayersView();
  wait(1);
  expectSeenAt(own, {400, 300});
}

TEST_P(BoardCamera, LeavesRoomForTheWordsAboutWhatOthersDo) {
  engine::Node& screen = scene.AddRoot("screen").Add<engine::Canvas>().GetNode();
  camera->ClearView = add(screen, "Clear", {0, 0}, {800, 600}).GetNode();
  const glm::vec2 city = camera->PointAt({400, 540});
  camera->VisitPlaces({{city, 0}}, 1.1f);
  wait(1);
  EXPECT_LT(pixelOf(city).y, 520);
}

TEST_P(BoardCamera, FollowsTwoFingersAndTheWheel) {
  const glm::vec2 resting(300, 250);
  const glm::vec2 held = camera->PointAt(resting);
  const float width = glm::distance(pixelOf({0, 0}), pixelOf({1, 0}));
  camera->Pinch(resting, {500, 350}, {550, 375});
  expectSeenAt(held, resting);
  EXPECT_GT(glm::distance(pixelOf({0, 0}), pixelOf({1, 0})), width);

  const glm::vec2 steady = GetParam() ? glm::vec2(400, 300) : resting;
  const glm::vec2 place = camera->PointAt(steady);
  camera->Zoom(-3, resting);
  wait(0.3);
  expectSeenAt(place, steady);
}

TEST_P(BoardCamera, FollowsAMouseAtTheEdgeButNotWhileFingersAreUsed) {
  const auto isMoving = [this] {
    const glm::vec2 before = camera->PointAt({400, 300});
    wait(0.2);
    return glm::distance(camera->PointAt({400, 300}), before) > 0.1f;
  };
  move({1, 300});
  EXPECT_TRUE(isMoving());
  for (const auto what : {engine::PointerEvent::Kind::Down, engine::PointerEvent::Kind::Up}) {
    scene.Service<engine::Input>().Play(engine::PointerEvent{.What = what, .Position = {400, 300}, .Pointer = 0});
    scene.RunFrame(0.01);
  }
  EXPECT_FALSE(isMoving());
}

TEST_P(BoardCamera, AGamepadClicksWhatItsCursorPointsAt) {
  struct OnMap : engine::Component, ISwitchSelectableController::StandIn {
    SelectableArea CurrentArea() const override { return SelectableArea::Map; }
  };
  engine::Node& game = scene.AddRoot("game");
  game.Add<ViewControllersManager>();
  game.Add<OnMap>();
  engine::Node& screen = game.AddChild("screen");
  screen.Add<engine::Canvas>();
  AddGamepadMapCursor(screen, *camera, *canvas);
  const auto& cursor = *scene.Find<GamepadMapCursorController>();
  const auto play = [&](engine::InputEvent event) {
    scene.Service<engine::Input>().Play(std::move(event));
    scene.RunFrame(0.01);
  };
  play(engine::GamepadConnectionEvent{1});
  play(engine::GamepadAxisEvent{1, SDL_CONTROLLER_AXIS_LEFTX, 1});
  wait(0.2);
  play(engine::GamepadAxisEvent{1, SDL_CONTROLLER_AXIS_LEFTX, 0});
  ASSERT_TRUE(cursor.IsCursorActive());
  EXPECT_GT(cursor.GetCursorScreenPosition().x, 480);

  std::optional<glm::vec2> clicked;
  const auto subscription = ground.Clicked.Subscribe([&](const glm::vec2& point) { clicked = point; });
  play(engine::GamepadButtonEvent{1, SDL_CONTROLLER_BUTTON_A});
  ASSERT_TRUE(clicked);
  expectSeenAt(*clicked, cursor.GetCursorScreenPosition());
}

}  // namespace
