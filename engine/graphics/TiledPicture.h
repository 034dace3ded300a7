#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec4.hpp>
#include <map>
#include <memory>
#include <vector>

#include "engine/graphics/Rect.h"
#include "engine/graphics/TileWorkers.h"

namespace engine {

class DrawList;
class Texture;

/// Shows a picture that is too large for memory. Only what the screen shows is in memory, as sharp as the screen shows
/// it, and the coarsest form of the whole. What is not painted yet appears coarser.
class TiledPicture {
public:
  explicit TiledPicture(std::shared_ptr<const TileSource> source);
  ~TiledPicture();

  void Draw(DrawList& list, const glm::mat4& place, const Rect& area, const glm::vec4& color = glm::vec4(1));

  /// Whether it was painted wherever it was drawn last, though not as sharp everywhere as it will be, and no other part
  /// of it can come into view empty.
  bool IsCovering() const { return covering; }

  /// Whether there is something new to be drawn. For every frame.
  bool TakePainted();
  /// The same after a wait for all that was missing when it was drawn last. False when nothing was.
  bool WaitForPainted();

private:
  struct Tile {
    std::unique_ptr<Texture> Surface;
    uint64_t LastUse = 0;
  };
  /// What stays the same for all tiles of a frame.
  struct Drawing;

  void show(Drawing& drawing, const TilePlace& tile);
  /// The tile itself, or the nearest coarser one that is there.
  void draw(Drawing& drawing, const TilePlace& tile);
  Tile* find(const TilePlace& place);
  bool keep(std::vector<std::pair<TilePlace, Image>> painted);
  void forgetUnused();

  std::shared_ptr<const TileSource> source;
  glm::ivec2 size;
  int coarsest;
  std::map<TilePlace, Tile> tiles;
  uint64_t drawings = 0;
  bool covering = true;
  TileWorkers workers;
};

}  // namespace engine
