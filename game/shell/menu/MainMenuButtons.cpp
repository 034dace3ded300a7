#include "game/shell/menu/MainMenuButtons.h"

#include "game/foundation/NewGameData_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/services/texts/JoinTexts.h"
#include "game/services/texts/LanguageManager.h"
#include "game/services/web/GameVersionManager.h"
#include "game/shell/loading/SceneLoader_core.h"
#include "game/shell/menu/GameButtonContent.h"
#include "game/shell/menu/MainMenu.h"
#include "game/shell/menu/OnlineMultiplayerIssueBadge.h"
#include "game/shell/newgame/NetworkModeParameter.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/look/Controls.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

engine::Label& AddNotice(engine::Node& lines, std::string name, std::string_view key, const glm::vec4& color) {
  auto& sign = look::AddSurface(lines, std::move(name), color);
  look::SetSize(sign.GetNode(), -1, 22);
  auto& text = look::AddText(sign.GetNode(), "Title", key, 17);
  text.SetColor(look::Parchment);
  text.GetRectangle().Stretch();
  return text;
}

void MainMenuWhiteBarButtons::OnCreated() {
  Listen(ContinueLocalGame->Clicked, &MainMenuWhiteBarButtons::openLastGame);
  Listen(SeeResults->Clicked, &MainMenuWhiteBarButtons::openLastGame);
  Listen(NewGame->Clicked, &MainMenuWhiteBarButtons::openNewGame);
  Listen(LocalGame->Clicked, [this] { openLocalGames(*LocalGame); });
  Listen(LobbyButton->Clicked, [this] { openOnline(*LobbyButton, WindowToLoad::Lobby); });
  Listen(AccountSettingsButton->Clicked, [this] { openOnline(*AccountSettingsButton, WindowToLoad::AccountSettings); });
  Listen(Tutorial->Clicked, [this] { MainMenu->Navigator->OnTutorialRequested(); });
}

void MainMenuWhiteBarButtons::OnEnabled() {
  RefreshtButtonsVisibility();
  const bool isOnline = MainMenu->Navigator && MainMenu->Navigator->FindWindow(WindowToLoad::Lobby);
  Online->SetActive(isOnline);
  if (!isOnline) return;
  ListenWhileEnabled(GameVersionManager::Instance().OnVersionDataCheckedWithServer,
                     &MainMenuWhiteBarButtons::showWhetherOnlinePlayIsOpen);
  showWhetherOnlinePlayIsOpen();
}

void MainMenuWhiteBarButtons::showWhetherOnlinePlayIsOpen() {
  const bool isOpen = GameVersionManager::Instance().IsOnlinePlayAvailable();
  LobbyButton->SetCustomInteractable(isOpen);
  AccountSettingsButton->SetCustomInteractable(isOpen);
  OnlineMultiplayerIssueBadge->RefreshBadgeForCurrentOnlimeMultiplayerState();
}

void MainMenuWhiteBarButtons::openOnline(const CustomInteractabilityButton_core& button, WindowToLoad window) {
  if (!GameVersionManager::Instance().IsOnlinePlayAvailable()) {
    return PopUpWindowWithMessage::ShowOnliePlayNotAvailablePopUp();
  }
  MainMenu->RememberSelection(button);
  MainMenu->Navigator->SwitchToWindow(window);
}

void MainMenuWhiteBarButtons::OnStarted() {
  const auto slot = SceneLoader_core::TakeCrashedSlot();
  if (!slot) return;
  PopUpWindowWithMessage::ShowSaveCorruptedPopUp(engine::BoundTo(*this, [this, slot] {
    SavedGamesManager::Instance().PutAsideLocalSavedGame(*slot);
    RefreshtButtonsVisibility();
  }));
}

