#include <gmock/gmock.h>

#include <random>

#include "engine/motion/Animate.h"
#include "engine/motion/Places.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Log.h"

using namespace engine;

namespace {

/// Does random things to a scene, and checks that each component gets the calls of its life in the right order.
struct Chaos {
  explicit Chaos(unsigned seed) : random(seed) {}
  int draw(int count) { return static_cast<int>(random() % count); }
  void act(Node& node);

  std::minstd_rand random;
  int Depth = 0;
  int Nodes = 0;
  int Living = 0;
  RoutineHandle Handle;
  Motion LastMotion;
};

struct Actor : Component {
  Chaos* Acts = nullptr;
  enum { Fresh, Created, Dead } Life = Fresh;
  bool On = false;
  bool Started = false;

  void OnCreated() override { expect(Life == Fresh && !On), Life = Created, ++Acts->Living, act(); }
  void OnEnabled() override { expect(Life == Created && !On), On = true, act(); }
  void OnStarted() override { expect(On && !Started), Started = true, act(); }
  void OnUpdate() override { expect(On && Started), act(); }
  void OnLateUpdate() override { expect(On && Started), act(); }
  void OnDisabled() override { expect(Life == Created && On), On = false, act(); }
  void OnDestroyed() override { expect(Life == Created && !On), Life = Dead, --Acts->Living, act(); }

  void expect(bool inOrder) { EXPECT_TRUE(inOrder); }
  void act() { Acts->act(GetNode()); }

  Routine Walk(std::string name) {
    auto wait = Acts->draw(2) ? NextFrame() : EndOfFrame();
    for (int step = 0; step < 3; ++step) {
      EXPECT_EQ(name, "a name that is long enough for the heap");
      co_await wait;
      act();
    }
    if (Acts->draw(2)) {
      auto inner = Walk(name);
      co_await inner;
    }
    act();
  }
};

void Chaos::act(Node& node) {
  if (Depth > 3) return;
  ++Depth;
  const auto actors = node.GetScene().FindAll<Actor>(Search::All);
  Actor* other = actors.empty() ? nullptr : actors[draw(static_cast<int>(actors.size()))];
  Node& target = other && draw(2) ? other->GetNode() : node;
  switch (draw(16)) {
    case 0:
    case 1:
      if (Nodes < 60) {
        ++Nodes;
        const auto build = [&](Node& built) {
          built.Add<Actor>().Acts = this;
          if (draw(2)) built.AddChild("").Add<Actor>().Acts = this;
          if (draw(4) == 0) built.SetActive(false);
        };
        target.AddChild("", build);
      }
      break;
    case 2:
      target.SetActive(draw(3) > 0);
      break;
    case 3:
      if (other) other->SwitchOn(draw(2));
      break;
    case 4:
      target.Destroy();
      break;
    case 5:
      if (draw(3) == 0) target.DestroyNow();
      break;
    case 6:
      if (other) other->Destroy();
      break;
    case 7:
      if (other && !other->GetNode().IsBelow(target) && &other->GetNode() != &target && !target.IsGone()) {
        target.SetParent(&other->GetNode(), draw(2));
      }
      break;
    case 8:
    case 9:
      if (other) other->StartRoutine(other->Walk("a name that is long enough for the heap"), Handle);
      break;
    case 10:
      if (other) other->StartLastingRoutine(other->Walk("a name that is long enough for the heap"));
      break;
    case 11:
      if (draw(2)) {
        Handle.Stop();
      } else {
        LastMotion.Complete();
      }
      break;
    case 12:
      if (other) other->StopRoutines();
      break;
    case 13:
      LastMotion = Move(LocalPosition(target), glm::vec3(draw(9)), {.Duration = 0.1 * draw(5)});
      LastMotion.SetCompletion(BoundTo(target, [this, &target] { act(target); }));
      break;
    case 14:
      Animate(target,
              [&] {
                Change(LocalScale(target), glm::vec3(draw(3)));
                act(target);
              })
          .End()
          .WhenSettled(BoundTo(target, [this, &target](bool) { act(target); }));
      break;
    case 15:
      StopMotions(target);
      break;
  }
  --Depth;
}

}  // namespace

TEST(RandomScene, HoldsWhateverHappensAtAnyTime) {
  for (unsigned seed = 1; seed <= 300 && !testing::Test::HasFailure(); ++seed) {
    SCOPED_TRACE(seed);
    const LogCapture log;
    Chaos chaos(seed);
    {
      Scene scene;
      for (int frame = 0; frame < 40; ++frame) {
        if (scene.Roots().empty()) {
          chaos.Nodes = 0;
          for (int root = 0; root < 3; ++root)
            scene.AddRoot("", [&](Node& built) { built.Add<Actor>().Acts = &chaos; });
        }
        scene.RunFrame(0.1);
      }
    }
    EXPECT_EQ(chaos.Living, 0);
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
  }
}
