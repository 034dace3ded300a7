#pragma once

#include "game/rules/model/Entity.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// The window of the partner's cards, one of which is suggested to him.
class IZerevodSuggestionViewController : public ViewController {
public:
  engine::Event<void(Entity card)> OnCardClick;

  void Refresh(bool /*animating*/) override {}
  virtual Entity GetSelectedCard() const { return {}; }
};

}  // namespace game
