#pragma once

#include "engine/interface/RangeControl.h"

namespace engine {

class Slider : public RangeControl {
public:
  float Value() const { return value; }
  void SetValue(float wanted) { set(wanted, true); }
  /// Sets the value without raising Changed.
  void SetValueQuietly(float wanted) { set(wanted, false); }
  Event<void(float value)> Changed;

  float Min() const { return min; }
  float Max() const { return max; }
  void SetRange(float newMin, float newMax);
  bool HasWholeNumbers() const { return wholeNumbers; }
  void SetWholeNumbers(bool whole);
  /// The value as a part of the range, from 0 to 1.
  float Part() const { return max > min ? (value - min) / (max - min) : 0; }
  void SetPart(float part) { SetValue(min + (max - min) * part); }

  /// Sets the node that is stretched from the beginning of the slider to the value.
  void SetFill(const Ref<Node>& node);

protected:
  void arrange() override;
  void slideTo(float part) override { SetPart(part); }
  void step(float sign) override;

private:
  void set(float wanted, bool tell);

  float value = 0;
  float min = 0;
  float max = 1;
  bool wholeNumbers = false;
  Ref<Node> fill;
};

}  // namespace engine
