#pragma once

#include "game/rules/model/Entity.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// The window in which the player suggests to his partner which card he should play.
class IZerevodSuggestionViewController : public ViewController {
public:
  struct StandIn;

  engine::Event<void(Entity card)> OnCardClick;

  virtual Entity GetSelectedCard() const = 0;
};

struct IZerevodSuggestionViewController::StandIn : IZerevodSuggestionViewController {
  Entity GetSelectedCard() const override { return {}; }
};

}  // namespace game
