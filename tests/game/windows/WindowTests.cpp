#include "game/windows/controls/places/ViewConsts.h"
#include "game/windows/manager/ViewControllersManager_core.h"
#include "game/windows/manager/WindowFrame.h"
#include "tests/engine/interface/CanvasTest.h"

using namespace game;
using engine::Node;
using testing::ElementsAre;

namespace {

struct Controller : ViewController {
  void Refresh() override {}
};
struct OtherController : Controller {};

struct WindowTest : engine::CanvasTest {
  ViewControllersManager_core* manager = nullptr;
  ViewController* wanted = nullptr;
  std::vector<std::string> events;

  WindowTest() {
    scene.Service<engine::Screen>().SetSize({1280, 720});
    scene.AddRoot("manager", [this](Node& made) {
      manager = &made.Add<ViewControllersManager_core>();
      manager->ViewControllers = {window<Controller>("A"), window<Controller>("B"), window<OtherController>("C")};
    });
    manager->Listen(manager->GetViewControllerThatShouldBeActiveNow, [this] { return wanted; });
    const auto note = [this](ViewController::ControllerEvent& event, std::string what) {
      manager->Listen(event, [this, what](ViewController& window) { events.push_back(what + window.GetNode().Name); });
    };
    note(manager->OnViewControllerOpenedRequested, "open ");
    note(manager->OnViewControllerCloseRequested, "close ");
    note(manager->OnViewControllerMinimiseRequested, "minimise ");
  }

  template <typename T>
  ViewController& window(std::string name) {
    Node& node = canvas->GetNode().AddChild(std::move(name), [](Node& made) {
      WindowFrame(made, {}, 300);
      made.Add<T>();
      made.SetActive(false);
    });
    return *node.Find<ViewController>();
  }
  ViewController& at(int index) { return *manager->ViewControllers[index]; }
};

}  // namespace

TEST_F(WindowTest, BringsBackTheOneThatThePlayerNeeds) {
  wanted = &at(0);
  at(0).RequestOpening();
  wait();
  ASSERT_EQ(at(0).State(), ViewState::OPENED);
  events.clear();

  at(1).RequestOpening();
  EXPECT_THAT(events, ElementsAre("minimise A", "open B"));
  wait();
  EXPECT_EQ(at(0).State(), ViewState::MINIMISED);
  EXPECT_FALSE(at(0).GetNode().IsActive());
  EXPECT_EQ(manager->CurrentActiveViewController(), &at(1));

  at(1).RequestClosing();
  wait();
  EXPECT_EQ(at(0).State(), ViewState::OPENED);
  EXPECT_TRUE(at(0).GetNode().IsActive());

  at(0).RequestMinimising();
  at(1).RequestOpening();
  wait();
  at(1).RequestClosing();
  wait();
  EXPECT_EQ(at(0).State(), ViewState::MINIMISED) << "the player has put it away himself";

  at(0).RequestOpening();
  at(1).RequestOpening();
  manager->CloseAllWindows();
  EXPECT_EQ(at(0).State(), ViewState::CLOSED) << "something else takes the place of all windows";
}

TEST_F(WindowTest, ClosesWhatThePlayerDoesNotNeed) {
  at(0).RequestOpening();
  at(1).RequestOpening();
  EXPECT_THAT(events, ElementsAre("open A", "minimise A", "open B"));
  wait();
  EXPECT_EQ(at(0).State(), ViewState::CLOSED);

  manager->GetControllerOfType<OtherController>()->RequestOpening();
  wait();
  EXPECT_EQ(at(2).State(), ViewState::OPENED);
  at(2).View->CloseButton = nullptr;
  manager->CloseAllWindows();
  EXPECT_EQ(at(2).State(), ViewState::OPENED) << "the player could not close it either";

  manager->SwitchOn(false);
  at(0).RequestOpening();
  EXPECT_EQ(at(0).State(), ViewState::CLOSED);
}

TEST_F(WindowTest, TellsOfItsEndAlsoWhenItsNodeSleeps) {
  at(0).Open(true);
  wait();
  std::vector<bool> ends;
  at(0).Listen(at(0).OnClosed, [&](ViewController& window) { ends.push_back(window.GetNode().IsActive()); });
  at(0).Minimise(false);
  wait();
  at(0).Open(true);
  at(0).Close(true);
  wait();
  EXPECT_THAT(ends, ElementsAre(false, true));
  EXPECT_EQ(at(0).State(), ViewState::CLOSED);
  EXPECT_FALSE(at(0).GetNode().IsActive());
}

TEST_F(WindowTest, OpensAgainInEveryFrameOfItsEnd) {
  for (int frames = 0; frames < 10; ++frames) {
    at(0).RequestOpening();
    wait();
    if (frames % 2 == 0) {
      at(0).RequestClosing();
    } else {
      at(0).RequestMinimising();
    }
    wait(frames * 0.05);
    at(0).RequestOpening();
    wait();
    EXPECT_TRUE(at(0).GetNode().IsActive()) << frames;
  }
  at(0).Close(false);
  at(0).Open(true);
  wait();
  EXPECT_TRUE(at(0).GetNode().IsActive());
}

TEST_F(WindowTest, IsClosedOrMinimisedByItsButtonAndByAClickBesideIt) {
  wanted = &at(0);
  at(0).RequestOpening();
  wait();
  at(0).View->ClickOnCloseButton();
  wait();
  EXPECT_EQ(at(0).State(), ViewState::MINIMISED);

  wanted = nullptr;
  at(1).RequestOpening();
  wait();
  click({640, 10});
  wait();
  EXPECT_EQ(at(1).State(), ViewState::CLOSED);
}

TEST_F(WindowTest, LeavesTheBoardAloneWhereMuchOfItIsFree) {
  auto& panels = scene.AddRoot("panels").Add<ViewConsts>();
  panels.UpperPanel = add("upper", {0, 650}, {100, 70}).GetNode();
  auto& board = add("board", {0, 0}, {1280, 720});
  board.GetNode().SetFirst();
  at(0).Open(false);
  wait(0.1);
  const auto hit = [&] { return scene.Service<engine::Canvases>().HitAt({640, 10}).Target.Get(); };
  // The window leaves 350 of 720 units of the board free, later only 150.
  EXPECT_EQ(hit(), &board.GetNode());
  engine::Rectangle::Of(*at(0).View->MainWindow).SetHeight(500);
  wait(0.1);
  EXPECT_EQ(hit(), &at(0).View->WindowBackground->GetNode());
}

TEST_F(WindowTest, IsAsWideAsThePanelsAllow) {
  at(0).Open(false);
  wait(0.1);
  const auto width = [&] { return engine::Rectangle::Of(*at(0).View->MainWindow).Width(); };
  EXPECT_EQ(width(), 1280 - 24);
  for (const auto& [screen, expected] : {std::pair{700, 800}, {2000, 1600}, {1264, 1240}}) {
    scene.Service<engine::Screen>().SetSize({screen, 720});
    wait(0.1);
    EXPECT_EQ(width(), expected);
  }
}
