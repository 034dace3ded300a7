#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <set>

#include "engine/storage/Log.h"
#include "game/ai/conversion/AIVertexToLogicMoveConverter.h"
#include "game/ai/driver/AIMoveCalculation.h"
#include "game/ai/search/AIAlgorithmerTolvarine.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/cards/CardCreatorSystem.h"
#include "game/rules/cards/ScoringSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/PayGoodsSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/workbench/AIGame.h"
#include "game/workbench/AITests.h"
#include "game/workbench/UsefulCard.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/cards/Hands.h"

namespace {

using namespace game;
using namespace game::ai;
using testing::ElementsAre;

constexpr std::atomic<bool> NotCancelled = false;

RulesDataContainer everything() {
  return {RuleVariantShowOpponentsCards::Enabled, RuleVariantLiveVictoryPoints::Enabled,
          RuleVariantAlternativeStart::Enabled,   RuleVariantForumTabelum::Enabled,
          RuleVariantSaltGood::Enabled,           RuleVariantExtraForumTiles::Enabled,
          RuleVariantTeamPlay::Enabled,           RuleVariantVenusDeck::Enabled,
          RuleVariantFishMarket::EnabledCaostal,  RuleVariantAlternativeBankCosts::Enabled};
}

void giveOnlyTile(GameModel& model, int32_t player, ForumTileType type) {
  const auto& forum = *model.ForumTilesSystem();
  for (const Entity owned : forum.GetPlayerForumTiles(player)) model.World().Remove<ForumTileInHandTag>(owned);
  const Entity tile = forum.GetForumTileEntityWithType(type);
  model.World().Put(tile, ForumTileInHandTag{});
  model.World().Put(tile, PlayerID{player});
}

class WholeGames : public testing::TestWithParam<AIGameSettings> {};

TEST_P(WholeGames, RunToTheirEndWithoutARefusedMove) {
  engine::LogCapture log;
  AIGame game(GetParam());
  EXPECT_TRUE(game.Play()) << game.Error();
  for (const AIDecision& decision : game.Decisions()) EXPECT_FALSE(decision.IsFallback);
  EXPECT_EQ(log.Errors(), std::vector<std::string>());
}

INSTANTIATE_TEST_SUITE_P(AIPlayers, WholeGames,
                         testing::Values(AIGameSettings{MapName::Germania,
                                                        {PlayerType::AIHard, PlayerType::AIMedium, PlayerType::AIEasy,
                                                         PlayerType::AIHard, PlayerType::AIMedium, PlayerType::AIEasy},
                                                        PlainRules(),
                                                        1},
                                         AIGameSettings{MapName::Aegyptus, std::vector(4, PlayerType::AIMedium),
                                                        everything(), 2}),
                         [](const auto& info) { return std::string(NameOf(info.param.Map)); });

class AIPlayers : public testing::Test {
protected:
  AIPlayers() : game({MapName::Italy, {PlayerType::AIHard, PlayerType::AIHard}, PlainRules(), 3}) {}

