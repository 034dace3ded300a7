/*
 * Keeps a value within a range; changes pass through set, which moves fill and handle before
 * listeners hear of them.
 */
#include "engine/interface/Slider.h"

#include <algorithm>
#include <cmath>

namespace engine {

void Slider::SetRange(float newMin, float newMax) {
  min = newMin;
  max = newMax;
  SetValue(value);
  // SetValue returns early if the value still fits, yet 5 moves from half to a quarter when 0 to
  // 10 becomes 0 to 20.
  arrange();
}

void Slider::SetWholeNumbers(bool whole) {
  wholeNumbers = whole;
  SetValue(value);
}

void Slider::SetFill(const Ref<Node>& node) {
  fill = node;
  arrange();
}

void Slider::arrange() {
  span(fill.Get(), 0, Part());
  span(Handle(), Part(), Part());
}

void Slider::step(float sign) {
  SetValue(value + sign * (wholeNumbers ? 1 : (max - min) / 10));
}

void Slider::set(float wanted, bool tell) {
  if (wholeNumbers) wanted = std::round(wanted);
  wanted = std::clamp(wanted, min, std::max(min, max));
  if (value == wanted) return;
  value = wanted;
  arrange();
  if (tell) Changed(value);
}

}  // namespace engine
