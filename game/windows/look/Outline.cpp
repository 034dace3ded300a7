#include "game/windows/look/Outline.h"

#include "game/windows/look/Look.h"

namespace game::look {

namespace {

// Measures of the outline's picture, in pixels.
constexpr float LineWidth = 6;
constexpr float InnerEdge = 15;

}  // namespace

engine::PictureView& AddOutline(engine::Node& parent, float width) {
  const float scale = width / LineWidth;
  auto& outline = AddPicture(parent, "Outline", "outline");
  outline.SetTakesHits(false);
  outline.SetKeepsAspect(false);
  outline.SetBorderScale(scale);
  outline.GetRectangle().Stretch(glm::vec4(-InnerEdge * scale));
  outline.SetColor(Chosen);
  outline.SetAlpha(0);
  return outline;
}

}  // namespace game::look
