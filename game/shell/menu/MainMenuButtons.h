#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "game/shell/menu/MainMenuNavigator_core.h"
#include "game/windows/input/ActionType.h"

namespace game {

class CustomInteractabilityButton_core;
class MainMenuWindowTemplate_core;
class OnlineMultiplayerIssueBadge;

/// The buttons that lead into a game. One is offered for the game that was saved last: to go on with it, or to see its
/// result.
class MainMenuWhiteBarButtons : public engine::Component {
public:
  engine::Ref<engine::Button> ContinueLocalGame;
  engine::Ref<engine::Button> SeeResults;
  /// Leads to the choice of its map, its modules and its players.
  engine::Ref<engine::Button> NewGame;
  /// Leads to all saved games, as long as there are any.
  engine::Ref<engine::Button> LocalGame;
  engine::Ref<engine::Button> Tutorial;
  /// The ways to other players. Only a program that can reach them has these.
  engine::Ref<engine::Node> Online;
  engine::Ref<CustomInteractabilityButton_core> LobbyButton;
  engine::Ref<CustomInteractabilityButton_core> AccountSettingsButton;
  engine::Ref<game::OnlineMultiplayerIssueBadge> OnlineMultiplayerIssueBadge;
  engine::Ref<MainMenuWindowTemplate_core> MainMenu;

  void RefreshtButtonsVisibility();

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

/// Below the caption of a button, the text of a small sign.
engine::Label& AddNotice(engine::Node& lines, std::string name, std::string_view key, const glm::vec4& color);

/// The buttons that lead to everything around the game. Some have a button of their own on the gamepad.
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
