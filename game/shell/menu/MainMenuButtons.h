#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "game/shell/menu/MainMenuNavigator_core.h"
#include "game/windows/input/ActionType.h"

namespace game {

class CustomInteractabilityButton_core;
class MainMenuWindowTemplate_core;
class OnlineMultiplayerIssueBadge;

/// The buttons of the main menu that lead into a game. For the game that was saved last there is one button: it either
/// continues the game or shows its result.
class MainMenuWhiteBarButtons : public engine::Component {
public:
  engine::Ref<engine::Button> ContinueLocalGame;
  engine::Ref<engine::Button> SeeResults;
  /// Leads to the choice of map, modules and players.
  engine::Ref<engine::Button> NewGame;
  /// Leads to all saved games. Hidden if there are none.
  engine::Ref<engine::Button> LocalGame;
  engine::Ref<engine::Button> Tutorial;
  /// Holds the buttons for online play. Hidden in a program without online play.
  engine::Ref<engine::Node> Online;
  engine::Ref<CustomInteractabilityButton_core> LobbyButton;
  engine::Ref<CustomInteractabilityButton_core> AccountSettingsButton;
  engine::Ref<game::OnlineMultiplayerIssueBadge> OnlineMultiplayerIssueBadge;
  engine::Ref<MainMenuWindowTemplate_core> MainMenu;

  void RefreshtButtonsVisibility();  // Misspelt: RefreshButtonsVisibility.

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnStarted() override;

private:
  void openLastGame();
  void openNewGame();
  void openLocalGames(const engine::Button& button);
  void openOnline(const CustomInteractabilityButton_core& button, WindowToLoad window);
  void showWhetherOnlinePlayIsOpen();
};

/// Adds a small sign to a column, for example below the caption of a button. Returns the text on it.
engine::Label& AddNotice(engine::Node& lines, std::string name, std::string_view key, const glm::vec4& color);

/// The buttons of the main menu for everything but games. Some can also be pressed by a gamepad button of their own.
class MainMenuUpperButtonsContent : public engine::Component {
public:
  engine::Ref<engine::Button> RuleBookButton;
  engine::Ref<engine::Button> SettingsButton;
  engine::Ref<engine::Button> HelpButton;
  engine::Ref<engine::Button> InfoButton;
  engine::Ref<engine::Button> ExitButton;
  engine::Ref<MainMenuWindowTemplate_core> MainMenu;

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  void onControllerButtonDown(ActionType action);
};

}  // namespace game
