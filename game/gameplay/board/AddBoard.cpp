#include "game/gameplay/board/AddBoard.h"

#include "engine/graphics/Camera.h"
#include "engine/interface/Canvas.h"
#include "game/gameplay/board/BoardLoader.h"
#include "game/gameplay/board/BoardScale.h"
#include "game/gameplay/board/BoardView.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

/// The camera stands so far above the board.
constexpr float Height = 50;
/// Wider than any board, so that the table never ends.
constexpr float TableSize = 400;
constexpr glm::vec4 TableColor = ColorExtender::FromBytes(58, 38, 26);

}  // namespace

void AddBoard(engine::Node& parent) {
  engine::Node& board = parent.AddChild("Board");
  board.Add<BoardLoader>();
  auto& view = board.Add<BoardView>();

  engine::Node& eye = board.AddChild("Camera");
  eye.GetTransform().SetPosition({0, 0, -Height});
  auto& camera = eye.Add<BoardCamera>();
  camera.Camera = eye.Add<engine::Camera>();
  view.Camera = camera;

  engine::Node& node = look::AddBox(board, "Canvas", glm::vec2(TableSize * UnitsPerBoardUnit)).GetNode();
  auto& canvas = node.Add<engine::Canvas>();
  canvas.SetWorld(engine::Ref<engine::View>(camera.Camera));
  canvas.SetSortOrder(-100);
  node.GetTransform().SetLocalScale(glm::vec3(1 / UnitsPerBoardUnit));

  auto& table = look::AddSurface(node, "Table", TableColor);
  auto& ground = table.GetNode().Add<BoardGround>();
  ground.Camera = camera;
  view.Ground = ground;
  auto& map = look::AddBox(node, "Map").GetNode().Add<engine::TiledView>();
  map.SetTakesHits(false);
  auto& painted = map.GetNode().Add<PaintedBoard>();
  painted.Picture = map;
  view.Map = painted;
  view.Canvas = look::AddLayer(node, "Places").Add<BoardCanvas>();
}

}  // namespace game
