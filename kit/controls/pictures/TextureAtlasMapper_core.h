#pragma once

#include <glm/vec2.hpp>
#include <map>
#include <string>
#include <string_view>

#include "engine/graphics/Picture.h"
#include "engine/interface/PictureView.h"

namespace game {

/// What a text map says about the regions of one large picture, in pixels from its upper left corner.
struct TextureAtlas {
  struct SingleTextureData {
    glm::vec2 Position{0};
    glm::vec2 Size{0};
  };
  glm::vec2 Size{0};
  std::map<std::string, SingleTextureData, std::less<>> Textures;

  /// In the layout of texture packers: five lines about the whole, then seven about each region. Throws where a line is
  /// missing or holds no numbers.
  static TextureAtlas FromText(std::string_view text);
};

/// Shows one region of the picture beside it. Who derives from it chooses the region.
class TextureAtlasMapper_core : public engine::Component {
public:
  /// An asset. Each is read once.
  std::string MapFile;

  void SetAlpha(float alpha) { GetNode().Find<engine::PictureView>()->SetAlpha(alpha); }

protected:
  /// Without such a region, the last one stays.
  void changeOffset(std::string_view key);

private:
  /// The whole picture, and its region.
  engine::Picture atlas;
  engine::Picture shown;
};

}  // namespace game
