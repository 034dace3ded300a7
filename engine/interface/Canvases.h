#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/interface/Canvas.h"

namespace engine {

class DrawList;
class Graphic;

/// What a pointer meets.
struct Hit {
  Ref<Node> Target;
  /// Within the target's rectangle.
  glm::vec2 Local{0};
  /// The same point, where its canvas lies in the world.
  std::optional<glm::vec3> InWorld = {};

  explicit operator bool() const { return static_cast<bool>(Target); }
};

/// One of the two kinds of mask, and those around it.
struct MaskScope {
  const RectangleMask* Area = nullptr;
  const PictureMask* Picture = nullptr;
  /// Place of the next outer one in the list, -1 for none.
  int Outer = -1;
};

struct ShownGraphic {
  Graphic* What = nullptr;
  /// Of all groups above.
  float GroupAlpha = 1;
  bool BlocksHits = true;
  /// Place of the innermost mask in the list, -1 for none.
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

  /// From back to front: those in the world, then overlays, each by their order. Gathered again only when something has
  /// changed.
  const std::vector<CanvasContent>& Contents();

  /// The topmost graphic that takes hits at that pixel.
  Hit HitAt(const glm::vec2& pixel);
  /// All that take hits there, the topmost first.
  std::vector<Hit> HitsAt(const glm::vec2& pixel);
  /// The same on one canvas only.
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
