#pragma once

#include "game/windows/controls/effects/SynhronizedScalePulser.h"
#include "game/windows/controls/scrolling/ContentEventer.h"

namespace game {

/// Arrows at both ends of a scrolled row. They pulse where there is more to see.
class ArrowViewController : public engine::Component {
public:
  engine::Ref<ContentEventer> Eventer;
  // They take their room only while the row is longer than its opening.
  engine::Ref<engine::Node> ArrowLeft;
  engine::Ref<engine::Node> ArrowRight;
  engine::Ref<SynhronizedScalePulser> ScalePulser;
  // What is seen of them, unless the row ends there.
  engine::Ref<engine::Node> ArrowLeftImage;
  engine::Ref<engine::Node> ArrowRightImage;

  bool IsAnyArrowVisable() const { return ArrowLeftImage->IsActive() || ArrowRightImage->IsActive(); }

protected:
  void OnEnabled() override;
};

}  // namespace game
