#pragma once

#include <cmath>
#include <functional>
#include <glm/gtc/quaternion.hpp>
#include <string_view>

#include "engine/scene/Object.h"

namespace engine {

/// An angle in degrees. It moves the short way round.
struct Angle {
  float Degrees = 0;
};

/// A value of an object that can be moved. Two properties are the same when object and name are.
template <typename T>
struct Property {
  Ref<Object> Owner;
  std::string_view Name;
  std::function<T()> Get;
  std::function<void(const T&)> Set;
};

/// Whether both names mean one property, or one a part of the other: "size" and "size.width".
inline bool Overlap(std::string_view first, std::string_view second) {
  if (first.size() > second.size()) return Overlap(second, first);
  return second.starts_with(first) && (first.size() == second.size() || second[first.size()] == '.');
}

/// The value at a part of the way. Eases that overshoot ask for parts outside 0 to 1.
template <typename T>
T Between(const T& from, const T& to, float part) {
  return from + (to - from) * part;
}

inline Angle Between(const Angle& from, const Angle& to, float part) {
  return {from.Degrees + std::remainder(to.Degrees - from.Degrees, 360.f) * part};
}

inline glm::quat Between(const glm::quat& from, const glm::quat& to, float part) {
  return glm::slerp(from, to, part);
}

}  // namespace engine
