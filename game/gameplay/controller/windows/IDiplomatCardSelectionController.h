#pragma once

#include <vector>

#include "game/gameplay/controller/windows/IChoiceWindow.h"
#include "game/rules/model/Entity.h"

namespace game {

/// The window in which the player chooses the card that a Diplomat copies.
class IDiplomatCardSelectionController : public IChoiceWindow {
public:
  struct StandIn;

  engine::Event<bool(Entity card)> OnCardToCopySelected;
  engine::Event<bool(Entity card)> OnCardToCopyDoubleClick;
  engine::Event<void()> RequestRefreshBackAndConfirmButtosInteractability;

  virtual void FillCardSlots(const std::vector<Entity>& cards, bool selectFromBank) = 0;
  virtual Entity CurrentSelectedCardEntity() const = 0;
};

struct IDiplomatCardSelectionController::StandIn : ChoiceWindowStandIn<IDiplomatCardSelectionController> {
  void FillCardSlots(const std::vector<Entity>&, bool) override {}
  Entity CurrentSelectedCardEntity() const override { return {}; }
};

}  // namespace game
