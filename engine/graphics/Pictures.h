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

/// All pictures by name: scene.Service<Pictures>(). They can be measured without a screen.
class Pictures {
public:
  /// Those that the build has packed.
  Pictures();
  explicit Pictures(std::filesystem::path folder);
  ~Pictures();

  /// A placeholder and one line in the log where there is none of that name. The reference stays valid.
  const Picture& Find(std::string_view name);
  bool Has(std::string_view name) const;
  /// A plain white surface, for areas of one colour.
  const Picture& White() const { return white; }

  /// Adds or replaces one that the program made or was sent.
  const Picture& Add(std::string_view name, Image image, const glm::vec4& border = glm::vec4(0));

  /// What the desktop shows for the program. Throws where it cannot be read.
  static Image WindowIcon();

  /// Takes the atlases that are sharp on a screen of that height.
  void FitTo(int screenHeight);

private:
  using List = std::map<std::string, Picture, std::less<>>;
  using Atlases = std::vector<std::unique_ptr<Texture>>;

  /// Answers the pages, which the pictures lie on from now on.
  Atlases read(std::string_view set, List& list) const;
  void show(Picture& picture, const Texture& texture, const glm::ivec2& at, const glm::ivec2& size) const;

  std::filesystem::path folder;
  std::string current;
  List pictures;
  List closer;
  List missing;
  Atlases atlases;
  Atlases closerAtlases;
  /// Replaced ones stay, since the frame on the screen may still show them.
  std::multimap<std::string, std::unique_ptr<Texture>, std::less<>> added;
  std::unique_ptr<Texture> checkered;
  Picture white;
};

}  // namespace engine
