#pragma once

#include "game/gameplay/cards/choice/CardChoice.h"
#include "game/gameplay/controller/windows/IDiplomatCardSelectionController.h"

namespace game {

/// The window of the cards that a Diplomat may copy: the last played card of each other player or, with a forum tile,
/// the cards in the bank.
class DiplomatCardSelectionController : public IDiplomatCardSelectionController {
public:
  engine::Ref<TextWithIcon_Core> Title;
  engine::Ref<CardChoice> Choice;

  void Open(bool animating) override;
  void RequestMinimising() override;

  void FillCardSlots(const std::vector<Entity>& cards, bool selectFromBank) override;
  Entity CurrentSelectedCardEntity() const override { return Choice->Selected(); }
  UnconfirmedChoice GetChoice() const override { return {.Things = {Choice->Selected()}}; }
  void ChooseAgain(const UnconfirmedChoice& choice) override { Choice->Select(choice.Things.at(0)); }

protected:
  void OnCreated() override;
};

void AddDiplomatCardSelection(engine::Node& screen);

}  // namespace game
