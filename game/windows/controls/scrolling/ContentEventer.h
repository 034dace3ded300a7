#pragma once

#include "engine/interface/ScrollView.h"

namespace game {

/// Raises events when a scrolled row becomes longer or shorter than its viewport, and when it reaches or leaves one of
/// its ends.
class ContentEventer : public engine::Component {
public:
  enum class ContentState : int32_t { NotDefined, ContentIsSmallerThanViewport, ContentIsBiggerThanViewport };
  enum class ContentBandState : int32_t { NotDefined, NotTouching, TouchLeftBand, TouchRightBand };

  engine::Ref<engine::ScrollView> ScrollRect;
  /// The width that the arrows take from the viewport while they are shown, in units of the canvas.
  float ArrowShift = 50;
  /// The distance within which an end counts as reached, as a part of the whole scrolling distance.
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
