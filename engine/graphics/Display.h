#pragma once

#include <functional>

#include "engine/events/Event.h"
#include "engine/graphics/Image.h"
#include "engine/graphics/Renderer.h"

union SDL_Event;

namespace engine {

class Scene;
class Window;

/// Shows a scene in a window, while both live: in each frame in which something has changed.
class Display {
public:
  Display(Scene& scene, Window& window);

  /// Hands over what happened in the window, and waits a moment for it where the last frame showed nothing new. False
  /// once the user wants to quit.
  bool TakeEvents(const std::function<void(const SDL_Event&)>& handle);

  /// What the scene shows now, of the size of the screen.
  Image Capture();

private:
  void fitWindow();
  void draw();

  Scene& scene;
  Window& window;
  Renderer renderer;
  Subscription drawing;
  /// The window does not show what the scene does.
  bool isStale = true;
  /// That showed nothing new, since the last one that did.
  int stillFrames = 0;
};

}  // namespace engine
