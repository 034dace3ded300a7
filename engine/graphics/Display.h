#pragma once

#include <functional>

#include "engine/events/Event.h"
#include "engine/graphics/Image.h"
#include "engine/graphics/Renderer.h"

union SDL_Event;

namespace engine {

class Scene;
class Window;

/// Draws a scene into a window, in each frame in which something visible has changed.
class Display {
public:
  Display(Scene& scene, Window& window);
  ~Display();
  Display(const Display&) = delete;
  Display& operator=(const Display&) = delete;

  /// Passes all waiting events of the window to `handle`, and returns false once the user wants to quit. If the last
  /// frame showed nothing new, the function first waits a moment for an event, which saves power.
  bool TakeEvents(const std::function<void(const SDL_Event&)>& handle);

  /// A screenshot of the scene.
  Image Capture();

private:
  void fitWindow();
  void draw();

  Scene& scene;
  Window& window;
  Renderer renderer;
  Subscription drawing;
  /// Whether the window still has to show the newest frame.
  bool isStale = true;
  /// Number of frames since the last one that showed something new.
  int stillFrames = 0;
};

}  // namespace engine
