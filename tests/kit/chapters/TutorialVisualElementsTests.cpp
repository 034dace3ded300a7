/*
 * Tests how tutorial elements are shown, hidden and found by their id. The fixture's add builds an
 * element on a root node of its own, and wait lets fades and late registrations run.
 * TutorialID_core enters elements in the static TutorialElements, so the last test destroys its
 * nodes itself and checks that nothing is left there.
 */
#include <gmock/gmock.h>

#include "engine/interface/ElementGroup.h"
#include "engine/scene/Scene.h"
#include "kit/chapters/TutorialID_core.h"
#include "kit/chapters/TutorialVisualElements.h"
#include "kit/controls/pictures/ChangeMeshColor_core.h"
#include "tests/engine/interface/CanvasTest.h"

using namespace game;

namespace {

struct TutorialVisualElementsTest : engine::CanvasTest {
  // The fill function runs during the setup of the new node, so fields and further components are
  // in place before AddRoot returns.
  template <typename T>
  T& add(const std::function<void(T&)>& fill) {
    T* made = nullptr;
    scene.AddRoot("element", [&](engine::Node& node) {
      made = &node.Add<T>();
      fill(*made);
    });
    return *made;
  }
};

// An id creator that counts as uninitialised until the test sets Name. So the test can choose
// which element gets its id first.
class LateName : public ATutorialIdCreator_core {
public:
  std::string Name;
  std::string GetTutorialID() const override { return Name; }
  bool IsObjectInitializated() const override { return !Name.empty(); }
};

}  // namespace

TEST_F(TutorialVisualElementsTest, WhatIsShownAgainDoesNotVanishWhenItsFadeWouldHaveEnded) {
  engine::Node& node = scene.AddRoot("panel");
  auto& group = node.Add<engine::ElementGroup>();
  auto& panel = add<TutorialEnableDisableObject_core>([&](auto& made) { made.objectToDisable = node; });
  panel.Disable(true);
  wait(0.2);
  panel.Enable(true);
  // This goes to 0.8 seconds after Disable. Its fade takes at most 0.6, as the end of this test
  // shows, and would have switched the node off by now.
  wait(0.6);
  EXPECT_TRUE(node.IsActive());
  EXPECT_FLOAT_EQ(group.Alpha(), 1);
  panel.Disable(true);
  wait(0.6);
  EXPECT_FALSE(node.IsActive());
  panel.Enable(false);
  EXPECT_TRUE(node.IsActive());
  EXPECT_FLOAT_EQ(group.Alpha(), 1);
}

TEST_F(TutorialVisualElementsTest, PiecesFadeToTheirColour) {
  auto& shapes = scene.AddRoot("pieces").Add<ChangeMeshColor_core>();
  auto& pieces = add<TutorialChangeMeshColor_core>([&](auto& made) {
    made.changeMeshColor = shapes;
    made.changeObjectActive = false;
  });
  pieces.Enable(true);
  wait(0.5);
  EXPECT_EQ(shapes.GetColor(), glm::vec4(0, 0, 0, 1));
  pieces.Disable(false);
  EXPECT_EQ(shapes.GetColor(), glm::vec4(0));
  EXPECT_TRUE(shapes.GetNode().IsActive());
  pieces.Disable(true);
  wait(0.5);
  EXPECT_FALSE(shapes.GetNode().IsActive());
}

TEST_F(TutorialVisualElementsTest, TheFirstElementKeepsItsIdAndALaterOneMayFollow) {
  const auto named = [&](LateName*& name) {
    return &add<TutorialVisualElementsArray_core>([&](auto& made) {
      name = &made.GetNode().template Add<LateName>();
      made.GetNode().template Add<TutorialID_core>().Setup(made, *name);
    });
  };
  LateName* firstName = nullptr;
  LateName* secondName = nullptr;
  auto* first = named(firstName);
  auto* second = named(secondName);
  const auto known = [] { return TutorialID_core::TutorialElements["map"].Get(); };
  scene.RunFrame(0.01);
  EXPECT_EQ(TutorialID_core::TutorialElements.size(), 0);

  firstName->Name = "map";
  wait(0.1);
  secondName->Name = "map";
  wait(0.1);
  EXPECT_EQ(known(), first);
  // The second element never got the id, so its end must not remove the first one's entry.
  second->GetNode().DestroyNow();
  EXPECT_EQ(known(), first);
  first->GetNode().DestroyNow();
  EXPECT_EQ(TutorialID_core::TutorialElements.size(), 0);
}
