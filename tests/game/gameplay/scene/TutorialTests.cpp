#include <chrono>

#include "engine/storage/Log.h"
#include "game/gameplay/board/canvas/BoardCanvas.h"
#include "game/gameplay/cards/hand/PlayersCardsPanel.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayController.h"
#include "game/gameplay/panels/menu/PauseMenuController.h"
#include "game/gameplay/panels/player/CurrentPlayerPanelController.h"
#include "game/gameplay/panels/provinces/ProvinceSummaryViewController.h"
#include "game/learning/tutorial/EndTutorialController.h"
#include "game/learning/tutorial/TutorialController.h"
#include "game/learning/tutorial/TutorialPanelWindow.h"
#include "game/online/menus/talk/PopUpNotificationView.h"
#include "game/rules/board/LinesSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameModel.h"
#include "game/services/statistics/PlayerStatisticsAndAchievementsManager.h"
#include "game/shell/menu/MainMenuButtons.h"
#include "game/windows/popups/PopUpWindow.h"
#include "tests/game/gameplay/scene/GameSceneTest.h"

namespace {

using namespace game;

enum class Device { Mouse, Finger, Keyboard, Gamepad };

/// A user who has never played. He presses what the arrow points at, and reads everything else.
struct Lesson : GameSceneTest {
  Device device = Device::Mouse;

  Lesson() {
    SceneLoader_core::Instance().ReloadMainMenu();
    load();
    start();
  }

  void start() {
    clickOn(scene.Find<MainMenuWhiteBarButtons>()->Tutorial->GetNode());
    load();
    settle();
  }
  /// Waits until the player has something to do and all animations have ended.
  void settle() {
    // The AI player needs real time.
    const auto latest = std::chrono::steady_clock::now() + std::chrono::minutes(1);
    while (page() == WaitingPage && std::chrono::steady_clock::now() < latest) wait(0.05);
    wait(3);
  }

  TutorialController& tutorial() const { return *scene.Find<TutorialController>(); }
  TutorialPanelWindow& panel() const { return *tutorial().TutorialPanel; }
  int page() const { return TutorialSteps()[static_cast<size_t>(tutorial().ActualStateIndex())].Page; }

