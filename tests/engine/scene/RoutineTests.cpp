#include <gmock/gmock.h>

#include <functional>
#include <string>

#include "engine/scene/Scene.h"
#include "engine/storage/Log.h"

using namespace engine;

namespace {

/// The notes of a test's routines. Commas separate the frames.
std::string notes;

/// A local variable of a routine that notes its own destruction.
struct Held {
  std::string Name;
  ~Held() { notes += "~" + Name; }
};

struct Host : Component {
  RoutineHandle Handle;
  std::function<void()> Then = [] {};

  Routine Count(std::string name) {
    const Held held{name};
    auto frame = NextFrame();
    for (int number = 1;; ++number) {
      notes += name + std::to_string(number);
      co_await frame;
    }
  }

  Routine Act() {
    notes += "a";
    Then();
    notes += "b";
    auto frame = NextFrame();
    co_await frame;
    notes += "c";
  }
};

struct RoutineTest : testing::Test {
  RoutineTest() { notes.clear(); }
  void runFrames(int count, double seconds = 0.1) {
    for (int frame = 0; frame < count; ++frame) {
      notes += ",";
      scene.RunFrame(seconds);
    }
  }
  static std::string takeNotes() { return std::exchange(notes, ""); }

  Scene scene;
  Host& host = scene.AddRoot("host").Add<Host>();
};

Routine waitFor(Wait wait) {
  notes += "<";
  co_await wait;
  notes += ">";
}

Routine waitTwice(Wait wait) {
  co_await wait;
  notes += "1";
  co_await wait;
  notes += "2";
}

Routine waitForRoutine(RoutineHandle other) {
  co_await other;
  notes += "!";
}

Routine nest(int depth) {
  notes += std::to_string(depth);
  if (depth == 0) co_return;
  co_await NextFrame();
  auto inner = nest(depth - 1);
  co_await inner;
  notes += std::to_string(depth);
}

Routine fail() {
  auto inner = waitFor(Until([]() -> bool { throw std::runtime_error("no game"); }));
  co_await inner;
  throw std::runtime_error("no window");
}

}  // namespace

TEST_F(RoutineTest, WaitForWhatTheyAsk) {
  bool ready = false;
  const auto drawing = scene.During(Phase::Drawing).Subscribe([] { notes += "draw"; });
  for (const auto& [wait, expected] : std::vector<std::pair<Wait, std::string>>{
           {NextFrame(), "<,>draw,draw,draw,draw"},
           {EndOfFrame(), "<,draw>,draw,draw,draw"},
           {Frames(3), "<,draw,draw,>draw,draw"},
           {Seconds(0.3), "<,draw,draw,>draw,draw"},
           {Seconds(0), "<,>draw,draw,draw,draw"},
           {Until([&] { return std::exchange(ready, true); }), "<,draw,>draw,draw,draw"},
       }) {
    host.StartRoutine(waitFor(wait));
    runFrames(4);
    EXPECT_EQ(takeNotes(), expected);
  }
}

TEST_F(RoutineTest, EveryWaitForTheEndOfAFrameIsAnother) {
  host.StartRoutine(waitTwice(EndOfFrame()));
  runFrames(3);
  EXPECT_EQ(takeNotes(), ",1,2,");
  const auto drawing = scene.During(Phase::Drawing).Subscribe([] { notes += "draw"; });
  scene.GetRoutines().EndOfFrameIsNextFrame = true;
  host.StartRoutine(waitTwice(EndOfFrame()));
  runFrames(2);
  EXPECT_EQ(takeNotes(), ",1draw,2draw");
}

TEST_F(RoutineTest, WaitForOthersAndGoOnAtOnce) {
  host.StartRoutine(nest(2));
  runFrames(2);
  EXPECT_EQ(takeNotes(), "2,1,012");

  const auto other = host.StartRoutine(host.Count("x"));
  host.StartRoutine(waitForRoutine(other));
  RoutineHandle(other).Stop();
  host.StartRoutine(waitForRoutine(other));
  runFrames(1);
  EXPECT_EQ(takeNotes(), "x1~x!,!");
}

