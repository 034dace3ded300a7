#include "game/shell/menu/PauseMenuWindow.h"

#include "engine/interface/SizeFitter.h"
#include "engine/scene/Templates.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"
#include "game/windows/controls/buttons/UIOnClickEventDetector.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/look/Column.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float MenuWidth = 480;

constexpr std::pair<PauseMenuButton, std::string_view> OfferedButtons[] = {
    {PauseMenuButton::Settings, "LKey_Menu_Settings"},
    {PauseMenuButton::Feedback, "LKey_Core_FeedbackType_Feedback"},
    {PauseMenuButton::StartAgain, "LKey_Menu_RestartGame"},
    {PauseMenuButton::MainMenu, "LKey_Menu_MainMenu"},
    {PauseMenuButton::Exit, "LKey_Core_Exit"},
};

void build(engine::Node& node) {
  engine::Rectangle::Of(node).Stretch();
  auto& menu = node.Add<PauseMenuWindow>();
  node.Add<SelectableComponentContainer>();
  engine::Node& shade = look::AddSurface(node, "Background", look::Shade).GetNode();
  menu.Background = shade;
  menu.BackgroundClickDetector = shade.Add<UIOnClickEventDetector>();

  engine::Node& sheet = look::AddPanel(node, "Window", {MenuWidth, 300}).GetNode();
  menu.MainWindow = sheet;
  look::MakeColumn(sheet, 12, {52, 52, 40, 44});
  sheet.Add<engine::SizeFitter>().Set(engine::Vertical, engine::SizeFitter::Fit::Preferred);

  look::AddTitle(sheet, "Title", "LKey_Pause Menu");
  menu.CancelButton = look::AddButton(sheet, "Continue", "LKey_Core_Continue");
  look::Emphasise(*menu.CancelButton);
  for (const auto& [button, key] : OfferedButtons) {
    menu.Buttons[button] = look::AddButton(sheet, std::string(key), key);
  }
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
  const auto settings = Buttons.find(PauseMenuButton::Settings);
  if (action == ActionType::NavigationRight && settings != Buttons.end()) Submit(settings->second);
  if (action == ActionType::Back || action == ActionType::Settings) Submit(CancelButton);
}

}  // namespace game
