#pragma once

#include <vector>

#include "game/rules/model/Entity.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// The window of the cards that a Diplomat may copy.
class IDiplomatCardSelectionController : public ViewController {
public:
  engine::Event<bool(Entity card)> OnCardToCopySelected;
  engine::Event<bool(Entity card)> OnCardToCopyDoubleClick;
  engine::Event<void()> RequestRefreshBackAndConfirmButtosInteractability;

  void Refresh(bool /*animating*/) override {}
  virtual void FillCardSlots(const std::vector<Entity>& /*cards*/, bool /*selectFromBank*/) {}
  virtual Entity CurrentSelectedCardEntity() const { return {}; }
};

}  // namespace game
