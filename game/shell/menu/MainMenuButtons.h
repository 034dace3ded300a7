#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "game/shell/menu/MainMenuNavigator_core.h"
#include "game/windows/input/ActionType.h"

namespace game {

class CustomInteractabilityButton_core;
class FoldableMenu;
class MainMenuWindowTemplate_core;
class OnlineMultiplayerIssueBadge;

/// The buttons of the main menu that lead into a game. The first one depends on the game that was saved last: it
/// continues the game or shows its result. If no game is saved, it starts the tutorial.
class MainMenuWhiteBarButtons : public engine::Component {
public:
  engine::Ref<engine::Button> ContinueLocalGame;
  engine::Ref<engine::Button> SeeResults;
  engine::Ref<engine::Button> PlayTutorial;
  /// Leads to the saved games and to new ones.
  engine::Ref<engine::Button> LocalGame;
  /// Holds the buttons for online play. Hidden in a program without online play.
  engine::Ref<FoldableMenu> Online;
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
  void openLocalGames();
  void openOnline(WindowToLoad window);
  void showWhetherOnlinePlayIsOpen();
};

/// Adds a small sign to a column, for example below the caption of a button. Returns the text on it.
engine::Label& AddNotice(engine::Node& lines, std::string name, std::string_view key, const glm::vec4& color);

/// The buttons of the main menu for everything but games. Each can also be pressed by a gamepad button of its own.
class MainMenuUpperButtonsContent : public engine::Component {
public:
  engine::Ref<engine::Button> RuleBookButton;
  engine::Ref<engine::Button> SettingsButton;
  engine::Ref<engine::Button> HelpButton;
  engine::Ref<engine::Button> InfoButton;
  engine::Ref<engine::Button> ExitButton;
  /// Leads to the maker's other games. Missing where they aren't advertised.
  engine::Ref<engine::Button> CrossPromoButton;
  engine::Ref<MainMenuWindowTemplate_core> MainMenu;

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  void onControllerButtonDown(ActionType action);
};

}  // namespace game
