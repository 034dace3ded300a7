#include "engine/interface/CanvasPainter.h"

#include <algorithm>
#include <glm/common.hpp>

#include "engine/graphics/DrawList.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/PictureMask.h"
#include "engine/interface/RectangleMask.h"

namespace engine {

namespace {

/// The smallest upright rectangle around an area that `place` maps to the canvas.
Rect enclose(const Rect& area, const glm::mat4& place) {
  const glm::vec2 min = area.Min;
  const glm::vec2 max = area.Max();
  glm::vec2 low = place * glm::vec4(min, 0, 1);
  glm::vec2 high = low;
  for (const glm::vec2& corner : {glm::vec2(min.x, max.y), max, glm::vec2(max.x, min.y)}) {
    const glm::vec2 there = place * glm::vec4(corner, 0, 1);
    low = glm::min(low, there);
    high = glm::max(high, there);
  }
  return {low, high - low};
}

}  // namespace

CanvasPainter::CanvasPainter(const CanvasContent& content, DrawList& list)
    : content(content), list(list), fromWorld(glm::inverse(content.Canvas->GetTransform().ToWorld())) {}

void CanvasPainter::Paint() {
  const Canvas& canvas = *content.Canvas;
  const auto space = canvas.GetMode() == Canvas::Mode::World ? DrawList::Space::World : DrawList::Space::Screen;
  list.BeginLayer(space, canvas.SortOrder(), canvas.WorldToClip() * canvas.GetTransform().ToWorld());
  for (const ShownGraphic& shown : content.Graphics) {
    glm::vec4 tint = shown.What->Tint();
    tint.a *= shown.GroupAlpha;
    const PictureMask* mask = shown.What->GetRectangle().Roles.PictureMask;
    if (tint.a * shown.What->Alpha() <= 0 || (mask && !mask->ShowsPicture())) continue;
    leaveMasks(shown.Mask);
    enterMasks(shown.Mask);
    shown.What->Draw(list, placeOf(*shown.What), tint);
  }
  leaveMasks(-1);
}

glm::mat4 CanvasPainter::placeOf(const Element& element) const {
  return fromWorld * element.GetTransform().ToWorld();
}

/// Closes the masks that aren't around the given one.
void CanvasPainter::leaveMasks(int inner) {
  const auto holds = [&](int mask) {
    int place = inner;
    while (place >= 0 && place != mask) place = content.Masks[place].Outer;
    return place >= 0;
  };
  while (!open.empty() && !holds(open.back())) {
    if (content.Masks[open.back()].Area) {
      list.PopClip();
    } else {
      list.PopMask();
    }
    open.pop_back();
  }
}

void CanvasPainter::enterMasks(int inner) {
  if (inner < 0 || std::ranges::find(open, inner) != open.end()) return;
  const MaskScope& scope = content.Masks[inner];
  enterMasks(scope.Outer);
  open.push_back(inner);
  if (scope.Area) {
    list.PushClip(enclose(scope.Area->Area(), placeOf(*scope.Area)));
    return;
  }
  list.BeginMask();
  Graphic* graphic = scope.Picture->GetRectangle().Roles.Graphic;
  if (graphic) graphic->Draw(list, placeOf(*graphic), glm::vec4(1));
  list.EndMask();
}

}  // namespace engine
