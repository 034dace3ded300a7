#pragma once

#include "game/gameplay/cards/choice/CardChoice.h"
#include "game/gameplay/controller/windows/ISelectCardToReturnWindow.h"

namespace game {

/// The window in which the player chooses one of his played cards. A forum tile returns it to his hand.
class SelectCardToReturnWindow : public ISelectCardToReturnWindow {
public:
  engine::Ref<engine::Label> Title;
  engine::Ref<CardChoice> Choice;

  void Setup(const std::vector<Entity>& cards) override;
  Entity CurrentSelectedCard() const override { return Choice->Selected(); }
  UnconfirmedChoice GetChoice() const override { return {.Things = {Choice->Selected()}}; }
  void ChooseAgain(const UnconfirmedChoice& choice) override { Choice->Select(choice.Things.at(0)); }
  void ResetSelection() override { Choice->Deselect(); }

protected:
  void OnCreated() override;
};

void AddSelectCardToReturn(engine::Node& screen);

}  // namespace game
