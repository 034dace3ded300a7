#include <gmock/gmock.h>

#include <functional>
#include <string>

#include "engine/scene/Scene.h"
#include "engine/storage/Log.h"

using namespace engine;

namespace {

std::string calls;

/// A component that records the calls of its life. Tests can let it do something during these calls.
struct Witness : Component {
  std::string Tag = "?";
  std::function<void(Witness&, const std::string&)> Do = [](auto&...) {};

  void OnCreated() override { note("created"); }
  void OnEnabled() override { note("enabled"); }
  void OnStarted() override { note("started"); }
  void OnUpdate() override { note("update"); }
  void OnLateUpdate() override { note("late"); }
  void OnDisabled() override { note("disabled"); }
  void OnDestroyed() override { note("destroyed"); }
  void note(const std::string& what) {
    calls += Tag + " " + what + ", ";
    Do(*this, what);
  }
};

struct ComponentLife : testing::Test {
  ComponentLife() { calls.clear(); }
  static std::string takeCalls() { return std::exchange(calls, ""); }
  Scene scene;
};

}  // namespace

TEST_F(ComponentLife, FollowsTheNode) {
  Ref<Witness> inner;
  Node& outer = scene.AddRoot("outer", [&](Node& node) {
    node.Add<Witness>().Tag = "A";
    inner = node.AddChild("inner").Add<Witness>();
    inner->Tag = "B";
    EXPECT_EQ(takeCalls(), "");
  });
  EXPECT_EQ(takeCalls(), "A created, A enabled, B created, B enabled, ");
  scene.RunFrame(0.1);
  EXPECT_EQ(takeCalls(), "A started, B started, A update, B update, A late, B late, ");
  outer.SetActive(false);
  EXPECT_EQ(takeCalls(), "A disabled, B disabled, ");
  EXPECT_TRUE(inner->GetNode().IsSwitchedOn());
  EXPECT_FALSE(inner->GetNode().IsActive());
  outer.SetActive(true);
  EXPECT_EQ(takeCalls(), "A enabled, B enabled, ");
  outer.Destroy();
  EXPECT_TRUE(inner);
  scene.RunFrame(0.1);
  EXPECT_FALSE(inner);
  EXPECT_EQ(takeCalls(), "A update, B update, A late, B late, A disabled, B disabled, A destroyed, B destroyed, ");
}

TEST_F(ComponentLife, WhatIsMadeDuringAFrameIsStartedBeforeItIsSeen) {
  scene.AddRoot("maker", [&](Node& node) {
    node.Add<Witness>().Do = [&](Witness& self, const std::string& what) {
      if (what == "update" && self.GetNode().ChildCount() == 0) self.GetNode().AddChild("").Add<Witness>().Tag = "new";
    };
  });
  scene.RunFrame(0.1);
  EXPECT_EQ(takeCalls(),
            "? created, ? enabled, ? started, ? update, ? created, ? enabled, new started, ? late, new late, ");
}

TEST_F(ComponentLife, AnObjectBuiltInactiveIsCreatedAtItsFirstActivation) {
  struct Listener : Component {
    Event<void()> Rung;
    Event<void()>* Bell = nullptr;
    int Heard = 0;
    void OnCreated() override {
      Listen(*Bell, [this] { ++Heard; });
    }
  };
  Event<void()> bell;
  Node& node = scene.AddRoot("window", [&](Node& window) {
    window.SetActive(false);
    window.Add<Listener>().Bell = &bell;
  });
  auto& listener = *node.Find<Listener>();
  int rung = 0;
  const auto subscription = listener.Rung.Subscribe([&] { ++rung; });
  listener.Rung();
  EXPECT_EQ(rung, 1);
  EXPECT_FALSE(bell.HasListeners());

  node.SetActive(true);
  node.SetActive(false);
  bell();
  EXPECT_EQ(listener.Heard, 1);
  node.DestroyNow();
  bell();
  EXPECT_FALSE(bell.HasListeners());
}

