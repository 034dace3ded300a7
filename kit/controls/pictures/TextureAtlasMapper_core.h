#pragma once

#include <glm/vec2.hpp>
#include <map>
#include <string>
#include <string_view>

#include "engine/graphics/Picture.h"
#include "engine/interface/PictureView.h"

namespace game {

/// The named regions of a large picture, in pixels from its upper left corner.
struct TextureAtlas {
  struct SingleTextureData {
    glm::vec2 Position{0};
    glm::vec2 Size{0};
  };
  glm::vec2 Size{0};
  std::map<std::string, SingleTextureData, std::less<>> Textures;

  /// Reads the text format of texture packers: five lines about the whole picture, then seven about each region. Throws
  /// if a line is missing or has no numbers.
  static TextureAtlas FromText(std::string_view text);
};

/// Shows one region of the picture on the same node. The derived class chooses the region.
class TextureAtlasMapper_core : public engine::Component {
public:
  /// The asset with the regions, in the format of TextureAtlas::FromText.
  std::string MapFile;

  void SetAlpha(float alpha) { GetNode().Find<engine::PictureView>()->SetAlpha(alpha); }

protected:
  /// Shows the region with this name. If there is none, the last one stays.
  void changeOffset(std::string_view key);

private:
  /// The whole picture, and the region of it that is shown.
  engine::Picture atlas;
  engine::Picture shown;
};

}  // namespace game
