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

// Their builders. Each gets the window that follows.
MainMenuWindowTemplate_core& AddLocalGameWindow(engine::Node& menu, MainMenuWindowTemplate_core& next);
MainMenuWindowTemplate_core& AddMapSelectionWindow(engine::Node& menu, MainMenuWindowTemplate_core& next);
MainMenuWindowTemplate_core& AddModulesWindow(engine::Node& menu, MainMenuWindowTemplate_core& next);
MainMenuWindowTemplate_core& AddPlayersSelectionWindow(engine::Node& menu);

// What they share.
/// On large screens the way on keeps its place from the map to the start.
constexpr float NewGameWidth = 1200;
constexpr float NewGameHeight = 780;
/// Makes a large button that can be chosen. What is put on it stands side by side.
ChoiceCard& MakeChoiceCard(engine::Node& node);
/// The map and the modules that were chosen, at the left of the footer.
void AddGameSetup(engine::Node& footer);
/// The way on, at the right of the footer.
ConfirmButtonSetup& AddConfirm(engine::Node& footer, MainMenuWindowTemplate_core& window);
/// With the keyboard most users only go on. A gamepad has a button for that. False with anything else.
bool SelectConfirmWithKeyboard(const MainMenuWindowTemplate_core& window);
/// Opens the rulebook. It stands at the right of the title.
void AddHelp(MenuWindow& frame, MainMenuWindowTemplate_core& window);

}  // namespace game
