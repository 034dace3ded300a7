#include "game/shell/menu/MainMenuButtons.h"

#include "game/foundation/SavedGamesManager.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/JoinTexts.h"
#include "game/services/web/GameVersionManager.h"
#include "game/shell/loading/SceneLoader_core.h"
#include "game/shell/menu/GameButtonContent.h"
#include "game/shell/menu/MainMenu.h"
#include "game/shell/menu/OnlineMultiplayerIssueBadge.h"
#include "game/windows/controls/folding/FoldableMenu.h"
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
  Listen(LocalGame->Clicked, &MainMenuWhiteBarButtons::openLocalGames);
  Listen(LobbyButton->Clicked, [this] { openOnline(WindowToLoad::Lobby); });
  Listen(AccountSettingsButton->Clicked, [this] { openOnline(WindowToLoad::AccountSettings); });
  Listen(PlayTutorial->Clicked, [this] { MainMenu->Navigator->OnTutorialRequested(); });
}

void MainMenuWhiteBarButtons::OnEnabled() {
  RefreshtButtonsVisibility();
  const bool isOnline = MainMenu->Navigator && MainMenu->Navigator->FindWindow(WindowToLoad::Lobby);
  Online->GetNode().SetActive(isOnline);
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

void MainMenuWhiteBarButtons::openOnline(WindowToLoad window) {
  if (!GameVersionManager::Instance().IsOnlinePlayAvailable()) {
    return PopUpWindowWithMessage::ShowOnliePlayNotAvailablePopUp();
  }
  // The header, because the menu is folded when the user comes back.
  MainMenu->RememberSelection(*Online->Button);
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
  const bool isSaved = games.IsAnyLocalGameSaved();
  const bool isFinished = games.IsAnyLocalGameFinished();
  LocalGame->GetNode().SetActive(canPlay);
  PlayTutorial->GetNode().SetActive(canPlay && !isSaved);
  SeeResults->GetNode().SetActive(canPlay && isSaved && isFinished);
  ContinueLocalGame->GetNode().SetActive(canPlay && isSaved && !isFinished && games.IsAnyLocalGameToContinue());
  if (const auto* last = games.GetLastLocalSavedGameData()) {
    const auto round = WithHeadline(Translate("LKey_Round"), std::to_string(last->Round));
    for (const auto& button : {ContinueLocalGame, SeeResults}) {
      button->GetNode().Find<GameButtonContent>()->Show(last->SaveMap, round);
    }
  }
  for (const auto& button : {ContinueLocalGame, SeeResults, PlayTutorial, LocalGame}) {
    if (!button->GetNode().IsSwitchedOn()) continue;
    MainMenu->DefaultSelectableComponent = button->GetNode().Find<SelectableComponent>();
    break;
  }
}

void MainMenuWhiteBarButtons::openLastGame() {
  if (SavedGamesManager::Instance().IsAnyLocalGameToContinue()) SceneLoader_core::Instance().LoadAutosavedGame();
}

void MainMenuWhiteBarButtons::openLocalGames() {
  SavedGamesManager::Instance().ResetCurrentOpenedId();
  MainMenu->RememberSelection(*LocalGame);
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
  using enum ActionType;
  if (action == Settings) Submit(SettingsButton);
  if (action == Help) Submit(RuleBookButton);
  // Only gamepads use the other actions, because the screen doesn't show that some of them also have keys.
  if (manager.CurrentControllType() != ControllType::CONTROLLER) return;
  if (action == NavigationLeft) Submit(ExitButton);
  if (action == NavigationUp) Submit(InfoButton);
  if (action == NavigationDown && CrossPromoButton && CrossPromoButton->GetNode().IsActive()) Submit(CrossPromoButton);
  if (action == SpecialAction02 && HelpButton->GetNode().IsActive()) Submit(HelpButton);
}

}  // namespace game
