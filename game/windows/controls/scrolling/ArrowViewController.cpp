/*
 * Turns the events of the ContentEventer into the visibility of two arrows, on two levels: the
 * length of the row switches the places and the pulse, the scroll position switches the pictures.
 */
#include "game/windows/controls/scrolling/ArrowViewController.h"

namespace game {

void ArrowViewController::OnEnabled() {
  using Content = ContentEventer::ContentState;
  using Band = ContentEventer::ContentBandState;
  ListenWhileEnabled(Eventer->ContentSizeChanged, [this](Content, Content state) {
    const bool isBigger = state == Content::ContentIsBiggerThanViewport;
    ArrowLeft->SetActive(isBigger);
    ArrowRight->SetActive(isBigger);
    ScalePulser->SwitchOn(isBigger);
    ScalePulser->ResetPulse();
  });
  ListenWhileEnabled(Eventer->BandTouchChanged, [this](Band, Band state) {
    // A picture is inactive only at its own end, so between the ends both are active.
    ArrowLeftImage->SetActive(state != Band::TouchLeftBand);
    ArrowRightImage->SetActive(state != Band::TouchRightBand);
  });
}

}  // namespace game
