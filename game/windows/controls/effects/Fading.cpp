#include "game/windows/controls/effects/Fading.h"

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"

namespace game {

void FadeLayer(const engine::Ref<engine::Graphic>& layer, float alpha, double seconds) {
  if (!layer) return;
  engine::Node& node = layer->GetNode();
  if (alpha > 0) node.SetActive(true);
  if (!node.IsActive()) return SetLayer(layer, alpha);
  auto fading = engine::Move(engine::AlphaOf(*layer), alpha, {.Duration = seconds});
  if (alpha == 0) fading.SetCompletion([&node] { node.SetActive(false); });
}

void SetLayer(const engine::Ref<engine::Graphic>& layer, float alpha) {
  if (!layer) return;
  engine::StopMotions(*layer, "alpha");
  layer->SetAlpha(alpha);
  layer->GetNode().SetActive(alpha > 0);
}

void ScaleTo(engine::Node& node, float scale, double seconds) {
  engine::Move(engine::LocalScale(node), glm::vec3(scale), {.Duration = seconds});
}

void DrawAttention(engine::Node& text) {
  engine::MoveFrom(engine::LocalScale(text), glm::vec3(1.07f), glm::vec3(1), {.Duration = 0.6});
}

}  // namespace game
