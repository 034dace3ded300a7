#include <gmock/gmock.h>

#include "engine/scene/Scene.h"

using namespace engine;
using testing::ElementsAre;

namespace {

struct Clickable {
  virtual ~Clickable() = default;
};
struct Button : Component, Clickable {};
struct BigButton : Button {};

std::string names(const std::vector<Node*>& nodes) {
  std::string result;
  for (const Node* node : nodes) result += node->Name;
  return result;
}

struct NodeTest : testing::Test {
  Scene scene;
  Node& root = scene.AddRoot("root");
};

}  // namespace

TEST_F(NodeTest, ComponentsAreFoundByAnyBaseClass) {
  auto& own = root.Add<Button>();
  Node& hidden = root.AddChild("hidden");
  auto& inHidden = hidden.AddChild("deep").Add<BigButton>();
  hidden.SetActive(false);
  auto& last = root.AddChild("last").Add<BigButton>();

  EXPECT_EQ(root.Find<Clickable>(), &own);
  EXPECT_EQ(root.Find<BigButton>(), nullptr);
  EXPECT_EQ(root.FindBelow<BigButton>(), &last);
  EXPECT_EQ(root.FindBelow<BigButton>(Search::All), &inHidden);
  EXPECT_THAT(root.FindAllBelow<Clickable>(), ElementsAre(&own, &last));
  EXPECT_THAT(scene.FindAll<Button>(Search::All), ElementsAre(&own, &inHidden, &last));
  EXPECT_EQ(inHidden.GetNode().FindAbove<BigButton>(), &inHidden);
  EXPECT_EQ(hidden.FindAbove<Button>(), &own);
  EXPECT_EQ(root.FindChild("hidden/deep"), &inHidden.GetNode());
  EXPECT_EQ(root.FindChild("hidden/last"), nullptr);
  EXPECT_EQ(&inHidden.GetNode().Root(), &root);
}

TEST_F(NodeTest, ChildrenKeepTheirOrder) {
  for (const char* name : {"a", "b", "c", "d"}) root.AddChild(name);
  root.FindChild("a")->SetIndex(2);
  EXPECT_EQ(names(root.Children()), "bcad");
  root.FindChild("d")->SetFirst();
  EXPECT_EQ(names(root.Children()), "dbca");
  root.FindChild("b")->SetLast();
  EXPECT_EQ(names(root.Children()), "dcab");
  root.FindChild("c")->SetParent(nullptr);
  EXPECT_EQ(names(root.Children()), "dab");
  EXPECT_EQ(names(scene.Roots()), "rootc");
  EXPECT_EQ(root.Parent(), nullptr);
  EXPECT_THROW(root.SetParent(root.FindChild("a")), std::logic_error);
}

TEST_F(NodeTest, ANewParentKeepsThePlaceInTheWorldOrTheLocalOne) {
  const glm::quat quarterTurn = glm::angleAxis(glm::radians(90.f), glm::vec3(0, 0, 1));
  root.GetTransform().SetLocalPosition({10, 0, 0});
  root.GetTransform().SetLocalRotation(quarterTurn);
  root.GetTransform().SetLocalScale(glm::vec3(2));
  Node& child = root.AddChild("child");
  child.GetTransform().SetLocalPosition({1, 0, 0});
  const auto place = [&] {
    const auto position = child.GetTransform().Position();
    return glm::ivec3(glm::round(position * 100.f));
  };
  EXPECT_EQ(place(), glm::ivec3(1000, 200, 0));

  child.SetParent(nullptr);
  EXPECT_EQ(place(), glm::ivec3(1000, 200, 0));
  EXPECT_FLOAT_EQ(child.GetTransform().LocalScale().x, 2);
  child.SetParent(&root, false);
  EXPECT_EQ(place(), glm::ivec3(600, 2000, 0));
  root.GetTransform().SetLocalPosition({0, 0, 0});
  EXPECT_EQ(place(), glm::ivec3(-400, 2000, 0));
  child.GetTransform().SetPosition({0, 3, 0});
  EXPECT_EQ(place(), glm::ivec3(0, 300, 0));

  child.SetParent(nullptr);
  root.GetTransform().SetLocalScale(glm::vec3(0));
  child.SetParent(&root);
  root.GetTransform().SetLocalScale(glm::vec3(1));
  EXPECT_EQ(place(), glm::ivec3(0));
  EXPECT_FLOAT_EQ(child.GetTransform().LocalScale().x, 4);
}

TEST_F(NodeTest, WhoKeepsTheNumberOfMovesSeesWhetherItHasMovedSince) {
  const Transform& child = root.AddChild("child").GetTransform();
  uint32_t known = 0;
  const auto hasMoved = [&] { return std::exchange(known, child.Moves()) != child.Moves(); };
  EXPECT_TRUE(hasMoved());
  EXPECT_FALSE(hasMoved());
  for (const float x : {1, 2}) {
    root.GetTransform().SetLocalPosition({x, 0, 0});
    EXPECT_TRUE(hasMoved());
  }
  root.GetTransform().SetLocalPosition({2, 0, 0});
  EXPECT_FALSE(hasMoved());
}

TEST_F(NodeTest, OtherRoomsPlaceNodesByTheirOwnRules) {
  /// A transform whose positions are rounded to a grid, and that records changes of its parent.
  struct OnGrid : Transform {
    explicit OnGrid(Node& node) : Transform(node) { SetLocalPosition(node.GetTransform().LocalPosition()); }
    void SetLocalPosition(const glm::vec3& position) override { Transform::SetLocalPosition(glm::round(position)); }
    void ParentChanged() override {
      ++Parents;
      Transform::ParentChanged();
    }
    int Parents = 0;
  };
  Node& child = root.AddChild("child");
  root.GetTransform().SetLocalPosition({1.4f, 0, 0});
  EXPECT_FLOAT_EQ(child.GetTransform().Position().x, 1.4f);
  root.ReplaceTransform<OnGrid>();
  EXPECT_EQ(child.GetTransform().Position().x, 1);
  child.ReplaceTransform<OnGrid>().SetPosition({4.6f, 0, 0});
  EXPECT_EQ(child.GetTransform().LocalPosition().x, 4);
  child.SetParent(nullptr);
  EXPECT_EQ(child.GetTransform().LocalPosition().x, 5);
  EXPECT_EQ(static_cast<OnGrid&>(child.GetTransform()).Parents, 1);
}

TEST_F(NodeTest, AReferenceToADestroyedObjectIsMissing) {
  static Ref<Clickable> instance;
  instance = root.Add<BigButton>();
  const Ref<Node> node = root;
  int called = 0;
  const auto call = BoundTo(root, [&](int by) { return called += by; });
  EXPECT_EQ(call(2), 2);
  Node& gone = root;
  root.DestroyNow();
  EXPECT_THROW(gone.SetParent(nullptr), std::logic_error);
  EXPECT_THROW(scene.AddRoot("").SetParent(&gone), std::logic_error);
  EXPECT_FALSE(instance);
  EXPECT_EQ(instance, nullptr);
  EXPECT_EQ(call(2), 0);
  EXPECT_EQ(called, 2);
  EXPECT_THROW(node->SetActive(false), std::logic_error);
}
