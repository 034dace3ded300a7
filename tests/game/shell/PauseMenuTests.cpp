#include "game/foundation/GlobalPrefs_core.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"
#include "game/shell/menu/MenuWindowsGameplayNavigator.h"
#include "game/shell/menu/PauseMenuWindow.h"
#include "game/shell/settings/SettingsWindow.h"
#include "game/windows/popups/PopUpTemplates.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"
#include "tests/engine/interface/CanvasTest.h"

using namespace game;

namespace {

struct PauseMenuTest : engine::CanvasTest {
  PauseMenuTest() {
    AddPopUpTemplates(scene.GetTemplates());
    AddPauseMenuTemplate(scene.GetTemplates());
  }
};

}  // namespace

TEST_F(PauseMenuTest, TellsOneChoiceAndGivesTheGameBack) {
  auto& pause = PauseMenuWindow::Instance();
  pause.CanvasesToHideWhenPauseIsActive = {canvas};
  std::vector<std::string> heard;
  const auto chosen = pause.OnButtonClicked.Subscribe([&](PauseMenuButton) { heard.emplace_back("chosen"); });
  const auto closed = pause.OnMenuClosed.Subscribe([&] { heard.emplace_back("closed"); });
  for (const bool isOnline : {true, false}) {
    pause.Show(isOnline, true);
    wait();
    EXPECT_FALSE(canvas->IsEnabled());
    EXPECT_EQ(pause.Buttons[PauseMenuButton::MainMenu]->GetNode().IsActive(), !isOnline);
    pause.Buttons[PauseMenuButton::Settings]->OnSubmitted();
    wait();
    EXPECT_TRUE(canvas->IsEnabled());
    EXPECT_FALSE(pause.IsVisbile());
  }
  EXPECT_THAT(heard, testing::ElementsAre("chosen", "closed", "chosen", "closed"));
}

TEST_F(PauseMenuTest, StaysBehindAMessageThatIsClosed) {
  auto& pause = PauseMenuWindow::Instance();
  pause.Show(false, true);
  wait();
  strike(SDL_SCANCODE_DOWN);
  PopUpWindowWithMessage::Instance().Show("Controller 1 has been disconnected.");
  wait();
  strike(SDL_SCANCODE_ESCAPE);
  wait();
  EXPECT_EQ(PopUpWindow::GetFirstActivePopupInstance(), &pause);
  strike(SDL_SCANCODE_ESCAPE);
  wait();
  EXPECT_FALSE(pause.IsVisbile());
}

TEST_F(PauseMenuTest, MenuWindowsOpenOverTheGameAndLeadBackIntoIt) {
  MenuWindowsGameplayNavigator* menu = nullptr;
  canvas->GetNode().AddChild("layer", [&](engine::Node& node) { menu = &AddGameplayMenu(node); });
  int closings = 0;
  const auto subscription = menu->OnMenuClose.Subscribe([&] { ++closings; });
  menu->Show(WindowToLoad::Credits);
  wait();
  EXPECT_TRUE(menu->IsAnyWindowVisible());
  strike(SDL_SCANCODE_ESCAPE);
  EXPECT_EQ(closings, 1);
  // The menu is opened again while it fades out.
  menu->Show(WindowToLoad::Credits);
  wait(2);
  EXPECT_TRUE(menu->FindWindow(WindowToLoad::Credits)->GetNode().IsActive());
}

TEST_F(PauseMenuTest, AsksBeforeTheViewOfTheBoardChangesUnlessTheGameEndsMeanwhile) {
  auto& view = GlobalPrefs_core::Instance().Enable3DView;
  view.Set(true);
  MenuWindowsGameplayNavigator* menu = nullptr;
  canvas->GetNode().AddChild("layer", [&](engine::Node& node) { menu = &AddGameplayMenu(node); });
  const auto chooseTopdown = [&] {
    menu->Show(WindowToLoad::Settings);
    wait();
    scene.Find<SettingsWindow>()->TopdownToggle->SetOn(true);
  };
  chooseTopdown();
  menu->Close();
  wait();
  auto& question = PopUpWindowWithMessage::Instance();
  EXPECT_TRUE(question.IsVisbile());
  question.OnCancelButtonClicked();
  wait();
  EXPECT_TRUE(view.Get());

  chooseTopdown();
  scene.Clear();
  EXPECT_FALSE(view.Get());
}
