#include "engine/interface/PictureView.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/trigonometric.hpp>

#include "engine/graphics/DrawList.h"
#include "engine/graphics/Pictures.h"

namespace engine {

namespace {

/// The angle at which circular fills begin, in degrees from the right.
constexpr float Top = 90;

/// Returns the vertex at one point of a picture that fills `area`. `part` is the point, from 0 to 1 and from the
/// lower-left corner.
DrawList::Corner cornerAt(const Picture& picture, const glm::mat4& place, const Rect& area, const glm::vec2& part,
                          const glm::vec4& color) {
  const glm::vec2 fromTop(part.x, 1 - part.y);
  return {place * glm::vec4(area.Min + area.Size * part, 0, 1), picture.Place.Min + picture.Place.Size * fromTop,
          color};
}

/// Where a ray from the middle of the unit square leaves it.
glm::vec2 edgeAt(float degrees) {
  const float angle = glm::radians(degrees);
  const glm::vec2 direction(std::cos(angle), std::sin(angle));
  return 0.5f + direction * 0.5f / std::max(std::abs(direction.x), std::abs(direction.y));
}

}  // namespace

void PictureView::SetPicture(const Picture* value) {
  if (picture == value) return;
  picture = value;
  markChanged();
  MarkForLayout();
}

void PictureView::SetPicture(std::string_view name) {
  SetPicture(&GetScene().Service<Pictures>().Find(name));
}

void PictureView::SetNativeSize() {
  if (!picture) return;
  GetRectangle().SetWidth(picture->Size.x);
  GetRectangle().SetHeight(picture->Size.y);
}

void PictureView::SetFillAmount(float value) {
  endMotion("fill");
  change(fillAmount, std::clamp(value, 0.f, 1.f));
}

void PictureView::OnCopied(const Component& original) {
  const auto& other = static_cast<const PictureView&>(original);
  Graphic::OnCopied(original);
  SetPicture(other.picture);
  SetFillAmount(other.fillAmount);
}

/// Returns the space that the picture needs: for a sliced or tiled one, only that of its borders.
Need PictureView::Measure(Axis axis) {
  if (!picture) return {0, 0, -1};
  const bool adapts = fit == Fit::Tiled || (fit == Fit::Sliced && picture->HasBorder());
  return {0, adapts ? picture->Border[axis] + picture->Border[axis + 2] : picture->Size[axis], -1};
}

void PictureView::Draw(DrawList& list, const glm::mat4& place, const glm::vec4& tint) {
  const glm::vec4 color = Color() * tint;
  if (fill != Fill::Whole && fillAmount < 1) {
    if (fillAmount == 0) return;
    const bool turns = fill == Fill::Clockwise || fill == Fill::CounterClockwise;
    if (turns) return drawTurn(list, place, color);
    return drawStrip(list, place, color);
  }
  if (fit == Fit::Tiled && picture) return drawTiled(list, place, color);
  if (fit == Fit::Sliced && picture && picture->HasBorder()) {
    return list.AddSliced(*picture, place, area(), color, borderScale, fillsCenter);
  }
  list.AddPicture(shown(), place, area(), color);
}

const Picture& PictureView::shown() const {
  return picture ? *picture : GetScene().Service<Pictures>().White();
}

Rect PictureView::area() const {
  const Rect whole = GetRectangle().LocalRect();
  if (!keepsAspect || !picture || picture->Size.x <= 0 || picture->Size.y <= 0) return whole;
  const glm::vec2 ratio = whole.Size / picture->Size;
  const glm::vec2 size = picture->Size * std::min(ratio.x, ratio.y);
  return {whole.Min + (whole.Size - size) * 0.5f, size};
}

void PictureView::drawTiled(DrawList& list, const glm::mat4& place, const glm::vec4& color) const {
  const Rect whole = area();
  const glm::vec2 step = glm::max(picture->Size, glm::vec2(1));
  for (float y = 0; y < whole.Size.y; y += step.y) {
    for (float x = 0; x < whole.Size.x; x += step.x) {
      const glm::vec2 size = glm::min(step, whole.Size - glm::vec2(x, y));
      drawPart(list, place, {whole.Min + glm::vec2(x, y), step}, {glm::vec2(0), size / step}, color);
    }
  }
}

void PictureView::drawStrip(DrawList& list, const glm::mat4& place, const glm::vec4& color) const {
  Rect part{{0, 0}, {1, 1}};
  const Axis axis = fill == Fill::FromLeft || fill == Fill::FromRight ? Horizontal : Vertical;
  part.Size[axis] = fillAmount;
  if (fill == Fill::FromRight || fill == Fill::FromTop) part.Min[axis] = 1 - fillAmount;
  drawPart(list, place, area(), part, color);
}

void PictureView::drawPart(DrawList& list, const glm::mat4& place, const Rect& whole, const Rect& part,
                           const glm::vec4& color) const {
  const glm::vec2 points[] = {part.Min, {part.Max().x, part.Min.y}, part.Max(), {part.Min.x, part.Max().y}};
  drawFan(list, place, whole, points, color);
}

/// Draws a sector around the middle of the picture, for the circular fills.
void PictureView::drawTurn(DrawList& list, const glm::mat4& place, const glm::vec4& color) const {
  const float sign = fill == Fill::Clockwise ? -1 : 1;
  const float length = fillAmount * 360;
  std::array<glm::vec2, 7> points;
  size_t count = 0;
  points[count++] = glm::vec2(0.5f);
  points[count++] = edgeAt(Top);
  // The corners that the sweep passes, in their order.
  for (float passed = 45; passed < length; passed += 90) points[count++] = edgeAt(Top + passed * sign);
  points[count++] = edgeAt(Top + length * sign);
  drawFan(list, place, area(), std::span(points).first(count), color);
}

void PictureView::drawFan(DrawList& list, const glm::mat4& place, const Rect& whole, std::span<const glm::vec2> points,
                          const glm::vec4& color) const {
  std::array<DrawList::Corner, 7> corners;
  std::array<uint16_t, 15> triangles;
  const Picture& source = shown();
  size_t count = 0;
  for (uint16_t index = 0; index < points.size(); ++index) {
    corners[index] = cornerAt(source, place, whole, points[index], color);
    if (index < 2) continue;
    triangles[count++] = 0;
    triangles[count++] = index - 1;
    triangles[count++] = index;
  }
  list.AddMesh(source.Surface, std::span(corners).first(points.size()), std::span(triangles).first(count));
}

}  // namespace engine
