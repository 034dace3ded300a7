#pragma once

namespace engine {
class Node;
}

namespace game {

class ChoiceCard;
class ConfirmButtonSetup;
class MainMenuNavigator_core;
class MainMenuWindowTemplate_core;
struct MenuWindow;

/// Adds the four windows that lead to a new local game, one after the other: slot, map, modules, players.
void AddNewGameWindows(engine::Node& menu, MainMenuNavigator_core& navigator);

// Builders of the single windows. `next` is the window that follows.
MainMenuWindowTemplate_core& AddLocalGameWindow(engine::Node& menu, MainMenuWindowTemplate_core& next);
MainMenuWindowTemplate_core& AddMapSelectionWindow(engine::Node& menu, MainMenuWindowTemplate_core& next);
MainMenuWindowTemplate_core& AddModulesWindow(engine::Node& menu, MainMenuWindowTemplate_core& next);
MainMenuWindowTemplate_core& AddPlayersSelectionWindow(engine::Node& menu);

// Parts that these windows share.
/// The size that these windows share on large screens, in units of the canvas, so that their confirm buttons are in the
/// same place.
constexpr float NewGameWidth = 1200;
constexpr float NewGameHeight = 780;
/// Makes a node a ChoiceCard that arranges its children side by side.
ChoiceCard& MakeChoiceCard(engine::Node& node);
/// Adds the chosen map and modules at the left of the footer.
void AddGameSetup(engine::Node& footer);
/// Adds the confirm button of a window at the right of the footer.
ConfirmButtonSetup& AddConfirm(engine::Node& footer, MainMenuWindowTemplate_core& window);
/// Adds the help button, which opens the rulebook, to the right of the title.
void AddHelp(MenuWindow& frame, MainMenuWindowTemplate_core& window);

}  // namespace game
