#pragma once

#include "game/windows/controls/effects/SynhronizedScalePulser.h"
#include "game/windows/controls/scrolling/ContentEventer.h"

namespace game {

/// Shows an arrow at each end of a scrolled row where more follows. The arrows pulse.
class ArrowViewController : public engine::Component {
public:
  engine::Ref<ContentEventer> Eventer;
  // The places of the arrows. They are active only while the row is longer than its viewport.
  engine::Ref<engine::Node> ArrowLeft;
  engine::Ref<engine::Node> ArrowRight;
  engine::Ref<SynhronizedScalePulser> ScalePulser;
  // The pictures of the arrows. A picture is hidden while the row is scrolled to its end.
  engine::Ref<engine::Node> ArrowLeftImage;
  engine::Ref<engine::Node> ArrowRightImage;

  // Misspelt: IsAnyArrowVisible.
  bool IsAnyArrowVisable() const { return ArrowLeftImage->IsActive() || ArrowRightImage->IsActive(); }

protected:
  void OnEnabled() override;
};

}  // namespace game
