#pragma once

#include "game/shell/promotions/PromotionalListElement.h"

namespace game {

/// A game in a list of which one element is selected. The selected one glows.
class PromotionalListElementTolvarine : public PromotionalListElement {
public:
  engine::Ref<engine::Graphic> Glow;

  void SetSelected(bool value);
};

}  // namespace game
