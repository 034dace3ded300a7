#include "game/shell/menu/PauseMenuWindow.h"

#include "engine/interface/LineGroup.h"
#include "engine/interface/SameTextSize.h"
#include "engine/scene/Templates.h"
#include "game/services/web/WebServerSettings.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/look/Controls.h"
#include "game/windows/popups/PopUpTemplates.h"

namespace game {

namespace {

constexpr float MenuWidth = 640;

struct Offer {
  PauseMenuButton Button;
  std::string_view Key;
};
/// They share lines, so that the menu fits on a low screen. Of the last line, an online game has only the lobby.
const std::vector<Offer> Offers[] = {
    {{PauseMenuButton::Replay, "LKey_Menu_Replay"}, {PauseMenuButton::Rulebook, "LKey_Menu_Rulebook"}},
    {{PauseMenuButton::Settings, "LKey_Menu_Settings"}, {PauseMenuButton::Feedback, "LKey_Core_FeedbackType_Feedback"}},
    {{PauseMenuButton::StartAgain, "LKey_Menu_RestartGame"},
     {PauseMenuButton::MainMenu, "LKey_Menu_MainMenu"},
     {PauseMenuButton::Lobby, "LKey_Online Game Category"}},
};

void build(engine::Node& node) {
  auto& menu = node.Add<PauseMenuWindow>();
  node.Add<SelectableComponentContainer>();
  FurnishPopUp(menu, MenuWidth);
  engine::Node& sheet = *menu.MainWindow;
  sheet.Find<engine::VerticalGroup>()->SetSpacing(12);
  sheet.Add<engine::SameTextSize>();

  AddPopUpTitle(menu, "LKey_Pause Menu");
  menu.CancelButton = look::AddButton(sheet, "Continue", "LKey_Core_Continue");
  look::Emphasise(*menu.CancelButton);
  for (const auto& offers : Offers) {
    engine::Node& line = look::AddRow(sheet, "Line", 12);
    for (const auto& [button, key] : offers) {
      auto& half = look::AddSizedButton(line, std::string(key), key, 0);
      look::Stretch(half.GetNode(), engine::Horizontal);
      menu.Buttons[button] = half;
    }
  }
  menu.Buttons[PauseMenuButton::Exit] = look::AddButton(sheet, "Exit", "LKey_Core_Exit");
}

}  // namespace

void AddPauseMenuTemplate(engine::Templates& templates) {
  templates.Add(std::string(PopUpWindow::pathToPopUpPrefabs).append(PauseMenuWindow::TemplateName), build);
}

void PauseMenuWindow::OnCreated() {
  PopUpWindow::OnCreated();
  for (const auto& [name, button] : Buttons) {
    Listen(button->Clicked, [this, name = name] {
      OnButtonClicked(name);
      // The choice may have led to another scene.
      if (!IsGone()) Close();
    });
  }
}

void PauseMenuWindow::Show(bool multiplayerGame, bool replayAvailable) {
  show(PauseMenuButton::Lobby, multiplayerGame);
  show(PauseMenuButton::MainMenu, !multiplayerGame);
  show(PauseMenuButton::StartAgain, !multiplayerGame);
  show(PauseMenuButton::Feedback, WebServerSettings::Load().TakesFeedback());
  if (const auto replay = Buttons.find(PauseMenuButton::Replay); replay != Buttons.end()) {
    replay->second->SetInteractable(replayAvailable);
  }
  showOtherCanvases(false);
  showWindow();
  OnShowed();
}

void PauseMenuWindow::show(PauseMenuButton button, bool visible) {
  if (const auto found = Buttons.find(button); found != Buttons.end()) found->second->GetNode().SetActive(visible);
}

void PauseMenuWindow::showOtherCanvases(bool visible) {
  for (const auto& canvas : CanvasesToHideWhenPauseIsActive) {
    if (canvas) canvas->SwitchOn(visible);
  }
}

void PauseMenuWindow::Close() {
  if (!IsVisbile() || ProceedingHideAnimation()) return;
  showOtherCanvases(true);
  OnMenuClosed();
  PopUpWindow::Close();
}

void PauseMenuWindow::OnCancelButtonClicked() {
  OnCancelClicked();
  PopUpWindow::OnCancelButtonClicked();
}

void PauseMenuWindow::onButtonDown(ActionType action) {
  if (action == ActionType::Back || action == ActionType::Settings) Submit(CancelButton);
}

}  // namespace game
