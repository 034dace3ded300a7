#pragma once

#include "engine/interface/RangeControl.h"

namespace engine {

/// A scroll bar. Size and place of its handle show the visible part of the content.
class ScrollBar : public RangeControl {
public:
  /// The scroll position, from 0 to 1. The value grows in the direction that is set by SetGrowsTo.
  float Value() const { return value; }
  void SetValue(float wanted) { set(wanted, true); }
  void SetValueQuietly(float wanted) { set(wanted, false); }
  Event<void(float value)> Changed;

  /// The visible part of the content, from 0 to 1.
  float Size() const { return size; }
  void SetSize(float part);

  void OnPointerUp(Pointer& pointer) override;

protected:
  void arrange() override;
  void slideTo(float part) override;
  void step(float sign) override { SetValue(value + sign * 0.1f); }
  void pressBeside(float part) override;
  void OnUpdate() override;

private:
  void set(float wanted, bool tell);
  float start() const { return value * (1 - size); }

  float value = 0;
  float size = 0.2f;
  /// Whether the user is pressing beside the handle. The handle then moves by its own length in every frame, until it
  /// lies at `pagingTo`.
  bool isPaging = false;
  float pagingTo = 0;
};

}  // namespace engine
