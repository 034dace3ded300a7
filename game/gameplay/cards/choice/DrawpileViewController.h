#pragma once

#include "game/gameplay/cards/choice/CardChoice.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// The window of the cards that are still to come into the bank, deck by deck.
class DrawpileViewController : public ViewController {
public:
  engine::Ref<CardChoice> Choice;

  void Open(bool animating) override;
  void Refresh() override;
};

void AddDrawpile(engine::Node& screen);

}  // namespace game
