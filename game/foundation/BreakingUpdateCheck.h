#pragma once

#include <functional>
#include <string_view>

namespace game {

class SavedGamesManager;

/// Saved games of very old versions cannot be played any more: the first start after such a version says so, then frees
/// their slots.
struct BreakingUpdateCheck {
  /// The first version whose games are still good.
  static constexpr std::string_view LastBreakingUpdateVersion = "1.3.3";

  /// Shows the message and calls back when it is closed.
  using ShowMessage = std::function<void(std::function<void()> onClose)>;

  /// Runs at every start of the program, on the first one before a language is chosen: only so is it known which
  /// version ran last.
  static void InitializeCheck(SavedGamesManager& games, const ShowMessage& showMessage);
  static void CheckSaves(SavedGamesManager& games);
};

}  // namespace game
