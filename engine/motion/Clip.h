#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A short animation of drawn pictures.
struct Clip {
  /// A picture by name, shown from its time on until the next one.
  struct Key {
    double Time = 0;
    std::string Picture;
  };

  std::string Name;
  double Duration = 0;
  /// In the order of their times.
  std::vector<Key> Keys;

  /// Empty before the first key.
  std::string_view PictureAt(double time) const;
};

}  // namespace engine
