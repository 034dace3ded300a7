#include <gmock/gmock.h>

#include "engine/scene/Scene.h"

using namespace engine;

namespace {

Routine pause(std::string& log) {
  log += "[";
  auto wait = Seconds(1);
  co_await wait;
  log += "]";
}

Routine tell(std::string& log) {
  log += "a";
  auto frame = NextFrame();
  co_await frame;
  log += "b";
  auto inner = pause(log);
  co_await inner;
  log += "c";
}

}  // namespace

TEST(Routines, RunAtOnceToTheirFirstWait) {
  Scene scene;
  std::string log;
  auto handle = scene.StartRoutine(tell(log));
  EXPECT_EQ(log, "a");
  scene.RunFrame(0.5);
  EXPECT_EQ(log, "ab[");
  scene.RunFrame(0.5);
  EXPECT_EQ(log, "ab[");
  scene.RunFrame(0.5);
  EXPECT_EQ(log, "ab[]c");
  EXPECT_FALSE(handle.IsRunning());
}
