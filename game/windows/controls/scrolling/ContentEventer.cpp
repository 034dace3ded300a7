#include "game/windows/controls/scrolling/ContentEventer.h"

namespace game {

namespace {

/// Calls `changed` with the old and the new state, and then stores the new one. Does nothing if the two are equal.
template <typename State, typename Changed>
void change(State& state, State newState, const Changed& changed) {
  if (state == newState) return;
  changed(state, newState);
  state = newState;
}

}  // namespace

void ContentEventer::OnUpdate() {
  change(content, calculateContent(), ContentSizeChanged);
  change(touching, calculateTouching(), BandTouchChanged);
}

ContentEventer::ContentState ContentEventer::calculateContent() const {
  const bool wasBigger = content == ContentState::ContentIsBiggerThanViewport;
  const float room = ScrollRect->Viewport().Width() + (wasBigger ? ArrowShift : 0);
  return ScrollRect->Content()->Width() > room ? ContentState::ContentIsBiggerThanViewport
                                               : ContentState::ContentIsSmallerThanViewport;
}

ContentEventer::ContentBandState ContentEventer::calculateTouching() const {
  const float position = ScrollRect->NormalizedPosition().x;
  if (position <= Epsilon) return ContentBandState::TouchLeftBand;
  if (position >= 1 - Epsilon) return ContentBandState::TouchRightBand;
  return ContentBandState::NotTouching;
}

}  // namespace game
