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

/// Draws a picture that is too large for memory. In memory are only the visible tiles, in the needed level of detail,
/// and the whole picture in the coarsest level. Until a tile is painted, a coarser one is shown in its place.
class TiledPicture {
public:
  explicit TiledPicture(std::shared_ptr<const TileSource> source);
  ~TiledPicture();

  void Draw(DrawList& list, const glm::mat4& place, const Rect& area, const glm::vec4& color = glm::vec4(1));

  /// Whether every part of the picture can be shown at least coarsely, so that nothing appears empty.
  bool IsCovering() const { return covering; }

  /// Takes over the tiles that were painted since the last call. Returns whether there were any. To be called in each
  /// frame.
  bool TakePainted();
  /// Waits for all tiles that were missing in the last frame. Returns false if none were.
  bool WaitForPainted();

private:
  struct Tile {
    std::unique_ptr<Texture> Surface;
    uint64_t LastUse = 0;
  };
  /// The values that all tiles of one Draw have in common.
  struct Drawing;

  void show(Drawing& drawing, const TilePlace& tile);
  /// Draws the tile, or else the next coarser one that exists.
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
