/*
 * Finds places in the scene that a pointer can press, either by the name of a node or at random.
 * Both ways lead over the middle of a node's rectangle, which its canvas converts to screen
 * pixels, measured from the lower left corner. For random presses a wish function gives each
 * control a weight, and the first control in a weighted shuffle that a pointer really reaches is
 * taken.
 */
#include "tools/hands/Places.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdio>
#include <stdexcept>
#include <string_view>
#include <vector>

#include "engine/graphics/Screen.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Control.h"
#include "engine/interface/Pointers.h"
#include "engine/scene/Scene.h"
#include "game/shell/menu/PauseMenuWindow.h"

namespace game {

namespace {

// Begins with a slash and the topmost node, as in "/Window/MainButtons/Confirm". PlaceOf relies on
// that slash.
std::string pathOf(const engine::Node* node) {
  std::string path;
  for (; node; node = node->Parent()) path = "/" + node->Name + path;
  return path;
}

// Corners 0 and 2 lie opposite each other, so their average is the middle, even of a turned
// rectangle. The node must have a rectangle.
glm::vec2 middleOf(const engine::Node& node, const engine::Canvas& canvas) {
  const auto corners = engine::Rectangle::Find(node)->WorldCorners();
  return canvas.ToScreen((corners[0] + corners[2]) * 0.5f);
}

/// Whether a pointer at this place reaches the control, so that nothing covers it.
bool isReached(const engine::Control& control, const glm::vec2& place) {
  engine::Scene& scene = control.GetScene();
  const glm::vec2 size = scene.Service<engine::Screen>().Size();
  if (place.x < 0 || place.y < 0 || place.x >= size.x || place.y >= size.y) return false;
  const engine::Node* const hit = scene.Service<engine::Pointers>().HitAt(place).Target.Get();
  // What is hit may also be a child of the control, such as the label on a button.
  return hit && (hit == &control.GetNode() || hit->IsBelow(control.GetNode()));
}

/// Whether the control leaves the game.
bool isWayOut(const engine::Control& control) {
  constexpr std::string_view WaysOut[] = {"Exit", "LKey_Menu_MainMenu", "LKey_Menu_RestartGame", "Tutorial"};
  return std::ranges::find(WaysOut, control.GetNode().Name) != std::end(WaysOut);
}

}  // namespace

glm::vec2 PlaceOf(const std::string& target, engine::Scene& scene) {
  glm::vec2 pixel{0};
  if (std::sscanf(target.c_str(), "%f,%f", &pixel.x, &pixel.y) == 2) {
    // Typed pixels count from above, but the result counts from below like all places here.
    return {pixel.x, scene.Service<engine::Screen>().Size().y - pixel.y};
  }
  std::optional<glm::vec2> found;
  for (const auto* canvas : scene.FindAll<engine::Canvas>()) {
    // A lambda can't name itself, so it gets itself as an argument to go down the tree.
    const auto search = [&](const auto& self, engine::Node& node) -> void {
      if (!node.IsActive()) return;
      // The slash makes whole names match: "Confirm" is found, "firm" isn't. If several nodes
      // match, the last one wins.
      if (engine::Rectangle::Find(node) && pathOf(&node).ends_with("/" + target)) found = middleOf(node, *canvas);
      for (engine::Node* child : node.Children()) self(self, *child);
    };
    search(search, canvas->GetNode());
  }
  if (!found) throw std::invalid_argument(fmt::format("Nothing here is named {}.", target));
  return *found;
}

// Returns a weight, where 0 means never. A control that leaves the game passes in one of 400
// cases.
size_t WishToPress(const engine::Control& control, std::mt19937& random) {
  const std::string& name = control.GetNode().Name;
  if (isWayOut(control) && random() % 400 != 0) return 0;
  return name == "Confirm" ? 8 : name == "Close" ? 3 : 1;
}

// The first rule that fits decides, so their order matters: ways out are refused even in the pause
// menu, and there only "Continue" counts. In the menu and the chat just the way back is wanted.
size_t WishToGetOn(const engine::Control& control, std::mt19937& random) {
  const std::string& name = control.GetNode().Name;
  const auto isBelow = [&](std::string_view above) {
    const engine::Node* node = &control.GetNode();
    while (node && node->Name != above) node = node->Parent();
    return node != nullptr;
  };
  if (isWayOut(control)) return 0;
  if (control.GetNode().FindAbove<PauseMenuWindow>()) return name == "Continue" ? 8 : 0;
  const bool isAway = isBelow("Menu") || isBelow("Chat");
  if (name == "Back" || name == "Close") return isAway ? 8 : 0;
  if (isAway || name == "Help" || isBelow("Tabs")) return 0;
  return name == "ROMA" ? 8 : WishToPress(control, random);
}

std::optional<glm::vec2> SomethingToPress(engine::Scene& scene, std::mt19937& random,
                                          const std::function<size_t(const engine::Control&)>& wish) {
  std::vector<const engine::Control*> controls;
  for (const auto* control : scene.FindAll<engine::Control>()) {
    // A control is put in as often as its weight says. With one "Confirm" of 8 and one other of 1,
    // the first after the shuffle is "Confirm" in 8 of 9 cases.
    if (control->IsInteractable()) controls.insert(controls.end(), wish(*control), control);
  }
  std::ranges::shuffle(controls, random);
  for (const auto* control : controls) {
    const auto* canvas = control->GetNode().FindAbove<engine::Canvas>();
    if (!canvas) continue;
    const glm::vec2 place = middleOf(control->GetNode(), *canvas);
    if (isReached(*control, place)) return place;
  }
  return {};
}

}  // namespace game