  AIGame game;
};

/// Checks that undoing a tried move restores hands, discard piles and houses. An error there would spoil the rest of
/// the search.
TEST_F(AIPlayers, TakeBackEveryMoveThatTheyTry) {
  size_t tried = 0;
  for (int round = 0; round < 12; ++round) {
    ASSERT_TRUE(game.PlayDecision());
    const int32_t player = game.Model().GetExpectedPlayerId();
    AISearchPosition position(game.Model(), player, PlayerType::AIHard);
    AITreeLevels levels(position);
    AIHeuristicManager heuristics(position);
    AIMoveGenerator generator(position, levels, heuristics);
    AIMovePerformer performer(position, levels, heuristics);
    const AIPlayerState before(*position.Current, position.GameState);
    const AIGameState boardBefore = position.GameState;

    AIVertex root;
    const int32_t top = position.howDeepSearchGlobal - 1;
    for (const auto& move : generator.getPossibleMovesForGameState(top, root)) {
      ++tried;
      performer.performeMove(*move, top, before);
      performer.undo(*move, top);
      position.GameState.CopySomeOfTheElements(boardBefore);
      position.Current->CopySomeOfTheElements(before);

      const AIPlayerState& after = *position.Current;
      EXPECT_EQ(after.cardsOnHand, before.cardsOnHand);
      EXPECT_EQ(after.cardsOnDiscard, before.cardsOnDiscard);
      EXPECT_EQ(after.playedCards, before.playedCards);
      EXPECT_EQ(after.playedPersonalitiesCount, before.playedPersonalitiesCount);
      EXPECT_EQ(after.virtualStore.ToString(), before.virtualStore.ToString());
      EXPECT_EQ(position.GameState.board.GetBoardKey(player), boardBefore.board.GetBoardKey(player));
    }
  }
  EXPECT_GT(tried, 40u);
}

/// AI players must be able to go on in the middle of a turn, because the game may be closed then, or the rest of a move
/// may be refused.
TEST_F(AIPlayers, FinishATurnAsTheyHaveBegunIt) {
  GameModel& model = game.Model();
  const int32_t player = model.GetExpectedPlayerId();
  const auto whole = AIMoveCalculation(model, player).Run(NotCancelled).Move.Actions;
  ASSERT_GT(whole.size(), 4u);
  for (size_t done = 1; done < whole.size(); ++done) {
    ASSERT_EQ(model.MakeMove(whole[done - 1]), ActionStatus::OK);
    EXPECT_EQ(AIMoveCalculation(model, player).Run(NotCancelled).Move.Actions,
              std::vector(whole.begin() + static_cast<ptrdiff_t>(done), whole.end()));
  }
}

TEST_F(AIPlayers, SearchWithTheStrengthOfTheirSeat) {
  int32_t depth = 0;
  std::set<std::string> moves;
  for (const auto level : {PlayerType::AIEasy, PlayerType::AIMedium, PlayerType::AIHard}) {
    AIGame seats({MapName::Italy, {level, level}, PlainRules(), 3});
    const int32_t player = seats.Model().GetExpectedPlayerId();
    AIAlgorithmerTolvarine search(seats.Model(), player, level, NotCancelled);
    EXPECT_GT(search.Position().howDeepSearchGlobal, std::exchange(depth, search.Position().howDeepSearchGlobal));
    search.Search({seats.Model(), player, {}});
    const auto copy = CopyOf(seats.Model());
    const auto move = AIVertexToLogicMoveConverter(search, *copy, {}).Convert();
    EXPECT_EQ(AIMoveCalculation(seats.Model(), player).Run(NotCancelled).Move.Actions, move.Actions);
    moves.insert(move.ToDebugString());
  }
  EXPECT_GT(moves.size(), 1u) << "nobody would notice another strength";
}

/// Checks that the search returns its errors in a damaged game. It runs on its own thread, where an exception would end
/// the program.
TEST_F(AIPlayers, SayWhyTheyFailInADamagedGame) {
  GameModel& model = game.Model();
  const int32_t player = model.GetExpectedPlayerId();
  model.World().Remove<Coins>(model.GetPlayerEntityWithID(player));
  const AIAnswer answer = AIMoveCalculation(model, player).Run(NotCancelled);
  EXPECT_TRUE(answer.IsFallback);
  EXPECT_EQ(answer.Errors.size(), 4u);
}

/// Checks that all members of a team get the same strength. Partners also search moves for each other, so a stronger
/// one would play well for the weaker one, too.
TEST_F(AIPlayers, AreAsStrongAsTheirPartners) {
  RulesDataContainer rules = PlainRules();
  rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  const AIGame teams({MapName::Italy,
                      {PlayerType::AIHard, PlayerType::AIEasy, PlayerType::AIHard, PlayerType::AIEasy,
                       PlayerType::AIHard, PlayerType::AIEasy},
                      rules,
                      1});
  std::vector<PlayerType> strengths;
  for (const auto& team : teams.Teams()) {
    for (const int32_t seat : team) strengths.push_back(teams.Levels()[seat]);
  }
  EXPECT_THAT(strengths, ElementsAre(PlayerType::AIHard, PlayerType::AIHard, PlayerType::AIEasy, PlayerType::AIEasy,
                                     PlayerType::AIHard, PlayerType::AIHard));
}

/// Checks that AI players don't count on their partner's coins when they buy with a forum tile. These coins can be
/// spent for everything else.
TEST_F(AIPlayers, BuyLessOnForumTilesWhereTheirOwnCoinsAreFew) {
  RulesDataContainer rules = PlainRules();
  rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  rules.ruleVariantForumTabelum = RuleVariantForumTabelum::Enabled;
  AIGame teams({MapName::Italy, std::vector(4, PlayerType::AIHard), rules, 1});
  GameModel& model = teams.Model();
  while (!model.HasComponent<SelectCardFromHandE>(model.GetExpected(-1))) ASSERT_TRUE(teams.PlayDecision());
  const int32_t player = model.GetExpectedPlayerId();
  giveOnlyTile(model, player, ForumTileType::Quintus);
  Stock(model, player, {{GoodType::BRICK, 2}, {GoodType::TOOL, 1}}, 6);
  CoinsOf(model, player) = 6;
  CoinsOf(model, model.GetSystem<PlayersSystem>().GetPartnersId(player)) = 30;
  const AIAnswer answer = AIMoveCalculation(model, player).Run(NotCancelled);
  EXPECT_THAT(answer.Errors, ElementsAre());
  EXPECT_THAT(answer.Move.ToDebugString(), testing::HasSubstr("PlayForumTileA"));

  using enum AIResourceType;
  using enum VirtualStoreResponse;
  for (const auto& [own, good, expected] : {std::tuple{3, Food, NoResourse},
                                            {6, Food, OK},  // three from Quintus
                                            std::tuple{5, Wine, NoResourse},
                                            {6, Wine, OK}}) {
    CoinsOf(model, player) = own;
    AISearchPosition position(model, player, PlayerType::AIHard);
    AIVirtualStore& store = position.Current->virtualStore;
    store.Mercator(store.AddMercatorTransaction(0, 1, 0, {.maxOne = true, .isMercatorSource = false}))[0].type =
        AIVirtualMercatorTransactionType::Buy;
    EXPECT_EQ(store.PayResourcesAndCoins({{good, 1}}, 0, 20, 0, 0), expected) << own;
  }
}

/// Checks that AI players play the tile with which they buy food at the right moment. Too early, its price takes the
/// coins for the way along the market; too late, the food isn't there to pay with.
TEST_F(AIPlayers, BuyFoodOnATileWhenTheFishMarketAsksForIt) {
  RulesDataContainer rules = PlainRules();
  rules.ruleVariantForumTabelum = RuleVariantForumTabelum::Enabled;
  rules.ruleVariantFishMarket = RuleVariantFishMarket::EnabledMountainside;
  AIGame market({MapName::Hispania, std::vector(2, PlayerType::AIMedium), rules, 12});
  GameModel& model = market.Model();
  int32_t played = 0;
  while (market.Rounds() < 6) {
    const int32_t player = model.GetExpectedPlayerId();
    if (model.HasComponent<MoveTokenOnFishMarketE>(model.GetExpected(-1))) {
      giveOnlyTile(model, player, ForumTileType::Quintus);
      Stock(model, player, {{GoodType::CLOTH, 1}, {GoodType::BRICK, 3}, {GoodType::FISH, 4}}, 5);
      CoinsOf(model, player) = 4;
    }
    ASSERT_TRUE(market.PlayDecision()) << market.Error();
    const auto uses = market.ForumTiles().find(ForumTileType::Quintus);
    if (uses != market.ForumTiles().end()) played = uses->second.Used;
  }
  EXPECT_GT(played, 0);
  EXPECT_THAT(market.Complaints(), ElementsAre());
}

/// Checks that AI players move their colonists in the planned order with the tile Julius, because this order decides on
/// which line each colonist rests.
TEST_F(AIPlayers, MoveTwiceOnAForumTileAsPlanned) {
  RulesDataContainer rules = PlainRules();
  rules.ruleVariantForumTabelum = RuleVariantForumTabelum::Enabled;
  rules.ruleVariantFishMarket = RuleVariantFishMarket::EnabledCaostal;
  AIGame market({MapName::Ionium, std::vector(2, PlayerType::AIMedium), rules, 1});
  GameModel& model = market.Model();
  while (market.Rounds() < 12) {
    const int32_t player = model.GetExpectedPlayerId();
    if (model.HasComponent<MoveTokenOnFishMarketE>(model.GetExpected(-1))) {
      giveOnlyTile(model, player, ForumTileType::Julius);
      Stock(model, player, {{GoodType::BRICK, 2}, {GoodType::WINE, 1}, {GoodType::CLOTH, 1}, {GoodType::FISH, 4}}, 5);
      CoinsOf(model, player) = 30;
    }
    ASSERT_TRUE(market.PlayDecision()) << market.Error();
  }
  EXPECT_TRUE(market.ForumTiles().contains(ForumTileType::Julius));
  EXPECT_THAT(market.Complaints(), ElementsAre());
}

TEST_F(AIPlayers, KeepTheGoodsThatTheNextPriceAsksFor) {
  GameModel& model = game.Model();
  Stock(model, 0, {{GoodType::FOOD, 2}, {GoodType::CLOTH, 1}});
  for (const GoodTypeWithQuantity& price : Goods{{GoodType::FOOD, 2}, {GoodType::ANY, 1}}) {
    Ask(model, model.GetSystem<PayGoodsSystem>().CreatePayGoodsExpected(0, {price}));
  }
  AITurn turn(model, 0);
  EXPECT_EQ(turn.AddPayGoods(), ActionStatus::OK);
  EXPECT_EQ(turn.AddPayGoods(), ActionStatus::OK);
}

/// AI players choose no Senator themselves before they have some houses, but they follow their partner's.
TEST_F(AIPlayers, BuyCardsWhenTheirPartnerPlaysASenator) {
  RulesDataContainer rules = PlainRules();
  rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  AIGame teams({MapName::Italy, std::vector(4, PlayerType::AIHard), rules, 1});
  GameModel& model = teams.Model();
  while (!model.HasComponent<SelectCardFromHandE>(model.GetExpected(-1))) ASSERT_TRUE(teams.PlayDecision());
  const int32_t partner = model.GetSystem<PlayersSystem>().GetPartnersId(model.GetExpectedPlayerId());
  ASSERT_EQ(PlayPersonality(model, PersonalityType::Senator), ActionStatus::OK);
  ASSERT_EQ(EndTurn(model), ActionStatus::OK);
  ASSERT_TRUE(model.HasComponent<StartTurnAsAPartnerE>(model.GetExpected(partner)));
  Stock(model, partner, {{GoodType::CLOTH, 4}, {GoodType::WINE, 2}, {GoodType::TOOL, 2}}, 4);
  const AIAnswer answer = AIMoveCalculation(model, partner).Run(NotCancelled);
  EXPECT_THAT(answer.Errors, ElementsAre());
  EXPECT_THAT(answer.Move.ToDebugString(), testing::HasSubstr("BuyCardsFromBankA"));
}

/// Checks that AI players don't plan to copy cards from their partner's discard pile, because only cards of opponents
/// can be copied.
TEST_F(AIPlayers, CopyNoCardThatTheirPartnerHasCopied) {
  RulesDataContainer rules = PlainRules();
  rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  AIGame teams({MapName::Italy, std::vector(4, PlayerType::AIHard), rules, 1});
  GameModel& model = teams.Model();
  while (!model.HasComponent<SelectCardFromHandE>(model.GetExpected(-1))) ASSERT_TRUE(teams.PlayDecision());
  const int32_t player = model.GetExpectedPlayerId();
  const auto& players = model.GetSystem<PlayersSystem>();
  const int32_t partner = players.GetPartnersId(player);
  const int32_t opponent = (player + 1) % 4 == partner ? (player + 2) % 4 : (player + 1) % 4;
  auto& cards = model.GetSystem<CardCreatorSystem>();
  for (const int32_t owner : {partner, opponent}) cards.CreateBaseCardEntity(PersonalityType::Architect, owner);
  cards.CreateBaseCardEntity(PersonalityType::Diplomat, player);
  Discard(model, partner, PersonalityType::Architect);
  const Entity copied = Discard(model, opponent, PersonalityType::Architect);
  const auto copiesArchitect = [&] {
    const AISearchPosition position(model, player, PlayerType::AIHard);
    const AITreeLevels levels(position);
    const AIHeuristicManager heuristics(position);
    AIVertex root;
    const auto moves = AIMoveGenerator(position, levels, heuristics)
                           .getPossibleMovesForGameState(position.howDeepSearchGlobal - 1, root);
    return std::ranges::any_of(moves, [](const auto& move) {
      return move->moveInfo.fromHandPersonality == PersonalityType::Diplomat &&
             move->moveInfo.selectedPersona == PersonalityType::Architect;
    });
  };
  EXPECT_TRUE(copiesArchitect());
  model.World().Put(players.GetPlayerEntityWithID(partner), LastCopiedCardByDyplomat{teams.Rounds(), copied});
  EXPECT_FALSE(copiesArchitect());
}

/// Checks that AI players end the game even if nobody else does anything. They once hoarded coins for ever.
TEST_F(AIPlayers, EndTheGameAgainstPeopleWhoDoLittle) {
  RulesDataContainer rules = PlainRules();
  rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  AIGame teams(
      {MapName::Balearica, {PlayerType::AIHard, PlayerType::Human, PlayerType::AIHard, PlayerType::Human}, rules, 7});
  ASSERT_TRUE(teams.Play()) << teams.Error();
  EXPECT_LT(teams.Rounds(), 35);
}

/// Checks that teams of easy AI players end the game. Easy players overlook their best card in some turns. This once
/// hit the same partner each time he could choose a card, so that he built nothing.
TEST_F(AIPlayers, EndTheGameInTeamsOfEasyOnes) {
  RulesDataContainer rules = PlainRules();
  rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  AIGame teams({MapName::Hellas, std::vector(4, PlayerType::AIEasy), rules, 2});
  ASSERT_TRUE(teams.Play(800)) << teams.Error();
  EXPECT_TRUE(teams.Model().Expects<EndGameFlagE>(-1)) << teams.Rounds() << " rounds";
}

/// Checks that AI players know when no city takes another colonist. The rules don't let a player undo the purchase of a
/// colonist that has no place.
TEST_F(AIPlayers, KnowWhereNoCityTakesAnotherColonist) {
  AIGame inland({MapName::Gallia, {PlayerType::AIHard, PlayerType::AIHard}, PlainRules(), 1});
  AISearchPosition position(inland.Model(), 0, PlayerType::AIHard);
  AIColonistInfo& colonists = position.Current->colonists;
  EXPECT_TRUE(colonists.CanPlaceAnywhere());
  while (colonists.LandColonist() > 0) {
    colonists.SetColonistType(colonists.PlaceColonistOnMap(AIConst::VirtualCityIndex), AiColonistType::Land);
  }
  EXPECT_GT(colonists.ColonistInInventory(), 0);
  EXPECT_FALSE(colonists.CanPlaceAnywhere());
}

TEST_F(AIPlayers, PlayAsWellByChosenSamples) {
  engine::LogCapture log;
  const auto play = [](bool isMonteCarlo) {
    AIGame samples(
        {MapName::Italy, {PlayerType::AIHard, PlayerType::AIMedium}, PlainRules(), 3, {.MonteCarlo = isMonteCarlo}});
    EXPECT_TRUE(samples.Play(20)) << samples.Error();
    for (const AIDecision& decision : samples.Decisions()) EXPECT_EQ(decision.SafetyLevel, 0);
    return samples.Moves();
  };
  EXPECT_NE(play(true), play(false));
}

TEST(PlayStyles, SayHowManyCardsASenatorBuys) {
  const auto cardsBy = [](const PlayStyle& style) {
    return std::array{style.CardsOfSenator(3), style.CardsOfSenator(4)};
  };
  EXPECT_THAT(cardsBy(AIAlwaysConsiderSenator), ElementsAre(2, 2));
  EXPECT_THAT(cardsBy(AIConsiderSenatorToBuyOneCardBeforeHouse(4)), ElementsAre(1, 2));
  EXPECT_THAT(cardsBy(AIDontConsiderSenatorBeforeHouses(4)), ElementsAre(0, 2));
}

TEST_F(AIPlayers, StopWhenNobodyWaits) {
  const std::atomic<bool> cancelled = true;
  EXPECT_THROW(AIMoveCalculation(game.Model(), game.Model().GetExpectedPlayerId()).Run(cancelled), SearchCancelled);
}

/// Tests with a player who has exactly these goods and coins.
class AIStore : public AIPlayers {
protected:
  AIPlayerState& With(const std::vector<GoodTypeWithQuantity>& goods, int32_t coins) {
    auto& storehouses = game.Model().GetSystem<StorehouseSystem>();
    const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(0);
    for (const auto& good : storehouses.GetGoodsAsList(storehouse)) storehouses.RemoveGoods(storehouse, good);
    for (const auto& good : goods) storehouses.AddGoods(storehouse, good);
    position.emplace(game.Model(), 0, PlayerType::AIHard);
    AIVirtualStore& store = position->Current->virtualStore;
    store.AddCoins(coins - store.Coins());
    return *position->Current;
  }
  static VirtualStoreResponse Pay(AIPlayerState& player, const AICost& cost, int32_t coins = 0) {
    return player.virtualStore.PayResourcesAndCoins(cost, coins, 20, 0, 0);
  }

