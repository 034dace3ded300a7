/*
 * Builds two scenes that show the same board, one at a slant in perspective and one from straight
 * above. Both entry functions create a root node for the world, put a camera into it and then hand
 * that camera to addBoard, because the canvases for water and map are bound to it. addBoard reads
 * the board from JSON and adds land, routes, cities and pieces; addLife adds the mountain, the
 * fire and the ship. Height runs along negative z: the camera stands at negative z and looks
 * towards positive z, so a higher thing has a smaller z.
 */
#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <nlohmann/json.hpp>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/Screen.h"
#include "engine/graphics/WorldClip.h"
#include "engine/graphics/WorldParticles.h"
#include "engine/graphics/WorldSolid.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Handlers.h"
#include "engine/interface/HitShape.h"
#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Assets.h"
#include "game/views/gallery/Sheets.h"

using namespace engine;

namespace game::gallery {

using namespace look;

namespace {

/// The sort orders, from the lowest layer up.
enum Order { Water, Land, Map, Pieces, Air };

/// How many units of a canvas make one unit of the world.
constexpr float CanvasUnits = 20;
// The height of a province and of the map that lies on it. The pieces, the mountain and the fire
// are placed from it too, so a change here moves them together. The coast gets half of it and
// stays lower than the provinces.
constexpr float LandHeight = 0.35f;
constexpr glm::vec4 PlayerColors[] = {
    {0.80f, 0.20f, 0.15f, 1}, {0.15f, 0.42f, 0.75f, 1}, {0.95f, 0.75f, 0.20f, 1}, {0.30f, 0.60f, 0.25f, 1}};

// Reads a point from an array such as [3, 4]. at() throws if there are fewer than two entries;
// further ones are ignored.
glm::vec2 pointOf(const nlohmann::json& pair) {
  return {pair.at(0).get<float>(), pair.at(1).get<float>()};
}

std::vector<glm::vec2> outlineOf(const nlohmann::json& points) {
  std::vector<glm::vec2> outline;
  for (const auto& point : points) outline.push_back(pointOf(point));
  return outline;
}

// Reads a colour such as "#804020": the first character is dropped and the rest is cut into bytes.
// That gives 128, 64 and 32, or 0.50, 0.25 and 0.13 after the division by 255. An empty text, or
// one without hexadecimal digits after the first character, throws.
glm::vec4 colorOf(const std::string& hex) {
  const auto value = std::stoul(hex.substr(1), nullptr, 16);
  return {glm::vec3(value >> 16 & 0xFF, value >> 8 & 0xFF, value & 0xFF) / 255.f, 1};
}

// Adds a canvas that lies flat in the world at the given height. Its rectangle is scaled by 1/20,
// so what is in it is measured in canvas units: 3 in the world is 60 here. The view has to exist
// already.
Canvas& addCanvas(Node& world, std::string name, Order order, float height, View& view) {
  Node& node = world.AddChild(std::move(name));
  auto& canvas = node.Add<Canvas>();
  canvas.SetWorld(Ref<View>(&view));
  canvas.SetSortOrder(order);
  canvas.GetRectangle().SetLocalScale(glm::vec3(1 / CanvasUnits));
  canvas.GetRectangle().SetLocalPosition({0, 0, -height});
  return canvas;
}

/// Lifts a piece while a pointer is over it.
class RisingPiece : public Component, public PointerEnterHandler, public PointerExitHandler {
public:
  void OnPointerEnter(Pointer&) override { rise(1.2f); }
  void OnPointerExit(Pointer&) override { rise(0); }

private:
  // The target is counted from the land and not from the current height, so a pointer that leaves
  // halfway still brings the piece back to -0.35. With 1.2 the target is -0.35 - 1.2 = -1.55.
  void rise(float height) {
    const glm::vec3 place = GetTransform().LocalPosition();
    Move(LocalPosition(GetNode()), {place.x, place.y, -LandHeight - height},
         {.Duration = 0.25, .Curve = Ease::OutBack});
  }
};

WorldSolid& addSolid(Node& world, std::string name, const std::shared_ptr<const Mesh>& mesh, const glm::vec3& place,
                     const glm::vec4& color) {
  Node& node = world.AddChild(std::move(name));
  node.GetTransform().SetLocalPosition(place);
  auto& solid = node.Add<WorldSolid>();
  solid.SetMesh(mesh);
  solid.SetColor(Material::Color, color);
  return solid;
}

std::shared_ptr<const Mesh> makeHouse() {
  constexpr glm::vec2 Outline[] = {{-0.8f, -0.7f}, {0.8f, -0.7f}, {0.8f, 0.3f}, {0, 1}, {-0.8f, 0.3f}};
  return std::make_shared<Mesh>(Mesh::Cut(Outline, 0.7f, 0.1f));
}

std::shared_ptr<const Mesh> makeColonist() {
  // Pairs of radius and height, from the foot up. The first and the last radius are 0, which
  // closes the turned body at both ends.
  constexpr glm::vec2 Profile[] = {{0, 0},         {0.6f, 0},     {0.62f, 0.15f}, {0.3f, 0.9f}, {0.25f, 1.2f},
                                   {0.42f, 1.35f}, {0.45f, 1.6f}, {0.3f, 1.85f},  {0, 1.95f}};
  return std::make_shared<Mesh>(Mesh::Turn(Profile));
}

// Stands a piece on the land, at a place in units of the world and not of a canvas. The height has
// to be the one that RisingPiece returns to, or the piece would end elsewhere after the first
// visit of a pointer.
void addPiece(Node& world, const std::shared_ptr<const Mesh>& mesh, const glm::vec2& place, const glm::vec4& color) {
  auto& piece = addSolid(world, "Piece", mesh, {place, -LandHeight}, color);
  piece.SetSortOrder(Pieces);
  piece.SetNumber(Material::OutlineWidth, 0.07f);
  piece.SetColor(Material::OutlineColor, Ink);
  auto& shape = piece.GetNode().Add<BoxShape>();
  // Centred at -0.5 and 1 deep, the box reaches from the foot of the piece at 0 up to -1.
  shape.Center = {0, 0, -0.5f};
  shape.Size = {1.6f, 1.7f, 1};
  piece.GetNode().Add<RisingPiece>();
}

// Draws a line as separate bars, one between each two neighbouring points. A line with fewer than
// two points adds nothing.
void addRoute(Node& map, const nlohmann::json& line) {
  const glm::vec4 color = line.at("kind") == "sea" ? glm::vec4(0.75f, 0.9f, 0.95f, 0.8f) : glm::vec4(Parchment);
  const auto points = outlineOf(line.at("points"));
  for (size_t index = 1; index < points.size(); ++index) {
    const glm::vec2 from = points[index - 1] * CanvasUnits;
    const glm::vec2 way = points[index] * CanvasUnits - from;
    auto& part = map.AddChild("Route").Add<PictureView>();
    part.SetColor(color);
    part.SetTakesHits(false);
    // A bar takes 70 percent of its way, which leaves gaps at the points. From (0, 0) to (3, 4)
    // the way is 100 canvas units long: the bar is 70 long, has its place at (30, 40) and is
    // turned by about 53 degrees.
    part.GetRectangle().SetSizeDelta({glm::length(way) * 0.7f, 5});
    part.GetRectangle().SetLocalPosition({from + way * 0.5f, 0});
    part.GetRectangle().SetLocalRotation(glm::angleAxis(std::atan2(way.y, way.x), glm::vec3(0, 0, 1)));
  }
}

void addCity(Node& map, const nlohmann::json& city) {
  const glm::vec2 place = pointOf(city.at("at")) * CanvasUnits;
  auto& mark = AddPictureOf(map, "circle", {22, 22});
  mark.SetColor(Parchment);
  mark.GetRectangle().SetLocalPosition({place, 0});
  Label& name = AddWords(map, city.at("name").get<std::string>(), 17);
  name.GetRectangle().SetSizeDelta({200, 26});
  // 30 canvas units are 1.5 units of the world, so the name stands just below the mark.
  name.GetRectangle().SetLocalPosition({place - glm::vec2(0, 30), 0});
  name.Restyle([](TextStyle& style) {
    style.Bold = true;
    style.Alignment = TextAlignment::MiddleCenter;
    style.OutlineWidth = 2;
    style.OutlineColor = Parchment;
  });
}

void addLand(Node& world, const nlohmann::json& outline, float height, const glm::vec4& color) {
  const auto mesh = std::make_shared<Mesh>(Mesh::Cut(outlineOf(outline), height));
  addSolid(world, "Land", mesh, {0, 0, 0}, color).SetSortOrder(Land);
}

void addBoard(Node& world, Camera& camera) {
  const auto board = nlohmann::json::parse(ReadAsset("boards/Italy.json").value());
  auto& water = addCanvas(world, "Water", Water, 0, camera).GetNode().AddChild("Surface").Add<PictureView>();
  // The canvas is scaled down, so the size is multiplied to cover 400 by 400 units of the world.
  water.GetRectangle().SetSizeDelta(glm::vec2(400, 400) * CanvasUnits);
  water.SetColor(Sea);
  water.SetTakesHits(false);

  const glm::vec4 sand(0.93f, 0.86f, 0.68f, 1);
  for (const auto& outline : board.at("coast")) addLand(world, outline, LandHeight / 2, sand);
  Node& map = addCanvas(world, "Map", Map, LandHeight, camera).GetNode();
  const auto house = makeHouse();
  const auto colonist = makeColonist();
  size_t player = 0;
  for (const auto& province : board.at("provinces")) {
    // Takes 35 percent of the sand colour: a red of 0.5 becomes 0.5 * 0.65 + 0.93 * 0.35, about
    // 0.65.
    const glm::vec4 color = glm::mix(colorOf(province.at("colors").at(0)), sand, 0.35f);
    for (const auto& outline : province.at("area")) addLand(world, outline, LandHeight, color);
    for (const auto& line : province.at("lines")) addRoute(map, line);
  }
  // A second pass, so that the marks and names of the cities come after the routes of all
  // provinces among the children of the map.
  for (const auto& province : board.at("provinces")) {
    for (const auto& city : province.at("cities")) {
      addCity(map, city);
      // Every third city stays empty; the others get a house and a colonist in turn. City 1 gets a
      // house in colour 1, city 2 a colonist in colour 2, city 3 nothing, and city 4 a house in
      // colour 0, since 4 % 4 is 0.
      if (++player % 3 == 0) continue;
      addPiece(world, player % 3 == 1 ? house : colonist, pointOf(city.at("at")) + glm::vec2(0, 0.6f),
               PlayerColors[player % std::size(PlayerColors)]);
    }
  }
}

/// Adds a smoking mountain and a moving ship.
void addLife(Node& world) {
  // The rim is 1 high at radius 0.32, and the middle is only 0.85 high, which makes a crater.
  constexpr glm::vec2 Slope[] = {{1, 0}, {0.6f, 0.45f}, {0.32f, 1}, {0.18f, 0.9f}, {0, 0.85f}};
  constexpr glm::vec2 Vesuvius{12.6f, -5.9f};
  const auto mountain = std::make_shared<Mesh>(Mesh::Turn(Slope));
  addSolid(world, "Vesuvius", mountain, {Vesuvius, -LandHeight}, {0.48f, 0.36f, 0.28f, 1}).SetSortOrder(Pieces);
  Node& fire = world.AddChild("Fire");
  // 0.9 above the land lies between the bottom of the crater and its rim, so the fire seems to
  // come from inside.
  fire.GetTransform().SetLocalPosition({Vesuvius, -LandHeight - 0.9f});
  // The particles below have sizes and speeds for an interface. Scaled by 0.022, a size of 50
  // becomes 1.1 units of the world.
  fire.GetTransform().SetLocalScale(glm::vec3(0.022f));
  auto& flames = fire.Add<WorldParticles>();
  flames.SetSortOrder(Air);
  flames.Emitter = Particles({.PerSecond = 50,
                              .Lifetime = {0.6f, 1.6f},
                              .Speed = {30, 70},
                              .Direction = {70, 110},
                              .Size = {30, 50},
                              .FirstColor = {1, 0.45f, 0.1f, 0.4f},
                              .LastColor = {0.3f, 0.25f, 0.22f, 0}});

  Node& ship = world.AddChild("Ship");
  ship.GetTransform().SetLocalPosition({0, -13, -0.2f});
  ship.GetTransform().SetLocalScale(glm::vec3(3));
  auto& figure = ship.Add<WorldClip>();
  figure.SetSortOrder(Air);
  figure.SetFigure("Ship");
  figure.Player()->Play(0, "cruise", true);
}

/// By which factor a camera has to be farther away if the screen is narrower than the board.
float distanceFactor(Scene& scene) {
  constexpr float BoardAspect = 1.45f;
  const glm::vec2 screen = scene.Service<Screen>().Size();
  // A screen of 1920 by 1080 gives 0.82, which is raised to 1, so a wide screen doesn't bring the
  // camera closer. A square screen gives 1.45.
  return std::max(1.f, BoardAspect * screen.y / screen.x);
}

/// Adds a camera that looks at a point of the board. `tilt` is in degrees; 0 looks straight down.
Camera& addCamera(Node& world, const glm::vec2& target, float distance, float tilt) {
  Node& node = world.AddChild("Camera");
  distance *= distanceFactor(world.GetScene());
  const glm::quat rotation = glm::angleAxis(glm::radians(-tilt), glm::vec3(1, 0, 0));
  node.GetTransform().SetLocalRotation(rotation);
  // Steps back from the target along the direction of view, which keeps the target in the middle
  // at any tilt. For the target (1, -1), distance 52 and tilt 38 the camera gets to about (1, -33,
  // -41).
  node.GetTransform().SetLocalPosition(glm::vec3(target, 0) - rotation * glm::vec3(0, 0, distance));
  return node.Add<Camera>();
}

}  // namespace

// The world becomes a root of the scene and not a child of the view. The camera comes first
// because addBoard binds its canvases to it.
void BuildTiltedBoard(Node& view) {
  Node& world = view.GetScene().AddRoot("World");
  Camera& camera = addCamera(world, {1, -1}, 52, 38);
  camera.SetPerspective(42);
  addBoard(world, camera);
  addLife(world);
}

void BuildFlatBoard(Node& view) {
  Node& world = view.GetScene().AddRoot("World");
  Camera& camera = addCamera(world, {0, 2}, 46, 0);
  // Without perspective the distance doesn't change how large things look, so the visible size
  // needs the factor for narrow screens as well.
  camera.SetOrthographic(24 * distanceFactor(world.GetScene()));
  addBoard(world, camera);
  addLife(world);
}

}  // namespace game::gallery
