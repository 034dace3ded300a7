/*
 * Tests the row from which players take forum tiles, with the rule variant ForumTabelum enabled.
 * The fixture gives its tests a game of six in which the first tiles have just been offered. Tests
 * that need the row fill it with SetupForumTiles, put single actions before the game with Ask,
 * answer them by moves and compare the row, the offers and what can be undone. The last test sets
 * up its own game with team play, where two partners share the cards they return.
 */
#include <gmock/gmock.h>

#include <set>

#include "game/rules/cards/DiscardedCardsSystem.h"
#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/forum/SelectForumTileFromBankSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/timeline/StartTurnAsAPartnerSystem.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/goods/Stock.h"

namespace {

using namespace game;
using enum ActionStatus;
using testing::ElementsAre;

class ForumRow : public testing::Test {
protected:
  static RulesDataContainer rules() {
    RulesDataContainer rules = PlainRules();
    rules.ruleVariantForumTabelum = RuleVariantForumTabelum::Enabled;
    return rules;
  }
  /// The tiles in the first `length` places.
  std::vector<Entity> row(int32_t length) const {
    std::vector<Entity> tiles;
    // A place without a tile gives Entity{}, so comparing two rows also shows gaps and the order
    // of the tiles.
    for (int32_t place = 0; place < length; ++place) tiles.push_back(forum.GetForumTileEnityWithIndex(place));
    return tiles;
  }

  static void offerFirstTiles(GameModel& game) {
    // The controller makes this move, not a player. ASSERT_EQ needs a function that returns void,
    // and its failure leaves only this function.
    ASSERT_EQ(game.MakeMove(TriggerSetupSelectForumTilesA{}, LogicConsts::ControllerActionPlayerID), OK);
  }
  void SetUp() override { offerFirstTiles(model); }

