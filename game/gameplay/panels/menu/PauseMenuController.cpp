#include "game/gameplay/panels/menu/PauseMenuController.h"

#include <algorithm>

#include "game/gameplay/controller/GameOfScene.h"
#include "game/rules/model/DataRecords.h"
#include "game/rules/model/NewGameData.h"
#include "game/rules/model/ReadableGame.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/services/texts/FillText.h"
#include "game/shell/ProgramWindow.h"
#include "game/shell/loading/SceneLoader_core.h"
#include "game/shell/menu/MainMenu.h"
#include "game/shell/menu/MenuWindowsGameplayNavigator.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

void PauseMenuController::OnEnabled() {
  ListenWhileEnabled(PauseMenuWindow::Instance().OnButtonClicked, &PauseMenuController::onButtonClicked);
}

void PauseMenuController::onButtonClicked(PauseMenuButton button) {
  const bool isTutorial = GameOf(*this).GameModeType() == GameModeType::Tutorial;
  switch (button) {
    case PauseMenuButton::MainMenu:
    case PauseMenuButton::Lobby:
      return isTutorial ? askToLeaveTutorial() : RequestExit();
    case PauseMenuButton::Exit:
      if (!GetScene().Service<ProgramWindow>().OnCloseRequested()) MainMenu::AskToExit(isTutorial);
      return;
    case PauseMenuButton::Replay:
      if (isTutorial) return PopUpWindowWithMessage::ShowNotAvailableInTutorial();
      return RequestReplay();
    case PauseMenuButton::StartAgain:
      return askToStartAgain();
    case PauseMenuButton::Rulebook:
      return showMenuWindow(WindowToLoad::Rulebook);
    case PauseMenuButton::Feedback:
      return showMenuWindow(WindowToLoad::Feedback);
    case PauseMenuButton::Settings:
      return showMenuWindow(WindowToLoad::Settings);
    case PauseMenuButton::Achievements:
    case PauseMenuButton::Ranking:
      return PopUpWindowWithMessage::ShowNotFeatureImpelementedPopUp();
  }
}

void PauseMenuController::showMenuWindow(WindowToLoad window) {
  if (auto* navigator = GetScene().Find<MenuWindowsGameplayNavigator>(engine::Search::All)) navigator->Show(window);
}

void PauseMenuController::askToLeaveTutorial() {
  const auto answer = [this](bool confirmed) {
    if (confirmed) RequestExit();
  };
  PopUpWindowWithMessage::ShowExitGameConfirmPopUp(engine::BoundTo(*this, answer), true);
}

void PauseMenuController::askToStartAgain() {
  PopUpWindowWithMessage::Instance().Show(Translate("LKey_StartAgainConfirm"),
                                          [this](bool confirmed) {
                                            if (confirmed) StartGameAgain(GameOf(*this));
                                          },
                                          {.ConfirmKey = "Core_OK", .ConfrimButtonColor = PositiveConfrimButtonColor});
}

void StartGameAgain(const ReadableGame& model) {
  NewGameData data;
  auto players = model.GetPlayersData();
  std::ranges::sort(players, {}, &PlayerData::PlayerId);
  for (const auto& player : players) {
    data.PlayersData.push_back({model.GetComponentData<Name>(player.PlayerEntity).Value.String(),
                                model.GetSystem<PlayersSystem>().GetPlayerType(player.PlayerId),
                                model.GetSystem<PlayersSystem>().GetPlayerColor(player.PlayerId)});
  }
  data.MapName = model.MapName();
  data.RulesDataContainer = model.GetRules();
  data.GameModeType = model.GameModeType();
  SceneLoader_core::Instance().LoadNewGame(data);
}

}  // namespace game
