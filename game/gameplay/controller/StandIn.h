#pragma once

namespace game {

/// Answers where a part of the scene is missing: nothing happens, and whoever waits for an end is called at once.
template <typename Interface>
Interface& StandInFor() {
  static typename Interface::StandIn standIn;
  return standIn;
}

}  // namespace game
