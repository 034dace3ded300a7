#pragma once

#include <string_view>

namespace engine {
class ElementGroup;
class Node;
}  // namespace engine

namespace game {

class MainMenuNavigator_core;
class MainMenuWindowTemplate_core;

/// Its windows stand in a room of their own. The first one is the rulebook.
constexpr std::string_view RulebookTemplate = "Windows/Rulebook";

/// The same for the windows of online play, which enter themselves.
constexpr std::string_view OnlineTemplate = "Windows/Online";

/// Dims what lies behind the windows. It is hidden at first.
engine::ElementGroup& AddMenuOverlay(engine::Node& menu);
/// Adds the windows that every menu has, also that of a running game.
void AddMenuWindows(engine::Node& menu, MainMenuNavigator_core& navigator);

// Their builders.
MainMenuWindowTemplate_core& AddSettingsWindow(engine::Node& menu);
MainMenuWindowTemplate_core& AddSelectLanguageWindow(engine::Node& menu);
MainMenuWindowTemplate_core& AddResolutionSettingsWindow(engine::Node& menu);
MainMenuWindowTemplate_core& AddHotKeysWindow(engine::Node& menu);
/// What a form for messages may have besides.
struct FeedbackParts {
  /// The user decides for each message whether the program's log goes with it.
  bool DiagnosticData = false;
  /// For developers.
  bool OpensGamesOfOthers = false;
};
MainMenuWindowTemplate_core& AddFeedbackWindow(engine::Node& menu, const FeedbackParts& parts = {});
MainMenuWindowTemplate_core& AddCreditsWindow(engine::Node& menu);

}  // namespace game