  // Must stay the first of these fields, because the other two are read from it. The fixed seed 7
  // deals the same tiles in each run.
  GameModel model{NewGame(6, MapName::Italy, rules()), 7};
  ForumTilesSystem& forum = model.GetSystem<ForumTilesSystem>();
  int32_t player = model.GetCurrentPlayerId();
};

TEST_F(ForumRow, OffersEveryPlayerTwoTilesOfHisOwn) {
  std::set<ForumTileType> offered;
  for (const auto& offer :
       model.GetSystem<TimelineSystem>().GetExpectedBufferElementsOfType<SelectForumTileTypeFromListE>(-1)) {
    EXPECT_EQ(offer.size(), 2u);
    for (const auto& [type] : offer) offered.insert(type);
  }
  // Six players with two tiles each make 12. A type offered to two players would be counted once
  // and make the set smaller.
  EXPECT_EQ(offered.size(), 12u);
}

/// Checks that different games have different rows of tiles, although the random numbers by which the tiles are dealt
/// are related to each other.
TEST_F(ForumRow, IsAnotherOneInEachGame) {
  constexpr int32_t Games = 50;
  std::set<std::vector<ForumTileType>> rows;
  std::set<std::set<ForumTileType>> offers;
  for (int32_t seed = 0; seed < Games; ++seed) {
    GameModel game(NewGame(6, MapName::Italy, rules()), seed);
    offerFirstTiles(game);
    for (const auto& offer :
         game.GetSystem<TimelineSystem>().GetExpectedBufferElementsOfType<SelectForumTileTypeFromListE>(-1)) {
      // The inner set forgets the order of the two tiles, so that the same pair dealt the other
      // way round isn't counted as new.
      offers.insert({offer[0].ForumTileType, offer[1].ForumTileType});
    }
    auto& tiles = game.GetSystem<ForumTilesSystem>();
    // Fills the row directly, without waiting for the players to choose from their offers.
    tiles.SetupForumTiles(game.GetExpected(-1));
    std::vector<ForumTileType> row;
    for (int32_t place = 0; place < 23; ++place) {
      row.push_back(game.GetComponentData<ForumTile>(tiles.GetForumTileEnityWithIndex(place)).ForumTileType);
    }
    rows.insert(row);
  }
  // One row for each seed from 0 to 49; two equal rows would leave 49 or fewer.
  EXPECT_EQ(std::ssize(rows), Games);
  // Twelve types form 12 * 11 / 2 = 66 pairs. The 50 games draw 300 offers from them, so badly
  // mixed seeds would show as few different pairs.
  EXPECT_GT(offers.size(), 50u) << "of 66 pairs";
}

TEST_F(ForumRow, ClosesBehindATakenTileAndOpensAgain) {
  forum.SetupForumTiles(model.GetExpected(-1));
  const auto before = row(23);
  EXPECT_THAT(before, testing::Each(testing::Ne(Entity{})));
  const auto take = [&](Entity tile) { return model.MakeMove(SelectForumTileFromBankA{tile}, player); };

  // The limit 1 is a place counted from 0 and is itself allowed: the tile in place 2 is refused
  // below, the one in place 1 is accepted.
  Ask(model, model.GetSystem<SelectForumTileFromBankSystem>().CreateSelectForumTileFormBankExpected(player, 1, 7));
  EXPECT_EQ(take(before[2]), InvalidForumTileIndex);
  EXPECT_EQ(take({}), InvalidForumTileIndex);
  EXPECT_EQ(take(before[1]), OK);
  EXPECT_THAT(row(5), ElementsAre(before[0], before[2], before[3], before[4], before[5]));
  EXPECT_THAT(forum.GetRevealedForumTiles(false), testing::UnorderedElementsAre(before[0], before[2], before[3]))
      << "what came up is still hidden";
  EXPECT_THAT(forum.GetPlayerForumTiles(player), ElementsAre(before[1]));

  // Until the new tile is revealed, the move can be undone, and then the row and the four revealed
  // tiles are as before.
  EXPECT_TRUE(model.Undo(player));
  EXPECT_EQ(row(23), before);
  EXPECT_EQ(forum.GetRevealedForumTiles(false).size(), 4u);

  EXPECT_EQ(take(before[1]), OK);
  model.RevealSecretCardsAndMarkLastPotentiallyCantUndoActionAsCantUndo();
  EXPECT_FALSE(model.Undo(player)) << "the player has seen what came up";
  // The move is read before Revert takes it back. Nothing is revealed again after the replay, so
  // the ban on undoing has to come with the replayed move.
  const auto choice = model.GetMoveInfoFromMoveEntity(model.GetLastDoneMoveEntity(-1));
  ASSERT_TRUE(choice && model.Revert(player));
  ASSERT_EQ(model.MakeMove(*choice), OK);
  EXPECT_FALSE(model.Undo(player)) << "nor can he after a replay";
}

TEST_F(ForumRow, CostsMoreCardsFromPlaceToPlace) {
  std::vector<int32_t> places;
  for (int32_t cards = 3; cards <= 12; ++cards) {
    // Four cards pay for place 0, and each further place costs two more: 6 for place 1, 8 for
    // place 2, 10 for place 3. Three cards give -1, no place at all, and 12 cards still give 3.
    places.push_back(ForumTilesSystem::GetMaxiumumPossibleForumTileIndexForNumberOfCardsReturned(cards));
  }
  EXPECT_THAT(places, ElementsAre(-1, 0, 0, 1, 1, 2, 2, 3, 3, 3));
}

/// The cards that a Tribune returns to both partners count for each of their tiles.
TEST(ForumRowInTeams, SharesTheReturnedCards) {
  RulesDataContainer rules = PlainRules();
  rules.ruleVariantForumTabelum = RuleVariantForumTabelum::Enabled;
  rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  GameModel model(NewGame(4, MapName::Italy, rules), 7);
  auto& forum = model.GetSystem<ForumTilesSystem>();
  forum.SetupForumTiles(model.GetExpected(-1));
  auto& timeline = model.GetSystem<TimelineSystem>();
  const int32_t player = model.GetCurrentPlayerId();
  const int32_t partner = model.GetSystem<PlayersSystem>().GetPartnersId(player);
  for (const auto& [owner, count] : {std::pair{player, 5}, {partner, 5}}) {
    const auto hand = model.GetSystem<PlayerCardsSystem>().GetPlayersCardsInHand(owner);
    for (int i = 0; i < count; ++i)
      model.GetSystem<DiscardedCardsSystem>().MarkCardAsDiscarded(model.GetExpected(-1), hand[i], false);
  }
  const auto highestPlace = [&](int32_t owner) {
    const auto offers = timeline.GetExpectedIComponentDataOfType<SelectForumTileFromBankE>(owner);
    // Without an offer the result is -1, the same value that stands for too few cards.
    return offers.empty() ? -1 : offers.front().MaxPermittedIndex;
  };
  Ask(model, model.GetSystem<CurrentActionSystem>().CreateExpected(player, ActionSkippability::CantBeSkipped,
                                                                   ReturnCardsToHandE{}));
  ASSERT_EQ(model.MakeMove(ReturnCardsToHandA{}, player), OK);
  EXPECT_EQ(highestPlace(player), 3) << "ten cards";

  // The offer is taken out of the list and asked for again, so that it is the next action to be
  // answered.
  const Entity choice = timeline.GetExpectedEntitiesOfType<SelectForumTileFromBankE>(player).front();
  timeline.RemoveSpecificExpected(choice);
  Ask(model, choice);
  ASSERT_EQ(model.MakeMove(SelectForumTileFromBankA{forum.GetForumTileEnityWithIndex(1)}, player), OK);
  // Here the row doesn't close at once, as it does without partners: the place stays empty, and
  // the other tiles keep their places.
  EXPECT_EQ(forum.GetForumTileEnityWithIndex(1), Entity{}) << "the partner finds the same row";
  Ask(model, model.GetSystem<StartTurnAsAPartnerSystem>().CreateNewStartTurnAsAPartnerExpected(
                 partner, PersonalityType::Tribune));
  ASSERT_EQ(model.MakeMove(StartTurnAsAPartnerA{}, partner), OK);
  // Place 1 costs six of the ten returned cards. The four that are left pay just for place 0.
  EXPECT_EQ(highestPlace(partner), 0) << "six cards are spent";

  for (int half = 0; half < 4; ++half) ASSERT_EQ(EndTurn(model), OK);
  Ask(model, model.GetSystem<StartTurnAsAPartnerSystem>().CreateNewStartTurnAsAPartnerExpected(
                 partner, PersonalityType::Tribune));
  ASSERT_EQ(model.MakeMove(StartTurnAsAPartnerA{}, partner), OK);
  const auto laterChoices = timeline.GetExpectedEntitiesOfType<SelectForumTileFromBankE>(partner);
  EXPECT_EQ(laterChoices.size(), 1u) << "what is left of the cards counts in later turns, too";
}

}  // namespace
