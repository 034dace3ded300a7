#pragma once

#include "engine/interface/ScrollView.h"

namespace game {

/// Tells whether a scrolled row is longer than its opening, and which of its ends is seen.
class ContentEventer : public engine::Component {
public:
  enum class ContentState : int32_t { NotDefined, ContentIsSmallerThanViewport, ContentIsBiggerThanViewport };
  enum class ContentBandState : int32_t { NotDefined, NotTouching, TouchLeftBand, TouchRightBand };

  engine::Ref<engine::ScrollView> ScrollRect;
  /// The room that arrows take from the opening while they are shown.
  float ArrowShift = 50;
  /// Part of the way that counts as the end.
  float Epsilon = 0.01f;

  engine::Event<void(ContentState oldState, ContentState newState)> ContentSizeChanged;
  engine::Event<void(ContentBandState oldTouching, ContentBandState newTouching)> BandTouchChanged;

protected:
  void OnUpdate() override;

private:
  ContentState calculateContent() const;
  ContentBandState calculateTouching() const;

  ContentState content = ContentState::NotDefined;
  ContentBandState touching = ContentBandState::NotDefined;
};

}  // namespace game
