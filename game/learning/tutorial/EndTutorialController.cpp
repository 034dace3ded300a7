#include "game/learning/tutorial/EndTutorialController.h"

#include "engine/interface/LineGroup.h"
#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "game/gameplay/controller/ScreenAreas.h"
#include "game/learning/tutorial/TutorialPanelWindow.h"
#include "game/shell/loading/SceneLoader_core.h"
#include "game/shell/menu/MainMenuNavigator_core.h"
#include "game/windows/controls/buttons/GamepadSign.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/input/SelectableComponentContainer.h"
#include "game/windows/look/Controls.h"
#include "game/windows/popups/PopUpWindow.h"

namespace game {

using engine::Node;

namespace {

constexpr glm::vec2 WindowSize{760, 460};
constexpr double AppearingTime = 0.5;

}  // namespace

void EndTutorialController::OnCreated() {
  Listen(MainMenuButton->Clicked, [] { SceneLoader_core::Instance().LoadMainMenu(false); });
  Listen(NewGameButton->Clicked,
         [] { SceneLoader_core::Instance().LoadMainMenu(false, WindowToLoad::SingleGameBasicSettings); });
}

/// Disables the buttons until the window has faded in. The window appears under the pointer, and the second click of a
/// double click must not press anything.
void EndTutorialController::OnEnabled() {
  ListenWhileEnabled(PadlinkDozezInputManager::Instance().OnButtonDown, [this](ActionType action, int) {
    if (action == ActionType::RightStickPressed && !PopUpWindow::IsAnyPopupInstanceVisible()) SelectDefaultSelectable();
  });
  Group->SetInteractable(false);
  engine::MoveFrom(engine::AlphaOf(*Group), 0, 1, {.Duration = AppearingTime}).SetCompletion([this] {
    Group->SetInteractable(true);
    SelectDefaultSelectable();
  });
}

void EndTutorialController::OnLateUpdate() {
  const auto& input = PadlinkDozezInputManager::Instance();
  const auto* selected = input.CurrentSelectedComponent();
  const bool isElsewhere =
      input.CurrentControllType() == ControllType::CONTROLLER && !(selected && selected->GetNode().IsBelow(GetNode()));
  engine::Node& icon = RightStickGamepadIcon->GetNode();
  if (icon.IsSwitchedOn() != isElsewhere) icon.SetActive(isElsewhere);
}

void EndTutorialController::SelectDefaultSelectable() const {
  if (PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::MOUSE_OR_TOUCH) return;
  GetNode().FindBelow<SelectableComponentContainer>()->Enter(NavigationDirection::INVALID);
}

EndTutorialController& AddEndOfTutorial(Node& screen) {
  Node& area = AddScreenArea(screen, ScreenArea::Windows, "EndOfTutorial");
  auto& window = area.Add<EndTutorialController>();
  window.Group = area.Add<engine::ElementGroup>();
  Node& sheet = look::AddPanel(area, "Panel", WindowSize).GetNode();
  auto& line = sheet.Add<engine::HorizontalGroup>();
  line.SetPadding({20, 32, 24, 24});
  line.SetSpacing(20);
  AddGuide(sheet, 1.4f);
  window.RightStickGamepadIcon = AddGamepadPicture(sheet, "XboxOne_Press_Right_Stick", {1, 1});

  Node& column = look::AddColumn(sheet, "Column", 12);
  column.Add<SelectableComponentContainer>();
  look::Stretch(column, engine::Horizontal);
  look::AddTitle(column, "Title", "LKey_Tutorial_End");
  auto& text = look::AddText(column, "Text", "LKey_Tutorial_WhatNext");
  look::Stretch(text.GetNode(), engine::Vertical);
  window.NewGameButton = look::AddButton(column, "NewGame", "LKey_Core_NewGame", "ic_localgame");
  look::Emphasise(*window.NewGameButton);
  window.MainMenuButton = look::AddButton(column, "MainMenu", "LKey_Menu_MainMenu", "ic_leave_room");
  window.BackButton = look::AddButton(column, "Back", "LKey_Tutorial_Back", "ic_back");
  area.SetActive(false);
  return window;
}

}  // namespace game
