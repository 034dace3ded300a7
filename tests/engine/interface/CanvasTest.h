#pragma once

#include <gmock/gmock.h>

#include "engine/graphics/Screen.h"
#include "engine/input/Input.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/Layout.h"
#include "engine/interface/Pointers.h"
#include "engine/scene/Scene.h"

namespace engine {

/// A scene with a canvas of 800 x 600 pixels, and functions that act like a user.
struct CanvasTest : testing::Test {
  Scene scene;
  Canvas* canvas = nullptr;

  CanvasTest() {
    scene.Service<Screen>().SetSize({800, 600});
    canvas = &scene.AddRoot("canvas").Add<Canvas>();
  }

  /// Clears the scene while the members of the test still exist, because components may call them at their end.
  void TearDown() override { scene.Clear(); }

  /// Adds a graphic. `place` is the position of its lower-left corner in the parent.
  Graphic& add(Node& parent, std::string name, const glm::vec2& place, const glm::vec2& size) {
    Node& node = parent.AddChild(std::move(name), [&](Node& made) {
      Rectangle& rectangle = Rectangle::Of(made);
      rectangle.SetAnchors({0, 0}, {0, 0});
      rectangle.SetPivot({0, 0});
      rectangle.SetAnchoredPosition(place);
      rectangle.SetSizeDelta(size);
    });
    return node.Add<Graphic>();
  }
  Graphic& add(std::string name, const glm::vec2& place, const glm::vec2& size) {
    return add(canvas->GetNode(), std::move(name), place, size);
  }

  void play(PointerEvent::Kind what, const glm::vec2& position, MouseButton button = MouseButton::Left) {
    scene.Service<Input>().Play(PointerEvent{.What = what, .Position = position, .Button = button});
    scene.RunFrame(0.01);
  }
  void move(const glm::vec2& position) { play(PointerEvent::Kind::Move, position); }
  void press(const glm::vec2& position) { play(PointerEvent::Kind::Down, position); }
  void release(const glm::vec2& position) { play(PointerEvent::Kind::Up, position); }
  void click(const glm::vec2& position) {
    press(position);
    release(position);
  }
  /// Clicks on a node. `at` is relative to its size: {0, 0} is the lower-left corner, {1, 1} the upper-right one.
  void clickOn(const Node& node, const glm::vec2& at = {0.5f, 0.5f}) {
    const auto& place = *Rectangle::Find(node);
    const glm::vec3 point(place.LocalRect().Min + place.Size() * at, 0);
    click(node.FindAbove<Canvas>()->ToScreen(place.PointToWorld(point)));
  }
  void strike(SDL_Scancode key, int modifiers = 0) {
    scene.Service<Input>().Play(KeyEvent{.Key = key, .Modifiers = modifiers});
    scene.Service<Input>().Play(KeyEvent{.Key = key, .Down = false});
    scene.RunFrame(0.01);
  }

  /// Holds a key or a button of a gamepad for some seconds.
  template <typename Event>
  void hold(Event event, double seconds) {
    scene.Service<Input>().Play(event);
    wait(seconds);
    event.Down = false;
    scene.Service<Input>().Play(event);
    scene.RunFrame(0.01);
  }

  void wait(double seconds = 1) {
    for (double passed = 0; passed < seconds - 0.001; passed += frameLength) scene.RunFrame(frameLength);
  }
  /// The length of the frames in `wait`, in seconds. Tests that measure motions make it shorter.
  double frameLength = 0.05;
};

}  // namespace engine
