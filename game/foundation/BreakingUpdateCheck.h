#pragma once

#include <functional>
#include <string_view>

namespace game {

class SavedGamesManager;

/// Deletes saved games of very old versions, which can't be played any more. After an update from such a version, the
/// first start tells the user, and then frees the slots.
struct BreakingUpdateCheck {
  /// The first version whose saved games can still be played.
  static constexpr std::string_view LastBreakingUpdateVersion = "1.3.3";

  /// Shows the message and calls back when it is closed.
  using ShowMessage = std::function<void(std::function<void()> onClose)>;

  /// Deletes games that are too old if a very old version ran last, and stores which version runs now. To be called at
  /// every start of the program. On the first start, it must be called before a language is chosen.
  static void InitializeCheck(SavedGamesManager& games, const ShowMessage& showMessage);
  static void CheckSaves(SavedGamesManager& games);
};

}  // namespace game