TEST_F(ComponentLife, MayEndItselfInAnyCall) {
  using End = void (*)(Witness&);
  struct Case {
    std::string In;
    End Do;
    std::string Calls;
  };
  const End deactivate = [](Witness& self) { self.GetNode().SetActive(false); };
  const End destroy = [](Witness& self) { self.GetNode().Destroy(); };
  const End destroyNow = [](Witness& self) { self.GetNode().DestroyNow(); };
  const End switchOff = [](Witness& self) { self.SwitchOn(false); };
  const std::string begin = "A created, B created, B enabled, ";
  for (const auto& [in, end, expected] : std::vector<Case>{
           {"created", deactivate, "A created, "},
           {"created", switchOff, "A created, B created, B enabled, B started, B update, B late, "},
           {"created", destroy,
            "A created, A enabled, B created, B enabled, A disabled, B disabled, A destroyed, B destroyed, "},
           {"created", destroyNow, "A created, A destroyed, "},
           {"enabled", deactivate, "A created, A enabled, A disabled, "},
           {"started", deactivate, "A created, A enabled, B created, B enabled, A started, A disabled, B disabled, "},
           {"update", deactivate,
            "A created, A enabled, B created, B enabled, A started, B started, A update, A disabled, B disabled, "},
           {"update", destroyNow,
            "A created, A enabled, B created, B enabled, A started, B started, A update, A disabled, B disabled, "
            "A destroyed, B destroyed, "},
       }) {
    SCOPED_TRACE(in);
    scene.AddRoot("", [&](Node& node) {
      for (const char* tag : {"A", "B"}) node.Add<Witness>().Tag = tag;
      node.Find<Witness>()->Do = [&](Witness& self, const std::string& what) {
        if (what == in) end(self);
      };
    });
    scene.RunFrame(0.1);
    EXPECT_EQ(takeCalls(), expected);
    scene.Clear();
    takeCalls();
  }
}

TEST_F(ComponentLife, EndsOnceWhateverItsLastCallsDo) {
  Node& node = scene.AddRoot("", [](Node& built) {
    built.AddChild("").Add<Witness>().Do = [](Witness& self, const std::string& what) {
      if (what == "disabled") self.GetNode().Root().DestroyNow();
      if (what == "destroyed") self.GetNode().DestroyNow(), self.GetNode().Root().SetActive(true);
    };
  });
  takeCalls();
  node.SetActive(false);
  scene.RunFrame(0.1);
  EXPECT_EQ(takeCalls(), "? disabled, ? destroyed, ");
}

TEST_F(ComponentLife, WhatABuilderForgotIsNamedInTheLog) {
  struct Shop : Component {
    Event<void()> Opened;
    Ref<Node> Door;
    Ref<Witness> Keeper;
    void OnCreated() override {
      Listen(Opened, [this] { Keeper->note(""); });
      Require<&Shop::Door, &Shop::Keeper>();
    }
  };
  const LogCapture log;
  auto& shop = scene.AddRoot("town").AddChild("market").Add<Shop>();
  shop.Door = shop.GetNode();
  shop.Opened();
  EXPECT_THAT(log.Errors(), testing::ElementsAre("Shop on town/market failed: its builder left empty: Door, Keeper",
                                                 "Shop on town/market failed: it used a missing or destroyed Witness"));
}

TEST_F(ComponentLife, AFailingCallIsLoggedAndTheFrameGoesOn) {
  scene.AddRoot("", [](Node& node) {
    node.Add<Witness>().Do = [](Witness&, const std::string& what) {
      if (what == "update") throw std::runtime_error("no such card");
    };
  });
  const LogCapture log;
  scene.RunFrame(0.1);
  EXPECT_THAT(calls, testing::EndsWith("? update, ? late, "));
  EXPECT_THAT(log.Errors(), testing::ElementsAre(testing::HasSubstr("no such card")));
}

TEST_F(ComponentLife, EndsWhatTheComponentListensTo) {
  struct Window : Component {
    Event<void()>* Key = nullptr;
    int Keys = 0;
    int Sum = 0;
    int add(int value) { return Sum += value; }
    void countKey() { ++Keys; }
    void OnEnabled() override { ListenWhileEnabled(*Key, &Window::countKey); }
  };
  Event<void()> key;
  Event<int(int)> event;
  auto& window = *scene.AddRoot("", [&](Node& node) { node.Add<Window>().Key = &key; }).Find<Window>();
  window.Listen(event, &Window::add);
  event(2);
  EXPECT_EQ(event(3), 5);
  for (const bool on : {false, true}) {
    key();
    window.GetNode().SetActive(on);
  }
  window.ListenWhileEnabled(key, [&] { window.SwitchOn(false); });
  key();
  EXPECT_EQ(window.Keys, 2);
  EXPECT_FALSE(key.HasListeners());
  EXPECT_EQ(event(0), 5);
  window.GetNode().DestroyNow();
  EXPECT_FALSE(event.HasListeners());
}
