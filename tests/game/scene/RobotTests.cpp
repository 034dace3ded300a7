#include <fmt/format.h>

#include <cstdlib>

#include "engine/storage/Log.h"
#include "game/foundation/EnumNames.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "tests/game/scene/Robot.h"

namespace {

using namespace game;

int setting(const char* name, int usual) {
  const char* value = std::getenv(name);
  return value ? std::atoi(value) : usual;
}

TEST_F(Robot, PlaysOnWhateverItPresses) {
  engine::LogCapture log;
  const int seed = setting("ROBOT_SEED", 1);
  random.seed(static_cast<uint32_t>(seed));
  Open(seed);
  const int actions = setting("ROBOT_ACTIONS", 150);
  std::string last;
  int since = 0;
  for (int action = 0; action < actions; ++action) {
    Act();
    const auto* model = Model();
    if (!model) continue;
    const std::string now = fmt::format(
        "map {} round {} {} {}", NameOf(model->MapName()), model->GetSystem<TimelineSystem>().GetRoundNumber(),
        model->GetExpectedPlayerId(),
        engine::ComponentTypes::Info(model->GetCurrentExpectedComponentType(model->GetExpectedPlayerId())).Name);
    since = now == last ? since + 1 : 0;
    if (since == 0 || since % 200 == 199) fmt::print("{} {} {}\n", action, since, now);
    last = now;
  }
  EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

}  // namespace
