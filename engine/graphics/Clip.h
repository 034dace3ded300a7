#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// A keyframe of one picture. Between two keyframes the values are interpolated linearly; only the picture changes at
/// once.
struct ClipKey {
  float Time = 0;
  glm::vec2 Position{0};
  /// The rotation in degrees, counterclockwise.
  float Rotation = 0;
  glm::vec2 Scale{1};
  float Alpha = 1;
  std::string Picture;
};

/// One picture of a clip.
struct ClipPart {
  std::string Name;
  /// The keyframes, sorted by time. There is at least one.
  std::vector<ClipKey> Keys;

  ClipKey At(float time) const;
};

/// A short animation of a few pictures, drawn in their order.
struct Clip {
  std::string Name;
  float Seconds = 0;
  std::vector<ClipPart> Parts;
};

/// Reads all clips of one figure from JSON: an object with the clips by name, each with its parts and their keyframes.
/// assets/clips/Ship.json shows all fields of a keyframe. A missing field has the value of the keyframe before. A clip
/// ends with its last keyframe. Throws if the text is invalid.
std::vector<Clip> ReadClips(std::string_view json);

}  // namespace engine