  std::optional<AISearchPosition> position;
};

TEST_F(AIStore, IsWorthInTheEndWhatTheRulesScore) {
  GameModel& model = game.Model();
  const auto& cities = model.GetSystem<CitiesSystem>();
  const auto places = cities.GetAllCities();
  for (size_t place = 0; place < places.size(); place += 3) {
    if (places[place] != cities.GetCapital()) model.World().Edit<HousesHolder>(places[place]).SetPlayerHouse(0);
  }
  for (const auto& [specialist, good] :
       {std::pair{PersonalityType::Mason, GoodType::BRICK}, {PersonalityType::Vintner, GoodType::WINE}}) {
    const Entity card = model.GetSystem<CardCreatorSystem>().CreateBaseCardEntity(specialist, 0);
    model.World().Put(card, MinervaCardScoring{good});
  }
  Discard(model, 0, PersonalityType::Prefect);
  AIPlayerState& player = With({}, 0);
  const auto* scored = model.GetSystem<ScoringSystem>().GetScoring(0);
  int32_t points = 0;
  for (const auto god :
       {ScoringType::Jupiter, ScoringType::Saturnus, ScoringType::Mercurius, ScoringType::Mars, ScoringType::Minerva}) {
    EXPECT_GT(scored->GetScoreOfType(god)->GetTotalPoints(), 0);
    points += scored->GetScoreOfType(god)->GetTotalPoints();
  }
  EXPECT_EQ(AIHeuristicManager(*position).calculateHeuristic(player, position->howManyRoundsToEnd),
            points * AIHeurisitcValues::HEUR_VP);
}

/// Checks that of two cities with the same good and price, the one in a new province comes first, because it also
/// counts for another god.
TEST_F(AIStore, RanksTheBetterOfTwoCitiesFirst) {
  GameModel& model = game.Model();
  while (game.Rounds() < 4) ASSERT_TRUE(game.PlayDecision());
  const Entity built = model.GetSystem<ProvincesSystem>().GetAllCitiesInAProvince(
      model.GetSystem<ProvincesSystem>().GetAllProvinces().front())[0];
  model.World().Edit<HousesHolder>(built).SetPlayerHouse(0);
  const AIPlayerState& player = With({}, 0);
  const PlayerKey houses = player.board->GetBoardKey(0);
  const AIHeuristicManager heuristics(*position);
  const auto& ranking = heuristics.BestPlacesToBuildWithCoinPrice(player, houses, 0, ForumTileType::NoType);
  const auto& cities = player.board->cities;
  const auto isHome = [&](int32_t province) {
    return std::ranges::any_of(cities,
                               [&](const AICity& city) { return city.province == province && city.HasHouse(0); });
  };
  int pairs = 0;
  for (const AICity& known : cities) {
    for (const AICity& fresh : cities) {
      const auto rankOf = [&](const AICity& city) { return std::ranges::find(ranking, city.index); };
      const bool isPair =
          isHome(known.province) && !isHome(fresh.province) && known.cityYield == fresh.cityYield &&
          heuristics.GetCurrentCityCost(known, player) == heuristics.GetCurrentCityCost(fresh, player) &&
          rankOf(known) != ranking.end() && rankOf(fresh) != ranking.end();
      if (!isPair) continue;
      ++pairs;
      EXPECT_LT(rankOf(fresh), rankOf(known));
    }
  }
  EXPECT_GT(pairs, 0);
}

/// Checks which cards a beginner finds useful.
TEST_F(AIStore, TellsWhichCardIsOfUse) {
  GameModel& model = game.Model();
  const Entity player = model.GetPlayerEntityWithID(0);
  EXPECT_EQ(FindUsefulCards(model, 0).at(0), PersonalityType::Architect);

  model.World().Set(player, Coins{0});
  With({}, 0);
  EXPECT_TRUE(FindUsefulCards(model, 0).empty());
  With({{GoodType::CLOTH, 8}}, 0);
  EXPECT_EQ(FindUsefulCards(model, 0), std::vector{PersonalityType::Mercator3});
}

TEST_F(AIStore, AdvisesAHarvestWhereOneOfTheOwnCitiesIsNotAtRest) {
  GameModel& model = game.Model();
  while (game.Rounds() < 2 || model.GetExpectedPlayerId() != 0) ASSERT_TRUE(game.PlayDecision());
  With({}, 0);
  model.World().Set(model.GetPlayerEntityWithID(0), Coins{0});
  const auto provinces = model.GetSystem<ProvincesSystem>().GetAllProvinces();
  const Entity own = provinces.front();
  model.GetSystem<CitiesSystem>().BuildAHouse(model.GetSystem<ProvincesSystem>().GetAllCitiesInAProvince(own)[0], 0);
  for (const Entity province : provinces) model.World().Set(province, ProvinceStatus{province == own});
  EXPECT_EQ(FindUsefulCards(model, 0), std::vector{PersonalityType::Prefect});
  model.World().Set(own, ProvinceStatus{false});
  EXPECT_TRUE(FindUsefulCards(model, 0).empty());
}

TEST_F(AIStore, PaysWithTheSaltOfATile) {
  AIPlayerState& player = With({{GoodType::BRICK, 1}}, 0);
  player.SetForumTile(ForumTileType::Spurius, true, -1, 0);
  player.ownedTiles.forumTransaction.clear();
  EXPECT_EQ(Pay(player, {{AIResourceType::Brick, 1}, {AIResourceType::Wine, 1}}), VirtualStoreResponse::OK);
  EXPECT_FALSE(player.HasForumTile(ForumTileType::Spurius));
  EXPECT_EQ(Pay(player, {{AIResourceType::Wine, 1}}), VirtualStoreResponse::NoResourse);
}

TEST_F(AIStore, PaysWithSaltForWhatIsMissing) {
  AIPlayerState& player = With({{GoodType::BRICK, 1}, {GoodType::SALT, 1}}, 0);
  EXPECT_EQ(Pay(player, {{AIResourceType::Brick, 1}, {AIResourceType::Wine, 1}}), VirtualStoreResponse::OK);
  EXPECT_EQ(player.virtualStore.HowManyNoVirtualResourcesOfType(AIResourceType::Salt), 0);
  EXPECT_EQ(Pay(player, {{AIResourceType::Food, 1}}), VirtualStoreResponse::NoResourse);
}

TEST_F(AIStore, LetsAnEarlierMercatorHaveBoughtWhatIsMissing) {
  AIPlayerState& player = With({{GoodType::CLOTH, 1}}, 0);
  AIVirtualStore& store = player.virtualStore;
  store.AddMercatorTransaction(3, 2, 0);
  EXPECT_EQ(Pay(player, {{AIResourceType::Brick, 1}}), VirtualStoreResponse::OK);
  EXPECT_EQ(store.Mercator(0)[1].resourceType, AIResourceType::Brick);
  EXPECT_EQ(store.Coins(), 0);
  EXPECT_EQ(Pay(player, {}, 7), VirtualStoreResponse::OK);
  EXPECT_EQ(store.Mercator(0)[0].type, AIVirtualMercatorTransactionType::Sell);
  EXPECT_EQ(store.Mercator(0)[0].resourceType, AIResourceType::Cloth);
  EXPECT_EQ(Pay(player, {{AIResourceType::Food, 1}}), VirtualStoreResponse::NoResourse);
}

TEST_F(AIStore, NeverPromisesRoomThatALaterPointNeeds) {
  AIVirtualStore& store = With({}, 0).virtualStore;
  const int32_t room = store.CalculateHowManyFreeSlots(0);
  store.AddPrefectTransaction(0);
  store.AddResources(room - 1, AIResourceType::Brick);
  EXPECT_EQ(store.CalculateHowManyFreeSlots(1), 1);
  EXPECT_EQ(store.CalculateHowManyFreeSlots(store.CurrentTransactionsIndex()), 1);
}

TEST_F(AIStore, NeverPromisesRoomThatWasMissingForAWhile) {
  AIPlayerState& player = With({}, 0);
  AIVirtualStore& store = player.virtualStore;
  store.AddPrefectTransaction(0);
  store.AddResources(store.CalculateHowManyFreeSlots(0), AIResourceType::Brick);
  ASSERT_EQ(Pay(player, {{AIResourceType::Brick, 2}}), VirtualStoreResponse::OK);
  store.AddResources(1, AIResourceType::Brick);
  EXPECT_EQ(store.CalculateHowManyFreeSlots(1), 0);
}

/// The tile ClaudiusPompeius sells a good during a harvest, but never the one for which the harvest was made.
TEST_F(AIStore, KeepsTheGoodThatItHarvestsFor) {
  GameModel& model = game.Model();
  const auto& cities = model.GetSystem<CitiesSystem>();
  const AIBoard board(model, 0);
  const auto hasOtherGood = [&](const AICity& city) {
    return city.province != -1 && city.cityYield != AIResourceType::Empty &&
           city.cityYield != board.provinces[city.province].bonus.ResourceType;
  };
  const auto city = std::ranges::find_if(board.cities, hasOtherGood);
  ASSERT_NE(city, board.cities.end());
  model.World().Edit<HousesHolder>(cities.GetAllCities()[city - board.cities.begin()]).SetPlayerHouse(0);

  const AIResourceType wanted = board.provinces[city->province].bonus.ResourceType;
  AIPlayerState& player = With({{wanted == AIResourceType::Brick ? GoodType::FOOD : GoodType::BRICK, 7}}, 0);
  ASSERT_EQ(player.virtualStore.CalculateHowManyFreeSlots(0), 1);
  player.SetForumTile(ForumTileType::ClaudiusPompeius, true, -1, 0);
  player.ownedTiles.forumTransaction.clear();
  player.hasPrefectMagnus = false;
  player.virtualStore.AddPrefectTransaction(0);
  EXPECT_EQ(Pay(player, {{wanted, 1}}), VirtualStoreResponse::OK);
  EXPECT_EQ(player.virtualStore.TriggeredProvince(0), city->province);
}

TEST_F(AIStore, IsNotFilledBeyondItsRoom) {
  MoveInfo harvest;
  harvest.Actions.emplace_back(0).ComponentDataList = {engine::Record::Of(SelectPersonalityA{PersonalityType::Prefect}),
                                                       engine::Record::Of(SelectActionA{0})};
  With({{GoodType::BRICK, 7}}, 0);
  EXPECT_THAT(TestAIMove(game.Model(), harvest), ElementsAre());
  With({{GoodType::BRICK, 8}}, 0);
  EXPECT_THAT(TestAIMove(game.Model(), harvest), ElementsAre("AI did prefect -> resources on 0 inventory space"));
}

TEST_F(AIStore, GivesAwayWhatIsMissedLeast) {
  const struct {
    std::vector<GoodTypeWithQuantity> Goods;
    AIResourceType Given;
  } cases[] = {{{{GoodType::BRICK, 2}, {GoodType::TOOL, 1}}, AIResourceType::Brick},
               {{{GoodType::BRICK, 1}, {GoodType::FOOD, 1}, {GoodType::TOOL, 1}}, AIResourceType::Tool},
               {{{GoodType::WINE, 1}, {GoodType::CLOTH, 1}}, AIResourceType::Wine}};
  for (const auto& [goods, given] : cases) {
    AIVirtualStore& store = With(goods, 0).virtualStore;
    EXPECT_EQ(store.GoodAt(store.FindResourcesIndexToDrop(0)), given);
  }
}

}  // namespace
