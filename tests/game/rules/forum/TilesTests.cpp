/*
 * Tests what the forum tiles do for their owner, on a small board made for this purpose. Forum
 * builds the board and turns the actions that the game expects into text, so that effects of
 * different kinds can be compared as strings. The table Cases names for each tile an outcome that
 * is worked out in two new games, one without the tile and one with it. Some outcomes play the
 * tile by a move, others let it react to a move or ask its system directly. The tests after the
 * table cover when tiles can be played, undoing, and tiles that affect each other.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "game/foundation/EnumNames.h"
#include "game/rules/board/BoardSystem.h"
#include "game/rules/board/BuildHousesSystem.h"
#include "game/rules/board/BuyColonistSystem.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/LinesSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/cards/DiscardedCardsSystem.h"
#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/cards/SelectCardFromListSystem.h"
#include "game/rules/cards/TriggerProductionInAProvinceSystem.h"
#include "game/rules/forum/AnnaeusArcadiusSystem.h"
#include "game/rules/forum/CursusArcadiusSystem.h"
#include "game/rules/forum/FaustusMarcellusSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/forum/GaiusMarcellusSystem.h"
#include "game/rules/forum/PubliusTileSystem.h"
#include "game/rules/forum/QuintusSystem.h"
#include "game/rules/forum/SelectForumTileTypeFromListSystem.h"
#include "game/rules/forum/VitusMarcellusSystem.h"
#include "game/rules/goods/BuySystem.h"
#include "game/rules/goods/PayCoinsSystem.h"
#include "game/rules/goods/PayGoodsSystem.h"
#include "game/rules/goods/SellSystem.h"
#include "game/rules/goods/TradeSystem.h"
#include "game/rules/model/CurrentActionSystem.h"
#include "game/rules/model/Results.h"
#include "game/rules/timeline/ConfirmEndTurnSystem.h"
#include "game/rules/timeline/TestActionSystem.h"
#include "tests/game/rules/Games.h"
#include "tests/game/rules/cards/Hands.h"
#include "tests/game/rules/goods/Stock.h"

namespace {

using namespace game;
using enum GoodType;
using enum ForumTileType;

RulesDataContainer allTiles() {
  RulesDataContainer rules = PlainRules();
  // Salt and the extra tiles are needed as well, since the board has a salt city and the table
  // looks up tiles by type.
  rules.ruleVariantForumTabelum = RuleVariantForumTabelum::Enabled;
  rules.ruleVariantSaltGood = RuleVariantSaltGood::Enabled;
  rules.ruleVariantExtraForumTiles = RuleVariantExtraForumTiles::Enabled;
  return rules;
}

/// Four cities in a row, two in each province:  BRICK - WINE - SALT - FOOD
/// The player stands on the outer lines and has built in the wine city; his rival stands between them.
struct Forum {
  // Declared first, because the fields below are initialized from it.
  GameModel Model{NewGame(2, MapName::Italy, allTiles()), 7};
  int32_t Player = Model.GetCurrentPlayerId();
  Entity North, South;
  std::vector<Entity> Cities, Lines;
  /// The action before which the list of Expected() ends. At first, this is the first action of the new game.
  Entity EndOfList = Model.GetExpected(-1);

  Forum() {
    auto& provinces = System<ProvincesSystem>();
    North = provinces.CrteateProvinceEntity("North", TradingPostType::NoType, 0, false);
    South = provinces.CrteateProvinceEntity("South", TradingPostType::NoType, 0, false);
    auto& cities = System<CitiesSystem>();
    for (const GoodType good : {BRICK, WINE, SALT, FOOD}) {
      // The first two cities go to the northern province, the next two to the southern one.
      const Entity province = Cities.size() < 2 ? North : South;
      Cities.push_back(cities.CreateCityEntity("City", {ColonistType::LandColonist, CityType::A}, province));
      Model.World().Put(Cities.back(), ProductionGood{{good, 1}});
    }
    auto places = Cities;
    for (int i = 0; i < 3; ++i) {
      Lines.push_back(System<LinesSystem>().CreateLineEntity({ColonistType::LandColonist}, Cities[i], Cities[i + 1]));
      places.push_back(Lines.back());
    }
    ConnectionMap map(places);
    // The index stored in each entity must be its position in `places`, because the connection map
    // refers to it by that number.
    for (size_t i = 0; i < places.size(); ++i) Model.World().Put(places[i], ArrayIndex{static_cast<int32_t>(i)});
    for (const auto& [from, to] : {std::pair{4, 5}, {5, 4}, {5, 6}, {6, 5}}) {
      map.SetConnection(from, to, 1, ColonistType::LandColonist);
    }
    System<BoardSystem>().SetConnections(map);
    PutColonists(Player, Lines[0], 1);
    // The game has two players with the numbers 0 and 1, so 1 - Player is the rival.
    PutColonists(1 - Player, Lines[1], 1);
    PutColonists(Player, Lines[2], 1);
    System<CitiesSystem>().BuildAHouse(Cities[1], Player);
    // Gives the player a discard pile with one card, which Returnus needs and which describe()
    // calls "discarded card".
    System<DiscardedCardsSystem>().MarkCardAsDiscarded(
        EndOfList, System<PlayerCardsSystem>().GetPlayersCardsInHand(Player).front(), false);
    // The player has several goods but no salt, and enough coins for what the cases buy. Tests
    // that depend on scarce goods or coins overwrite these values.
    Stock(Model, Player, {{BRICK, 2}, {FOOD, 2}, {TOOL, 2}, {WINE, 2}}, 4);
    CoinsOf(Model, Player) = 30;
  }

  template <typename T>
  T& System() {
    return Model.GetSystem<T>();
  }
  // Hands the tile over without a move. What happens at the moment of taking a tile is therefore
  // left out, and Undo has no move to take back.
  void Own(ForumTileType type) {
    const Entity tile = System<ForumTilesSystem>().GetForumTileEntityWithType(type);
    Model.World().Add<ForumTileInHandTag>(tile);
    Model.World().Put(tile, PlayerID{Player});
  }

  // Together with the house in the wine city, the player then has houses in the north, the south
  // and a new eastern province. The new city isn't added to Cities, so describe() has no name for
  // it.
  void BuildInThreeProvinces() {
    auto& cities = System<CitiesSystem>();
    const Entity east = System<ProvincesSystem>().CrteateProvinceEntity("East", TradingPostType::NoType, 0, false);
    const Entity city = cities.CreateCityEntity("City", {ColonistType::LandColonist, CityType::A}, east);
    for (const Entity place : {Cities[3], city}) cities.BuildAHouse(place, Player);
  }

  void PutColonists(int32_t owner, Entity place, int32_t count) {
    // A negative count takes colonists away.
    System<ColonistHolderSystem>().ChangeColonistsCount({}, owner, ColonistType::LandColonist, count, place, false);
  }

  /// Makes a move of the player after which the game expects `actions`. Tiles that react to a move can change them.
  void AfterAnAction(const std::vector<Entity>& actions) {
    // Ask puts an action before those already expected. Asking in reverse order makes the first of
    // `actions` come first.
    for (auto action = actions.rbegin(); action != actions.rend(); ++action) Ask(Model, *action);
    // The test action is asked for last and so is answered first. It does nothing for the cases
    // themselves, but it is a finished move of the player to which the tiles can react.
    Ask(Model, System<TestActionSystem>().CreateNewTestExpected(Player));
    Answer(TestA{});
  }
  template <typename A>
  ActionStatus Answer(const A& answer) {
    // Moves are made for the owner of the tiles even when it is the rival's turn, which some tests
    // use on purpose.
    return Model.MakeMove(answer, Player);
  }
  ActionStatus Build(const std::vector<Entity>& cities) {
    // Houses are built by a single move with one element per city, so that the prices of several
    // houses are worked out together.
    std::vector<BuildHousesA> answer;
    for (const Entity city : cities) answer.push_back({city});
    return Model.MakeMove(answer, Player);
  }

  /// The actions that the game expects before EndOfList, as text.
  std::string Expected() {
    std::string text;
    for (const Entity action : System<TimelineSystem>().GetExpectedList()) {
      // The actions of the new game itself come after this point and would only blur the
      // comparison. If EndOfList is no longer in the list, the text runs on to the end of the
      // list.
      if (action == EndOfList) break;
      if (!text.empty()) text += ", ";
      text += describe(action);
    }
    return text;
  }

private:
  std::string describe(Entity action) {
    const auto type = Model.GetExpectedComponentType(action);
    std::string text;
    // A plain component gives one text. A buffer gives one text per element, joined by "+", while
    // ", " separates whole actions.
    if (engine::ComponentTypes::Info(type).Shape != engine::ComponentShape::Buffer) {
      text = Describe(type, Model.World().GetRecord(action, type).Data());
    } else {
      for (const auto& element : Model.World().GetBufferRecords(action, type)) {
        const std::string described = Describe(type, element.Data());
        // Elements whose last number is 0, such as a good with quantity 0, are left out to keep
        // the expected texts short.
        if (described.ends_with(", 0}")) continue;
        text += (text.empty() ? "" : "+") + described;
      }
    }
    const auto replaceAll = [&](const std::string& from, std::string_view to) {
      // Searches from the start after each replacement, so `to` must never contain `from`, or the
      // loop wouldn't end.
      for (size_t at; (at = text.find(from)) != std::string::npos;) text.replace(at, from.size(), to);
    };
    const auto name = [&](Entity entity, std::string_view name) {
      // Entities are written as index and version in brackets. These numbers shift when the setup
      // creates one entity more or less, so names take their place in the text.
      replaceAll(fmt::format("({}:{})", entity.Index, entity.Version), name);
    };
    replaceAll("Dozez.Logic.", "");
    // A city is called by the good it produces. This works because the four cities produce
    // different goods.
    for (const Entity city : Cities) name(city, NameOf(System<CitiesSystem>().GetProductionGood(city).GoodType));
    // Some actions refer to another action that is still expected; its number is replaced in the
    // same way.
    for (const Entity later : System<TimelineSystem>().GetExpectedList()) name(later, "later action");
    name(System<DiscardedCardsSystem>().GetPlayerLastDiscardedCard(Player), "discarded card");
    return text;
  }
};

// One line of the table. Outcome is a plain function pointer, so lambdas in the table can't
// capture anything and get the game as their argument.
struct Case {
  ForumTileType Tile;
  /// The effect as text: what the player gets or pays.
  std::string (*Outcome)(Forum&);
  // The result in a game where nobody was given the tile, which shows that the effect doesn't come
  // from the board or the rules.
  const char* WithoutTile;
  const char* WithTile;

  // GoogleTest finds this function by its name and prints the tile in messages, instead of the
  // bytes of the struct.
  friend void PrintTo(const Case& tested, std::ostream* out) { *out << NameOf(tested.Tile); }
};

class Tiles : public testing::TestWithParam<Case> {};

/// Plays a tile during the expected action `current`. Returns the actions that now come before it, as text.
template <ForumTileType Type>
std::string play(Forum& forum, Entity current) {
  // The current action is asked for even if the tile is then refused, so that callers can go on
  // with it in both games.
  Ask(forum.Model, current);
  // The new end of the list cuts off `current` itself, so that the text holds just what the tile
  // has added before it.
  forum.EndOfList = current;
  const Entity tile = forum.System<ForumTilesSystem>().GetForumTileEntityWithType(Type);
  return forum.Answer(PlayForumTileA{tile}) == ActionStatus::OK ? forum.Expected() : "refused";
}
template <ForumTileType Type>
std::string playAtEndOfTurn(Forum& forum) {
  return play<Type>(forum, forum.System<ConfirmEndTurnSystem>().CreateNewConfirmEndTurnExpected(forum.Player));
}
Entity architectsBuilding(Forum& forum) {
  return forum.System<BuildHousesSystem>().CreateBuildHousesExpected(forum.Player, forum.Cities, 3,
                                                                     PersonalityType::Architect);
}
/// The price of houses in the food city and the salt city, as text.
std::string build(Forum& forum) {
  // If the move is refused, the building action stays expected and shows up in the text in place
  // of the prices.
  forum.Build({forum.Cities[3], forum.Cities[2]});
  return forum.Expected();
}
template <ForumTileType Type>
std::string playAndBuild(Forum& forum) {
  // Remembered because play() moves EndOfList to the building action. That action is gone once the
  // houses are built, and a text that ends there would no longer find its end.
  const Entity first = forum.EndOfList;
  const Entity building = architectsBuilding(forum);
  // The result isn't used: without the tile the play is refused, and the houses are built at the
  // normal price.
  play<Type>(forum, building);
  forum.EndOfList = first;
  return build(forum);
}
/// The personalities from which the player can choose when a card offers `Offered`, as text.
template <PersonalityType Offered>
std::string choosePersonality(Forum& forum) {
  // The offer becomes expected as the result of a move, because the tiles concerned add their
  // personality when a move is done.
  forum.AfterAnAction({forum.System<CurrentActionSystem>().CreateExpected<SelectPersonalityE>(
      forum.Player, ActionSkippability::CanBeSkipped, std::vector{Offered})});
  return forum.Expected();
}
Entity mercatorsTrade(Forum& forum) {
  return forum.System<TradeSystem>().CreateTradeExpected(forum.Player, -1, PersonalityType::Mercator3,
                                                         TradeActionType::All, true);
}
/// The income for two wine, which a Mercator buys for 12 coins, as text.
template <typename Tile, typename... Sold>
std::string sellWine(Forum& forum) {
  const Entity sale = forum.System<SellSystem>().CreateSellExpected(forum.Player, WINE, 2, PersonalityType::Mercator3);
  forum.AfterAnAction({sale});
  // The two systems take different arguments. `Sold` is empty for Gaius Marcellus, and the
  // expansion adds nothing; with GoodType it adds WINE as a fourth argument.
  return std::to_string(forum.System<Tile>().GreatenCoinsCountIfNeeded(sale, 12, 2, Sold{WINE}...));
}
/// What the player gains when the northern province produces, as text. His house there makes wine.
std::string harvest(Forum& forum) {
  // The production is answered by an ordinary move, so tiles that change it take part. Three of
  // them are compared with the text Harvest below.
  Ask(forum.Model, forum.System<TriggerProductionInAProvinceSystem>().CreateTriggerProductionExpected(forum.Player));
  forum.Answer(TriggerProductionInAProvinceA{forum.North});
  return forum.Expected();
}

// Without a tile, a single action holds three gains, followed by the step for the bonus food. A
// tile can add an action in front or turn one of the gains into a choice.
constexpr auto Harvest = "GainGoodE {8, 1}+GainGoodE {2, 1}+GainGoodE {1, 1}, MoveBonusFoodToNextProvinceE";
// Coins and goods for the first house, then the same for the second. The cases for Mamercus,
// Mamilius, Marcus and Aulus Arcadius differ from this text only in the parts that the tile
// lowers.
constexpr auto BothHouses =
    "PayCoinsE {2}, PayGoodsE {1, 1}+PayGoodsE {2, 1}, PayCoinsE {5}, PayGoodsE {4, 1}+PayGoodsE {8, 1}";

constexpr Case Cases[] = {
    {ClaudiaAgrippina,
     [](Forum& forum) {
       // This tile works when it is taken, not while it is owned. Both games take it here, so
       // their texts are equal.
       Ask(forum.Model, forum.System<SelectForumTileTypeFromListSystem>().CreateSelectForumTileFromListExpected(
                            forum.Player, {ClaudiaAgrippina}));
       forum.Answer(SelectForumTileTypeFromListA{ClaudiaAgrippina});
       return forum.Expected();
     },
     "ChangeStorehouseSpaceE {4}, GainGoodE {1, 1}", "ChangeStorehouseSpaceE {4}, GainGoodE {1, 1}"},
    {LuciusFlavius,
     [](Forum& forum) {
       // The list of cards is empty on purpose. Whatever can be chosen afterwards was added by the
       // tile.
       const Entity choice = forum.System<SelectCardFromListSystem>().CreateSelectCardFromListExpected(
           forum.Player, {}, engine::ComponentTypes::Of<PlayOtherPlayerDiscardedCardE>());
       forum.AfterAnAction({choice});
       return std::string(forum.Model.GetBetterList<SelectCardFromListE>(choice).empty() ? "nothing" : "bank");
     },
     "nothing", "bank"},
    {CorneliusScipio,
     [](Forum& forum) {
       std::string goods;
       // The quantity stays 2 with the tile; only the type of the good that has to be paid
       // changes.
       for (const auto& [good, quantity] : forum.System<CardBankSystem>().GetSlotCost(6, forum.Player)) {
         goods += fmt::format("{} {} ", quantity, static_cast<int32_t>(good));
       }
       return goods;
     },
     "2 16 ", "2 63 "},
    {Returnus, playAtEndOfTurn<Returnus>, "refused", "SelectCardToReturnE {discarded card}"},
    {DonatusPompeius, harvest, Harvest,
     "GainCoinsE {2}, GainGoodE {8, 1}+GainGoodE {2, 1}+GainGoodE {1, 1}, MoveBonusFoodToNextProvinceE"},
    {ClaudiusPompeius, harvest, Harvest,
     "SellOrKeepGoodE {later action, 1, 1}, GainGoodE {8, 1}+GainGoodE {2, 1}, MoveBonusFoodToNextProvinceE"},
    {LinusPompeius, harvest, Harvest,
     "SelectGoodFromListToGainE {1, later action}+SelectGoodFromListToGainE {8, later action}, "
     "GainGoodE {8, 1}+GainGoodE {2, 1}, MoveBonusFoodToNextProvinceE"},
    {SextusPompeius, choosePersonality<PersonalityType::Prefect>, "SelectPersonalityE {3}",
     "SelectPersonalityE {3}+SelectPersonalityE {6}"},
    {EmeritusScipio, choosePersonality<PersonalityType::Praetor>, "SelectPersonalityE {15}",
     "SelectPersonalityE {15}+SelectPersonalityE {17}"},
    {GaiusMarcellus, sellWine<GaiusMarcellusSystem>, "12", "14"},
    {VitusMarcellus, sellWine<VitusMarcellusSystem, GoodType>, "12", "16"},
    {FaustusMarcellus,
     [](Forum& forum) {
       const Entity purchase =
           forum.System<BuySystem>().CreateBuyExpected(forum.Player, BRICK, 2, PersonalityType::Mercator3);
       forum.AfterAnAction({purchase});
       return std::to_string(forum.System<FaustusMarcellusSystem>().GetLoweredCostIfNeeded(purchase, 6, BRICK));
     },
     "6", "3"},
    {ServiusMarcellus,
     [](Forum& forum) {
       // Two trades are given, and the tile adds a third one.
       forum.AfterAnAction({mercatorsTrade(forum), mercatorsTrade(forum)});
       return forum.Expected();
     },
     "TradeE {3, -1}, TradeE {3, -1}", "TradeE {3, -1}, TradeE {3, -1}, TradeE {3, -1}"},
    {CursusArcadius,
     [](Forum& forum) {
       const Entity move = forum.System<CurrentActionSystem>().CreateExpected(
           forum.Player, ActionSkippability::CanBeSkipped, MoveColonistsE{});
       forum.AfterAnAction({move});
       return std::to_string(forum.System<CursusArcadiusSystem>().GetFreeMovesCount(move, forum.Lines, forum.Player));
     },
     "0", "1"},
    {AppiusArcadius,
     [](Forum& forum) {
       // No action has to follow here. The effect is a result stored with the finished test move,
       // which is looked up right after it. The bool becomes "0" or "1".
       forum.AfterAnAction({});
       const Entity done = forum.Model.GetLastDoneMoveEntity(forum.Player);
       return std::to_string(
           forum.System<CurrentActionSystem>().HasActionResultOfType<AppiusArcadiusModificationResult>(done));
     },
     "0", "1"},
    {Victoria,
     [](Forum& forum) {
       return std::to_string(forum.System<ForumTilesSystem>().GetBonusPointsFromForumTiles(forum.Player));
     },
     "0", "5"},
    {TitusValerius,
     [](Forum& forum) {
       // The purchase is asked for before the return of the cards and so comes after it. The
       // exchange that the tile grants is then found in front of the purchase.
       Ask(forum.Model, forum.System<BuyColonistSystem>().CreateBuyColonistExpected(forum.Player, {forum.Cities[0]},
                                                                                    PersonalityType::Tribune, true));
       Ask(forum.Model, forum.System<CurrentActionSystem>().CreateExpected(
                            forum.Player, ActionSkippability::CantBeSkipped, ReturnCardsToHandE{}));
       forum.Answer(ReturnCardsToHandA{});
       return forum.Expected();
     },
     "BuyColonistE {BRICK}", "ExchangeGoodsE {32, 63, 1}, BuyColonistE {BRICK}"},
    {Laurentius, playAtEndOfTurn<Laurentius>, "refused", "GainGoodE {1, 1}+GainGoodE {2, 1}"},
    {Quintus, playAtEndOfTurn<Quintus>, "refused", "BuyGoodFromForumTileE {2, 5, 2}"},
    {Commodus, playAtEndOfTurn<Commodus>, "refused", "TriggerGainGoodsPerHousesInProvincesE {4, 1, 3}"},
    {Numerius,
     [](Forum& forum) {
       // Without the tile both moves are refused and nothing comes before the end of the turn,
       // hence the empty text.
       playAtEndOfTurn<Numerius>(forum);
       forum.Answer(TriggerGainCoinsPerHousesInProvincesA{});
       return forum.Expected();
     },
     "", "GainCoinsE {2}"},
    {Novius, playAtEndOfTurn<Novius>, "refused", "BuildHousesE {BRICK}"},
    {Julius, playAtEndOfTurn<Julius>, "refused", "TriggerMoveColonistsE {2}"},
    {Publius, playAtEndOfTurn<Publius>, "refused", "BuyColonistE {WINE}"},
    {Spurius, playAtEndOfTurn<Spurius>, "refused", "GainGoodE {32, 1}"},
    {Tiberius, playAtEndOfTurn<Tiberius>, "refused", "SelectProvinceToGainGoodE"},
    {Augustus, playAtEndOfTurn<Augustus>, "refused", "ExchangeGoodsE {32, 63, 2}"},
    {MinusDenarius, playAtEndOfTurn<MinusDenarius>, "refused", "TradeE {1, -1}"},
    {AdventusArcadius, [](Forum& forum) { return play<AdventusArcadius>(forum, architectsBuilding(forum)); }, "refused",
     "BuyGoodFromForumTileE {63, 1, -1}"},
    {Sextus,
     [](Forum& forum) {
       // Both trades have to appear in the text, but play() ends the list at the second one. With
       // the tile, each of the two trades becomes three, which makes six.
       const Entity first = forum.EndOfList;
       Ask(forum.Model, mercatorsTrade(forum));
       play<Sextus>(forum, mercatorsTrade(forum));
       forum.EndOfList = first;
       return forum.Expected();
     },
     "TradeE {3, -1}, TradeE {3, -1}",
     "TradeE {3, 1}, TradeE {3, 1}, TradeE {3, 1}, TradeE {3, 1}, TradeE {3, 1}, TradeE {3, 1}"},
    {Mamercus, playAndBuild<Mamercus>, BothHouses,
     "PayCoinsE {2}, PayGoodsE {1, 1}+PayGoodsE {2, 1}, PayGoodsE {4, 1}+PayGoodsE {8, 1}"},
    {Mamilius, playAndBuild<Mamilius>, BothHouses,
     "PayCoinsE {2}, PayGoodsE {2, 1}, PayCoinsE {5}, PayGoodsE {4, 1}+PayGoodsE {8, 1}"},
    {Marcus, playAndBuild<Marcus>, BothHouses, "PayCoinsE {2}, PayGoodsE {1, 1}+PayGoodsE {2, 1}, PayGoodsE {4, 1}"},
    {AulusArcadius,
     [](Forum& forum) {
       // The tile isn't played but reacts to the move. It lowers the coins for each house by one,
       // from 2 to 1 and from 5 to 4.
       forum.AfterAnAction({architectsBuilding(forum)});
       return build(forum);
     },
     BothHouses, "PayCoinsE {1}, PayGoodsE {1, 1}+PayGoodsE {2, 1}, PayCoinsE {4}, PayGoodsE {4, 1}+PayGoodsE {8, 1}"},
    {AnnaeusArcadius,
     [](Forum& forum) {
       // Only the brick city is offered, so the salt city can be reached only if the tile widens
       // the choice.
       forum.AfterAnAction({forum.System<BuildHousesSystem>().CreateBuildHousesExpected(forum.Player, {forum.Cities[0]},
                                                                                        3, PersonalityType::NoType)});
       return std::string(forum.Build({forum.Cities[2]}) == ActionStatus::OK ? "built" : "refused");
     },
     "refused", "built"},
};

TEST_P(Tiles, ChangeWhatTheirOwnerMayDo) {
  const Case& tested = GetParam();
  // Two separate games are needed, because working out an outcome changes the game.
  Forum without, with;
  with.Own(tested.Tile);
  EXPECT_EQ(tested.Outcome(without), tested.WithoutTile);
  EXPECT_EQ(tested.Outcome(with), tested.WithTile);
}

// The tile's name becomes part of the test's name. GoogleTest wants these names to be unique, so a
// tile can have only one line in the table.
INSTANTIATE_TEST_SUITE_P(Forum, Tiles, testing::ValuesIn(Cases),
                         [](const auto& info) { return std::string(NameOf(info.param.Tile)); });

/// Each tile can be played once in a turn, before or after the card. Uses in earlier turns don't count.
TEST(TilesOfATurn, ArePlayedOnce) {
  Forum forum;
  forum.Own(MinusDenarius);
  forum.Own(AdventusArcadius);
  const auto canPlay = [&](ForumTileType type) {
    return forum.System<ForumTilesSystem>().CanPlayerPlayThisForumTileNow(forum.Player, type) == ActionStatus::OK;
  };
  // Imitates a card in two moves: the choice from the hand, then an action that carries the
  // personality as its source. The player is read anew in each call, so the same code plays a card
  // for the rival.
  const auto playCard = [&](PersonalityType personality) {
    const int32_t player = forum.Model.GetCurrentPlayerId();
    Ask(forum.Model, forum.System<CurrentActionSystem>().CreateExpected(player, ActionSkippability::CantBeSkipped,
                                                                        SelectCardFromHandE{}));
    forum.Model.MakeMove(SelectCardFromHandA{}, player);
    const Entity effect = forum.System<TestActionSystem>().CreateNewTestExpected(player);
    forum.Model.World().Put(effect, PersonalitySource{personality});
    Ask(forum.Model, effect);
    forum.Model.MakeMove(TestA{}, player);
  };
  playAtEndOfTurn<MinusDenarius>(forum);
  // Finishes the trade that the tile brought, before a card is played in the same turn.
  EXPECT_EQ(forum.Answer(TradeA{TradeActionType::Sell, WINE}), ActionStatus::OK);
  playCard(PersonalityType::Architect);
  EXPECT_FALSE(canPlay(MinusDenarius));
  // The second tile hasn't been used yet, and after the player's own Architect it can still be
  // played.
  EXPECT_TRUE(canPlay(AdventusArcadius));

  EndTurn(forum.Model);
  EXPECT_FALSE(canPlay(MinusDenarius)) << "it is another player's turn";
  playCard(PersonalityType::Architect);
  EndTurn(forum.Model);
  // In a game of two, two ended turns lead back to the owner.
  ASSERT_EQ(forum.Model.GetCurrentPlayerId(), forum.Player);
  EXPECT_TRUE(canPlay(MinusDenarius));
  EXPECT_FALSE(canPlay(AdventusArcadius)) << "that was another player's Architect";
}

TEST(TilesOfATurn, WaitForTheTurnOfTheirOwner) {
  Forum forum;
  forum.Own(Laurentius);
  EndTurn(forum.Model);
  const Entity tile = forum.System<ForumTilesSystem>().GetForumTileEntityWithType(Laurentius);
  EXPECT_EQ(forum.Answer(PlayForumTileA{tile}), ActionStatus::ThisPlayerCantDoMoveNow);
  // Gives the owner something to answer during the rival's turn. This removes the simple reason
  // for the refusal above, and the tile must still be refused.
  Ask(forum.Model, forum.System<TestActionSystem>().CreateNewTestExpected(forum.Player));
  EXPECT_NE(forum.Answer(PlayForumTileA{tile}), ActionStatus::OK) << "he only answers in another player's turn";
  // A refused tile isn't used up.
  EXPECT_TRUE(forum.System<ForumTilesSystem>().HasPlayerTile(forum.Player, Laurentius));
}

// Leaves no room for the goods that a tile would bring. Three of the cases below depend on this.
void fillStorehouse(Forum& forum) {
  Stock(forum.Model, forum.Player, {{WINE, 2}});
}

TEST(TilesOfATurn, WaitUntilSomethingCanFollow) {
  const struct {
    ForumTileType Tile;
    /// Changes the game so that the tile would bring nothing, or lead to a decision without an answer.
    void (*Prevent)(Forum&);
  } cases[] = {
      {Quintus, [](Forum& forum) { CoinsOf(forum.Model, forum.Player) = 1; }},
      {Quintus,
       [](Forum& forum) {
         // The coins are not all free: the purchase opened by Publius may have to be paid in
         // coins, and Quintus has to leave that amount untouched.
         CoinsOf(forum.Model, forum.Player) = 6;
         forum.Own(Publius);
         forum.Answer(PlayForumTileA{forum.System<ForumTilesSystem>().GetForumTileEntityWithType(Publius)});
       }},
      {Quintus, fillStorehouse},
      {Laurentius, fillStorehouse},
      {Commodus, fillStorehouse},
      {Commodus, [](Forum& forum) { forum.System<CitiesSystem>().RemoveAHouse(forum.Cities[3], forum.Player); }},
      {Numerius,
       [](Forum& forum) {
         auto& cities = forum.System<CitiesSystem>();
         // Numerius pays for houses, so without a house there is nothing to gain.
         for (const Entity city : cities.GetAllCitiesWithHouseOfPlayer(forum.Player)) {
           cities.RemoveAHouse(city, forum.Player);
         }
       }},
      {AdventusArcadius, [](Forum& forum) { CoinsOf(forum.Model, forum.Player) = 2; }},
      {MinusDenarius,
       [](Forum& forum) {
         // Fish alone gives the tile nothing to trade.
         Stock(forum.Model, forum.Player, {{FISH, 2}}, 4);
       }},
      {Augustus,
       [](Forum& forum) {
         // Neither the fish nor the single salt can be given away in the exchange.
         Stock(forum.Model, forum.Player, {{FISH, 2}, {SALT, 1}}, 4);
       }},
      {MinusDenarius,
       [](Forum& forum) {
         // The player still has goods, but one of them is owed. The tile has to wait until this
         // payment is made.
         Ask(forum.Model, forum.System<PayGoodsSystem>().CreatePayGoodsExpected(forum.Player, {ANY, 1}));
       }},
      {Novius, [](Forum& forum) { forum.System<CitiesSystem>().BuildAHouse(forum.Cities[0], forum.Player); }},
      {Publius,
       [](Forum& forum) { Ask(forum.Model, forum.System<PayCoinsSystem>().CreatePayCoinsExpected(forum.Player, 29)); }},
      {Publius,
       [](Forum& forum) {
         // Sets the number of colonists in the storehouse to zero, so there is none left to buy.
         forum.Model.World().Set(forum.Model.GetStorehouseEntityWithPlayerID(forum.Player), ColonistsCount{});
       }},
      {Publius,
       [](Forum& forum) {
         const Entity fromMarket = forum.System<BuyColonistSystem>().CreateBuyColonistExpected(
             forum.Player, {forum.Cities[0]}, PersonalityType::NoType, false);
         // Marks the purchase as coming from the fish market. While it is open, Publius can't be
         // played.
         forum.Model.World().Add<FishMarketSourceTag>(fromMarket);
         Ask(forum.Model, fromMarket);
       }},
  };
  for (const auto& [tile, prevent] : cases) {
    Forum forum;
    forum.Own(tile);
    forum.BuildInThreeProvinces();
    // With the Architect's building as the current action, Adventus Arcadius can be played too, so
    // one setup serves all the cases.
    Ask(forum.Model, architectsBuilding(forum));
    // The tile is copied into the capture under a new name, since not every compiler lets a lambda
    // capture a structured binding.
    const auto canPlay = [&, type = tile] {
      return forum.System<ForumTilesSystem>().CanPlayerPlayThisForumTileNow(forum.Player, type, true) ==
             ActionStatus::OK;
    };
    // Must hold before the change. Otherwise, a refusal afterwards wouldn't prove that the change
    // is its cause.
    EXPECT_TRUE(canPlay()) << NameOf(tile);
    prevent(forum);
    EXPECT_FALSE(canPlay()) << NameOf(tile);
  }
}

TEST(Quintus, SpendsNoCoinsThatAreOwed) {
  Forum forum;
  // Exactly enough for the price of Publius in coins and two food. A third food could only be paid
  // with coins that Publius may still need.
  CoinsOf(forum.Model, forum.Player) = PubliusTileSystem::AlternativeCosts + 2 * QuintusSystem::FoodValue;
  Ask(forum.Model, architectsBuilding(forum));
  // Publius comes first, so that his purchase is already open when Quintus offers the food and is
  // answered.
  for (const auto type : {Publius, Quintus}) {
    forum.Own(type);
    const Entity tile = forum.System<ForumTilesSystem>().GetForumTileEntityWithType(type);
    ASSERT_EQ(forum.Answer(PlayForumTileA{tile}), ActionStatus::OK);
  }
  EXPECT_EQ(forum.Answer(BuyGoodFromForumTileA{FOOD, 3}), ActionStatus::PlayerHasNotEnoughCoins);
  EXPECT_EQ(forum.Answer(BuyGoodFromForumTileA{FOOD, 2}), ActionStatus::OK);
}

TEST(SextusPompeius, HelpsNoMagister) {
  Forum forum;
  forum.Own(SextusPompeius);
  // The Prefect was played before, so that a Magister can repeat it.
  for (const auto card : {PersonalityType::Prefect, PersonalityType::Mercator3}) {
    // The Mercator lies on top, in the place of the card just played. The Magister passes over it
    // and repeats the Prefect below, which is the 3 in the expected text.
    Discard(forum.Model, forum.Player, card);
  }
  Ask(forum.Model, forum.System<CurrentActionSystem>().CreateExpected<SelectPersonalityE>(
                       forum.Player, ActionSkippability::CanBeSkipped, std::vector{PersonalityType::Magister}));
  ASSERT_EQ(forum.Answer(SelectPersonalityA{PersonalityType::Magister}), ActionStatus::OK);
  ASSERT_EQ(forum.Answer(PlayOwnLastPlayedCardA{}), ActionStatus::OK);
  EXPECT_EQ(forum.Expected(), "SelectPersonalityE {3}") << "no Diplomat";
}

/// Checks that the tile lets its owner copy a Prefect only once in a turn. Otherwise, he could copy one Prefect after
/// another.
TEST(SextusPompeius, HelpsOnceATurn) {
  Forum forum;
  forum.Own(SextusPompeius);
  // The rival's Prefect is what the Diplomat copies. Without it there would be no card to choose.
  const Entity copied = Discard(forum.Model, 1 - forum.Player, PersonalityType::Prefect);
  choosePersonality<PersonalityType::Prefect>(forum);
  // Only the tile makes this choice possible, because the card itself offers just the Prefect.
  ASSERT_EQ(forum.Answer(SelectPersonalityA{PersonalityType::Diplomat}), ActionStatus::OK);
  ASSERT_EQ(forum.Answer(PlayOtherPlayerDiscardedCardA{}), ActionStatus::OK);
  ASSERT_EQ(forum.Answer(SelectCardFromListA{copied}), ActionStatus::OK);
  EXPECT_EQ(forum.Expected(), "SelectPersonalityE {3}") << "no second Diplomat";
}

/// Tests two trades on the fish market. The second must be of the same kind as the first, unless the player undoes the
/// first.
TEST(ServiusMarcellus, AllowsAnotherWayWhenTheFirstTradeIsUndone) {
  Forum forum;
  forum.Own(ServiusMarcellus);
  const Entity first = mercatorsTrade(forum);
  // The tag has to be set before the move to which the tile reacts, because the added trade
  // depends on where the first one comes from.
  forum.Model.World().Add<FishMarketSourceTag>(first);
  forum.AfterAnAction({first});
  const auto waysOfSecond = [&] {
    // The trade added by the tile comes last in the list.
    const auto trades = forum.System<TimelineSystem>().GetExpectedEntitiesOfType<TradeE>(forum.Player);
    return forum.Model.GetComponentData<TradeE>(trades.back()).AvailableAction;
  };
  for (const auto way : {TradeActionType::Sell, TradeActionType::Buy}) {
    // In the second round this also checks that Undo has lifted the limit set by the first round.
    EXPECT_EQ(waysOfSecond(), TradeActionType::All);
    ASSERT_EQ(forum.Answer(TradeA{way, BRICK}), ActionStatus::OK);
    EXPECT_EQ(waysOfSecond(), way);
    ASSERT_TRUE(forum.Model.Undo(forum.Player));
  }
  for (int trade = 0; trade < 2; ++trade) {
    EXPECT_EQ(forum.Answer(TradeA{TradeActionType::Sell, BRICK}), ActionStatus::OK)
        << "only Mercators want other goods";
    // Each trade opens a sale that would have to be answered before the next trade. Skipping it
    // keeps the goods, so the same good can be offered twice.
    ASSERT_EQ(forum.Model.MakeMove(SellA{}, forum.Player, {.Skipped = true}), ActionStatus::OK);
  }
}

// After two trades in different goods, the third may repeat the wine and may also buy instead of
// sell. The trade from the tile isn't bound by the choices made before.
TEST(ServiusMarcellus, GivesATradeInAnyGood) {
  Forum forum;
  forum.Own(ServiusMarcellus);
  forum.AfterAnAction({mercatorsTrade(forum), mercatorsTrade(forum)});
  for (const GoodType good : {WINE, FOOD}) {
    ASSERT_EQ(forum.Answer(TradeA{TradeActionType::Sell, good}), ActionStatus::OK);
    ASSERT_EQ(forum.Model.MakeMove(SellA{}, forum.Player, {.Skipped = true}), ActionStatus::OK);
  }
  EXPECT_EQ(forum.Answer(TradeA{TradeActionType::Buy, WINE}), ActionStatus::OK);
}

TEST(Marcus, LowersThePriceOfEquallyDearHouses) {
  Forum forum;
  forum.Own(Marcus);
  // Both southern cities now produce salt, so their houses cost the same. In the table only the
  // dearer house becomes cheaper; here both drop to a single good without coins.
  forum.Model.World().Put(forum.Cities[3], ProductionGood{{SALT, 1}});
  EXPECT_EQ(playAndBuild<Marcus>(forum), "PayGoodsE {4, 1}, PayGoodsE {4, 1}");
}

TEST(AnnaeusArcadius, AllowsHousesBesideColonistsOfOthers) {
  Forum forum;
  forum.Own(AnnaeusArcadius);
  // The player's own house has to go first, so that he can build in the wine city again.
  forum.System<CitiesSystem>().RemoveAHouse(forum.Cities[1], forum.Player);
  forum.AfterAnAction({forum.System<BuildHousesSystem>().CreateBuildHousesExpected(forum.Player, {forum.Cities[0]}, 3,
                                                                                   PersonalityType::NoType)});
  // Only the brick city was offered. The wine city and the salt city lie at the line where the
  // rival stands, and they are reached all the same.
  EXPECT_EQ(forum.Build({forum.Cities[0], forum.Cities[1], forum.Cities[2]}), ActionStatus::OK);
}

TEST(AnnaeusArcadius, DoesNotChangeTheFreeHouseOfNovius) {
  Forum forum;
  forum.Own(AnnaeusArcadius);
  forum.Own(Novius);
  playAtEndOfTurn<Novius>(forum);
  // The tile of Novius allows a house in the brick city alone, even though the player owns the
  // tile that widens other building actions.
  EXPECT_EQ(forum.Build({forum.Cities[2]}), ActionStatus::CityNotInRange);
  EXPECT_EQ(forum.Build({forum.Cities[0]}), ActionStatus::OK);
}

TEST(AnnaeusArcadius, FollowsTheColonistsAndTheirUndo) {
  Forum forum;
  forum.Own(AnnaeusArcadius);
  const Entity building = forum.System<BuildHousesSystem>().CreateBuildHousesExpected(forum.Player, {forum.Cities[0]},
                                                                                      3, PersonalityType::NoType);
  forum.AfterAnAction({building});
  const auto reachesSaltCity = [&] {
    return forum.System<AnnaeusArcadiusSystem>().IsMoveLegal(building, {forum.Cities[2]});
  };
  // Changes the colonists on both of the player's lines outside of a move. A positive number
  // removes them, a negative one puts them back.
  const auto leave = [&](int32_t colonists) {
    for (const int line : {0, 2}) forum.PutColonists(forum.Player, forum.Lines[line], -colonists);
  };
  EXPECT_TRUE(reachesSaltCity());
  leave(1);
  // Makes a move without further actions, so that the tile can react to the missing colonists.
  forum.AfterAnAction({});
  EXPECT_FALSE(reachesSaltCity());
  // The test puts back by hand what it removed by hand. Undo then takes back the move in which the
  // tile had lost its reach.
  leave(-1);
  EXPECT_TRUE(forum.Model.Undo(forum.Player));
  EXPECT_TRUE(reachesSaltCity());
}

}  // namespace
