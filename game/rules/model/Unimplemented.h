#pragma once

namespace game {

/// What the operations of a module answer while its rules are still to be written: no entity, 0, false, an empty list.
struct Nothing {
  template <typename T>
  operator T() const {
    return T{};
  }
};
inline constexpr Nothing Unimplemented;

}  // namespace game
