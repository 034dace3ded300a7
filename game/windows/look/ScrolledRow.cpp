#include <glm/gtc/quaternion.hpp>

#include "engine/interface/LineGroup.h"
#include "engine/interface/RectangleMask.h"
#include "engine/interface/SizeFitter.h"
#include "game/windows/controls/scrolling/ArrowViewController.h"
#include "game/windows/controls/scrolling/ScrollOnClick.h"
#include "game/windows/controls/scrolling/ScrollRectEnsureVisible.h"
#include "game/windows/input/SelectableScroll.h"
#include "game/windows/look/Controls.h"
#include "game/windows/look/FadingEdges.h"

namespace game::look {

namespace {

constexpr float ArrowWidth = 44;
constexpr float ArrowSize = 44;
/// How far the glow of elements is seen beyond the edges of the row, in units of the canvas.
constexpr float GlowReach = 16;

/// Adds a place with an arrow in it. At 180 degrees the arrow points left.
engine::Node& addArrow(engine::Node& view, std::string name, float degrees) {
  engine::Node& place = AddLayer(view, std::move(name));
  place.Add<engine::Graphic>();
  SetSize(place, ArrowWidth, -1);
  Stretch(place, engine::Vertical);
  auto& image = AddPicture(place, "Image", "arrow");
  image.SetTakesHits(false);
  image.GetRectangle().SetSizeDelta(glm::vec2(ArrowSize));
  image.GetRectangle().SetLocalRotation(glm::angleAxis(glm::radians(degrees), glm::vec3(0, 0, 1)));
  place.SetActive(false);
  return place;
}

engine::Node& addContent(engine::Node& viewport, float spacing) {
  engine::Node& row = AddRow(viewport, "Content", spacing);
  auto& rectangle = engine::Rectangle::Of(row);
  rectangle.SetAnchors({0, 0}, {0, 1});
  rectangle.SetPivot({0, 0.5f});
  rectangle.SetSizeDelta({0, 0});
  rectangle.SetAnchoredPosition({0, 0});
  row.Add<engine::SizeFitter>().Set(engine::Horizontal, engine::SizeFitter::Fit::Preferred);
  return row;
}

}  // namespace

engine::Node& AddScrolledRow(engine::Node& parent, std::string name, float spacing) {
  engine::Node& view = AddRow(parent, std::move(name));
  engine::Node& left = addArrow(view, "Left", 180);
  engine::Node& viewport = AddLayer(view, "Opening");
  Stretch(viewport, engine::Horizontal);
  Stretch(viewport, engine::Vertical);
  engine::Node& right = addArrow(view, "Right", 0);

  viewport.Add<engine::Graphic>();
  viewport.Add<engine::RectangleMask>().SetPadding(glm::vec4(-GlowReach));
  engine::Node& content = addContent(viewport, spacing);
  auto& scrolling = viewport.Add<engine::ScrollView>();
  scrolling.SetContent(content);
  scrolling.SetScrollsAlong(engine::Vertical, false);
  scrolling.Edges = engine::ScrollView::Movement::Clamped;
  scrolling.Sensitivity = 60;
  viewport.Add<ScrollRectEnsureVisible>();
  content.Add<SelectableScroll>();
  AddFadingEdges(viewport, scrolling, engine::Horizontal, GlowReach);
  ScrollOnClick(left, scrolling, engine::Horizontal, -1);
  ScrollOnClick(right, scrolling, engine::Horizontal, 1);

  auto& eventer = view.Add<ContentEventer>();
  eventer.ScrollRect = scrolling;
  eventer.ArrowShift = 2 * ArrowWidth;
  auto& pulser = view.Add<SynhronizedScalePulser>();
  pulser.ObjectsToPulse = {left, right};
  auto& arrows = view.Add<ArrowViewController>();
  arrows.Eventer = eventer;
  arrows.ScalePulser = pulser;
  arrows.ArrowLeft = left;
  arrows.ArrowRight = right;
  arrows.ArrowLeftImage = left.FindChild("Image");
  arrows.ArrowRightImage = right.FindChild("Image");
  return content;
}

}  // namespace game::look
