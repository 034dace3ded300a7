#include "engine/motion/Curve.h"

#include <algorithm>

namespace engine {

Curve Curve::Smooth(std::initializer_list<Point> points) {
  Curve curve(points);
  curve.isSmooth = true;
  return curve;
}

float Curve::operator()(float at) const {
  const auto next = std::ranges::upper_bound(points, at, {}, &Point::At);
  if (points.empty()) return 0;
  if (next == points.begin()) return next->Value;
  const Point& from = *std::prev(next);
  if (next == points.end()) return from.Value;
  const float length = next->At - from.At;
  const float part = (at - from.At) / length;
  const float way = next->Value - from.Value;
  if (!isSmooth) return from.Value + way * part;
  const size_t index = next - points.begin();
  const float left = slopeAt(index - 1) * length;
  const float right = slopeAt(index) * length;
  return from.Value + part * (left + part * (3 * way - 2 * left - right + part * (left + right - 2 * way)));
}

/// Level where the way turns round, so that nothing overshoots; otherwise the harmonic mean of both sides. The ends go
/// on as they bend.
float Curve::slopeAt(size_t point) const {
  const auto slope = [&](size_t from) {
    return (points[from + 1].Value - points[from].Value) / (points[from + 1].At - points[from].At);
  };
  const size_t last = points.size() - 1;
  if (last == 1) return slope(0);
  if (point == 0) return 1.5f * slope(0) - 0.5f * slopeAt(1);
  if (point == last) return 1.5f * slope(last - 1) - 0.5f * slopeAt(last - 1);
  const float before = slope(point - 1);
  const float after = slope(point);
  return before * after <= 0 ? 0 : 2 * before * after / (before + after);
}

}  // namespace engine
