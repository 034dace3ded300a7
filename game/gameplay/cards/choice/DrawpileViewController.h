#pragma once

#include "game/gameplay/cards/choice/CardChoice.h"
#include "game/windows/manager/ViewController.h"

namespace game {

/// The window of the draw pile: the cards that will still come into the bank, grouped by decks.
class DrawpileViewController : public ViewController {
public:
  engine::Ref<CardChoice> Choice;

  void Open(bool animating) override;
  void Refresh() override;
};

void AddDrawpile(engine::Node& screen);

}  // namespace game
