#include "game/gameplay/board/AddBoard.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Stage.h"
#include "engine/interface/Canvas.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/gameplay/board/BoardLoader.h"
#include "game/gameplay/board/BoardScale.h"
#include "game/gameplay/board/BoardView.h"
#include "game/gameplay/board/arrows/ArrowsController.h"
#include "game/gameplay/board/camera/GamepadMapCursorController.h"
#include "game/gameplay/board/camera/MatchRotationWithCamera.h"
#include "game/gameplay/board/camera/OrthographicCameraController.h"
#include "game/gameplay/board/camera/PerspectiveCameraController.h"
#include "game/gameplay/board/colonists/BuyColonistPopup.h"
#include "game/gameplay/board/colonists/ColonistsController.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

/// The width of the table under the map, in board units. The camera never shows all of it.
constexpr float TableSize = 400;
/// The alpha of the dark shade that is laid over the map, so that the places which the player can choose stand out.
constexpr float Darkness = 0.45f;
/// The distance between the lower panels and the area in which the camera shows places, in units of the screen's
/// canvas. The names, prices and ships of the lowest cities need this space.
constexpr float RoomBelowCities = 40;

CameraControllerBase_core& addCamera(engine::Node& board) {
  engine::Node& eye = board.AddChild("Camera");
  CameraControllerBase_core* camera = nullptr;
  if (GlobalPrefs_core::Instance().Enable3DView.Get()) {
    camera = &eye.Add<PerspectiveCameraController>();
  } else {
    camera = &eye.Add<OrthographicCameraController>();
  }
  camera->Camera = eye.Add<engine::Camera>();
  return *camera;
}

}  // namespace

void AddBoard(engine::Node& parent, engine::Node& screen) {
  engine::Node& board = parent.AddChild("Board");
  board.Add<BoardLoader>();
  auto& view = board.Add<BoardView>();

  auto& camera = addCamera(board);
  engine::Node& clear = AddScreenArea(screen, ScreenArea::Windows, "ClearView");
  auto& clearPlace = engine::Rectangle::Of(clear);
  clearPlace.SetOffsetMin(clearPlace.OffsetMin() + glm::vec2(0, RoomBelowCities));
  camera.ClearView = clear;
  view.Camera = camera;
  AddScreenArea(screen, ScreenArea::Hand, "Arrows").Add<ArrowsController>().Camera = camera;

  engine::Node& node = look::AddBox(board, "Canvas", glm::vec2(TableSize * UnitsPerBoardUnit)).GetNode();
  auto& canvas = node.Add<engine::Canvas>();
  canvas.SetWorld(engine::Ref<engine::View>(camera.Camera));
  canvas.SetSortOrder(BoardSortOrder);
  parent.GetScene().Service<engine::Stage>().SetGroundOrder(BoardSortOrder);
  node.GetTransform().SetLocalScale(glm::vec3(1 / UnitsPerBoardUnit));

  auto& cursor = AddGamepadMapCursor(screen, camera, canvas);
  auto& ground = node.Add<BoardGround>();
  ground.Camera = camera;
  view.Ground = ground;
  engine::Node& surface = look::AddLayer(node, "Table");
  ground.Surface = surface;
  view.Table = surface.Add<Table>();
  auto& map = look::AddBox(node, "Map").GetNode().Add<engine::TiledView>();
  map.SetTakesHits(false);
  auto& painted = map.GetNode().Add<PaintedBoard>();
  painted.Picture = map;
  view.Map = painted;

  auto& darkness = look::AddSurface(node, "Darkness", ColorExtender::ModifyAlpha(look::Shade, 0));
  darkness.SetTakesHits(false);
  view.Darkness = darkness.GetNode().Add<GraphicFader>();
  view.Darkness->Alpha = Darkness;
  view.Darkness->Add(darkness);
  view.Lights = look::AddLayer(node, "Lights");
  view.Life = look::AddLayer(node, "Life").Add<BoardAnimationManager>();
  view.Life->Camera = camera;
  view.Canvas = look::AddLayer(node, "Places").Add<BoardCanvas>();
  ground.Places = cursor.Places = view.Canvas;
  view.Tokens = look::AddLayer(node, "Provinces").Add<ProvinceTokenViewController>();
  view.Canvas->Provinces = view.Tokens;
  engine::Node& above = look::AddLayer(node, "Above");
  above.Add<engine::Canvas>().SetSortOrder(BoardTopOrder);
  above.Add<ColonistsController>().Canvas = view.Canvas;
  AddBuyColonistPopup(above).GetNode().Add<MatchRotationWithCamera>();
}

}  // namespace game
