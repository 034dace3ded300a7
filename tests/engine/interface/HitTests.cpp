#include "CanvasTest.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Stage.h"
#include "engine/graphics/WorldPicture.h"
#include "engine/interface/CanvasScaler.h"
#include "engine/interface/Canvases.h"
#include "engine/interface/ElementGroup.h"
#include "engine/interface/Handlers.h"
#include "engine/interface/HitShape.h"
#include "engine/interface/HitShapes.h"
#include "engine/interface/RectangleMask.h"

using namespace engine;
using glm::vec2;
using testing::ElementsAre;

namespace {

struct HitTest : CanvasTest {
  /// Adds a camera that looks down at the plane z = 0 from the south.
  Camera& addCamera() {
    auto& camera = scene.AddRoot("camera").Add<Camera>();
    camera.SetPerspective(60);
    camera.GetTransform().SetLocalPosition({0, -8, -8});
    camera.GetTransform().SetLocalRotation(glm::angleAxis(glm::radians(-45.f), glm::vec3(1, 0, 0)));
    return camera;
  }
  std::vector<std::string> namesAt(const vec2& pixel) {
    std::vector<std::string> names;
    for (const Hit& hit : scene.Service<Canvases>().HitsAt(pixel)) names.push_back(hit.Target->Name);
    return names;
  }
};

}  // namespace

TEST_F(HitTest, AnOverlayIsScaledBetweenWidthAndHeight) {
  auto& scaler = canvas->GetNode().Add<CanvasScaler>();
  scaler.SetReferenceResolution({400, 200});
  struct Case {
    float Match, Scale;
  };
  for (const Case one : {Case{0, 2}, Case{1, 3}, Case{0.25f, 2.25f}}) {
    scaler.SetMatch(one.Match);
    EXPECT_FLOAT_EQ(canvas->Scale(), one.Scale);
    EXPECT_FLOAT_EQ(canvas->GetRectangle().Width(), 800 / one.Scale);
    EXPECT_EQ(vec2(canvas->GetRectangle().WorldCorners()[0]), vec2(0, 0));
    EXPECT_EQ(vec2(canvas->GetRectangle().WorldCorners()[2]), vec2(800, 600));
  }
  scene.Service<Screen>().SetSize({400, 800});
  EXPECT_FLOAT_EQ(canvas->Scale(), 1 + 0.25f * 3);
}

TEST_F(HitTest, TheTopmostComesFirst) {
  Graphic& back = add("back", {0, 0}, {100, 100});
  add(back.GetNode(), "child", {50, 50}, {100, 100});
  Graphic& front = add("front", {60, 60}, {20, 20});
  auto& nested = add("nested", {0, 0}, {100, 100}).GetNode().Add<Canvas>();
  EXPECT_THAT(namesAt({70, 70}), ElementsAre("nested", "front", "child", "back"));
  EXPECT_THAT(namesAt({100, 0}), ElementsAre());
  EXPECT_THAT(namesAt({0, 0}), ElementsAre("nested", "back"));

  nested.SetSortOrder(-1);
  EXPECT_THAT(namesAt({70, 70}), ElementsAre("front", "child", "back", "nested"));
  EXPECT_EQ(scene.Service<Canvases>().HitsAt(nested, {70, 70}).size(), 1);

  front.SetTakesHits(false);
  back.GetNode().SetFirst();
  auto& group = back.GetNode().Add<ElementGroup>();
  group.SetAlpha(0);
  EXPECT_THAT(namesAt({70, 70}), ElementsAre("child", "back", "nested"));
  group.SetBlocksHits(false);
  EXPECT_THAT(namesAt({70, 70}), ElementsAre("nested"));
}

TEST_F(HitTest, MasksCutHitsOff) {
  Graphic& frame = add("frame", {100, 100}, {100, 100});
  add(frame.GetNode(), "content", {-50, 0}, {200, 300});
  auto& mask = frame.GetNode().Add<RectangleMask>();
  EXPECT_THAT(namesAt({150, 250}), ElementsAre());
  EXPECT_THAT(namesAt({150, 150}), ElementsAre("content", "frame"));
  mask.SetPadding({20, 0, 0, -100});
  EXPECT_THAT(namesAt({150, 250}), ElementsAre("content"));
  EXPECT_THAT(namesAt({110, 150}), ElementsAre("frame"));
}

