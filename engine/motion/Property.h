#pragma once

#include <cmath>
#include <functional>
#include <glm/gtc/quaternion.hpp>
#include <string_view>

#include "engine/scene/Object.h"

namespace engine {

/// An angle in degrees. Motions turn it by the shorter way.
struct Angle {
  float Degrees = 0;
};

/// A value of an object that motions can change. Two properties are the same when their objects and names are.
template <typename T>
struct Property {
  Ref<Object> Owner;
  std::string_view Name;
  std::function<T()> Get;
  std::function<void(const T&)> Set;
};

/// Whether both names mean the same property, or one is a part of the other, like "size.width" of "size".
inline bool Overlap(std::string_view first, std::string_view second) {
  if (first.size() > second.size()) return Overlap(second, first);
  return second.starts_with(first) && (first.size() == second.size() || second[first.size()] == '.');
}

/// Interpolates between two values. `part` is 0 at `from` and 1 at `to`; curves that overshoot pass parts outside of
/// these bounds.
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
