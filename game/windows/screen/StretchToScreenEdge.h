#pragma once

#include "game/windows/screen/SafeAreaHelper.h"

namespace game {

/// Stretches an element of the safe area to the edge of the screen.
class StretchToScreenEdge : public engine::Element {
public:
  enum class StretchAligment : int32_t { LEFT, RIGHT, TOP, BOTTOM, ALL_FOUR_SIDES };  // Misspelt: StretchAlignment.

  /// The component that knows the safe area. If it isn't set, the nearest SafeAreaHelper on a node above is used.
  engine::Ref<game::SafeAreaHelper> SafeAreaHelper;
  StretchAligment Aligment = StretchAligment::ALL_FOUR_SIDES;
  /// How many pixels the element reaches beyond the edge.
  float BorderWidth = 0;

  /// Stretches the element again at the end of the frame, when the layout is up to date.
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
