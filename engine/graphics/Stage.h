#pragma once

#include <cstdint>
#include <glm/vec2.hpp>

#include "engine/events/Event.h"
#include "engine/graphics/DrawList.h"

namespace engine {

class Scene;

/// Collects what a scene shows: scene.Service<Stage>(). Whoever is seen listens and adds itself to each new frame.
class Stage {
public:
  explicit Stage(Scene& scene);

  Event<void(DrawList&)> Collecting;

  /// Whether there is a new frame. While nothing that can be seen changes, the last one holds.
  bool Collect();
  const Frame& Shown() const { return *shown; }
  void SetTexturesPerCall(int count) { list.TexturesPerCall = count; }
  /// What lies in the world up to that order may be drawn coarser, where all of it would take too long.
  void SetGroundOrder(int order) { list.GroundOrder = order; }
  void SetGroundPixel(int size) { list.GroundPixel = size; }
  /// Otherwise the processor draws, and what only decorates had better stand still.
  bool HasGraphicsCard() const { return list.TexturesPerCall > 1; }

private:
  Scene& scene;
  DrawList list;
  const Frame* shown;
  uint64_t seenRevision = ~uint64_t{0};
  glm::vec2 seenScreen{0};
};

}  // namespace engine
