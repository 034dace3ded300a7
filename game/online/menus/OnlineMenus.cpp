#include "engine/scene/Templates.h"
#include "game/online/menus/MultiplayerUserAccountWindow.h"
#include "game/online/menus/OnlineMessages.h"
#include "game/online/menus/OnlineWindows.h"
#include "game/online/menus/SignInWindow.h"
#include "game/online/menus/creation/RoomSettingsWindow.h"
#include "game/online/menus/lobby/LobbyWindow.h"
#include "game/online/menus/lobby/WaitingGamesNotice.h"
#include "game/online/menus/room/OnlineRoomWindow.h"
#include "game/online/menus/talk/ChatAndNotificationsController.h"
#include "game/online/menus/transition/GameplayToOnlineRoomTransitionController.h"
#include "game/services/web/LogsSender_core.h"
#include "game/shell/menu/MainMenuButtons.h"
#include "game/shell/menu/MenuWindows.h"
#include "game/shell/newgame/MapSelectionWindow.h"
#include "game/shell/newgame/ModulesWindow.h"
#include "game/shell/newgame/StartTutorial.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/controls/buttons/GamepadSign.h"
#include "game/windows/controls/folding/FoldableMenu.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

void addChat(engine::Node& menu, MainMenuNavigator_core& navigator,
             const std::vector<MainMenuWindowTemplate_core*>& windows) {
  engine::Node& layer = look::AddLayer(menu, "Talk");
  auto& chat = layer.Add<ChatAndNotificationsController>();
  chat.MainMenuNavigator = navigator;
  auto& shade = look::AddSurface(layer, "Shade", ColorExtender::ModifyAlpha(look::Shade, 0));
  shade.SetTakesHits(false);
  FurnishChat(chat, layer);
  chat.ChatAndNotificationsWindow->Shade = shade;
  // Pop-ups appear in the middle, between the title and the buttons beside it.
  auto& popUps = engine::Rectangle::Of(*chat.PopUpNotificationsPanel->GetNode().Parent());
  popUps.SetAnchors({0.5f, 0}, {0.5f, 1});
  popUps.SetAnchoredPosition({0, 0});
  for (auto* window : windows) {
    auto& button = AddShowChatButton(*window->BackButton->GetNode().Parent());
    // The sign stands beside the badge in the upper right corner.
    AddGamepadSign(button.GetNode(), "XboxOne_Dpad_Right", {0.4f, 1});
    chat.ShowButtons.emplace_back(button);
  }
}

void addNotice(engine::Node& menu) {
  const auto* buttons = menu.FindBelow<MainMenuWhiteBarButtons>(engine::Search::All);
  if (!buttons) return;
  engine::Node& header = buttons->Online->Button->GetNode();
  header.Add<WaitingGamesNotice>().Sign = AddNotice(*header.FindChild("Lines"), "Waiting", "", look::Gain);
}

void build(engine::Node& menu, MainMenuNavigator_core& navigator) {
  auto& signIn = AddSignInWindow(menu);
  auto& registration = AddRegistrationWindow(menu);
  signIn.RegistrationWindow = registration;
  signIn.PasswordResetWindow = AddResetPasswordWindow(menu);
  auto& accountWindow = AddAccountWindow(menu);
  accountWindow.MultiplayerSetupAccountPanel = registration;
  accountWindow.ChangePasswordWindow = AddChangePasswordWindow(menu);
  navigator.AddWindow(WindowToLoad::AccountSettings, accountWindow);
  auto& lobby = AddLobbyWindow(menu);
  lobby.SelectMapWindow = menu.FindBelow<MapSelectionWindow>(engine::Search::All);
  signIn.LobbyWindow = registration.LobbyWindow = lobby;
  navigator.AddWindow(WindowToLoad::Lobby, lobby);
  auto& room = AddOnlineRoomWindow(menu);
  room.LobbyWindow = lobby;
  navigator.AddWindow(WindowToLoad::OnlineRoomWindow, room);
  std::vector<MainMenuWindowTemplate_core*> withChat = {&lobby, &room, &accountWindow};
  for (const WindowToLoad each : {WindowToLoad::Rulebook, WindowToLoad::Settings}) {
    if (auto* window = navigator.FindWindow(each)) withChat.push_back(window);
  }
  if (auto* modules = menu.FindBelow<ModulesWindow>(engine::Search::All)) {
    modules->RoomSettingsWindow = AddRoomSettingsWindow(menu);
    withChat.insert(withChat.end(), {lobby.SelectMapWindow.Get(), modules, modules->RoomSettingsWindow.Get()});
  }
  // All online windows lead to the sign-in first, except for those of the sign-in itself.
  for (auto* window : menu.FindAllBelow<MultiplayerWindowTemplate_core>(engine::Search::All)) {
    if (dynamic_cast<SignInWindow*>(window)) continue;
    window->SignInWindow = signIn;
    window->AccountDetailsPanel = accountWindow;
  }
  addChat(menu, navigator, withChat);
  // The tutorial can also be opened while the user is in a room, through the rulebook. He then leaves the room, so that
  // the other players don't wait for him.
  navigator.Listen(navigator.OnTutorialRequested, [&desk = menu.GetScene().Service<OnlineDesk>()] {
    AskBeforeLeavingRoom(desk, [&desk] {
      if (desk.Rooms->IsInRoom()) desk.Rooms->LeaveRoom(false);
      StartTutorial();
    });
  });
  addNotice(menu);
}

/// Adds the user's account and room to messages that he sends to the makers.
void tellWhoSends(engine::Scene& scene) {
  scene.Service<OnlineSender>().Identity = [&desk = scene.Service<OnlineDesk>()]() -> SenderIdentity {
    if (!desk.Account->IsConnected()) return {};
    const OwnAccount own = desk.Account->Own();
    const auto room = desk.Rooms->CurrentRoom();
    return {.UserId = own.Id,
            .UserEmail = own.Email,
            .RoomId = room ? room->RoomName : "",
            .EmailMark = std::string(own.Email.empty() ? "" : desk.Kind->FeedbackEmailMark)};
  };
}

}  // namespace

void AddOnlineMenus(engine::Templates& templates, std::function<void(engine::Scene&)> fillDesk) {
  templates.Add(std::string(OnlineTemplate), [fillDesk](engine::Node& menu) {
    fillDesk(menu.GetScene());
    tellWhoSends(menu.GetScene());
    if (auto* navigator = menu.Find<MainMenuNavigator_core>()) build(menu, *navigator);
  });
  AddPeoplePopUps(templates);
  templates.Add("Scenes/MultiplayerIntermediary", [fillDesk](engine::Node& root) {
    fillDesk(root.GetScene());
    root.Add<GameplayToOnlineRoomTransitionController>();
  });
}

}  // namespace game
