/*
 * Carries a planned turn over to the rules: Convert asks the AITurn what is expected, finds the
 * matching method through answerTo, and lets it build an answer from the plan. The methods share
 * state that records how far the plan has got, such as playedPersonality and hasBegunCard, so they
 * depend on being called in the order of the turn. Actions made earlier run through the same
 * methods, which brings that state to the point where the new answers begin.
 */
#include "game/ai/conversion/AIVertexToLogicMoveConverter.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>
#include <unordered_map>

#include "game/foundation/EnumNames.h"
#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/cards/PersonalitiesSystem.h"
#include "game/rules/model/CustomIDSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/RandomizerSystem.h"
#include "game/rules/model/State.h"

// How a turn is played: the main loop, and the choice of cards and personalities.

namespace game::ai {

using enum PersonalityType;
using engine::ComponentTypes;

// The converter keeps references into `search`, which must outlive it. `position` has to be
// declared before `player` and `turn`, as both are initialised from it. `hadBegun` is stored
// because the turn's own list of begun actions is empty once they are repeated.
AIVertexToLogicMoveConverter::AIVertexToLogicMoveConverter(AIAlgorithmerTolvarine& search, GameModel& gameModel,
                                                           std::span<const ActionInfo> begun)
    : search(search),
      position(search.Position()),
      move(search.FirstMove()),
      player(*position.Current),
      playerBefore(search.PlayerBefore()),
      board(search.GameStateBefore().board),
      turn(gameModel, position.mainPlayer, begun),
      hadBegun(!begun.empty()) {}

AIVertexToLogicMoveConverter::Answer AIVertexToLogicMoveConverter::answerTo(engine::ComponentType expected) {
  using Self = AIVertexToLogicMoveConverter;
  static const std::unordered_map<int32_t, Answer> answers{
      {ComponentTypes::Of<BuildHousesE>().Id, &Self::AddBuildHouses},
      {ComponentTypes::Of<BuyCardsFromBankE>().Id, &Self::CreateBuyCardFromBank},
      {ComponentTypes::Of<BuyColonistE>().Id, &Self::BuyColonist},
      {ComponentTypes::Of<BuyE>().Id, &Self::AddBuy},
      {ComponentTypes::Of<BuyGoodFromForumTileE>().Id, &Self::buyFromTile},
      {ComponentTypes::Of<BuyStartingGoodsE>().Id, &Self::AlternativeStartMakeMove},
      {ComponentTypes::Of<ChangeBuyCardFromBankE>().Id, &Self::changeBuyCard},
      {ComponentTypes::Of<ExchangeGoodsE>().Id, &Self::ExchangeForSalt},
      {ComponentTypes::Of<MoveColonistToHarborCityE>().Id, &Self::moveToHarbor},
      {ComponentTypes::Of<MoveColonistsE>().Id, &Self::AddMoveColonists},
      {ComponentTypes::Of<MoveColonistsToTradingPostsE>().Id, &Self::MoveColonistsToTradeingPosts},
      {ComponentTypes::Of<MoveTokenOnFishMarketE>().Id, &Self::MoveTokenOnFishmarket},
      {ComponentTypes::Of<SelectActionE>().Id, &Self::selectAction},
      {ComponentTypes::Of<SelectCardFromListE>().Id, &Self::AddSelectCardFromList},
      {ComponentTypes::Of<SelectCardToReturnE>().Id, &Self::selectCardToReturn},
      {ComponentTypes::Of<SelectFishMarketActionE>().Id, &Self::TriggerFishMarketAction},
      {ComponentTypes::Of<SelectForumTileFromBankE>().Id, &Self::BuyForumTile},
      {ComponentTypes::Of<SelectGoodFromListToGainE>().Id, &Self::gainChosenGood},
      {ComponentTypes::Of<SelectGoodFromListToPayE>().Id, &Self::payChosenGood},
      {ComponentTypes::Of<SelectPersonalityE>().Id, &Self::AddSelectPersonality},
      {ComponentTypes::Of<SelectProvinceToGainGoodE>().Id, &Self::PerformeTibierius},
      {ComponentTypes::Of<SellE>().Id, &Self::AddSell},
      {ComponentTypes::Of<SellOrKeepGoodE>().Id, &Self::sellOrKeep},
      {ComponentTypes::Of<SuggestCardToPlayE>().Id, &Self::suggestCard},
      {ComponentTypes::Of<TradeE>().Id, &Self::AddTrade},
      {ComponentTypes::Of<TriggerProductionInAProvinceE>().Id, &Self::AddTriggerProductionInAProvince},
  };
  const auto found = answers.find(expected.Id);
  return found == answers.end() ? nullptr : found->second;
}

MoveInfo AIVertexToLogicMoveConverter::Convert() {
  // Comes before the repeats, because notePlayedTile looks up and strikes out tiles in startTiles
  // while they run.
  GetForumTileToPlayAtStart();
  while (turn.NextBegun()) repeatBegun();
  constexpr int32_t MaxAnswers = 1000;
  for (int32_t count = 0;; ++count) {
    if (count == MaxAnswers) {
      throw std::logic_error(
          fmt::format("AI: the turn does not end, but expects {}", ComponentTypes::Info(turn.ExpectedType()).Name));
    }
    noteCard();
    TriggerForumTiles();
    // Read after the tiles were triggered, since playing one can change what the rules expect.
    const auto expected = turn.ExpectedType();
    if (!expected || turn.Expects<EndGameFlagE>()) break;
    if (canTakeCastleGood()) {
      if (const auto status = takeCastleGood(); status != ActionStatus::OK) fail(expected, status);
      continue;
    }
    const bool isEnd = turn.Expects<ConfirmEndTurnE>() || turn.Expects<TriggerEndGameE>();
    ActionStatus status = answerExpected();
    // Only a turn that was already under way may stray from the plan. In a turn planned from its
    // start, a refused answer is an error.
    if (status != ActionStatus::OK && hadBegun) status = turn.AnswerWithFirstAccepted();
    if (status != ActionStatus::OK) fail(expected, status);
    if (isEnd) break;
  }
  return turn.Finish();
}

/// Remembers that the player has come to the card of his turn. Forum tiles that are played just before the card count
/// as part of it.
void AIVertexToLogicMoveConverter::noteCard() {
  if (!turn.Expects<SelectCardFromHandE>() && !turn.Expects<StartTurnAsAPartnerE>()) return;
  hasBegunCard = true;
  tradeIterator = 0;
}

ActionStatus AIVertexToLogicMoveConverter::answerExpected() {
  if (hadBegun && move.IsEmpty()) return turn.AnswerWithFirstAccepted();
  if (turn.Expects<GainCoinsE>() && playedPersonality == Tribune) tookTribuneCoins = true;
  if (turn.Expects<PayGoodsE>()) return turn.AddPayGoods();
  if (turn.Expects<GainGoodE>()) return turn.AddGainGoods();
  if (const Answer answer = answerTo(turn.ExpectedType())) return (this->*answer)();
  // AnswerPlainly returns nullopt where a choice is needed. That becomes a failure status, which
  // leads Convert to its fallback or to fail.
  return turn.AnswerPlainly().value_or(ActionStatus::AIUnknowMove);
}

void AIVertexToLogicMoveConverter::fail(engine::ComponentType expected, ActionStatus status) const {
  throw std::runtime_error(fmt::format(
      "Seed of the game: {} \nThe model refused the move: {} {} move info: {} virtual store on start {}, {} \n{}",
      turn.Model.GetSystem<RandomizerSystem>().GetTimeSeed(), NameOf(status), ComponentTypes::Info(expected).Name,
      search.LineText(), playerBefore.virtualStore.ToString(), playerBefore.ToString(), turn.Finish().ToDebugString()));
}

/// Repeats the next action that was made before, and moves the plan on to the same point of the turn.
void AIVertexToLogicMoveConverter::repeatBegun() {
  noteCard();
  const ActionInfo* const done = turn.NextBegun();
  if (done->PlayerID != turn.PlayerId) return turn.Repeat();
  if (!done->ComponentDataList.empty()) {
    // Players do these actions of their own accord, not as an answer.
    const engine::Record& answer = done->ComponentDataList.front();
    if (answer.Is<PlayForumTileA>()) notePlayedTile(answer.As<PlayForumTileA>().ChoosenTile);
    if (answer.Is<PlayForumTileA>() || answer.Is<SelectRomanCastleToGetGoodFromA>()) return turn.Repeat();
  }
  // Called for what it does to the plan's state. The answer that it builds is dropped, because
  // Play repeats the begun action instead.
  answerExpected();
  // If the method returned before it reached Play, NextBegun still points to the same action,
  // which is repeated here. Otherwise the pointer has moved on or is null, and another repeat
  // would run ahead of the plan.
  if (turn.NextBegun() == done) turn.Repeat();
}

void AIVertexToLogicMoveConverter::notePlayedTile(Entity tile) {
  const ForumTileType type = turn.Model.GetComponentData<ForumTile>(tile).ForumTileType;
  const auto isPlayed = [&](const PlannedTile& tile) { return tile.Use.tileType == type; };
  const auto planned = std::ranges::find_if(startTiles, isPlayed);
  // Copied out before erase_if invalidates the iterator. A tile outside the plan leaves an empty
  // ForumTransaction, so that details of an earlier tile aren't used for it.
  currentTile = planned == startTiles.end() ? ForumTransaction() : planned->Use;
  std::erase_if(startTiles, isPlayed);
}

Entity AIVertexToLogicMoveConverter::entityOf(int32_t cardId) const {
  // `cardId` is an index into the search's own table of cards, whose externalId is the id that the
  // rules know.
  return turn.Model.GetSystem<CustomIDSystem>().GetEntityForCustomID(position.Cards[cardId].externalId);
}

int32_t AIVertexToLogicMoveConverter::playedCard() const {
  // One index covers two piles: for a card from the discard pile it is raised by
  // CardOnDiscardShift. If the shift were 100, index 102 would be card 2 of the discard pile,
  // counted from 0, and index 2 would be card 2 of the hand.
  const AIBasicMoveInfo& info = move.moveInfo;
  if (info.PlaysFromDiscard())
    return playerBefore.cardsOnDiscard.at(info.selectedCardIndex - AIConst::CardOnDiscardShift);
  return playerBefore.cardsOnHand.at(info.selectedCardIndex);
}

ActionStatus AIVertexToLogicMoveConverter::AddSelectCardFromList() {
  if (playedPersonality != Diplomat) return turn.Answer(SelectCardFromListA{entityOf(playedCard())});
  // A Diplomat may copy any card with the planned personality.
  for (const SelectCardFromListE& offered : turn.Offered<SelectCardFromListE>()) {
    const auto personalities = turn.Model.GetSystem<PersonalitiesSystem>().GetPersonalities(offered.Card);
    if (std::ranges::count(personalities, move.moveInfo.selectedPersona) > 0) {
      return turn.Answer(SelectCardFromListA{offered.Card});
    }
  }
  return ActionStatus::AICantChooseCard;
}

ActionStatus AIVertexToLogicMoveConverter::AddSelectPersonality() {
  // The rules can ask several times for one card, and each answer decides which field serves the
  // next question. If the plan has Magister from the hand and Diplomat as his choice, the three
  // answers are Magister, Diplomat and then selectedPersona.
  playedPersonality = playedPersonality == Magister   ? move.moveInfo.personaFromMagister
                      : playedPersonality == Diplomat ? move.moveInfo.selectedPersona
                                                      : move.moveInfo.fromHandPersonality;
  return turn.Answer(SelectPersonalityA{playedPersonality});
}

ActionStatus AIVertexToLogicMoveConverter::selectCardToReturn() {
  return turn.Answer(SelectCardToReturnA{entityOf(playedCard())});
}

ActionStatus AIVertexToLogicMoveConverter::suggestCard() {
  const auto* const suggested = move.Details<AIZerevodMoveInfo>();
  return suggested ? turn.Answer(SuggestCardToPlayA{entityOf(suggested->CardToPlayId)}) : ActionStatus::AIUnknowMove;
}

/// Chooses between the two actions that a Colonist or a Prefect offers: 0 carries out the card, 1 takes coins instead.
ActionStatus AIVertexToLogicMoveConverter::selectAction() {
  if (const auto* const colonists = move.Details<AIColonistMoveInfo>()) {
    return turn.Answer(SelectActionA{colonists->howManyColonistsAdded == 0 ? 1 : 0});
  }
  if (actingPersonality() != Prefect) return turn.AnswerWithFirstAccepted();
  // The plan's first triggered province decides. With -1 the plan leaves the choice open, and the
  // state before the plan is judged instead.
  const AIVirtualStore& store = player.virtualStore;
  const int32_t province = store.PrefectsCount() > 0 ? store.TriggeredProvince(0) : -1;
  if (province != -1) return turn.Answer(SelectActionA{province == AIConst::PrefectPlayedForCoinsIndex ? 1 : 0});
  const AIPrefectState& before = playerBefore.virtualStore.PrefectState();
  // Coins are taken if the storehouse has no free slot and coins have been collected, or if the
  // helper finds no province to trigger and reports -1. A full storehouse with 0 collected coins
  // still carries out the card if a province is found.
  const bool isFull = playerBefore.virtualStore.CalculateHowManyFreeSlots(0) < 1;
  const bool takesCoins = (isFull && before.BankData().CoinsCollected() > 0) ||
                          before.FindBestProvinceIdToTrigerForResourseToSell(playerBefore) == -1;
  return turn.Answer(SelectActionA{takesCoins ? 1 : 0});
}

ActionStatus AIVertexToLogicMoveConverter::CreateBuyCardFromBank() {
  const auto* const bank = details<AICardBankTransactionDetails>();
  std::vector<BuyCardsFromBankA> slots;
  // Earlier purchases have moved the cards, so their present slots are looked up.
  const auto& cards = turn.Model.GetSystem<CardBankSystem>();
  // Without details the loop runs over an empty list, and AnswerWithList turns the empty result
  // into a skip.
  for (const AICardTransaction& bought : bank ? bank->cardBought : decltype(bank->cardBought)()) {
    const Entity card = entityOf(bought.IdFromHelper);
    for (int32_t slot = 0; slot < AICardBank::maxCardsInBank; ++slot) {
      // The slot that the teammate bought from is left out even if it still shows the card. The
      // slots keep the order of the plan: cards found in slots 4 and 1 are answered as 4, 1.
      const bool isTaken = slot == cards.GetCardIndexBoughtByPreviousTeamMate();
      if (cards.GetCardOnIndex(slot) == card && !isTaken) slots.push_back({slot});
    }
  }
  return turn.AnswerWithList(slots);
}

}  // namespace game::ai
