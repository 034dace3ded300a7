#include "game/gameplay/states/cards/PlayedCardState.h"

#include "game/gameplay/controller/panels/IPlayersCardsPanel.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/cards/PlayOwnLastPlayedCardSystem.h"
#include "game/rules/model/Expected.h"
#include "game/services/texts/FillText.h"

namespace game {

std::string PlayedCardState::WhatTooltipTextShouldConfirmButtonShow() {
  return isExpected<SelectActionE, SelectPersonalityE>() ? Translate("LKey_Fishmarket_Choose") : confirmTooltipText;
}

void PlayedCardState::listenToHand() {
  auto& hand = viewControllersManager().PlayersCardsPanel();
  const auto refreshed = [this](ActionStatus status) {
    refreshConfirmButtonIconType();
    return status;
  };
  listen(hand.OnPersonalityChoosen,
         [this, refreshed](PersonalityType personality) { return refreshed(choosePersonality(personality)); });
  listen(hand.OnActionChoosen, [this, refreshed](int32_t index) {
    // A negative index means that the player has only chosen a personality, and no action.
    return index < 0 ? ActionStatus::UnkownError
                     : refreshed(makeMove(SelectActionA{index}, gameModel().GetCurrentPlayerId()));
  });
  listen(hand.RequestUndo, [this] { return parent().UndoMove(-1); });
  listen(hand.RequestNewState, [this] {
    decideNextState();
    return true;
  });
}

ActionStatus PlayedCardState::choosePersonality(PersonalityType personality, const AnswerMarks& marks) {
  const auto status = makeMove(SelectPersonalityA{personality}, gameModel().GetCurrentPlayerId(), marks);
  if (personality == PersonalityType::Magister && isExpected<PlayOwnLastPlayedCardE>()) repeatLastCard();
  return status;
}

bool PlayedCardState::repeatLastCard() {
  const int32_t player = gameModel().GetCurrentPlayerId();
  const auto personalities = gameModel().GetSystem<PersonalitiesSystem>().GetPersonalities(
      gameModel().GetSystem<PlayOwnLastPlayedCardSystem>().GetLastPlayedCardOfPlayer(player));
  if (personalities == std::vector{PersonalityType::Magister}) return false;
  if (makeMove(PlayOwnLastPlayedCardA(), player, {.Automatic = true}) != ActionStatus::OK) return false;
  chooseOnlyPersonality();
  return true;
}

void PlayedCardState::chooseOnlyPersonality() {
  const auto choices =
      gameModel().GetBetterList<SelectPersonalityE>(gameModel().GetExpected(gameModel().GetCurrentPlayerId()));
  if (choices.size() == 1) choosePersonality(choices.front().PersonalityType, {.Automatic = true});
}

void PlayedCardState::chooseWhatFor() {
  chooseOnlyPersonality();
  refreshMainButtons();
  viewControllersManager().PlayersCardsPanel().SetStateAfterCardPlayed(true);
}

}  // namespace game
