#pragma once

namespace game {

/// Saves the open game by itself: an online game in its own place, a local one on the slot that it has, or on a free
/// one.
struct GameDataManager_core {
  /// Nothing for the tutorial, which must not take the place of a real game.
  static void MakeAutoSave();
};

}  // namespace game
