#pragma once

#include "game/gameplay/cards/choice/CardChoice.h"
#include "game/gameplay/controller/windows/IZerevodSuggestionViewController.h"

namespace game {

/// The window of the partner's hand, in which the player chooses the card that he suggests to his partner.
class ZerevodSuggestionViewController : public IZerevodSuggestionViewController {
public:
  engine::Ref<TextWithIcon_Core> Title;
  engine::Ref<CardChoice> Choice;

  void Open(bool animating) override;
  void Refresh() override;
  Entity GetSelectedCard() const override { return Choice->Selected(); }
  UnconfirmedChoice GetChoice() const override { return {.Things = {Choice->Selected()}}; }
  void ChooseAgain(const UnconfirmedChoice& choice) override { Choice->Select(choice.Things.at(0)); }

protected:
  void OnCreated() override;
};

void AddZerevodSuggestion(engine::Node& screen);

}  // namespace game
