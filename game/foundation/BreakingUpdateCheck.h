#pragma once

#include <functional>
#include <string_view>

namespace game {

class SavedGamesManager;

/// Deletes saved games of very old versions, which can't be played any more. At the first start after an update from
/// such a version, a message tells the user before the games are deleted.
struct BreakingUpdateCheck {
  /// The first version whose saved games can still be played.
  static constexpr std::string_view LastBreakingUpdateVersion = "1.3.3";

  /// A function that shows the user the message about deleted games, and calls `onClose` when the message is closed.
  using ShowMessage = std::function<void(std::function<void()> onClose)>;

  /// Deletes games that are too old if a very old version ran last, and stores which version runs now. To be called at
  /// every start of the program. On the first start, it must be called before a language is chosen.
  static void InitializeCheck(SavedGamesManager& games, const ShowMessage& showMessage);
  static void CheckSaves(SavedGamesManager& games);
};

}  // namespace game
