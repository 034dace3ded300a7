#include "game/ai/state/AIPlayerState.h"

#include <fmt/format.h>

#include <algorithm>
#include <ranges>

#include "game/foundation/EnumNames.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/LinesSystem.h"
#include "game/rules/board/StartingPlaceSystem.h"
#include "game/rules/board/TradingPostSystem.h"
#include "game/rules/cards/DiscardedCardsSystem.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/cards/PraefectusMagnusSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/timeline/PlayersSystem.h"

namespace game::ai {

AIPlayerState::AIPlayerState(const ReadableGame& gameModel, int32_t playerId, const AICardsHelper& cardsHelper,
                             AIGameState& gameState)
    : playerId(playerId),
      partnerID(gameModel.GetSystem<PlayersSystem>().GetPartnersId(playerId)),
      board(&gameState.board),
      Rules(gameState.GameRules),
      ownedTiles(*gameState.GameRules, gameModel, playerId),
      virtualStore(gameModel, *this, gameState),
      colonists(playerId, gameState.board),
      hasPrefectMagnus(gameModel.GetSystem<PraefectusMagnusSystem>().GetPlayerIdWithPreafectusMagnusTag() == playerId),
      housesLeftToBuy(
          gameModel
              .GetComponentData<UnbuiltHouses>(gameModel.GetSystem<PlayersSystem>().GetPlayerEntityWithID(playerId))
              .Value),
      LastPlayedPersonality(gameModel.GetSystem<PersonalitiesSystem>().GetLastSelectedPersonality(playerId)) {
  initializeCards(gameModel, cardsHelper);
  initializeColonists(gameModel);

  const bool isChoosingCard = gameModel.Expects<SelectCardFromHandE>(playerId);
  if (Rules->CoinsStartVariant() && gameState.turnNumber == 0 && !isChoosingCard) {
    // In this rule variant, players buy their starting goods. The store treats these purchases like the trades of a
    // Mercator.
    virtualStore.AddMercatorTransaction(0, 5, 0);
  }
}

AIPlayerState::AIPlayerState(const AIPlayerState& from, AIGameState& gameState)
    : playerId(from.playerId),
      partnerID(from.partnerID),
      board(&gameState.board),
      Rules(gameState.GameRules),
      ownedTiles(from.ownedTiles),
      virtualStore(from.virtualStore, *this),
      colonists(playerId, gameState.board) {
  CopySomeOfTheElements(from);
  CopyCardsInformation(from);
}

void AIPlayerState::initializeCards(const ReadableGame& gameModel, const AICardsHelper& cardsHelper) {
  for (const Entity card : gameModel.GetSystem<PlayerCardsSystem>().GetPlayersCardsInHand(playerId)) {
    cardsOnHand.push_back(cardsHelper.getId(card));
  }
  const auto& discarded = gameModel.GetSystem<DiscardedCardsSystem>();
  const Entity last = discarded.GetPlayerLastDiscardedCard(playerId);
  for (const Entity card : discarded.GetAllDiscardedPlayerCards(playerId)) {
    if (card != last) cardsOnDiscard.push_back(cardsHelper.getId(card));
  }
  if (!last) return;
  LastPlayedCard = cardsHelper.getId(last);
  cardsOnDiscard.push_back(LastPlayedCard);
}

void AIPlayerState::initializeColonists(const ReadableGame& gameModel) {
  const auto& holders = gameModel.GetSystem<ColonistHolderSystem>();
  const auto place = [&](Entity entity, const auto* where) {
    if (!where) return;
    constexpr std::pair<ColonistType, AiColonistType> Kinds[] = {{ColonistType::LandColonist, AiColonistType::Land},
                                                                 {ColonistType::SeaColonist, AiColonistType::Sea}};
    for (const auto& [kind, type] : Kinds) {
      const int32_t count = std::max(holders.GetColonistsCount(entity, kind, playerId), 0);
      for (int32_t i = 0; i < count; ++i) {
        colonists.SetColonistType(colonists.PlaceColonistOnMap(where->index), type);
      }
    }
  };
  const auto lines = gameModel.GetSystem<LinesSystem>().GetLinesWithColonistsOfPlayer(playerId);
  for (const Entity line : lines) place(line, board->GetLineWithEntity(line));
  for (const Entity city : gameModel.GetSystem<CitiesSystem>().GetAllCitiesWithColonistsOfPlayer(playerId)) {
    place(city, board->GetCityWithEntity(city));
  }
  for (const Entity start : gameModel.GetSystem<StartingPlaceSystem>().GetAllSeaStartingPlaces()) {
    if (std::ranges::find(lines, start) != lines.end()) continue;
    if (board->map.Islands) {
      place(start, board->GetCityWithEntity(start));
    } else {
      place(start, board->GetLineWithEntity(start));
    }
  }
  for (const Entity post : gameModel.GetSystem<TradingPostSystem>().GetAllTradingPosts()) {
    place(post, board->GetCityWithEntity(post));
  }
}

int32_t AIPlayerState::PossibleColonistMovement() const {
  const auto ships = static_cast<int32_t>(std::ranges::count(
      colonists.ColonistOnBoard(), AiColonistType::Sea, [&](int32_t colonist) { return colonists[colonist].Type; }));
  return colonists.ColonistOnMap() + (board->map.StepsOfShips - 1) * ships +
         (HasForumTile(ForumTileType::AppiusArcadius) ? 1 : 0);
}

void AIPlayerState::CopySomeOfTheElements(const AIPlayerState& from) {
  CopyStore(from);
  colonists.CopySomeOfTheElement(from.colonists);
  housesLeftToBuy = from.housesLeftToBuy;
  howManyTribunsPlayed = from.howManyTribunsPlayed;
  heuristicAdditions_other = from.heuristicAdditions_other;
  endGameTriggered = from.endGameTriggered;
  endGameDeepValue = from.endGameDeepValue;
  LastPlayedCard = from.LastPlayedCard;
  LastPlayedPersonality = from.LastPlayedPersonality;
}

void AIPlayerState::CopyStore(const AIPlayerState& from) {
  playerId = from.playerId;
  partnerID = from.partnerID;
  virtualStore.CopySomeOfTheElements(from.virtualStore);
  ownedTiles = from.ownedTiles;
  hasPrefectMagnus = from.hasPrefectMagnus;
}

void AIPlayerState::CopyCardsInformation(const AIPlayerState& from) {
  cardsOnHand = from.cardsOnHand;
  cardsOnDiscard = from.cardsOnDiscard;
  playedCards = from.playedCards;
  playedPersonalitiesCount = from.playedPersonalitiesCount;
}

std::string AIPlayerState::ToString() const {
  std::string text = "[";
  for (const PersonalityType played : playedCards | std::views::reverse) {
    if (played != PersonalityType::NoType) text += fmt::format(" {}", NameOf(played));
  }
  return text + "]" + ownedTiles.ToString();
}

}  // namespace game::ai
