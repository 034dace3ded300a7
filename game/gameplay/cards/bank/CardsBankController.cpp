#include "game/gameplay/cards/bank/CardsBankController.h"

#include <algorithm>

#include "engine/interface/LineGroup.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/rules/model/ReadableGame.h"
#include "game/windows/controls/buttons/PlaySoundOnClick.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr float CardWidth = 36;
constexpr float Gap = 3;
// The size of the area in which the number is centred.
constexpr float CountWidth = 36;
constexpr float CountHeight = 30;

}  // namespace

void CardsBankController::Refresh() {
  const auto& model = GameOf(*this);
  const auto& bank = model.GetSystem<CardBankSystem>();
  const auto visible = bank.GetAllCardFromBankSorted(false);
  const auto all = bank.GetAllCardFromBankSorted(true);
  for (size_t i = 0; i < Cards.size(); ++i) {
    const auto index = static_cast<int32_t>(i);
    const auto found = std::ranges::find(visible, index, &CardInBankData::Index);
    const bool isSecret = found == visible.end() && std::ranges::count(all, index, &CardInBankData::Index) > 0;
    if (found == visible.end()) {
      Cards[i]->Setup(isSecret);
    } else {
      Cards[i]->Setup(found->CardEntity);
    }
  }
  CardsLeft->SetPlainText(std::to_string(visible.size() + bank.GetAllCardsFromPile(true).size()));
}

CardsBankController& AddCardsBank(engine::Node& parent) {
  engine::Node& row = look::AddRow(parent, "CardBank", Gap);
  row.Add<engine::Graphic>();
  auto& bank = row.Add<CardsBankController>();
  auto& button = row.Add<CustomInteractabilityButton_core>();
  button.SetTransition(engine::Control::Transition::None);
  row.Add<PlaySoundOnClick>();
  look::MakeSelectable(button);
  bank.Button = button;
  for (auto& card : bank.Cards) card = AddCardInCardsBank(row, CardWidth);
  engine::Node& place = look::AddBox(row, "CardsLeft").GetNode();
  look::SetSize(place, CountWidth, CountHeight);
  bank.CardsLeft = look::AddNumberBadge(place);
  return bank;
}

}  // namespace game
