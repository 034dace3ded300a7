#pragma once

namespace game {

/// Returns an object that replaces a missing part of the scene. Its functions do nothing, except that they call
/// completion handlers at once.
template <typename Interface>
Interface& StandInFor() {
  static typename Interface::StandIn standIn;
  return standIn;
}

}  // namespace game
