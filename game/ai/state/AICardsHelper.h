#pragma once

#include <algorithm>
#include <boost/container/static_vector.hpp>
#include <unordered_map>
#include <vector>

#include "game/rules/model/CardTypes.h"
#include "game/rules/model/ReadableGame.h"

namespace game {
enum class ScoringType : int32_t;
}  // namespace game

namespace game::ai {

struct AICard {
  bool Has(PersonalityType personality) const {
    return std::ranges::find(personalities, personality) != personalities.end();
  }

  /// The custom id of the card, which is the same in every copy of the game.
  int32_t externalId;
  /// Index in AICardsHelper.
  int32_t id;
  boost::container::static_vector<PersonalityType, 4> personalities;
  ScoringType scoringType;
};

/// All cards of the game. Other parts of the AI refer to a card by its index here.
class AICardsHelper {
public:
  explicit AICardsHelper(const ReadableGame& gameModel);

  /// Throws for an entity that is no card.
  int32_t getId(Entity card) const { return idOfEntity.at(card.Index); }
  const AICard& operator[](int32_t id) const { return cardsInPlay[id]; }

  std::vector<AICard> cardsInPlay;

private:
  std::unordered_map<int32_t, int32_t> idOfEntity;
};

}  // namespace game::ai
