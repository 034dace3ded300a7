/*
 * Measures how long a full frame of a busy board scene takes while the camera moves. TiltedBoard
 * builds the scene once in its constructor: a tiled map with named cities, solid pieces and a row
 * of panels on a canvas of their own. The benchmark then shifts the camera and runs a frame in
 * each iteration, so building the scene isn't part of the measured time.
 */
#include <benchmark/benchmark.h>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Display.h"
#include "engine/graphics/Image.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/Pictures.h"
#include "engine/graphics/TileSource.h"
#include "engine/graphics/Window.h"
#include "engine/graphics/WorldPicture.h"
#include "engine/graphics/WorldSolid.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "engine/interface/TiledView.h"
#include "engine/scene/Scene.h"

using namespace engine;

namespace {

constexpr glm::ivec2 Resolution{1280, 720};
// Canvas units per unit of the world. The board is 60 x 40 times this, so 2400 x 1600 canvas
// units, and its scale of 1/40 brings it back to 60 x 40 in the world.
constexpr float CanvasUnits = 40;

// A cheap source of tiles that needs no image file. Level and corner are ignored, so tiles of the
// same size look the same.
struct Stripes : TileSource {
  glm::ivec2 Size() const override { return {12'000, 8'000}; }
  int LevelCount() const override { return 5; }
  Image Paint(int /*level*/, const glm::ivec2& /*corner*/, const glm::ivec2& size) const override {
    Image image(size);
    for (size_t index = 0; index < image.Pixels.size(); ++index) {
      // Every fourth byte is 255. The others are at most 120 + 48 + 40 = 208, so they fit into a
      // byte. Index 21 is byte 1 of pixel 5: 120 + 5 / 2 + 20 = 142.
      image.Pixels[index] = index % 4 == 3 ? 255 : static_cast<uint8_t>(120 + index / 4 % 97 / 2 + index % 4 * 20);
    }
    return image;
  }
};

/// A scene with a board of 60 x 40 units under a tilted camera: 60 meshes, 40 upright pictures, 60 named places, and
/// panels above it.
struct TiltedBoard {
  // The order of these members matters: the camera needs the eye node, and the display needs the
  // scene and the window. The window doesn't wait for the screen, as its refresh rate would
  // otherwise limit the frames.
  Window window{{.Size = Resolution, .WaitsForScreen = false, .Hidden = true}};
  Scene scene;
  Node& eye = scene.AddRoot("camera");
  Camera& camera = eye.Add<Camera>();
  Display display{scene, window};

  TiltedBoard() {
    camera.SetPerspective(42);
    eye.GetTransform().SetLocalRotation(glm::angleAxis(glm::radians(-38.f), glm::vec3(1, 0, 0)));
    // The rotation must be set before this call, because look() derives the position from it.
    look(0);
    addMap();
    addPieces();
    addPanels();
    // A first frame here keeps one-time work out of the measurement.
    scene.RunFrame(0);
  }

  void look(float x) {
    const glm::quat rotation = eye.GetTransform().LocalRotation();
    // Places the eye 40 units from (x, 0, 0) along its own z axis, so that point stays at the same
    // spot of the picture. With the tilt of 38 degrees the eye is at about (x, -24.6, -31.5).
    eye.GetTransform().SetLocalPosition(glm::vec3(x, 0, 0) - rotation * glm::vec3(0, 0, 40));
  }

  void addMap() {
    Node& board = scene.AddRoot("board");
    Rectangle::Of(board).SetSizeDelta(glm::vec2(60, 40) * CanvasUnits);
    auto& canvas = board.Add<Canvas>();
    canvas.SetWorld(camera);
    canvas.SetSortOrder(-1);
    board.GetTransform().SetLocalScale(glm::vec3(1 / CanvasUnits));
    auto& map = board.AddChild("map").Add<TiledView>();
    map.GetRectangle().Stretch();
    map.SetSource(std::make_shared<Stripes>());
    map.Finish();
    for (int index = 0; index < 60; ++index) {
      Node& city = board.AddChild("city");
      city.Add<PictureView>().SetPicture("circle");
      Rectangle::Of(city).SetSizeDelta({40, 40});
      Rectangle::Of(city).SetAnchoredPosition(placeOf(index) * CanvasUnits);
      auto& name = city.AddChild("name").Add<Label>();
      name.GetRectangle().SetAnchoredPosition({0, -40});
      name.SetText("Ostia");
    }
  }

  // Spreads 60 places over 10 columns and 6 rows around the centre; index / 10 is a whole number,
  // the row. Index 0 lies at (-22.5, -15), index 23 at (-7.5, -3).
  static glm::vec2 placeOf(int index) { return {(index % 10 - 4.5f) * 5, (index / 10 - 2.5f) * 6}; }

  void addPieces() {
    constexpr glm::vec2 House[] = {{-0.8f, -0.7f}, {0.8f, -0.7f}, {0.8f, 0.3f}, {0, 1}, {-0.8f, 0.3f}};
    // The houses share this one mesh, as the figures share the sheet below.
    const auto house = std::make_shared<Mesh>(Mesh::Cut(House, 0.7f, 0.1f));
    constexpr glm::vec2 Sheet[] = {{-0.7f, -0.7f}, {0.7f, -0.7f}, {0.7f, 0.7f}, {-0.7f, 0.7f}};
    const auto sheet = std::make_shared<Mesh>(Mesh::Cut(Sheet, 0.05f));
    for (int index = 0; index < 60; ++index) {
      Node& piece = scene.AddRoot("house");
      piece.GetTransform().SetLocalPosition({placeOf(index) + 1.f, 0});
      auto& solid = piece.Add<WorldSolid>();
      solid.SetMesh(house);
      solid.SetColor(Material::Color, {0.7f, 0.2f, 0.2f, 1});
      solid.SetNumber(Material::OutlineWidth, 0.07f);
      // Every third place gets no figure, which leaves 40 of 60.
      if (index % 3 == 0) continue;
      Node& figure = scene.AddRoot("figure");
      figure.GetTransform().SetLocalPosition({placeOf(index) - 1.f, -0.7f});
      figure.GetTransform().SetLocalRotation(glm::angleAxis(glm::radians(-80.f), glm::vec3(1, 0, 0)));
      auto& paper = figure.Add<WorldSolid>();
      paper.SetMesh(sheet);
      paper.SetPicture("ic_coin");
    }
  }

  void addPanels() {
    Node& overlay = scene.AddRoot("overlay");
    overlay.Add<Canvas>();
    for (int index = 0; index < 6; ++index) {
      Node& panel = overlay.AddChild("panel");
      panel.Add<PictureView>().SetPicture("panel");
      Rectangle::Of(panel).SetSizeDelta({200, 120});
      // The step equals the panel's width, so the six panels adjoin, with x from -500 to 500.
      Rectangle::Of(panel).SetAnchoredPosition({-500 + index * 200, -290});
    }
  }
};

void MovesTheTiltedBoard(benchmark::State& state) {
  TiltedBoard board;
  float x = 0;
  for (auto _ : state) {
    // x switches between 0.1 and 0, so the view changes in each frame but doesn't drift away.
    board.look(x = 0.1f - x);
    board.scene.RunFrame(0.016);
  }
  // The library divides this counter by the elapsed time, which gives frames per second.
  state.counters["frames"] = benchmark::Counter(static_cast<double>(state.iterations()), benchmark::Counter::kIsRate);
}
BENCHMARK(MovesTheTiltedBoard)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime()->MinTime(2);

}  // namespace
