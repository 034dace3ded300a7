#pragma once

#include "game/shell/promotions/PromotionalListElement.h"

namespace game {

/// The same among others of which one is selected.
class PromotionalListElementTolvarine : public PromotionalListElement {
public:
  engine::Ref<engine::Graphic> Glow;

  void SetSelected(bool value);
};

}  // namespace game
