#include "game/gameplay/board/provinces/ProvinceView.h"

#include <glm/common.hpp>

#include "game/gameplay/board/provinces/ProvinceLight.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

/// The colours of highlights, indexed by ProvinceOffer.
constexpr glm::vec4 LightColors[] = {ColorExtender::FromBytes(255, 226, 168, 110),
                                     ColorExtender::FromBytes(255, 226, 168, 62),
                                     ColorExtender::FromBytes(255, 176, 0, 110)};
constexpr glm::vec4 GlowColor = ColorExtender::FromBytes(255, 196, 84, 102);
/// The lowest alpha of a selected province's pulsing glow.
constexpr float WeakestGlow = 0.25f;
constexpr double HoverTime = 0.5;

GraphicFader& addLight(engine::Node& province, PaintedBoard& map, size_t index, ProvincePainter::Part part,
                       const glm::vec4& color) {
  engine::Node& node = look::AddBox(province, part == ProvincePainter::Part::Area ? "Light" : "Glow").GetNode();
  auto& light = node.Add<ProvinceLight>();
  light.Map = map;
  light.Province = index;
  light.Part = part;
  light.SetTakesHits(false);
  light.SetColor(ColorExtender::ModifyAlpha(color, 0));
  auto& fader = node.Add<GraphicFader>();
  fader.Alpha = color.a;
  fader.Add(light);
  fader.HideInstant();
  return fader;
}

}  // namespace

void ProvinceView::FadeIn(ProvinceOffer offer) {
  const glm::vec4& color = LightColors[static_cast<int32_t>(offer)];
  auto& light = *Light->GetNode().Find<ProvinceLight>();
  light.SetColor(ColorExtender::ModifyAlpha(color, light.Color().a));
  Light->Show(color.a);
}

void ProvinceView::FadeInSelectAnimate() {
  if (!pulsing.IsRunning()) pulsing = StartRoutine(pulse());
}

void ProvinceView::FadeInSelectHover() {
  SelectGlow->ShowDuration(HoverTime);
}

void ProvinceView::FadeOutSelect() {
  pulsing.Stop();
  SelectGlow->Hide(HoverTime);
}

engine::Routine ProvinceView::pulse() {
  while (true) {
    SelectGlow->Show();
    auto beat = engine::Seconds(SelectGlow->FadeDuration);
    co_await beat;
    SelectGlow->Show(WeakestGlow);
    co_await beat;
  }
}

std::vector<glm::vec3> ProvinceView::Bounds() const {
  if (Area.empty()) return {};
  glm::vec2 low(Area.front().front()), high(low);
  for (const auto& outline : Area) {
    for (const auto& point : outline) {
      low = glm::min(low, point);
      high = glm::max(high, point);
    }
  }
  return {{low, 0}, {high, 0}};
}

ProvinceView& AddProvinceView(engine::Node& lights, PaintedBoard& map, size_t index, const BoardProvince& province,
                              Entity entity) {
  engine::Node& node = look::AddBox(lights, province.Name).GetNode();
  auto& view = node.Add<ProvinceView>();
  view.Province = entity;
  view.Area = province.Area;
  view.Light = addLight(node, map, index, ProvincePainter::Part::Area, LightColors[0]);
  view.SelectGlow = addLight(node, map, index, ProvincePainter::Part::Glow, GlowColor);
  return view;
}

}  // namespace game
