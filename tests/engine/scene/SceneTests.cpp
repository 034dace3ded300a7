#include <gmock/gmock.h>

#include "engine/scene/Scene.h"

using namespace engine;

namespace {

struct Card : Component {
  int Price = 0;
};

}  // namespace

TEST(Scene, AFrameHasAFixedOrder) {
  std::string order;
  struct Caller : Component {
    std::string* Order = nullptr;
    void OnStarted() override { *Order += "start "; }
    void OnUpdate() override { *Order += "update "; }
    void OnLateUpdate() override { *Order += "late "; }
    void OnDestroyed() override { *Order += "destroyed "; }
  };
  Scene scene;
  const std::pair<Phase, const char*> phases[] = {
      {Phase::Drawing, "drawing "}, {Phase::Layout, "layout "},         {Phase::Motion, "motion "},
      {Phase::Input, "input "},     {Phase::PointerEvents, "pointer "},
  };
  std::vector<Subscription> hooks;
  for (const auto& [phase, name] : phases) {
    hooks.push_back(scene.During(phase).Subscribe([&order, name = name] { order += name; }));
  }
  Node& node = scene.AddRoot("", [&](Node& built) { built.Add<Caller>().Order = &order; });
  scene.StartRoutine(Later(NextFrame(), [&] { order += "routine "; }));
  scene.StartRoutine(Later(EndOfFrame(), [&] {
    order += "end ";
    node.Destroy();
  }));
  scene.RunFrame(0.1);
  EXPECT_EQ(order, "input pointer start update routine motion late layout drawing end destroyed ");
}

TEST(Scene, TemplatesBuildObjectsAnew) {
  Templates templates;
  templates.Add("Prefabs/Card", [](Node& node) { node.Add<Card>().Price = 3; });
  templates.Add("Prefabs/Broken", [](Node& node) {
    node.AddChild("half").Add<Card>();
    throw std::runtime_error("a picture is missing");
  });
  Scene scene(std::move(templates));
  Node& hand = scene.AddRoot("hand");
  Node& first = scene.Create("Prefabs/Card", &hand);
  first.Find<Card>()->Price = 5;
  EXPECT_EQ(scene.Create("Prefabs/Card", &hand).Find<Card>()->Price, 3);
  EXPECT_EQ(first.Name, "Card");
  EXPECT_THROW(scene.Create("Prefabs/Broken", &hand), std::runtime_error);
  EXPECT_THROW(scene.Create("Prefabs/Missing"), std::runtime_error);
  EXPECT_EQ(hand.ChildCount(), 2);
}

TEST(Scene, ClearsAllThatDoesNotSurviveIt) {
  Scene scene;
  scene.AddRoot("menu").AddChild("window");
  Node& music = scene.AddRoot("music");
  music.SurvivesClearing = true;
  scene.Clear();
  EXPECT_THAT(scene.Roots(), testing::ElementsAre(&music));
}

TEST(Scene, TellsWhetherItsPictureStillHolds) {
  Scene scene;
  Node& node = scene.AddRoot("").AddChild("");
  const auto changes = [&](const std::function<void()>& change) {
    node.GetTransform().ToWorld();
    const auto before = scene.Revision();
    change();
    return scene.Revision() != before;
  };
  EXPECT_FALSE(changes([&] { scene.RunFrame(0.1); }));
  EXPECT_TRUE(changes([&] { node.Parent()->GetTransform().SetLocalPosition({1, 0, 0}); }));
  EXPECT_TRUE(changes([&] { node.SetActive(false); }));
  EXPECT_TRUE(changes([&] { node.SetActive(true); }));
  EXPECT_TRUE(changes([&] { node.DestroyNow(); }));
}

TEST(Scene, ServicesLiveAsLongAsTheScene) {
  struct Sounds {
    explicit Sounds(Scene& scene) : Frames(scene.During(Phase::Input).Subscribe([this] { ++Heard; })) {}
    int Heard = 0;
    Subscription Frames;
  };
  for (int round = 0; round < 2; ++round) {
    Scene scene;
    EXPECT_EQ(scene.Service<Sounds>().Heard, 0);
    scene.RunFrame(0.1);
    EXPECT_EQ(scene.Service<Sounds>().Heard, 1);
    EXPECT_EQ(&Scene::Current(), &scene);
  }
  EXPECT_THROW(Scene::Current(), std::logic_error);
}
