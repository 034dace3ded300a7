#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Node.h"

namespace engine {

/// Builders of nodes by their path, for example "Prefabs/Boards/Italy".
class Templates {
public:
  void Add(std::string path, Builder build);
  /// The builder with this path; null if there is no such template.
  const Builder* Find(std::string_view path) const;
  /// All paths, in the order of the alphabet.
  std::vector<std::string> Names() const;

private:
  std::map<std::string, Builder, std::less<>> builders;
};

}  // namespace engine
