#include "engine/scene/Templates.h"
#include "game/online/menus/MultiplayerUserAccountWindow.h"
#include "game/online/menus/OnlineWindows.h"
#include "game/online/menus/SignInWindow.h"
#include "game/online/menus/creation/RoomSettingsWindow.h"
#include "game/online/menus/lobby/LobbyWindow.h"
#include "game/online/menus/transition/GameplayToOnlineRoomTransitionController.h"
#include "game/shell/menu/MenuWindows.h"
#include "game/shell/newgame/MapSelectionWindow.h"
#include "game/shell/newgame/ModulesWindow.h"

namespace game {

namespace {

void build(engine::Node& menu, MainMenuNavigator_core& navigator) {
  auto& signIn = AddSignInWindow(menu);
  auto& registration = AddRegistrationWindow(menu);
  signIn.RegistrationWindow = registration;
  signIn.PasswordResetWindow = AddResetPasswordWindow(menu);
  auto& accountWindow = AddAccountWindow(menu);
  accountWindow.MultiplayerSetupAccountPanel = registration;
  navigator.AddWindow(WindowToLoad::AccountSettings, accountWindow);
  auto& lobby = AddLobbyWindow(menu);
  lobby.SelectMapWindow = menu.FindBelow<MapSelectionWindow>(engine::Search::All);
  signIn.LobbyWindow = registration.LobbyWindow = lobby;
  navigator.AddWindow(WindowToLoad::Lobby, lobby);
  if (auto* modules = menu.FindBelow<ModulesWindow>(engine::Search::All)) {
    modules->RoomSettingsWindow = AddRoomSettingsWindow(menu);
  }
  // Nobody has to sign in before he signs in.
  for (auto* window : menu.FindAllBelow<MultiplayerWindowTemplate_core>(engine::Search::All)) {
    if (dynamic_cast<SignInWindow*>(window)) continue;
    window->SignInWindow = signIn;
    window->AccountDetailsPanel = accountWindow;
  }
}

}  // namespace

void AddOnlineMenus(engine::Templates& templates, std::function<void(engine::Scene&)> manDesk) {
  templates.Add(std::string(OnlineTemplate), [manDesk](engine::Node& menu) {
    manDesk(menu.GetScene());
    if (auto* navigator = menu.Find<MainMenuNavigator_core>()) build(menu, *navigator);
  });
  templates.Add("Scenes/MultiplayerIntermediary", [manDesk](engine::Node& root) {
    manDesk(root.GetScene());
    root.Add<GameplayToOnlineRoomTransitionController>();
  });
}

}  // namespace game
