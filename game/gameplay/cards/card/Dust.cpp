#include "game/gameplay/cards/card/Dust.h"

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

constexpr glm::vec4 Color = ColorExtender::FromBytes(168, 146, 118);
constexpr float Thickness = 0.46f;

}  // namespace

engine::PictureView& AddDust(engine::Node& parent) {
  auto& dust = look::AddSurface(parent, "Dust", ColorExtender::ModifyAlpha(Color, 0));
  dust.SetTakesHits(false);
  return dust;
}

void ShowDust(engine::PictureView& dust, bool shown, double time) {
  const float thickness = shown ? Thickness : 0;
  if (time > 0) {
    engine::Move(engine::AlphaOf(dust), thickness, {.Duration = time});
  } else {
    dust.SetAlpha(thickness);
  }
}

}  // namespace game
