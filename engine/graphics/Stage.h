#pragma once

#include <cstdint>
#include <functional>
#include <glm/vec2.hpp>

#include "engine/events/Event.h"
#include "engine/graphics/DrawList.h"
#include "engine/graphics/Image.h"

namespace engine {

class Scene;

/// Collects what a scene shows: scene.Service<Stage>(). Visible objects subscribe to Collecting and add themselves to
/// each new frame.
class Stage {
public:
  explicit Stage(Scene& scene);

  Event<void(DrawList&)> Collecting;
  /// Draws a frame into an image. The function is empty while no Display shows the scene.
  std::function<Image(const Frame&)> Capture;

  /// Collects a new frame if something visible has changed. Returns false if the last frame is still right.
  bool Collect();
  const Frame& Shown() const { return *shown; }
  void SetTexturesPerCall(int count) { list.TexturesPerCall = count; }
  /// The ground: all layers of the world up to this order, and the size of its pixels in pixels of the screen. Where
  /// the processor draws instead of a graphics card, the ground may have larger pixels than the rest.
  void SetGroundOrder(int order) { list.GroundOrder = order; }
  void SetGroundPixel(int size) { list.GroundPixel = size; }
  /// Whether a graphics card draws. If the processor draws instead, purely decorative animations should stand still.
  bool HasGraphicsCard() const { return list.TexturesPerCall > 1; }

private:
  Scene& scene;
  DrawList list;
  const Frame* shown;
  uint64_t seenRevision = ~uint64_t{0};
  glm::vec2 seenScreen{0};
};

}  // namespace engine
