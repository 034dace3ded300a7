#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Node.h"

namespace engine {

/// The builders of objects, by the path under which the game asks for them: "Prefabs/Boards/Italy".
class Templates {
public:
  void Add(std::string path, Builder build);
  /// None if there is no such template.
  const Builder* Find(std::string_view path) const;
  /// All paths, in the order of the alphabet.
  std::vector<std::string> Names() const;

private:
  std::map<std::string, Builder, std::less<>> builders;
};

}  // namespace engine