TEST_F(RoutineTest, EndWithTheirComponentAndItsActivity) {
  host.StartRoutine(host.Count("a"));
  host.StartLastingRoutine(host.Count("b"));
  host.SwitchOn(false);
  runFrames(1);
  host.GetNode().SetActive(false);
  EXPECT_EQ(takeNotes(), "a1b1,a2b2~a");
  EXPECT_FALSE(host.StartRoutine(host.Count("c")).IsRunning());
  host.GetNode().SetActive(true);
  runFrames(1);
  EXPECT_EQ(takeNotes(), ",b3");

  auto& second = host.GetNode().Add<Host>();
  host.StartRoutine(host.Count("d"));
  second.StartRoutine(second.Count("e"));
  second.Destroy();
  runFrames(2);
  host.StopRoutines();
  EXPECT_EQ(takeNotes(), "d1e1,b4d2e2~e,b5d3~d");
  host.GetNode().SetActive(false);
  host.GetNode().DestroyNow();
  EXPECT_EQ(takeNotes(), "~b");
}

TEST_F(RoutineTest, WhoEndsItselfRunsOnToItsNextWait) {
  const std::function<void()> ends[] = {
      [&] { host.Handle.Stop(); },
      [&] { host.StopRoutines(); },
      [&] { host.GetNode().SetActive(false); },
      [&] { host.GetNode().DestroyNow(); },
  };
  for (const auto& end : ends) {
    host.GetNode().SetActive(true);
    host.Then = end;
    host.StartRoutine(host.Act(), host.Handle);
    EXPECT_FALSE(host.Handle.IsRunning());
    EXPECT_EQ(takeNotes(), "ab");
  }
  runFrames(1);
  EXPECT_EQ(takeNotes(), ",");
}

TEST_F(RoutineTest, ARoutineMayPutANewerOneInItsPlace) {
  host.Then = [&] {
    host.Handle.Stop();
    host.StartRoutine(host.Count("new"), host.Handle);
  };
  host.StartRoutine(host.Act(), host.Handle);
  runFrames(1);
  EXPECT_EQ(takeNotes(), "anew1b,new2");
  host.Handle.Stop();
  runFrames(1);
  EXPECT_EQ(takeNotes(), "~new,");
}

/// Checks that a routine can be stopped by an inner routine for which it waits, although its variables are still in
/// use.
TEST_F(RoutineTest, AnInnerRoutineMayStopTheOuterOne) {
  struct Pair : Component {
    RoutineHandle Handle;
    Routine Outer() {
      const Held held{"outer"};
      auto inner = Inner(held);
      co_await inner;
      notes += "never";
    }
    Routine Inner(const Held& held) {
      auto frame = NextFrame();
      co_await frame;
      Handle.Stop();
      notes += held.Name;
      co_await frame;
      notes += "never";
    }
  };
  auto& pair = host.GetNode().Add<Pair>();
  pair.StartRoutine(pair.Outer(), pair.Handle);
  runFrames(2);
  EXPECT_EQ(takeNotes(), ",outer~outer,");
}

TEST_F(RoutineTest, AFailureEndsTheRoutineThatFailed) {
  const LogCapture log;
  host.StartRoutine(host.Count("x"));
  host.StartRoutine(fail());
  runFrames(3);
  EXPECT_EQ(takeNotes(), "x1<,x2,x3,x4");
  EXPECT_THAT(log.Errors(), testing::ElementsAre(testing::HasSubstr("no game"), testing::HasSubstr("no window")));
}

TEST_F(RoutineTest, TheSceneMayEndInTheMiddle) {
  {
    Scene brief;
    brief.StartRoutine(host.Count("x"));
    auto& other = brief.AddRoot("").Add<Host>();
    other.StartRoutine(other.Count("y"));
    brief.RunFrame(0.1);
  }
  EXPECT_EQ(takeNotes(), "x1y1x2y2~y~x");
}
