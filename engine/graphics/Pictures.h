#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/Picture.h"

namespace engine {

struct Image;
class Texture;

/// All pictures by name: scene.Service<Pictures>(). Their sizes are known without a screen.
class Pictures {
public:
  /// Uses the atlases that the build has packed.
  Pictures();
  explicit Pictures(std::filesystem::path folder);
  ~Pictures();

  /// The picture of this name. If there is none, a placeholder is returned, and the missing name is logged once. The
  /// reference stays valid.
  const Picture& Find(std::string_view name);
  bool Has(std::string_view name) const;
  /// A plain white picture, for areas of one colour.
  const Picture& White() const { return white; }

  /// Adds or replaces a picture at run time.
  const Picture& Add(std::string_view name, Image image, const glm::vec4& border = glm::vec4(0));

  /// The program's icon for the desktop. Throws if it can't be read.
  static Image WindowIcon();

  /// Loads the atlases for a screen of this height, in pixels.
  void FitTo(int screenHeight);

private:
  using List = std::map<std::string, Picture, std::less<>>;
  using Atlases = std::vector<std::unique_ptr<Texture>>;

  /// Loads a set of atlases, sets the pictures of the list to them and returns the textures.
  Atlases read(std::string_view set, List& list) const;
  void show(Picture& picture, const Texture& texture, const glm::ivec2& at, const glm::ivec2& size) const;

  std::filesystem::path folder;
  std::string current;
  List pictures;
  List closer;
  List missing;
  Atlases atlases;
  Atlases closerAtlases;
  /// Textures of pictures that were added. Replaced ones are kept, since the present frame may still use them.
  std::multimap<std::string, std::unique_ptr<Texture>, std::less<>> added;
  std::unique_ptr<Texture> checkered;
  Picture white;
};

}  // namespace engine
