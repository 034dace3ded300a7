#include "game/windows/controls/effects/Spinning.h"

#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"

namespace game {

namespace {

/// Seconds for one turn.
constexpr double TurnTime = 0.9;

}  // namespace

void Spin(engine::Node& sign, bool spins) {
  if (spins == engine::HasMotions(sign)) return;
  engine::StopMotions(sign);
  sign.GetTransform().SetLocalRotation(glm::identity<glm::quat>());
  if (!spins) return;
  // A turn consists of three thirds, because a rotation by 360 degrees would be none.
  const engine::Pace third{.Duration = TurnTime / 3, .Curve = engine::Ease::Linear};
  const auto turned = [](float degrees) { return glm::angleAxis(glm::radians(-degrees), glm::vec3(0, 0, 1)); };
  auto way = engine::Sequence(sign);
  for (const float from : {0.f, 120.f, 240.f}) {
    way.Append(engine::MoveFrom(engine::LocalRotation(sign), turned(from), turned(from + 120), third));
  }
  way.Repeat();
}

}  // namespace game
