#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/Clip.h"

namespace engine {

/// The figures in assets/clips, by the names of their files: scene.Service<Clips>().
class Clips {
public:
  /// All clips of a figure. Where the file is missing or damaged, the list is empty and an error is logged.
  std::shared_ptr<const std::vector<Clip>> Find(std::string_view figure);

private:
  std::map<std::string, std::shared_ptr<const std::vector<Clip>>, std::less<>> figures;
};

}  // namespace engine
