#include "engine/input/Actions.h"
#include "engine/interface/DropDown.h"
#include "engine/interface/Toggle.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/shell/loading/GameDataManager_core.h"
#include "game/shell/loading/LoadingSceneView_core.h"
#include "game/shell/menu/MenuWindows.h"
#include "game/shell/settings/HotKeysWindow.h"
#include "game/shell/settings/SelectLanguageWindow.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/controls/toggles/LanguageToggle_core.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"
#include "tests/game/shell/MenuTest.h"

using namespace game;

TEST_F(MenuTest, EscapeLeadsBackAndAsksOnceBeforeItEndsTheProgram) {
  menu->SwitchToWindow(WindowToLoad::Settings);
  // The second change waits for the first one, so only one window stays open.
  menu->SwitchToWindow(WindowToLoad::Credits, menu->FindWindow(WindowToLoad::Settings));
  wait(2);
  EXPECT_EQ(openWindow(), "Credits ");
  press(SDL_SCANCODE_ESCAPE);
  EXPECT_EQ(openWindow(), "Settings ");
  press(SDL_SCANCODE_ESCAPE);
  EXPECT_EQ(openWindow(), "MainMenu ");
  press(SDL_SCANCODE_ESCAPE);
  EXPECT_TRUE(PopUpWindow::IsAnyPopupInstanceVisible());
  press(SDL_SCANCODE_ESCAPE);
  wait();
  EXPECT_FALSE(PopUpWindow::IsAnyPopupInstanceVisible());
}

TEST_F(MenuTest, EscapeCountsForTheNextWindowWhileTheLastOneFadesOut) {
  menu->SwitchToWindow(WindowToLoad::Settings);
  wait(0.1);
  press(SDL_SCANCODE_ESCAPE);
  EXPECT_EQ(openWindow(), "MainMenu ");
  EXPECT_FALSE(PopUpWindow::IsAnyPopupInstanceVisible()) << "nobody wanted to quit";

  menu->SwitchToWindow(WindowToLoad::Settings);
  wait();
  menu->SwitchToWindow(WindowToLoad::Credits, menu->FindWindow(WindowToLoad::Settings));
  wait();
  strike(SDL_SCANCODE_ESCAPE);
  wait(0.1);
  press(SDL_SCANCODE_ESCAPE);
  EXPECT_EQ(openWindow(), "Settings ") << "a double press goes back once";

  menu->SwitchToMainMenu();
  wait(2);
  menu->SwitchToWindow(WindowToLoad::Settings);
  wait(0.1);
  strike(SDL_SCANCODE_ESCAPE);
  menu->SwitchToWindow(WindowToLoad::Credits);
  wait(2);
  EXPECT_EQ(openWindow(), "Credits ") << "the program has led on meanwhile";
}

TEST_F(MenuTest, SettingsAreStoredAtOnceAndShownAgain) {
  auto& setting = GlobalPrefs_core::Instance().ColorblindModeOn;
  for (const bool wanted : {true, false}) {
    menu->SwitchToWindow(WindowToLoad::Settings);
    wait();
    auto* toggle = menu->FindWindow(WindowToLoad::Settings)->GetNode().FindBelow<engine::Toggle>();
    for (auto* each : menu->GetNode().FindAllBelow<engine::Toggle>()) {
      if (each->GetNode().Name == "LKey_Settings_ColorblindMode") toggle = each;
    }
    EXPECT_EQ(toggle->IsOn(), !wanted);
    toggle->OnSubmitted();
    EXPECT_EQ(setting.Get(), wanted);
    press(SDL_SCANCODE_ESCAPE);
  }
}

TEST_F(MenuTest, AWindowMaySendTheUserToAnotherOneFirst) {
  struct OnlineWindow : MainMenuWindowTemplate_core {
    MainMenuWindowTemplate_core* Detour() override { return Navigator->FindWindow(WindowToLoad::Credits); }
  };
  OnlineWindow* lobby = nullptr;
  menu->GetNode().AddChild("Lobby", [&](engine::Node& node) { lobby = &node.Add<OnlineWindow>(); });
  lobby->GetNode().SetActive(false);
  menu->AddWindow(WindowToLoad::Lobby, *lobby);
  menu->SwitchToWindow(WindowToLoad::Lobby);
  wait();
  EXPECT_EQ(openWindow(), "Credits ");
}

TEST_F(MenuTest, KeyboardAloneReachesAWindowAndLeavesIt) {
  press(SDL_SCANCODE_DOWN);
  for (int step = 0; step < 6 && openWindow() == "MainMenu "; ++step) press(SDL_SCANCODE_RETURN);
  EXPECT_NE(openWindow(), "MainMenu ");
  press(SDL_SCANCODE_ESCAPE);
  EXPECT_EQ(openWindow(), "MainMenu ");
}

