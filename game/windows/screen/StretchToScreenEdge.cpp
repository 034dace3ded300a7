/*
 * Extends an element beyond its parent to the edges of the screen, on the sides that Aligment
 * names. Refresh, called on enabling and when the safe area reports a change, starts a routine
 * that waits for the end of the frame. updatePosition then computes the offsets and raises
 * OnStretched if the element moved.
 */
#include "game/windows/screen/StretchToScreenEdge.h"

#include "engine/graphics/Screen.h"
#include "engine/interface/Canvas.h"

namespace game {

void StretchToScreenEdge::OnCreated() {
  if (!SafeAreaHelper) SafeAreaHelper = GetNode().FindAbove<game::SafeAreaHelper>();
}

void StretchToScreenEdge::OnEnabled() {
  if (SafeAreaHelper) ListenWhileEnabled(SafeAreaHelper->OnSizeChanged, [this](engine::Rectangle&) { Refresh(); });
  Refresh();
}

void StretchToScreenEdge::Refresh() {
  // While a routine waits, further calls add nothing, because it reads the layout only when it
  // resumes.
  if (GetNode().IsActive() && !waiting.IsRunning()) StartRoutine(stretchSoon(), waiting);
}

engine::Routine StretchToScreenEdge::stretchSoon() {
  co_await engine::EndOfFrame();
  updatePosition();
}

void StretchToScreenEdge::updatePosition() {
  const engine::Node* parent = GetNode().Parent();
  const auto* around = parent ? engine::Rectangle::Find(*parent) : nullptr;
  if (!around) return;

  const auto* canvas = GetNode().FindAbove<engine::Canvas>();
  const float scale = canvas ? canvas->Scale() : 1;
  const auto corners = around->WorldCorners();
  // Measured from the parent's corners. With its left edge at pixel 90, a BorderWidth of 10 and
  // scale 2, min.x is (-90 - 10) / 2 = -50, which reaches 10 pixels beyond the screen.
  const glm::vec2 min = (-glm::vec2(corners[0]) - BorderWidth) / scale;
  const glm::vec2 max = (GetScene().Service<engine::Screen>().Size() - glm::vec2(corners[2]) + BorderWidth) / scale;

  const auto stretches = [this](StretchAligment side) {
    return Aligment == side || Aligment == StretchAligment::ALL_FOUR_SIDES;
  };
  engine::Rectangle& own = GetRectangle();
  const glm::vec2 offsetMin{stretches(StretchAligment::LEFT) ? min.x : own.OffsetMin().x,
                            stretches(StretchAligment::BOTTOM) ? min.y : own.OffsetMin().y};
  const glm::vec2 offsetMax{stretches(StretchAligment::RIGHT) ? max.x : own.OffsetMax().x,
                            stretches(StretchAligment::TOP) ? max.y : own.OffsetMax().y};
  // The smallest difference for which the element is moved. Otherwise rounding errors would cause a new layout in every
  // frame.
  constexpr float SmallestMove = 0.01f;
  if (glm::distance(offsetMin, own.OffsetMin()) + glm::distance(offsetMax, own.OffsetMax()) < SmallestMove) return;
  own.SetOffsetMin(offsetMin);
  own.SetOffsetMax(offsetMax);
  OnStretched(*this);
}

}  // namespace game
