#pragma once

#include <algorithm>

#include "game/rules/cards/CardCreatorSystem.h"
#include "game/rules/cards/DiscardedCardsSystem.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/GameModel.h"
#include "tests/game/rules/goods/Stock.h"

namespace game {

/// The first card in the player's hand whose first personality is this one.
inline Entity CardInHand(GameModel& model, int32_t playerId, PersonalityType personality) {
  for (const Entity card : model.GetSystem<PlayerCardsSystem>().GetPlayersCardsInHand(playerId)) {
    if (model.GetSystem<PersonalitiesSystem>().GetFirstPersonality(card) == personality) return card;
  }
  return {};
}

/// Moves a card from the player's hand to his discard pile, as if he had played it.
inline Entity Discard(GameModel& model, int32_t playerId, PersonalityType personality) {
  const Entity card = CardInHand(model, playerId, personality);
  const Entity requester = model.World().Create<ResultEntityID>();
  model.GetSystem<DiscardedCardsSystem>().MarkCardAsDiscarded(requester, card, false);
  return card;
}

/// Lets the current player play a card, up to the choice of its personality.
inline ActionStatus PlayCard(GameModel& model, PersonalityType personality) {
  const int32_t player = model.GetCurrentPlayerId();
  const Entity card = CardInHand(model, player, personality);
  const ActionStatus status = model.MakeMove(SelectCardFromHandA{}, player);
  return status == ActionStatus::OK ? model.MakeMove(SelectCardFromListA{card}, player) : status;
}
/// Lets the current player play a card as its first personality.
inline ActionStatus PlayPersonality(GameModel& model, PersonalityType personality) {
  const ActionStatus status = PlayCard(model, personality);
  return status == ActionStatus::OK ? model.MakeMove(SelectPersonalityA{personality}, model.GetCurrentPlayerId())
                                    : status;
}

}  // namespace game