TEST_F(MenuTest, GamepadAloneReachesAWindowAndLeavesIt) {
  auto& input = scene.Service<engine::Input>();
  input.Play(engine::GamepadConnectionEvent{.Gamepad = 7});
  const auto push = [&](SDL_GameControllerButton button) {
    for (const bool down : {true, false}) {
      input.Play(engine::GamepadButtonEvent{.Gamepad = 7, .Button = button, .Down = down});
      scene.RunFrame(0.01);
    }
    wait();
  };
  push(SDL_CONTROLLER_BUTTON_LEFTSTICK);
  for (int step = 0; step < 6 && openWindow() == "MainMenu "; ++step) push(SDL_CONTROLLER_BUTTON_A);
  EXPECT_NE(openWindow(), "MainMenu ");
  push(SDL_CONTROLLER_BUTTON_B);
  EXPECT_EQ(openWindow(), "MainMenu ");
  push(SDL_CONTROLLER_BUTTON_DPAD_UP);
  EXPECT_EQ(openWindow(), "Credits ") << "some buttons of the upper panel have gamepad buttons of their own";
}

TEST_F(MenuTest, MouseAloneChangesALanguageAndComesBack) {
  const auto clickOn = [this](std::string_view window, std::string_view path) {
    const auto* node = menu->GetNode().FindChild(window)->FindChild(path);
    ASSERT_NE(node, nullptr) << path;
    const auto corners = engine::Rectangle::Find(*node)->WorldCorners();
    click((glm::vec2(corners[0]) + glm::vec2(corners[2])) * 0.5f);
    wait();
  };
  clickOn("MainMenu", "UpperPanel/Settings");
  EXPECT_EQ(openWindow(), "Settings ");
  clickOn("Settings", "Sheet/Scroll/Viewport/Content/Columns/Left/LKey_Settings_Language/Button");
  EXPECT_EQ(openWindow(), "SelectLanguage ");
  auto* rows = menu->GetNode().FindChild("SelectLanguage/Sheet/List/Viewport/Content");
  rows->Child(1).Name = "Second";
  clickOn("SelectLanguage", "Sheet/List/Viewport/Content/Second");
  clickOn("SelectLanguage", "Sheet/Footer/Confirm");
  EXPECT_EQ(openWindow(), "Settings ");
  EXPECT_NE(GlobalPrefs_core::Instance().Language(), Language::English);
  clickOn("Settings", "Sheet/Header/Back");
  EXPECT_EQ(openWindow(), "MainMenu ");
  GlobalPrefs_core::Instance().SetLanguage(Language::English);
}

TEST_F(MenuTest, TheFirstStartAsksForALanguage) {
  WriteSetting("languageNumber", 0);
  for (int start = 0; start < 2; ++start) {
    SceneLoader_core::Instance().ReloadMainMenu();
    wait(3);
    press(SDL_SCANCODE_ESCAPE);
    EXPECT_EQ(openWindow(), "SelectLanguage ") << "as long as none was chosen";
  }
  scene.Find<MainMenuWindowTemplate_core>()
      ->GetNode()
      .FindChild("Sheet/Footer/Confirm")
      ->Find<engine::Button>()
      ->OnSubmitted();
  wait();
  EXPECT_EQ(openWindow(), "MainMenu ");
  EXPECT_TRUE(GlobalPrefs_core::Instance().IsAnyLanguageSet());
}

TEST_F(MenuTest, LanguageAndKeysOutliveTheRun) {
  const auto open = [&](std::string_view name) -> engine::Node& {
    for (auto* window : scene.FindAll<MainMenuWindowTemplate_core>(engine::Search::All)) {
      if (window->GetNode().Name != name) continue;
      menu->SwitchFromDefaultScreenToWindow(window);
      wait();
      return window->GetNode();
    }
    throw std::invalid_argument(std::string(name));
  };
  open("HotKeys").Find<HotKeysWindow>()->KeyBindings.front().Button->OnSubmitted();
  wait(0.1);
  press(SDL_SCANCODE_K);
  press(SDL_SCANCODE_ESCAPE);
  auto* languages = open("SelectLanguage").Find<SelectLanguageWindow>();
  for (auto* row : languages->GetNode().FindAllBelow<LanguageToggle_core>()) {
    if (row->Language() == Language::German) row->Toggle->OnSubmitted();
  }
  languages->ConfirmButton->OnSubmitted();
  wait();

  SaveDataHandler_core::SetInstance(nullptr);
  SaveDataHandler_core::SetInstance(std::make_unique<SaveDataHandler_core>(folder.Path()));
  EXPECT_EQ(GlobalPrefs_core::Instance().Language(), Language::German);
  engine::Scene nextRun;
  const auto map = nextRun.Service<PadlinkDozezInputManager>().GetCurrentKeyboardMap();
  const auto binding = std::ranges::find(map, "Confirm", &engine::Binding::Action);
  ASSERT_NE(binding, map.end());
  EXPECT_EQ(std::get<SDL_Scancode>(binding->Source), SDL_SCANCODE_K);
}

