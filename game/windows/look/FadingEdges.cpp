#include "game/windows/look/FadingEdges.h"

#include <algorithm>
#include <glm/common.hpp>

#include "game/windows/look/Look.h"

namespace game::look {

namespace {

/// The colours of the sheet at its upper and its lower edge. Between them it has a gradient.
constexpr glm::vec4 UpperPaper = ColorExtender::FromBytes(243, 231, 201);
constexpr glm::vec4 LowerPaper = ColorExtender::FromBytes(236, 219, 184);

const engine::Rectangle* sheetAround(const engine::Node& node) {
  for (const engine::Node* above = &node; above; above = above->Parent()) {
    const engine::Node* sheet = above->FindChild("Sheet");
    if (sheet && sheet->Find<engine::PictureView>()) return engine::Rectangle::Find(*sheet);
  }
  return nullptr;
}

/// The sheet of the content that lies under the fade; null for none.
const engine::Rectangle* sheetUnder(const engine::Rectangle& fade, const engine::Node& content) {
  for (const engine::Node* part : content.Children()) {
    const engine::Node* sheet = part->IsActive() ? part->FindChild("Sheet") : nullptr;
    const auto* area = sheet ? engine::Rectangle::Find(*sheet) : nullptr;
    if (!area) continue;
    const engine::Rect place = fade.LocalRect();
    const float low = fade.ConvertTo(*area, place.Min).y, high = fade.ConvertTo(*area, place.Max()).y;
    if (area->LocalRect().Min.y <= std::min(low, high) && std::max(low, high) <= area->LocalRect().Max().y) return area;
  }
  return nullptr;
}

}  // namespace

void FadingEdges::OnEnabled() {
  ListenWhileEnabled(View->Changed, &FadingEdges::show);
}

void FadingEdges::show(const glm::vec2& position) {
  const engine::Rectangle* around = sheetAround(GetNode());
  const float hidden = View->Content()->Size()[Along] - GetRectangle().Size()[Along];
  for (const size_t end : {0, 1}) {
    engine::PictureView& fade = *Fades[end];
    const auto* sheet = around ? around : sheetUnder(fade.GetRectangle(), View->Content()->GetNode());
    const float beyond = hidden * (end == 0 ? position[Along] : 1 - position[Along]);
    fade.GetNode().SetActive(sheet && beyond > 1);
    if (!fade.GetNode().IsActive()) continue;
    const engine::Rect area = sheet->LocalRect();
    // For the fades at the sides, the colour at their upper edge is needed, because their pictures contain the gradient
    // themselves.
    const float top = Along == engine::Horizontal ? fade.GetRectangle().LocalRect().Max().y : 0;
    const float height = (fade.GetRectangle().ConvertTo(*sheet, {0, top}).y - area.Min.y) / std::max(area.Size.y, 1.f);
    glm::vec4 color = glm::mix(LowerPaper, UpperPaper, glm::clamp(height, 0.f, 1.f));
    color.a = std::min(beyond / FadeDepth, 1.f);
    fade.SetColor(color);
  }
}

FadingEdges& AddFadingEdges(engine::Node& viewport, engine::ScrollView& view, engine::Axis along, float overhang) {
  const engine::Axis across = along == engine::Vertical ? engine::Horizontal : engine::Vertical;
  auto& edges = viewport.Add<FadingEdges>();
  edges.View = view;
  edges.Along = along;
  for (const size_t end : {0, 1}) {
    auto& fade = AddPicture(viewport, "Fade", along == engine::Vertical ? "fade" : "fade_side");
    fade.SetKeepsAspect(false);
    fade.SetTakesHits(false);
    engine::Rectangle& area = fade.GetRectangle();
    glm::vec2 low(0), high(1), size, place(0);
    low[along] = high[along] = static_cast<float>(end);
    size[along] = FadeDepth;
    // Across the axis, half of the overhang is enough: glows are faint at their ends, and things beside the viewport
    // must not be covered.
    size[across] = overhang;
    place[along] = (FadeDepth / 2 - overhang) * (end == 0 ? 1 : -1);
    area.SetAnchors(low, high);
    area.SetSizeDelta(size);
    area.SetAnchoredPosition(place);
    // The pictures are opaque at their upper and at their left edge.
    glm::vec3 mirrored(1);
    if ((along == engine::Vertical) == (end == 0)) mirrored[along] = -1;
    area.SetLocalScale(mirrored);
    fade.GetNode().SetActive(false);
    edges.Fades[end] = fade;
  }
  return edges;
}

}  // namespace game::look
