#pragma once

#include "game/windows/screen/SafeAreaHelper.h"

namespace game {

/// Lets an element within the safe area reach out to the edge of the screen.
class StretchToScreenEdge : public engine::Element {
public:
  enum class StretchAligment : int32_t { LEFT, RIGHT, TOP, BOTTOM, ALL_FOUR_SIDES };

  /// The nearest one above if it is not set.
  engine::Ref<game::SafeAreaHelper> SafeAreaHelper;
  StretchAligment Aligment = StretchAligment::ALL_FOUR_SIDES;
  /// Pixels by which it reaches over the edge.
  float BorderWidth = 0;

  /// At the end of the frame, when everything has its place.
  void Refresh();
  engine::Event<void(StretchToScreenEdge&)> OnStretched;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnRectangleChanged() override { Refresh(); }

private:
  engine::Routine stretchSoon();
  void updatePosition();

  engine::RoutineHandle waiting;
};

}  // namespace game
