#include "game/shell/menu/HangingBanner.h"

#include "engine/interface/LayoutElement.h"
#include "engine/interface/SizeFitter.h"
#include "game/windows/look/Column.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

// Measures of the banner's picture, in units of the canvas.
constexpr float Width = 470;
constexpr engine::Edges Border{.Left = 56, .Right = 56, .Top = 82, .Bottom = 68};
constexpr float RopePlaces[] = {60, 410};
/// A rope is so long that it reaches beyond the upper edge of any screen.
constexpr glm::vec2 RopeSize{8, 1600};

void addRope(engine::Node& banner, float place) {
  auto& rope = look::AddPicture(banner, "Rope", "title_rope");
  rope.SetFit(engine::PictureView::Fit::Tiled);
  rope.SetKeepsAspect(false);
  rope.SetTakesHits(false);
  rope.GetNode().Add<engine::LayoutElement>().SetIgnored(true);
  rope.GetRectangle().SetAnchors({0, 1}, {0, 1});
  rope.GetRectangle().SetPivot({0.5f, 0});
  rope.GetRectangle().SetSizeDelta(RopeSize);
  rope.GetRectangle().SetAnchoredPosition({place, 0});
}

}  // namespace

engine::Rectangle& AddHangingBanner(engine::Node& parent, std::string name) {
  auto& cloth = look::AddPicture(parent, std::move(name), "title_banner");
  cloth.SetKeepsAspect(false);
  cloth.GetRectangle().SetSizeDelta({Width, 0});
  engine::Node& banner = cloth.GetNode();
  look::MakeColumn(banner, 0, Border);
  banner.Add<engine::SizeFitter>().Set(engine::Vertical, engine::SizeFitter::Fit::Preferred);
  for (const float rope : RopePlaces) addRope(banner, rope);
  return cloth.GetRectangle();
}

}  // namespace game
