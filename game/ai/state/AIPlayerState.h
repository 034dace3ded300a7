#pragma once

#include <array>
#include <string>
#include <vector>

#include "game/ai/state/AIColonistInfo.h"
#include "game/ai/state/AIGameState.h"
#include "game/ai/state/AIOwnedForumTiles.h"
#include "game/ai/state/AIVirtualStore.h"

namespace game::ai {

/// One player as the search plays him.
class AIPlayerState {
public:
  static constexpr size_t PersonalitiesCount = 19;
  /// More than the deepest search has.
  static constexpr size_t MaxDepth = 12;

  /// The state changes the colonists' marks on the board it is given, which must outlive it.
  AIPlayerState(const ReadableGame& gameModel, int32_t playerId, const AICardsHelper& cardsHelper,
                AIGameState& gameState);
  /// A copy that plays on another state of the same game.
  AIPlayerState(const AIPlayerState& from, AIGameState& gameState);
  // The store and the colonists know their state.
  AIPlayerState(const AIPlayerState&) = delete;
  AIPlayerState& operator=(const AIPlayerState&) = delete;

  /// Takes over everything but the cards and the played personalities. Nothing allocates.
  void CopySomeOfTheElements(const AIPlayerState& from);
  void CopyCardsInformation(const AIPlayerState& from);
  /// Takes over what payments ask: the store and what changes its prices.
  void CopyStore(const AIPlayerState& from);

  /// Steps that an Architect gives.
  int32_t PossibleColonistMovement() const;
  bool HasForumTile(ForumTileType tile) const { return ownedTiles.HasForumTile(tile); }
  void SetForumTile(ForumTileType tile, bool owned, int32_t additionalInfos, int32_t reversedDeepLevel) {
    ownedTiles.SetForumTile(tile, owned, additionalInfos, reversedDeepLevel);
  }
  void UseForumTile(ForumTileType tile, bool isPatrician, int32_t additionalInfo, int32_t reversedDeepLevel,
                    int32_t additionalObject = -1) {
    ownedTiles.UseForumTile(tile, isPatrician, additionalInfo, reversedDeepLevel, additionalObject);
  }
  std::string ToString() const;

  int32_t playerId;
  /// -1 without team play.
  int32_t partnerID;
  AIBoard* board;
  const AIGameRules* Rules;

  AIOwnedForumTiles ownedTiles;
  AIVirtualStore virtualStore;
  AIColonistInfo colonists;
  /// The player holds the Vevizavova Vidaro.
  bool hasPrefectMagnus;
  int32_t housesLeftToBuy;

  /// Places in the catalogue. The last played card lies at the end of the discard pile.
  std::vector<int32_t> cardsOnHand, cardsOnDiscard;
  /// The card played last, or -1.
  int32_t LastPlayedCard = -1;
  PersonalityType LastPlayedPersonality;

  // The searched line.
  /// At each depth the personality played there, the first move at the highest one.
  std::array<PersonalityType, MaxDepth> playedCards{};
  std::array<int32_t, PersonalitiesCount> playedPersonalitiesCount{};
  int32_t howManyTribunsPlayed = 0;
  /// What the moves themselves were worth.
  int32_t heuristicAdditions_other = 0;
  AIEndGameTriggerType endGameTriggered = AIEndGameTriggerType::None;
  /// The depth at which the line ended the game.
  int32_t endGameDeepValue = 0;

private:
  void initializeCards(const ReadableGame& gameModel, const AICardsHelper& cardsHelper);
  void initializeColonists(const ReadableGame& gameModel);
};

}  // namespace game::ai
