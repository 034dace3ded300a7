/*
 * Scrolls content behind a viewport by wheel, drag, glide and scroll bars. Input handlers work out
 * a movement in the viewport's coordinates, correct it with overshoot where the edges demand it,
 * and pass it to moveBy. OnLateUpdate then measures the velocity of a drag or lets the content
 * glide, and compares the result with the last known rectangle. Only if that differs are the bars
 * updated and Changed sent, whatever moved or resized the content.
 */
#include "engine/interface/ScrollView.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/vector_relational.hpp>

#include "engine/interface/Canvas.h"
#include "engine/interface/Layout.h"
#include "engine/interface/ScrollBar.h"

namespace engine {

namespace {

/// The speed below which the content stops, in units per second.
constexpr float SlowestVelocity = 1;
/// The speed above which a press only stops the content and clicks nothing, in units per second.
constexpr float FastestReadable = 40;
/// The greatest difference that is too small to be visible, in units.
constexpr float Tolerance = 0.01f;

/// How far the content follows a drag beyond its end: the farther, the less.
float stretch(float way, float opening) {
  if (way == 0 || opening <= 0) return 0;
  // Approaches the opening's size but never reaches it: in an opening of 100, a way of 100 becomes
  // about 35.
  return std::copysign((1 - 1 / (std::abs(way) * 0.55f / opening + 1)) * opening, way);
}

/// One time step of a critically damped spring over `distance`. Returns the movement.
float pull(float distance, float& velocity, float duration, float seconds) {
  const float strength = 2 / std::max(duration, 0.0001f);
  const float fading = std::exp(-strength * seconds);
  const float change = (velocity - strength * distance) * seconds;
  velocity = (velocity - strength * change) * fading;
  // The bracket is what remains of the distance, with its sign reversed. A step of 0 seconds moves
  // nothing, and a very long one covers the whole distance without passing the target.
  return distance + (change - distance) * fading;
}

}  // namespace

Rectangle* ScrollView::Content() const {
  return content ? &Rectangle::Of(*content) : nullptr;
}

void ScrollView::SetContent(const Ref<Node>& node) {
  content = node;
  velocity = {0, 0};
}

Rectangle& ScrollView::Viewport() const {
  return viewport ? Rectangle::Of(*viewport) : GetRectangle();
}

glm::vec2 ScrollView::NormalizedPosition() const {
  const Rect opening = Viewport().LocalRect();
  const Rect whole = contentRect();
  const glm::vec2 before = opening.Min - whole.Min;
  const glm::vec2 hidden = whole.Size - opening.Size;
  glm::vec2 result;
  for (const Axis axis : {Horizontal, Vertical}) {
    // 0 shows the lower or left end, 1 the other. With 300 units of content in an opening of 100,
    // of which 50 are hidden before it, the position is 50 / 200 = 0.25. Content that fits has
    // nothing to divide by, so it gets 0 or 1.
    result[axis] = hidden[axis] > Tolerance ? before[axis] / hidden[axis] : before[axis] > Tolerance ? 1 : 0;
  }
  return result;
}

void ScrollView::SetNormalizedPosition(const glm::vec2& value) {
  SetNormalizedPosition(Horizontal, value.x);
  SetNormalizedPosition(Vertical, value.y);
}

void ScrollView::SetNormalizedPosition(Axis axis, float value) {
  if (!content) return;
  // Lays out the content first, so that children that were just added count.
  GetScene().Service<Layout>().UpdateNow();
  const Rect opening = Viewport().LocalRect();
  const Rect whole = contentRect();
  const float hidden = whole.Size[axis] - opening.Size[axis];
  glm::vec2 way(0);
  // The inverse of NormalizedPosition: the content's lower end has to lie `value * hidden` before
  // the opening.
  way[axis] = opening.Min[axis] - value * hidden - whole.Min[axis];
  if (std::abs(way[axis]) < Tolerance) return;
  velocity[axis] = 0;
  moveBy(way);
}

void ScrollView::SetBar(Axis axis, const Ref<ScrollBar>& bar, bool hides) {
  bars[axis] = {bar, hides, {}};
  // showBars sets the bar quietly, so updating the bar doesn't come back here as a scroll.
  if (bar) bars[axis].Moves = bar->Changed.Subscribe([this, axis](float value) { SetNormalizedPosition(axis, value); });
  showBars();
}

void ScrollView::OnScroll(Pointer& pointer) {
  glm::vec2 lines = pointer.Scroll;
  // A view that scrolls along only one axis uses both directions of the wheel for it.
  if (!scrolls[Horizontal] && lines.y == 0) lines.y = -lines.x;
  if (!scrolls[Vertical] && lines.x == 0) lines.x = -lines.y;
  const glm::vec2 way = -lines * Sensitivity * glm::vec2(scrolls[Horizontal], scrolls[Vertical]);
  // The correction stops the wheel exactly at the edge, also if the edges are elastic.
  moveBy(way + overshoot(way));
}

void ScrollView::OnDragPrepared(Pointer& pointer) {
  if (!pointer.IsPrimary()) return;
  // A tap on gliding content only stops it.
  if (glm::length(velocity) > FastestReadable) pointer.ClickTarget = nullptr;
  velocity = {0, 0};
}

void ScrollView::OnDragBegun(Pointer& pointer) {
  const auto point = pointAt(pointer);
  if (!pointer.IsPrimary() || !content || !point) return;
  isDragging = true;
  dragStart = *point;
  contentAtDragStart = contentRect().Min;
}

void ScrollView::OnDragged(Pointer& pointer) {
  const auto point = pointAt(pointer);
  if (!isDragging || !content || !point) return;
  // Measured from the start of the drag instead of the last event, so that elastic resistance and
  // rounding don't add up.
  glm::vec2 way = contentAtDragStart + *point - dragStart - contentRect().Min;
  way *= glm::vec2(scrolls[Horizontal], scrolls[Vertical]);
  const glm::vec2 back = overshoot(way);
  way += back;
  if (Edges == Movement::Elastic) {
    const glm::vec2 opening = Viewport().Size();
    // The content is at its edge now. Subtracting the weakened correction lets it go beyond:
    // dragged 100 too far in an opening of 100, it ends up about 35 beyond.
    way -= glm::vec2(stretch(back.x, opening.x), stretch(back.y, opening.y));
  }
  moveBy(way);
}

void ScrollView::OnDragEnded(Pointer&) {
  isDragging = false;
}

void ScrollView::OnEnabled() {
  // Makes the next OnLateUpdate see a difference, which brings the bars up to date.
  knownContent = {};
}

void ScrollView::OnDisabled() {
  isDragging = false;
  velocity = {0, 0};
}

void ScrollView::OnLateUpdate() {
  if (!content) return;
  const auto seconds = static_cast<float>(GetScene().GetClock().Delta());
  if (isDragging && HasInertia && seconds > 0) {
    // knownContent still holds the rectangle of the previous update here, so this has to come
    // before it is replaced below.
    const glm::vec2 current = (contentRect().Min - knownContent.Min) / seconds;
    // Smooths the velocity over several frames: at 0.02 seconds per frame, each contributes a
    // fifth. The cap keeps long frames from overshooting.
    velocity = glm::mix(velocity, current, std::min(seconds * 10, 1.f));
  } else if (!isDragging) {
    glide(seconds);
  }
  const Rect now = contentRect();
  const glm::vec2 opening = Viewport().Size();
  if (now == knownContent && opening == knownOpening) return;
  knownContent = now;
  knownOpening = opening;
  showBars();
  Changed(NormalizedPosition());
}

Rect ScrollView::contentRect() const {
  const Rectangle* rectangle = Content();
  if (!rectangle) return {};
  const Rect own = rectangle->LocalRect();
  const glm::vec2 first = rectangle->ConvertTo(Viewport(), own.Min);
  const glm::vec2 last = rectangle->ConvertTo(Viewport(), own.Max());
  const glm::vec2 size = glm::abs(last - first);
  // If the content is smaller than the visible area, it is treated as if it filled the area, extended according to its
  // pivot.
  const glm::vec2 left = glm::max(Viewport().Size() - size, glm::vec2(0));
  // For example, content 60 high with its pivot at the top, in an opening of 100, is extended
  // downwards by 40. It thus counts as in place when its top is at the opening's top.
  return {glm::min(first, last) - left * rectangle->Pivot(), size + left};
}

glm::vec2 ScrollView::overshoot(const glm::vec2& movedBy) const {
  glm::vec2 back(0);
  if (Edges == Movement::Free) return back;
  const Rect opening = Viewport().LocalRect();
  const Rect whole = contentRect();
  const glm::vec2 low = whole.Min + movedBy - opening.Min;
  const glm::vec2 high = whole.Max() + movedBy - opening.Max();
  for (const Axis axis : {Horizontal, Vertical}) {
    if (!scrolls[axis]) continue;
    // A gap at the low end is closed by moving back, one at the high end by moving on. Both can't
    // occur, because contentRect is at least as large as the opening.
    if (low[axis] > Tolerance) {
      back[axis] = -low[axis];
    } else if (high[axis] < -Tolerance) {
      back[axis] = -high[axis];
    }
  }
  return back;
}

void ScrollView::moveBy(const glm::vec2& way) {
  Rectangle* rectangle = Content();
  if (!rectangle || way == glm::vec2(0)) return;
  const glm::vec2 pivot = rectangle->ConvertTo(Viewport(), {0, 0});
  // Goes through world coordinates, because the content's parent may be scaled or placed
  // differently from the viewport.
  const glm::vec3 target = Viewport().PointToWorld({pivot + way, 0});
  const Transform* parent = rectangle->Parent();
  const glm::vec3 local = parent ? parent->PointFromWorld(target) : target;
  rectangle->SetLocalPosition({glm::vec2(local), rectangle->LocalPosition().z});
}

void ScrollView::glide(float seconds) {
  const glm::vec2 back = overshoot({0, 0});
  if (back == glm::vec2(0) && velocity == glm::vec2(0)) return;
  glm::vec2 way(0);
  for (const Axis axis : {Horizontal, Vertical}) {
    if (Edges == Movement::Elastic && back[axis] != 0) {
      way[axis] = pull(back[axis], velocity[axis], Elasticity, seconds);
      // The spring alone would approach the edge ever more slowly, so the rest is covered in one
      // step.
      if (std::abs(velocity[axis]) < SlowestVelocity) {
        velocity[axis] = 0;
        way[axis] = back[axis];
      }
    } else if (HasInertia) {
      // Deceleration is the fraction of the speed that is left after one second, independent of
      // the frame rate. At 0.25, a speed of 400 falls to 200 in half a second.
      velocity[axis] *= std::pow(Deceleration, seconds);
      if (std::abs(velocity[axis]) < SlowestVelocity) velocity[axis] = 0;
      way[axis] = velocity[axis] * seconds;
    } else {
      velocity[axis] = 0;
    }
  }
  // Shortens the last step so that clamped content stops at the edge.
  if (Edges == Movement::Clamped) way += overshoot(way);
  moveBy(way);
}

void ScrollView::showBars() {
  const glm::vec2 position = NormalizedPosition();
  for (const Axis axis : {Horizontal, Vertical}) {
    ScrollBar* bar = bars[axis].Shown.Get();
    if (!bar) continue;
    // Uses the sizes that OnLateUpdate stored, so they must be set before this is called. An
    // opening of 100 over content of 400 gives 0.25.
    const float part = knownContent.Size[axis] > 0 ? knownOpening[axis] / knownContent.Size[axis] : 1;
    bar->SetSize(part);
    bar->SetValueQuietly(position[axis]);
    // A tolerance, so that rounding doesn't make content of exactly the visible size scrollable.
    constexpr float Whole = 0.999f;
    if (bars[axis].Hides) bar->GetNode().SetActive(part < Whole);
  }
}

std::optional<glm::vec2> ScrollView::pointAt(const Pointer& pointer) const {
  const Canvas* canvas = GetNode().FindAbove<Canvas>();
  // Without a canvas there is no point, and the drag handlers then do nothing.
  return canvas ? canvas->FromScreen(Viewport(), pointer.Position) : std::nullopt;
}

}  // namespace engine
