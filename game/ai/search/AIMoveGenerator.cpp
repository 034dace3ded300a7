/*
 * Lists the moves that the current player may try at one level of the search, as vertexes that
 * point to the previous one. A level is a normal turn, the answer to a card suggested by the
 * partner, or a partner's repetition of a personality. Cards are split into personalities, and
 * each has to pass a heuristic check and the first-move rule before its variants are added.
 * Diplomat and Magister call the same generation again for what they copy. The card moves are then
 * repeated for each option on the fish market.
 */
#include "game/ai/search/AIMoveGenerator.h"

#include <algorithm>
#include <ranges>

#include "game/rules/cards/PlayOtherPlayerDiscardedCardSystem.h"
#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/timeline/TimelineTruncateSystem.h"

namespace game::ai {

using enum PersonalityType;
using AIVertexIsMoveLegalState::DoNotKnowIfValid;
using AIVertexIsMoveLegalState::IsValid;

namespace {

/// Whether `personality` is the last one on the card. The card's other personalities don't count.
bool bears(const AICard& card, PersonalityType personality) {
  return !card.personalities.empty() && card.personalities.back() == personality;
}

AICardBankTransactionDetails purchase(int32_t maxCards, PersonalityType banned = NoType) {
  return {.MaxCardToBuy = maxCards, .bannedPersonality = banned, .cardBought = {}};
}

}  // namespace

AIMoveGenerator::AIMoveGenerator(const AISearchPosition& search, const AITreeLevels& levels,
                                 const AIHeuristicManager& heuristics, const PlayStyle& style)
    : search(search),
      levels(levels),
      heuristics(heuristics),
      style(style),
      copiesWeakCards(ShouldCopyWeakCards()),
      isFirstVisitToMarket(search.GameState.FishMarket.currentSpotIndex == -1) {}

// The plain card moves come first, followed by one full set for each fish market option. With 3
// card moves and 2 options, that makes 3 + 2 * 3 = 9 moves. The set is generated anew for each
// option because each vertex has a single owner and is moved into the result.
AIVertexes AIMoveGenerator::getPossibleMovesForGameState(int32_t deepLevel, AIVertex& previousVertex) {
  if (search.Current->endGameTriggered != AIEndGameTriggerType::None) {
    // The player has ended the game earlier in this line of moves, so he passes.
    AIVertexes pass;
    pass.push_back(std::make_unique<AIVertex>());
    pass.back()->TypeInfo = levels.At(deepLevel);
    return pass;
  }
  AIVertexes moves = getPossibleMovesForGameStateWithoutFishmarket(deepLevel, previousVertex);
  for (const auto& option : GetPossibleFishmarketMoveInfo(deepLevel)) {
    for (auto& move : getPossibleMovesForGameStateWithoutFishmarket(deepLevel, previousVertex)) {
      move->FishmarketDetailedInfos = option;
      moves.push_back(std::move(move));
    }
  }
  return moves;
}

AIVertexes AIMoveGenerator::getPossibleMovesForGameStateWithoutFishmarket(int32_t deepLevel, AIVertex& previousVertex) {
  Level level{.deepLevel = deepLevel, .previous = previousVertex, .Moves = {}, .Mercator3 = {}};
  const AIPlayerState& player = *search.Current;
  const AIBasicMoveInfo& before = previousVertex.moveInfo;

  if (levels.At(deepLevel).PlayType == PlayType::MakeMove) {
    const PersonalityType planned = levels.At(deepLevel).PersonalityToCopy;
    // A personality fixed in the level takes precedence; otherwise the partner repeats what the
    // previous vertex selected. At reversed level 0, copyPartnersPersonality also lifts the
    // restriction in canDoFirstMove.
    const PersonalityType personality = planned != NoType ? planned : before.selectedPersona;
    return partnersMove(level, {.selectedPersona = personality,
                                .fromHandPersonality = personality,
                                .tileTriggered = before.tileTriggered,
                                .copyPartnersPersonality = search.ReversedDeepLevel(deepLevel) == 0});
  }
  if (before.fromHandPersonality == Zerevod) {
    // The player has to play the card that his partner suggested.
    const auto* const suggested = previousVertex.Details<AIZerevodMoveInfo>();
    // The list stays empty if there is no suggestion or if the suggested card has a Zerevod
    // itself. Otherwise only that card is expanded, not the rest of the hand.
    if (!suggested || search.Cards[suggested->CardToPlayId].Has(Zerevod)) return {};
    playCard(level, suggested->CardToPlayIdInHand, suggested->CardToPlayId);
    addMercator3(level);
    return std::move(level.Moves);
  }
  for (size_t card = 0; card < player.cardsOnHand.size(); ++card) {
    playCard(level, static_cast<int32_t>(card), player.cardsOnHand[card]);
  }
  addMercator3(level);
  if (search.Rules.ForumTileEnabled()) generateForumTilePersonality(level);
  // If only one other move is possible, a Tribune is added even where it is otherwise ruled out.
  const AIBasicMoveInfo& tribune = level.Generated[static_cast<size_t>(Tribune)];
  // playCard records a Tribune before generateMoves may refuse it, so it is found here even if
  // canDoFirstMove ruled it out.
  if (level.Moves.size() == 1 && level.Has(Tribune) && level.Moves.front()->moveInfo.selectedPersona != Tribune) {
    level.Moves.push_back(make(level, tribune, IsValid, AITribuneMoveInfo()));
  }
  return std::move(level.Moves);
}

void AIMoveGenerator::addMercator3(Level& level) {
  // Mercator3 is held back while the cards are expanded, because a later card may bring a
  // Mercator5, which replaces it. Moving the pointer out empties it, so a second call adds
  // nothing.
  if (level.Mercator3 && !level.Has(Mercator5)) level.Moves.push_back(std::move(level.Mercator3));
}

AIVertexes AIMoveGenerator::partnersMove(Level& level, const AIBasicMoveInfo& moveInfo) {
  generateMoves(level, moveInfo.selectedPersona, moveInfo);
  addMercator3(level);
  if (level.Moves.empty()) {
    // The partner can do nothing with the card, so the node stays empty.
    level.Moves.push_back(make(level, moveInfo, AIVertexIsMoveLegalState::NoType));
  }
  return std::move(level.Moves);
}

/// Adds the moves of a card, except for personalities that an earlier card already has.
void AIMoveGenerator::playCard(Level& level, int32_t cardIndex, int32_t cardId) {
  for (const PersonalityType personality : search.Cards[cardId].personalities) {
    if (level.Has(personality)) continue;
    const AIBasicMoveInfo moveInfo{.selectedCardIndex = cardIndex,
                                   .selectedPersona = personality,
                                   .fromHandPersonality = personality,
                                   .idFromCardHelper = cardId};
    // The entry is written before the moves are generated and stays even if none come out.
    // generateForumTilePersonality needs it to find the card behind a personality.
    level.Generated[static_cast<size_t>(personality)] = moveInfo;
    generateMoves(level, personality, moveInfo);
  }
}

void AIMoveGenerator::generateForumTilePersonality(Level& level) {
  const AIPlayerState& player = *search.Current;
  const auto playAs = [&](ForumTileType tile, PersonalityType personality, PersonalityType as) {
    // The tile needs a card that was already expanded with the first personality, and it does
    // nothing if the second one is there in its own right. The new move keeps the index and id, so
    // it refers to the same card.
    if (!player.HasForumTile(tile) || !level.Has(personality) || level.Has(as)) return;
    AIBasicMoveInfo moveInfo = level.Generated[static_cast<size_t>(personality)];
    moveInfo.selectedPersona = moveInfo.fromHandPersonality = as;
    level.Generated[static_cast<size_t>(as)] = moveInfo;
    generateMoves(level, as, moveInfo);
  };
  playAs(ForumTileType::EmeritusScipio, Senator, Consul);
  playAs(ForumTileType::SextusPompeius, Prefect, Diplomat);
  if (!player.HasForumTile(ForumTileType::Returnus)) return;
  for (size_t card = 0; card < player.cardsOnDiscard.size(); ++card) {
    // The shift tells discarded cards from cards on hand: the third discarded card gets the index
    // CardOnDiscardShift + 2.
    playCard(level, AIConst::CardOnDiscardShift + static_cast<int32_t>(card), player.cardsOnDiscard[card]);
  }
}

std::unique_ptr<AIVertex> AIMoveGenerator::make(const Level& level, const AIBasicMoveInfo& moveInfo,
                                                AIVertexIsMoveLegalState state, AIDetailedMoveInfo details) const {
  auto vertex = std::make_unique<AIVertex>();
  vertex->isMoveLegal = state;
  vertex->moveInfo = moveInfo;
  vertex->TypeInfo = levels.At(level.deepLevel);
  vertex->detailedMoveInfo = std::move(details);
  // Only a pointer is stored, so the previous vertex has to outlive the new one.
  vertex->prevVertex = &level.previous;
  return vertex;
}

// `personality` decides which variants are made, while moveInfo is what they store. The two differ
// for a Magister: the variants follow the repeated personality, but selectedPersona remains
// Magister. Variants whose outcome isn't settled here are marked DoNotKnowIfValid.
void AIMoveGenerator::generateMoves(Level& level, PersonalityType personality, const AIBasicMoveInfo& moveInfo) {
  const AIPlayerState& player = *search.Current;
  if (!heuristics.CanDoThatMove(personality, player) ||
      !canDoFirstMove(level, personality, moveInfo.copyPartnersPersonality)) {
    return;
  }
  const auto add = [&](AIVertexIsMoveLegalState state, AIDetailedMoveInfo details = {}) {
    level.Moves.push_back(make(level, moveInfo, state, std::move(details)));
  };
  switch (personality) {
    case Tribune:
      if (player.colonists.ColonistInInventory() > 0) add(DoNotKnowIfValid, AITribuneMoveInfo{.addColonist = true});
      add(IsValid, AITribuneMoveInfo());
      break;
    case Architect:
      add(DoNotKnowIfValid, AIArchitektMoveInfo());
      break;
    case Prefect:
    case Mercator5:
      add(IsValid);
      break;
    case Mercator3:
      if (!level.Mercator3) level.Mercator3 = make(level, moveInfo, IsValid);
      break;
    case Diplomat:
      GetDiplomatMoves(level, moveInfo);
      break;
    case Magister:
      generateMagister(level, moveInfo);
      break;
    case Colonist:
      add(DoNotKnowIfValid, AIColonistMoveInfo{.howManyColonistsAdded = 2, .colonistsAdded = {}});
      add(IsValid, AIColonistMoveInfo());
      break;
    case Mason:
    case Farmer:
    case Smith:
    case Vintner:
    case Weaver:
      add(DoNotKnowIfValid);
      break;
    case Senator: {
      // On a MakeMove level the partner has chosen the personality, so there is no other card to play.
      const bool playsAlong = levels.At(level.deepLevel).PlayType == PlayType::MakeMove;
      const PlayStyle& taste = playsAlong ? AIAlwaysConsiderSenator : style;
      // The number of houses already built decides. With the style {0, 3}, a player with 2 houses
      // gets 0 and thus no Senator move, while one with 3 houses may buy 2 cards.
      // AIAlwaysConsiderSenator is {0, 0}, which gives 2 cards from the start.
      if (const int32_t cards = taste.CardsOfSenator(LogicConsts::StartHousesCount - player.housesLeftToBuy)) {
        add(DoNotKnowIfValid, purchase(cards));
      }
      break;
    }
    case Praetor:
    case Consul:
      add(DoNotKnowIfValid, purchase(1));
      break;
    case Proconsul:
      add(DoNotKnowIfValid, purchase(1, Proconsul));
      break;
    case Zerevod: {
      const AIPlayerState* const partner = search.StateOf(player.partnerID);
      const bool answersProconsul =
          search.ReversedDeepLevel(level.deepLevel) == 0 && partner && partner->LastPlayedPersonality == Proconsul;
      // Each card in the partner's hand becomes one suggestion, which is expanded at the next
      // level. None are made without a partner, in answer to a Proconsul, or if the previous level
      // is a PlayCard one.
      if (!partner || answersProconsul || level.previous.moveInfo.fromHandPersonality == Proconsul ||
          level.previous.TypeInfo.PlayType == PlayType::PlayCard) {
        break;
      }
      for (size_t card = 0; card < partner->cardsOnHand.size(); ++card) {
        add(DoNotKnowIfValid, AIZerevodMoveInfo{static_cast<int32_t>(card), partner->cardsOnHand[card]});
      }
      break;
    }
    case NoType:
      break;
  }
}

void AIMoveGenerator::generateCopied(Level& level, PersonalityType personality, const AIBasicMoveInfo& moveInfo) {
  // The copy gets a level of its own, with its own slot for Mercator3. In the shared level, a
  // Mercator3 from the hand could occupy the slot or a Mercator5 could suppress it, and the copied
  // move would be lost.
  Level copied{.deepLevel = level.deepLevel, .previous = level.previous, .Moves = {}, .Mercator3 = {}};
  generateMoves(copied, personality, moveInfo);
  if (copied.Mercator3) copied.Moves.push_back(std::move(copied.Mercator3));
  std::ranges::move(copied.Moves, std::back_inserter(level.Moves));
}

void AIMoveGenerator::generateMagister(Level& level, const AIBasicMoveInfo& moveInfo) {
  if (search.Current->LastPlayedCard == -1) return;
  const AICard& last = search.Cards[search.Current->LastPlayedCard];
  // One of these personalities bars the whole card, whatever else is on it. Barring Magister also
  // keeps a Magister from repeating itself without end.
  if (last.Has(Magister) || last.Has(Senator) || last.Has(Tribune)) return;
  for (const PersonalityType personality : last.personalities) {
    AIBasicMoveInfo repeated = moveInfo;
    repeated.selectedPersona = Magister;
    repeated.personaFromMagister = personality;
    generateCopied(level, personality, repeated);
  }
}

/// Adds the moves of a Diplomat, who copies the top card of another player's discard pile or, with a forum tile, a card
/// of the bank. A Diplomat is only searched as the first move, because the top cards of later turns are unknown.
void AIMoveGenerator::GetDiplomatMoves(Level& level, const AIBasicMoveInfo& moveInfo) {
  const AIPlayerState& player = *search.Current;
  const bool playsCard = levels.At(level.deepLevel).PlayType != PlayType::MakeMove;
  // A partner who repeats a Diplomat on a MakeMove level gets no moves here, and partnersMove then
  // adds its placeholder vertex.
  if (search.ReversedDeepLevel(level.deepLevel) != 0 || !playsCard) return;
  if (search.aiLevel == PlayerType::AIEasy && search.GameState.turnNumber <= 2) return;

  // The list starts with the personalities that are never copied and grows with each offer, so
  // several piles with the same personality yield one set of moves. Discard piles are read before
  // the bank, so a personality offered from both counts as copied without the tile.
  std::vector<PersonalityType> offered{Tribune, Diplomat, NoType};
  const auto offer = [&](PersonalityType personality, bool tileTriggered) {
    if (std::ranges::find(offered, personality) != offered.end()) return;
    offered.push_back(personality);
    AIBasicMoveInfo copied = moveInfo;
    copied.selectedPersona = personality;
    copied.tileTriggered = tileTriggered;
    generateCopied(level, personality, copied);
  };
  for (const Entity card :
       search.Model.GetSystem<PlayOtherPlayerDiscardedCardSystem>().GetCardsThatPlayerCanChooseFrom(player.playerId)) {
    const PersonalityType personality = search.Cards[search.Cards.getId(card)].personalities.front();
    // Without this, a Magister copied from a discard pile could repeat the player's own Diplomat,
    // which would copy the Magister again, and the calls would not end.
    if (personality == Magister && player.LastPlayedCard != -1 &&
        (search.Cards[player.LastPlayedCard].Has(Diplomat) || search.Cards[player.LastPlayedCard].Has(Magister))) {
      continue;
    }
    const bool isStrong = personality == Architect || personality == Senator || personality == Consul;
    if (isStrong || copiesWeakCards) offer(personality, false);
  }
  if (!player.HasForumTile(ForumTileType::LuciusFlavius)) return;
  for (int32_t place = AICardBank::maxCardsInBank - 1; place >= 0; --place) {
    const auto* const card = search.GameState.aiCardBank.CardAt(place);
    if (!card) continue;
    for (const PersonalityType personality : search.Cards[card->CardHelperID].personalities) offer(personality, true);
  }
}

/// Whether a Diplomat should also copy weaker cards. The Diplomat should copy them if no opponent holds a strong card
/// to copy, or if the player has enough strong cards or Diplomats.
bool AIMoveGenerator::ShouldCopyWeakCards() const {
  const AIPlayerState& player = *search.Current;
  const auto othersHold = [&](PersonalityType personality) {
    for (int32_t other = 0; other < static_cast<int32_t>(search.PlayerStates.size()); ++other) {
      if (other == player.playerId) continue;
      for (const Entity card : search.Model.GetSystem<PlayerCardsSystem>().GetPlayersCardsInHand(other)) {
        if (bears(search.Cards[search.Cards.getId(card)], personality)) return true;
      }
    }
    return false;
  };
  const auto count = [&](const std::vector<int32_t>& cards, PersonalityType personality) {
    return std::ranges::count_if(cards, [&](int32_t card) { return bears(search.Cards[card], personality); });
  };
  const auto& hand = player.cardsOnHand;
  const auto allBear = [&](size_t size, PersonalityType personality) {
    return hand.size() == size && count(hand, personality) == static_cast<int64_t>(size);
  };
  const int32_t houses = BitOperationHelper::CountOnesInKey(search.GameState.board.GetBoardKey(player.playerId));
  // The later tests matter only if other players hold both an Architect and a Senator; if either
  // is absent from their hands, the answer is already yes. The last test covers a hand of exactly
  // three Senators with fewer than 3 houses on the board.
  return !othersHold(Architect) || !othersHold(Senator) ||
         count(hand, Architect) + count(player.cardsOnDiscard, Architect) > 1 ||
         search.Model.GetSystem<TimelineTruncateSystem>().GetArchitectsPlayedTillLastTribune(player.playerId) > 1 ||
         allBear(2, Diplomat) || count(hand, Diplomat) > 1 || (allBear(3, Senator) && houses < 3);
}

/// Whether the personality may be the player's very first move. The first move should build or buy cards; weaker
/// players may also do some other things.
bool AIMoveGenerator::canDoFirstMove(const Level& level, PersonalityType personality, bool copiesPartner) const {
  // The sum is 0 only on turn 0 at reversed level 0. On turn 0 at level 2 it is 2, so later moves
  // in the same plan aren't restricted.
  if (copiesPartner || search.GameState.turnNumber + search.ReversedDeepLevel(level.deepLevel) != 0) return true;
  switch (personality) {
    case Architect:
    case Diplomat:
    case Senator:
      return true;
    case Tribune:
      return search.aiLevel != PlayerType::AIHard;
    case Mercator3:
    case Mercator5:
      return search.aiLevel == PlayerType::AIEasy && !search.Rules.CoinsStartVariant();
    default:
      return false;
  }
}

/// The possible actions on the fish market before a card is played. Each option is one spot within reach, with one or
/// both of its actions.
std::vector<std::vector<AIFishmarketMoveInfo>> AIMoveGenerator::GetPossibleFishmarketMoveInfo(int32_t deepLevel) const {
  const AIFishMarket& market = search.GameState.FishMarket;
  if (market.spots.empty()) return {};
  const auto spotsCount = static_cast<int32_t>(market.spots.size());
  // At first, the token may go to any spot, and the search looks at no later visit. After that, every second level of
  // the search includes the fish market.
  const int32_t level = search.ReversedDeepLevel(deepLevel);
  const int32_t range = isFirstVisitToMarket ? (level == 0 ? spotsCount : 0) : level == 0 ? 4 : level == 2 ? 3 : 0;

  std::vector<std::vector<AIFishmarketMoveInfo>> options;
  const bool hasEmeritus = search.Current->HasForumTile(ForumTileType::EmeritusScipio);
  for (int32_t step = 1; step <= range; ++step) {
    // The spots form a ring. From -1, the first step leads to spot 0; with 12 spots, 3 steps from
    // spot 10 lead to (10 + 3) % 12 = 1.
    const int32_t spot = (market.currentSpotIndex + step) % spotsCount;
    std::vector<AIFishmarketMoveInfo> actions;
    for (const FishmarketAction& action : market.spots[spot].actions) {
      // The size before the insertion is the action's index within the spot. The next emplace_back
      // may invalidate the reference, so the details are set at once.
      auto& info = actions.emplace_back(spot, static_cast<int32_t>(actions.size()), action.operationType);
      if (action.operationType == AIFishOperationType::SmallSenator) info.DetailedMoveInfo = purchase(1);
      if (action.operationType == AIFishOperationType::SmallArchitect) {
        info.DetailedMoveInfo =
            AIArchitektMoveInfo{.MaxNumberOfHousesAndMovePoints = 1, .aiColonistHelperMoveInfos = {}};
      }
    }
    // With two actions A and B, a spot yields both together, then A, then B. If only A is a
    // SmallSenator and the player has the tile, A with fishmarketForumCombo adds two more options,
    // with and without B, which makes five.
    if (actions.size() > 1) options.push_back(actions);
    for (size_t index = 0; hasEmeritus && index < actions.size(); ++index) {
      if (actions[index].action != AIFishOperationType::SmallSenator) continue;
      AICardBankTransactionDetails details = purchase(1);
      details.fishmarketForumCombo = true;
      const AIFishmarketMoveInfo withTile{spot, static_cast<int32_t>(index), actions[index].action, details};
      // `1 - index` picks the other action, which relies on a spot having at most two.
      if (actions.size() > 1) options.push_back({withTile, actions[1 - index]});
      options.push_back({withTile});
    }
    for (const AIFishmarketMoveInfo& action : actions) options.push_back({action});
  }
  return options;
}

}  // namespace game::ai