TEST_F(MenuTest, KeysChangeASliderAndStayOnIt) {
  auto& music = GlobalPrefs_core::Instance().MusicVolume;
  music.Set(0.5f);
  press(SDL_SCANCODE_TAB);
  menu->SwitchToWindow(WindowToLoad::Settings);
  wait();
  press(SDL_SCANCODE_RIGHT);
  press(SDL_SCANCODE_RIGHT);
  press(SDL_SCANCODE_LEFT);
  EXPECT_NEAR(music.Get(), 0.52f, 0.001f);
}

TEST_F(MenuTest, EscapeClosesAnOpenListAndNotTheWindow) {
  menu->GetNode().AddChild("Form", [](engine::Node& node) {
    engine::Rectangle::Of(node).Stretch();
    AddFeedbackWindow(node);
  });
  auto* form = menu->GetNode().FindChild("Form/Feedback")->Find<MainMenuWindowTemplate_core>();
  menu->SwitchFromDefaultScreenToWindow(form);
  wait();
  auto* kind = form->GetNode().FindBelow<engine::DropDown>();
  for (const bool hasMouse : {true, false}) {
    SCOPED_TRACE(hasMouse);
    if (hasMouse) move({5, 5});
    kind->Open();
    wait(0.2);
    press(SDL_SCANCODE_ESCAPE);
    EXPECT_FALSE(kind->IsOpen());
    EXPECT_EQ(openWindow(), "Feedback ");
  }
  press(SDL_SCANCODE_ESCAPE);
  EXPECT_EQ(openWindow(), "MainMenu ");
}

TEST_F(MenuTest, TheKeyThatCancelsLeadsBackAsEscapeDoes) {
  auto& keys = *scene.Find<HotKeysWindow>(engine::Search::All);
  menu->SwitchFromDefaultScreenToWindow(&keys);
  wait();
  keys.KeyBindings.back().Button->OnSubmitted();
  wait(0.1);
  press(SDL_SCANCODE_BACKSPACE);
  press(SDL_SCANCODE_ESCAPE);
  for (const auto key : {SDL_SCANCODE_BACKSPACE, SDL_SCANCODE_ESCAPE}) {
    menu->SwitchToWindow(WindowToLoad::Credits);
    wait();
    press(key);
    EXPECT_EQ(openWindow(), "MainMenu ");
    int answers = 0;
    const auto back = PadlinkDozezInputManager::Instance().OnButtonDown.Subscribe(
        [&](ActionType action, int) { answers += action == ActionType::Back; });
    press(key);
    EXPECT_EQ(answers, 1) << "pop-ups over a game hear it, too";
    press(key);
  }
}

TEST_F(MenuTest, TheKeyThatConfirmsDoesNothingElse) {
  auto& keys = *scene.Find<HotKeysWindow>(engine::Search::All);
  press(SDL_SCANCODE_TAB);
  menu->SwitchFromDefaultScreenToWindow(&keys);
  wait();
  press(SDL_SCANCODE_RETURN);
  press(SDL_SCANCODE_ESCAPE);
  EXPECT_TRUE(PopUpWindow::IsAnyPopupInstanceVisible()) << "the other row has this key";
  EXPECT_EQ(keys.KeyBindings.front().Key, SDL_SCANCODE_RETURN);
  for (int presses = 0; presses < 2; ++presses) press(SDL_SCANCODE_RETURN);
  press(SDL_SCANCODE_SPACE);
  EXPECT_EQ(openWindow(), "HotKeys ");
  EXPECT_EQ(keys.KeyBindings.front().Key, SDL_SCANCODE_SPACE);
  press(SDL_SCANCODE_ESCAPE);

  const auto map = PadlinkDozezInputManager::Instance().GetCurrentKeyboardMap();
  std::vector<std::string> actions;
  for (const auto& binding : map) {
    if (std::get<SDL_Scancode>(binding.Source) == SDL_SCANCODE_SPACE) actions.push_back(binding.Action);
  }
  EXPECT_THAT(actions, testing::ElementsAre("Confirm"));
}

TEST_F(MenuTest, TellsOnceThatNothingCanBeSaved) {
  const engine::LogCapture log;
  SaveDataHandler_core::SetInstance(std::make_unique<SaveDataHandler_core>(
      folder.Path(), std::make_unique<engine::FailingDisk>(engine::FailingDisk::Fault::Full, 0)));
  GlobalPrefs_core::Instance().SetLanguage(Language::German);
  GameDataManager_core::TellWhatIsNotSaved();
  wait();
  EXPECT_TRUE(PopUpWindow::IsAnyPopupInstanceVisible());
  press(SDL_SCANCODE_ESCAPE);
  GlobalPrefs_core::Instance().SetLanguage(Language::French);
  GameDataManager_core::TellWhatIsNotSaved();
  wait();
  EXPECT_FALSE(PopUpWindow::IsAnyPopupInstanceVisible());
}
