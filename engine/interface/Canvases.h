#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/interface/Canvas.h"

namespace engine {

class DrawList;
class Graphic;

/// What is under a pointer. Empty if there is nothing.
struct Hit {
  Ref<Node> Target;
  /// The point in the target's coordinates.
  glm::vec2 Local{0};
  /// The same point in the world, for targets in the world.
  std::optional<glm::vec3> InWorld = {};

  explicit operator bool() const { return static_cast<bool>(Target); }
};

/// A RectangleMask or a PictureMask, and the mask around it.
struct MaskScope {
  const RectangleMask* Area = nullptr;
  const PictureMask* Picture = nullptr;
  /// Index of the next outer mask in the list, or -1.
  int Outer = -1;
};

struct ShownGraphic {
  Graphic* What = nullptr;
  /// The product of the alphas of all groups above.
  float GroupAlpha = 1;
  bool BlocksHits = true;
  /// Index of the innermost mask in the list, or -1.
  int Mask = -1;
};

/// All that a canvas shows, from back to front.
struct CanvasContent {
  engine::Canvas* Canvas = nullptr;
  std::vector<ShownGraphic> Graphics;
  std::vector<MaskScope> Masks;
};

/// The canvases of a scene and what they show: scene.Service<Canvases>().
class Canvases {
public:
  explicit Canvases(Scene& scene);

  void Add(Canvas& canvas) { canvases.push_back(&canvas); }
  void Remove(Canvas& canvas) { std::erase(canvases, &canvas); }

  /// The contents of all canvases from back to front: first those in the world, then overlays, each by their order. The
  /// contents are collected again only after a change.
  const std::vector<CanvasContent>& Contents();

  /// The topmost graphic that takes hits at that pixel.
  Hit HitAt(const glm::vec2& pixel);
  /// All graphics that take hits at this pixel, the topmost first.
  std::vector<Hit> HitsAt(const glm::vec2& pixel);
  /// The graphics of one canvas that take hits at this pixel, the topmost first.
  std::vector<Hit> HitsAt(const Canvas& canvas, const glm::vec2& pixel);

private:
  struct Settings {
    float Alpha = 1;
    bool BlocksHits = true;
    int Mask = -1;
  };

  void draw(DrawList& list);
  void gather();
  void gather(CanvasContent& content, const Node& node, Settings settings);

  Scene& scene;
  std::vector<Canvas*> canvases;
  std::vector<CanvasContent> contents;
  uint64_t seenRevision = ~uint64_t{0};
  Subscription drawing;
};

}  // namespace engine