void MainMenuWhiteBarButtons::RefreshtButtonsVisibility() {
  const auto& games = SavedGamesManager::Instance();
  const bool canPlay = SceneLoader_core::Instance().HasScene(SceneLoader_core::GameplaySceneName);
  const bool isFinished = games.IsAnyLocalGameFinished();
  NewGame->GetNode().SetActive(canPlay);
  LocalGame->GetNode().SetActive(canPlay && games.IsAnyLocalGameSaved());
  Tutorial->GetNode().SetActive(canPlay);
  SeeResults->GetNode().SetActive(canPlay && isFinished);
  ContinueLocalGame->GetNode().SetActive(canPlay && !isFinished && games.IsAnyLocalGameToContinue());
  if (const auto* last = games.GetLastLocalSavedGameData()) {
    const auto round = WithHeadline(LanguageManager::GetLocalized("LKey_Round"), std::to_string(last->Round));
    for (const auto& button : {ContinueLocalGame, SeeResults}) {
      button->GetNode().Find<GameButtonContent>()->Show(last->SaveMap, round);
    }
  }
  // Highlights the tutorial if there is no game to continue, because the user may never have played.
  look::Emphasise(*Tutorial, !games.IsAnyLocalGameToContinue());
  for (const auto& button : {ContinueLocalGame, SeeResults, Tutorial}) {
    if (!button->GetNode().IsSwitchedOn()) continue;
    MainMenu->DefaultSelectableComponent = button->GetNode().Find<SelectableComponent>();
    break;
  }
}

void MainMenuWhiteBarButtons::openLastGame() {
  if (SavedGamesManager::Instance().IsAnyLocalGameToContinue()) SceneLoader_core::Instance().LoadAutosavedGame();
}

/// Prepares a new game on the first free slot. If there is none, opens the list of saved games.
void MainMenuWhiteBarButtons::openNewGame() {
  auto& games = SavedGamesManager::Instance();
  const int place = games.GetFreeLocalSlotId();
  if (place == -1) return openLocalGames(*NewGame);
  games.SetCurrendOpenedId(place);
  // Drops the settings that were chosen for an earlier game.
  NewGameData_core::ResetInstance();
  MainMenu->RememberSelection(*NewGame);
  MainMenu->Navigator->SwitchToWindow(WindowToLoad::SaveLoadMap, nullptr,
                                      NetworkModeParameter::Of(GameNetworkMode::Local));
}

void MainMenuWhiteBarButtons::openLocalGames(const engine::Button& button) {
  SavedGamesManager::Instance().ResetCurrentOpenedId();
  MainMenu->RememberSelection(button);
  MainMenu->Navigator->SwitchToWindow(WindowToLoad::SingleGameBasicSettings);
}

void MainMenuUpperButtonsContent::OnCreated() {
  const auto open = [this](const engine::Ref<engine::Button>& button, WindowToLoad window) {
    Listen(button->Clicked, [this, button, window] {
      MainMenu->RememberSelection(*button);
      MainMenu->Navigator->SwitchToWindow(window);
    });
  };
  open(RuleBookButton, WindowToLoad::Rulebook);
  open(SettingsButton, WindowToLoad::Settings);
  open(HelpButton, WindowToLoad::Feedback);
  open(InfoButton, WindowToLoad::Credits);
  Listen(ExitButton->Clicked, [this] {
    MainMenu->RememberSelection(*ExitButton);
    MainMenu::AskToExit();
  });
}

void MainMenuUpperButtonsContent::OnEnabled() {
  for (const auto& [button, window] :
       {std::pair(RuleBookButton, WindowToLoad::Rulebook), std::pair(HelpButton, WindowToLoad::Feedback)}) {
    button->GetNode().SetActive(MainMenu->Navigator && MainMenu->Navigator->FindWindow(window));
  }
  ListenWhileEnabled(PadlinkDozezInputManager::Instance().OnButtonDown,
                     [this](ActionType action, int) { onControllerButtonDown(action); });
}

void MainMenuUpperButtonsContent::onControllerButtonDown(ActionType action) {
  const auto& manager = PadlinkDozezInputManager::Instance();
  if (!manager.CanControllerButtonsBeProceededInWindows()) return;
  if (action == ActionType::Settings) Submit(SettingsButton);
  if (action == ActionType::Help) Submit(RuleBookButton);
  // Only gamepads open the help by this action, because the screen doesn't show that the action also has a key.
  const bool hasGamepad = manager.CurrentControllType() == ControllType::CONTROLLER;
  if (action == ActionType::SpecialAction02 && hasGamepad) Submit(HelpButton);
}

}  // namespace game
