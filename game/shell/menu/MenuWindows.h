#pragma once

#include <string_view>

namespace engine {
class ElementGroup;
class Node;
}  // namespace engine

namespace game {

class MainMenuNavigator_core;
class MainMenuWindowTemplate_core;

/// The template that adds the windows of the rulebook, whose code is in game/learning. The first window is the rulebook
/// itself.
constexpr std::string_view RulebookTemplate = "Windows/Rulebook";

/// The template that adds the windows of online play. They register themselves with the navigator.
constexpr std::string_view OnlineTemplate = "Windows/Online";

/// Adds a layer that dims everything behind the windows. It is hidden at first.
engine::ElementGroup& AddMenuOverlay(engine::Node& menu);
/// Adds the windows that every menu has, in the main menu and in the menu of a running game.
void AddMenuWindows(engine::Node& menu, MainMenuNavigator_core& navigator);

// Builders of the single windows.
MainMenuWindowTemplate_core& AddSettingsWindow(engine::Node& menu);
MainMenuWindowTemplate_core& AddSelectLanguageWindow(engine::Node& menu);
MainMenuWindowTemplate_core& AddResolutionSettingsWindow(engine::Node& menu);
MainMenuWindowTemplate_core& AddHotKeysWindow(engine::Node& menu);
/// The optional parts of the feedback window.
struct FeedbackParts {
  /// Whether a toggle lets the user decide, for each message, if the program's log is sent with it.
  bool DiagnosticData = false;
  /// For developers: whether the window can open games that came with players' messages.
  bool OpensGamesOfOthers = false;
};
MainMenuWindowTemplate_core& AddFeedbackWindow(engine::Node& menu, const FeedbackParts& parts = {});
MainMenuWindowTemplate_core& AddCreditsWindow(engine::Node& menu);

}  // namespace game
