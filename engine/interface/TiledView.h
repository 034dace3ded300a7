#pragma once

#include <memory>

#include "engine/graphics/TiledPicture.h"
#include "engine/interface/Graphic.h"

namespace engine {

class TileSource;

/// Fills its element with a picture that is painted as it is looked at, such as the map of a board: sharp from near and
/// from far.
class TiledView : public Graphic {
public:
  void SetSource(std::shared_ptr<const TileSource> source);
  /// Waits until all that is seen is sharp: for pictures of the screen.
  void Finish();
  /// Whether the last frame showed it without a gap, though perhaps not everywhere sharp yet.
  bool IsCovering() const { return !picture || picture->IsCovering(); }

  void Draw(DrawList& list, const glm::mat4& place, const glm::vec4& tint) override;

protected:
  void OnUpdate() override;

private:
  std::unique_ptr<TiledPicture> picture;
};

}  // namespace engine