  void tap(const glm::vec2& position) {
    for (const auto what : {engine::PointerEvent::Kind::Down, engine::PointerEvent::Kind::Up}) {
      scene.Service<engine::Input>().Play(engine::PointerEvent{.What = what, .Position = position, .Pointer = 0});
      scene.RunFrame(0.01);
    }
  }
  void strike(SDL_Scancode key, double seconds = 0.05) { hold(engine::KeyEvent{.Key = key}, seconds); }
  void strike(SDL_GameControllerButton button, double seconds = 0.05) {
    hold(engine::GamepadButtonEvent{1, button}, seconds);
  }
  /// Whether the text covers something that it explains.
  bool hidesWhatItSpeaksOf() const {
    const auto corners = panel().GetRectangle().WorldCorners();
    const engine::Rect text{glm::vec2(corners[0]), glm::vec2(corners[2] - corners[0])};
    return panel().GetNode().IsActive() && std::ranges::any_of(tutorial().Lights->Shown(), [&](const Spotlight& light) {
             return text.Contains(tutorial().Lights->MiddleOf(light));
           });
  }
  std::optional<Spotlight> wanted() const {
    if (tutorial().IsNextButtonAvailable()) return Spotlight{&panel().Next->GetNode()};
    const auto& lights = tutorial().Lights->Shown();
    const auto found = std::ranges::find(lights, true, &Spotlight::IsToPress);
    return found == lights.end() ? std::nullopt : std::optional(*found);
  }
  void goOn() {
    const auto next = wanted();
    ASSERT_TRUE(next) << "nothing to press on page " << page();
    const glm::vec2 position = tutorial().Lights->MiddleOf(*next);
    // On a gamepad, Confirm has a button of its own.
    const bool isConfirm = next->Target->Find<ConfirmButton>() != nullptr;
    if (device == Device::Mouse) click(position);
    if (device == Device::Finger) tap(position);
    // The button must be held to end a turn.
    const double time = tutorial().CurrentTask() == TutorialStateType::TutorialEndTurnState ? 2 : 0.05;
    if (device == Device::Keyboard) strike(SDL_SCANCODE_RETURN);
    if (device == Device::Gamepad) {
      if (isConfirm) {
        strike(SDL_CONTROLLER_BUTTON_X, time);
      } else {
        strike(SDL_CONTROLLER_BUTTON_A);
      }
    }
    settle();
  }
  void goOnTo(int wantedPage) {
    for (int press = 0; page() != wantedPage; ++press) {
      ASSERT_LT(press, 12) << "no way from page " << page() << " to " << wantedPage << ": "
                           << GameModel::Instance()->GetExpectedDebugString();
      ASSERT_NO_FATAL_FAILURE(goOn());
    }
  }
  void goBack() {
    if (device == Device::Mouse) clickOn(panel().Previous->GetNode());
    if (device == Device::Finger) tap(tutorial().Lights->MiddleOf({&panel().Previous->GetNode()}));
    if (device == Device::Keyboard) strike(SDL_SCANCODE_PAGEUP);
    if (device == Device::Gamepad) strike(SDL_CONTROLLER_BUTTON_LEFTSHOULDER);
    settle();
  }
};

struct TutorialTest : Lesson, testing::WithParamInterface<Device> {
  TutorialTest() {
    device = GetParam();
    // Fingers are tested on the screen of a phone.
    if (device == Device::Finger) scene.Service<engine::Screen>().SetSize({844, 390});
    wait();
    if (device != Device::Gamepad) return;
    scene.Service<engine::Input>().Play(engine::GamepadConnectionEvent{1});
    strike(SDL_CONTROLLER_BUTTON_LEFTSTICK);
  }
};

TEST_P(TutorialTest, LeadsToItsEndAndBackFromEveryPage) {
  const engine::LogCapture log;
  int before = 1;
  for (const auto& step : TutorialSteps()) {
    if (step.Page <= before || step.Page == EndPage) continue;
    ASSERT_NO_FATAL_FAILURE(goOnTo(step.Page));
    EXPECT_FALSE(hidesWhatItSpeaksOf()) << "on page " << step.Page;
    goBack();
    ASSERT_EQ(page(), before);
    ASSERT_NO_FATAL_FAILURE(goOnTo(step.Page));
    before = step.Page;
  }
  ASSERT_NO_FATAL_FAILURE(goOnTo(EndPage));
  EXPECT_EQ(log.Errors(), std::vector<std::string>());

  // The last window must not close by the second press of a double click.
  tutorial().EndWindow->GetNode().SetActive(false);
  tutorial().EndWindow->GetNode().SetActive(true);
  clickOn(tutorial().EndWindow->BackButton->GetNode());
  EXPECT_EQ(page(), EndPage);
  settle();
  clickOn(tutorial().EndWindow->BackButton->GetNode());
  EXPECT_EQ(page(), EndPage - 1);
  ASSERT_NO_FATAL_FAILURE(goOnTo(EndPage));
  clickOn(tutorial().EndWindow->NewGameButton->GetNode());
  load();
  const auto& menu = *scene.Find<MainMenuNavigator_core>();
  EXPECT_EQ(menu.CurrentlyOpenedWindow(), menu.FindWindow(WindowToLoad::SingleGameBasicSettings));
}

std::string nameOf(const testing::TestParamInfo<Device>& info) {
  constexpr const char* Names[] = {"Mouse", "Finger", "Keyboard", "Gamepad"};
  return Names[static_cast<int>(info.param)];
}
INSTANTIATE_TEST_SUITE_P(With, TutorialTest,
                         testing::Values(Device::Mouse, Device::Finger, Device::Keyboard, Device::Gamepad), nameOf);

/// A highlighted part can already be used while its text is shown.
TEST_F(Lesson, GoesOnWithAPressOnWhatIsLit) {
  const auto& buttons = *scene.Find<CurrentPlayerPanelController>();
  const TutorialHelper game(HelperOf(buttons));
  ASSERT_NO_FATAL_FAILURE(goOnTo(3));
  clickOn(buttons.Storehouse->GetNode());
  EXPECT_EQ(page(), 5);

  ASSERT_NO_FATAL_FAILURE(goOnTo(8));
  click(tutorial().Lights->MiddleOf(tutorial().Lights->Shown().back()));
  settle();
  EXPECT_EQ(page(), 10);
  EXPECT_TRUE(game.IsOccupied(game.TargetLines().back()));

  ASSERT_NO_FATAL_FAILURE(goOnTo(18));
  EXPECT_FALSE(buttons.Confirm->IsCustomInteractable()) << "it only goes on with the text";
  clickOn(buttons.Confirm->GetNode());
  EXPECT_EQ(page(), 21) << "the goods come after the title was explained";

  ASSERT_NO_FATAL_FAILURE(goOnTo(25));
  tutorial().Lights->Shown().front().Target->Find<CardContainer>()->OnSubmitted();
  settle();
  EXPECT_EQ(page(), 27);
  ASSERT_EQ(wanted()->Target, &scene.Find<PlayersCardsPanel>()->Details->Play->GetNode());
  while (!game.IsAskedFor<ConfirmEndTurnE>()) ASSERT_NO_FATAL_FAILURE(goOn());
  EXPECT_EQ(panel().Paragraphs[0]->GetText(), "End your turn.") << "the card has been played";
}

TEST_F(Lesson, IsReadBesideNews) {
  const auto& achievements = PlayerStatisticsAndAchievementsManager::Instance().AchievementsController;
  achievements.OnAchievementUnlocked(*achievements.GetAchievementByKeyName("A_01"));
  wait(1);
  const auto* news = scene.Find<PopUpNotificationView>();
  ASSERT_TRUE(news);
  EXPECT_LE(news->GetRectangle().WorldCorners()[2].x, panel().GetRectangle().WorldCorners()[0].x);
}

TEST_F(Lesson, MayBeginWhileTheOtherPlayerMoves) {
  scene.Find<GameplayController>()->ExitToMenu();
  load();
  clickOn(scene.Find<MainMenuWhiteBarButtons>()->Tutorial->GetNode());
  load();
  ASSERT_EQ(page(), WaitingPage);
  clickOn(panel().Next->GetNode());
  EXPECT_FALSE(panel().Next->GetNode().IsActive());
  settle();
  EXPECT_EQ(page(), 3);
  goBack();
  EXPECT_EQ(page(), 1);
}

TEST_F(Lesson, GoesOnWithAGamepadWhenTheTurnBegins) {
  scene.Service<engine::Input>().Play(engine::GamepadConnectionEvent{1});
  strike(SDL_CONTROLLER_BUTTON_LEFTSTICK);
  scene.Find<GameplayController>()->ExitToMenu();
  load();
  clickOn(scene.Find<MainMenuWhiteBarButtons>()->Tutorial->GetNode());
  load();
  strike(SDL_CONTROLLER_BUTTON_LEFTSTICK);
  const auto latest = std::chrono::steady_clock::now() + std::chrono::minutes(1);
  while (!scene.Find<PlayersCardsPanel>()->IsRaised() && std::chrono::steady_clock::now() < latest) wait(0.05);
  wait(0.3);
  strike(SDL_CONTROLLER_BUTTON_A);
  settle();
  EXPECT_EQ(page(), 3) << "the press was meant for the text";
}

/// Checks that a card at which the player only looks goes back into the hand, and that he can then go on with the same
/// step of the lesson.
TEST_F(Lesson, PutsACardBackThatThePlayerOnlyLooksAt) {
  const auto& buttons = *scene.Find<CurrentPlayerPanelController>();
  const auto& hand = *scene.Find<PlayersCardsPanel>();
  for (const int next : {6, 10, 12, 14, 17, 21}) {
    ASSERT_NO_FATAL_FAILURE(goOnTo(next));
    hand.GetNode().FindBelow<CardContainer>()->OnSubmitted();
    settle();
    ASSERT_TRUE(hand.IsCardDetailsPanelVisible());
    clickOn(buttons.Back->GetNode());
    settle();
    EXPECT_FALSE(hand.IsCardDetailsPanelVisible());
    EXPECT_EQ(page(), next);
  }
  ASSERT_NO_FATAL_FAILURE(goOnTo(22));
}

TEST_F(Lesson, AnswersWrongPressesAndBeginsAnew) {
  const auto& buttons = *scene.Find<CurrentPlayerPanelController>();
  clickOn(buttons.Back->GetNode());
  EXPECT_TRUE(PopUpWindow::IsAnyPopupInstanceVisible());
  press(SDL_SCANCODE_ESCAPE);

  // Another card than the wanted one goes back into the hand.
  ASSERT_NO_FATAL_FAILURE(goOnTo(5));
  const auto& hand = *scene.Find<PlayersCardsPanel>();
  for (auto* stack : hand.GetNode().FindAllBelow<CardContainer>()) {
    if (&stack->GetNode() != wanted()->Target) stack->OnSubmitted();
  }
  settle();
  clickOn(hand.Details->Play->GetNode());
  settle();
  EXPECT_EQ(page(), 5);
  EXPECT_FALSE(hand.IsCardDetailsPanelVisible());

  // After a move to another line the arrow leads to Back.
  ASSERT_NO_FATAL_FAILURE(goOnTo(10));
  hand.GetNode().FindBelow<CardContainer>()->OnSubmitted();
  settle();
  EXPECT_EQ(wanted()->Target, &hand.Details->Back->GetNode());
  ASSERT_NO_FATAL_FAILURE(goOn());
  const TutorialHelper game(HelperOf(hand));
  for (const auto* line : scene.FindAll<LineView>()) {
    const auto ends = game.Model().GetSystem<LinesSystem>().GetEnds(line->Line);
    const bool isWrong = std::ranges::all_of(ends, [&](Entity end) {
      return game.IsNamed(end, TutorialHelper::CityToBuildName) || game.IsNamed(end, TutorialHelper::CityToMoveName);
    });
    if (isWrong) clickOn(*line->Marker);
  }
  settle();
  EXPECT_TRUE(panel().Warning->GetNode().IsActive());
  EXPECT_EQ(wanted()->Target, &buttons.Back->GetNode());
  ASSERT_NO_FATAL_FAILURE(goOnTo(14));

  // A house in the wrong city leads to the same warning.
  const Entity city = game.City(TutorialHelper::CityToMoveName);
  clickOn(dynamic_cast<CityView&>(scene.Find<BoardCanvas>()->GetCityElement(city)).GetNode());
  settle();
  EXPECT_TRUE(panel().Warning->GetNode().IsActive());
  ASSERT_NO_FATAL_FAILURE(goOnTo(17));

  ASSERT_NO_FATAL_FAILURE(goOnTo(22));

  scene.Find<GameplayController>()->ExitToMenu();
  load();
  start();
  EXPECT_EQ(page(), 1);
  StartGameAgain(*GameModel::Instance());
  load();
  settle();
  EXPECT_EQ(page(), 1);
}

}  // namespace
