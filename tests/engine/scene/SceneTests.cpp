#include <gmock/gmock.h>

#include "engine/scene/ItemList.h"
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

TEST(Scene, AListHasAnItemForEachEntryAndUsesThemAgain) {
  Scene scene;
  Node& hand = scene.AddRoot("hand");
  ItemList<Card> cards(hand, [](Node& node) { node.Add<Card>(); });
  const auto show = [&](std::vector<int> prices) {
    cards.Show(prices, [](Card& card, int price) { card.Price = price; });
    std::vector<int> seen;
    for (const Card* card : hand.FindAllBelow<Card>()) seen.push_back(card->Price);
    return seen;
  };
  EXPECT_THAT(show({3, 5, 8}), testing::ElementsAre(3, 5, 8));
  EXPECT_THAT(show({4}), testing::ElementsAre(4));
  EXPECT_EQ(cards.Size(), 1);
  cards[0].GetNode().DestroyNow();
  EXPECT_THAT(show({1, 2, 7, 9}), testing::UnorderedElementsAre(1, 2, 7, 9));
  EXPECT_EQ(hand.ChildCount(), 4);
}

TEST(Scene, AnObjectFromATemplateCanBeCopiedAsItIsNow) {
  struct Piece : Card {
    void OnCopied(const Component& original) override { Price = static_cast<const Piece&>(original).Price; }
  };
  Templates templates;
  templates.Add("Prefabs/Piece", [](Node& node) { node.AddChild("body").Add<Piece>(); });
  Scene scene(std::move(templates));
  Node& piece = scene.Create("Prefabs/Piece", &scene.AddRoot("board"));
  piece.GetTransform().SetLocalPosition({2, 0, 0});
  piece.Child(0).Find<Piece>()->Price = 7;
  piece.Child(0).SetActive(false);
  const Node& copy = piece.Copy();
  EXPECT_EQ(copy.Parent(), piece.Parent());
  EXPECT_EQ(copy.GetTransform().LocalPosition().x, 2);
  EXPECT_EQ(copy.Child(0).Find<Piece>()->Price, 7);
  EXPECT_FALSE(copy.Child(0).IsActive());
  EXPECT_EQ(copy.Copy().Child(0).Find<Piece>()->Price, 7);
  EXPECT_THROW(piece.Child(0).Copy(), std::logic_error);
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
