#include "game/ai/state/RoundsToEnd.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <set>

#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game::ai {
namespace {

/// In games that last longer than LongGame rounds, one round less is expected for each CoinsPerRound coins that the
/// richest player has beyond Affluence, goods included. Otherwise, rich players would save their coins for ever: only
/// when the end is near do they rate a position by its points, and spend the coins.
constexpr int32_t LongGame = 40;
constexpr float Affluence = 100;
constexpr float CoinsPerRound = 10;

class PlayerMeans {
public:
  PlayerMeans(const ReadableGame& gameModel, const PlayerData& player) {
    const auto& storehouses = gameModel.GetSystem<StorehouseSystem>();
    const Entity entity = gameModel.GetSystem<PlayersSystem>().GetPlayerEntityWithID(player.PlayerId);
    int64_t wealth = gameModel.GetComponentData<Coins>(entity).Value;
    for (const auto& good : storehouses.GetGoodsAsList(storehouses.GetStorehouseEntityWithPlayerID(player.PlayerId))) {
      wealth += int64_t{EnumsLogic::GetValue(good.GoodType, true)} * good.Quantity;
    }
    Wealth = static_cast<float>(wealth);
    UnbuiltHouses = gameModel.GetComponentData<game::UnbuiltHouses>(entity).Value;
    for (const Entity card : gameModel.GetSystem<PlayerCardsSystem>().GetPlayersCardsInHand(player.PlayerId)) {
      const auto personalities = gameModel.GetSystem<PersonalitiesSystem>().GetPersonalities(card);
      hand.insert(personalities.begin(), personalities.end());
    }
  }
  bool Holds(PersonalityType personality) const { return hand.contains(personality); }

  float Wealth;
  int32_t UnbuiltHouses;

private:
  std::set<PersonalityType> hand;
};

}  // namespace

int32_t EstimateRoundsToEnd(const ReadableGame& gameModel) {
  if (gameModel.GetSystem<GameDataSystem>().IsLastTurn()) return 1;
  const auto& bank = gameModel.GetSystem<CardBankSystem>();
  // The game ends with the last house of a player or the last card of the bank. A house usually takes a player three
  // rounds, and a card takes all players together two and a half; coins and the right cards make them faster.
  float roundsSaved = 0;
  float untilHouses = std::numeric_limits<float>::max();
  float untilCards =
      2.5f * static_cast<float>(bank.GetAllCardsFromBank(true).size() + bank.GetAllCardsFromPile(true).size());
  for (const PlayerData& player : gameModel.GetSystem<PlayersSystem>().GetPlayersData()) {
    const PlayerMeans means(gameModel, player);
    roundsSaved = std::max(roundsSaved, (means.Wealth - Affluence) / CoinsPerRound);
    const bool hasDiplomat = means.Holds(PersonalityType::Diplomat);
    const float builder = means.Holds(PersonalityType::Architect) ? 0.8f : hasDiplomat ? 0.4f : 0;
    untilHouses = std::min(untilHouses, 3.0f * static_cast<float>(means.UnbuiltHouses) -
                                            std::min(0.5f * means.Wealth / 10, 2.0f) - builder);
    const bool buysCards = means.Holds(PersonalityType::Consul) || means.Holds(PersonalityType::Senator);
    untilCards -= std::min(0.5f * means.Wealth / 11, 1.2f) + (buysCards ? 0.5f : hasDiplomat ? 0.2f : 0);
  }
  if (gameModel.GetSystem<TimelineSystem>().GetRoundNumber() <= LongGame) roundsSaved = 0;
  return std::max(static_cast<int32_t>(std::ceil(std::min(untilHouses, untilCards) - roundsSaved)), 2);
}

}  // namespace game::ai
