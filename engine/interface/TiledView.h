#pragma once

#include <memory>

#include "engine/graphics/TiledPicture.h"
#include "engine/interface/Graphic.h"

namespace engine {

class TileSource;

/// Fills its element with a large picture that is painted in tiles when they become visible, such as the map of a
/// board.
class TiledView : public Graphic {
public:
  void SetSource(std::shared_ptr<const TileSource> source);
  /// Waits until all visible tiles are painted in full detail. For screenshots.
  void Finish();
  /// Whether the last frame showed the picture without gaps, though perhaps with parts that aren't sharp yet.
  bool IsCovering() const { return !picture || picture->IsCovering(); }

  void Draw(DrawList& list, const glm::mat4& place, const glm::vec4& tint) override;

protected:
  void OnUpdate() override;

private:
  std::unique_ptr<TiledPicture> picture;
};

}  // namespace engine