TEST_F(HitTest, ATiltedBoardIsHitWhereItIsSeen) {
  Rectangle& board = Rectangle::Of(scene.AddRoot("board"));
  board.SetSizeDelta({16, 12});
  auto& surface = board.GetNode().Add<Canvas>();
  surface.SetWorld(addCamera());
  Graphic& city = add(board.GetNode(), "city", {12, 9}, {1, 1});
  add("overlay", {0, 0}, {10, 10});

  const vec2 seen = surface.ToScreen(city.GetRectangle().PointToWorld({0.25, 0.75, 0}));
  const auto hits = scene.Service<Canvases>().HitsAt(seen);
  ASSERT_EQ(hits.size(), 1);
  EXPECT_EQ(hits[0].Target, &city.GetNode());
  EXPECT_NEAR(hits[0].Local.x, 0.25, 0.001);
  EXPECT_NEAR(hits[0].Local.y, 0.75, 0.001);
  // A point above the horizon hits nothing, not even what is behind the camera.
  EXPECT_EQ(surface.FromScreen(board, {400, 5000}), std::nullopt);
  EXPECT_THAT(namesAt({5, 5}), ElementsAre("overlay"));
}

TEST_F(HitTest, TheNearerPieceHidesTheFartherOneAndTheElementBehindThem) {
  Camera& camera = addCamera();
  Rectangle& board = Rectangle::Of(scene.AddRoot("board"));
  board.SetSizeDelta({16, 12});
  board.GetNode().Add<Canvas>().SetWorld(camera);
  add(board.GetNode(), "city", {0, 0}, {16, 12});
  for (const auto& [name, y] : {std::pair("south", -1.f), std::pair("north", 1.f)}) {
    Node& piece = scene.AddRoot(name);
    piece.GetTransform().SetLocalPosition({0, y, -1});
    piece.Add<BoxShape>().Size = {1, 0.2f, 2};
    piece.Add<WorldPicture>().SetPicture("White");
    piece.Find<WorldPicture>()->SetColor(Material::Color, {y > 0 ? 1 : 0, 0, 0, 1});
  }
  const auto met = [&](const glm::vec3& place) {
    move(camera.WorldToScreen(place));
    return scene.Service<Pointers>().Find(Pointer::LeftButton)->Hit.Target->Name;
  };
  const auto firstDrawn = [&] {
    scene.Service<Stage>().Collect();
    return scene.Service<Stage>().Shown().Vertices[scene.Service<Stage>().Shown().Indices.front()].Color.r > 0;
  };
  EXPECT_EQ(met({0, 1.1f, -1.9f}), "north");
  EXPECT_EQ(met({0, 0.9f, -0.1f}), "south");
  EXPECT_EQ(met({0, 2.5f, 0}), "north");
  EXPECT_EQ(met({3, 1, 0}), "city");
  EXPECT_TRUE(firstDrawn());

  const glm::quat turn = glm::angleAxis(glm::radians(180.f), glm::vec3(0, 0, 1));
  camera.GetTransform().SetLocalPosition({0, 8, -8});
  camera.GetTransform().SetLocalRotation(turn * camera.GetTransform().LocalRotation());
  EXPECT_EQ(met({0, -0.9f, -0.1f}), "north");
  EXPECT_EQ(met({3, 1, 0}), "city");
  EXPECT_FALSE(firstDrawn());
}

TEST_F(HitTest, ShapesOfTheBoardAreMetWhereTheCameraSeesThem) {
  struct Clicked : Component, PointerClickHandler {
    void OnPointerClick(Pointer&) override { ++Count; }
    int Count = 0;
  };
  auto& camera = addCamera();
  Node& line = scene.AddRoot("line");
  line.Add<PolygonShape>().Corners = {{-3, -1}, {3, -1}, {3, 1}, {0, 0}, {-3, 1}};
  auto& clicked = line.Add<Clicked>();
  Node& piece = scene.AddRoot("piece");
  piece.GetTransform().SetLocalPosition({2, 0, -1});
  piece.GetTransform().SetLocalScale({1, 1, 2});
  piece.Add<BoxShape>();
  const auto& shapes = scene.Service<HitShapes>();
  const auto names = [](const std::vector<HitShape*>& found) {
    std::vector<std::string> result;
    for (const HitShape* shape : found) result.push_back(shape->GetNode().Name);
    return result;
  };

  // Seen from the camera, the piece hides a part of the line; seen from above, it doesn't.
  EXPECT_THAT(names(shapes.On(camera.RayAt(camera.WorldToScreen({2, 0.4f, 0})))), ElementsAre("piece", "line"));
  EXPECT_THAT(names(shapes.On(camera.RayAt(camera.WorldToScreen({0, 0.5f, 0})))), ElementsAre());
  EXPECT_THAT(names(shapes.At({2.4f, 0})), ElementsAre("piece", "line"));
  EXPECT_THAT(names(shapes.At({2.6f, 0})), ElementsAre("line"));
  EXPECT_THAT(names(shapes.Within({2, 1.5f, 0}, 0.9f)), ElementsAre("line"));
  EXPECT_THAT(names(shapes.Within({2, 1.5f, 0}, 1)), ElementsAre("line", "piece"));

  const vec2 place = camera.WorldToScreen({-2, 0, 0});
  click(place);
  EXPECT_EQ(clicked.Count, 1);
  add("window", place - 5.f, {10, 10});
  click(place);
  EXPECT_EQ(clicked.Count, 1);
}
