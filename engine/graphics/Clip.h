#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// How a picture stands at a time. Between two keys it moves evenly; the picture changes at its key.
struct ClipKey {
  float Time = 0;
  glm::vec2 Position{0};
  /// Degrees against the clock.
  float Rotation = 0;
  glm::vec2 Scale{1};
  float Alpha = 1;
  std::string Picture;
};

/// One picture of a clip.
struct ClipPart {
  std::string Name;
  /// By time; at least one.
  std::vector<ClipKey> Keys;

  ClipKey At(float time) const;
};

/// A short animation of a few pictures, drawn in their order.
struct Clip {
  std::string Name;
  float Seconds = 0;
  std::vector<ClipPart> Parts;
};

/// All clips of one figure, from JSON: each clip by its name, in it each part with its keys. assets/clips/Ship.json
/// shows all that a key can say. What it leaves out is as in the key before it. A clip ends with its last key. Throws
/// where something is wrong.
std::vector<Clip> ReadClips(std::string_view json);

}  // namespace engine
