/*
 * Numbers the cards that have a scoring type, a custom id and personalities by their position in
 * cardsInPlay, and maps the index of each card's entity to that number for getId.
 */
#include "game/ai/state/AICardsHelper.h"

#include "game/rules/model/State.h"

namespace game::ai {

AICardsHelper::AICardsHelper(const ReadableGame& gameModel) {
  for (const Entity entity : gameModel.World().Entities(engine::With<CardScoring, CustomID, Personality>())) {
    const auto id = static_cast<int32_t>(cardsInPlay.size());
    AICard& card = cardsInPlay.emplace_back(gameModel.GetComponentData<CustomID>(entity).Value, id);
    for (const Personality& personality : gameModel.World().GetBuffer<Personality>(entity)) {
      card.personalities.push_back(personality.PersonalityType);
    }
    card.scoringType = gameModel.GetComponentData<CardScoring>(entity).ScoringType;
    idOfEntity.emplace(entity.Index, id);
  }
}

}  // namespace game::ai
