#pragma once

#include "game/gameplay/controller/windows/IChoiceWindow.h"
#include "game/rules/model/Entity.h"

namespace game {

/// The window in which the player suggests to his partner which card he should play.
class IZerevodSuggestionViewController : public IChoiceWindow {
public:
  struct StandIn;

  engine::Event<void(Entity card)> OnCardClick;

  virtual Entity GetSelectedCard() const = 0;
};

struct IZerevodSuggestionViewController::StandIn : ChoiceWindowStandIn<IZerevodSuggestionViewController> {
  Entity GetSelectedCard() const override { return {}; }
};

}  // namespace game
