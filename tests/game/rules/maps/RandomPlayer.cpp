#include "tests/game/rules/maps/RandomPlayer.h"

#include <algorithm>

#include "game/rules/board/BoardSystem.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/fishmarket/FishMarketSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/SelectRomanCastleToGetGoodFromSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "tests/game/rules/Games.h"

namespace game {

namespace {

using engine::ComponentTypes;
using engine::Record;

/// The type that answers an expected component. The names differ in the last letter: XA answers XE.
engine::ComponentType plainAnswer(engine::ComponentType expected) {
  std::string name = ComponentTypes::Info(expected).Name;
  name.back() = 'A';
  return ComponentTypes::Find(name);
}

}  // namespace

NewGameData ModulesOf(int number, MapName map) {
  RulesDataContainer rules = PlainRules();
  const auto choose = [number](int divisor, auto& variant, const auto&... options) {
    const std::array all = {options...};
    variant = all[number / divisor % all.size()];
  };
  using Fish = RuleVariantFishMarket;
  choose(1, rules.ruleVariantFishMarket, Fish::Disabled, Fish::EnabledCaostal, Fish::EnabledMountainside);
  using Forum = RuleVariantForumTabelum;
  choose(3, rules.ruleVariantForumTabelum, Forum::Disabled, Forum::Enabled, Forum::Enabled);
  using ExtraTiles = RuleVariantExtraForumTiles;
  choose(3, rules.ruleVariantExtraForumTiles, ExtraTiles::Disabled, ExtraTiles::Disabled, ExtraTiles::Enabled);
  choose(1, rules.ruleVariantSaltGood, RuleVariantSaltGood::Disabled, RuleVariantSaltGood::Enabled);
  choose(2, rules.ruleVariantTeamPlay, RuleVariantTeamPlay::Disabled, RuleVariantTeamPlay::Enabled);
  using Start = RuleVariantAlternativeStart;
  choose(4, rules.ruleVariantAlternativeStart, Start::Disabled, Start::Enabled);
  choose(8, rules.ruleVariantVenusDeck, RuleVariantVenusDeck::Disabled, RuleVariantVenusDeck::Enabled);
  using BankCosts = RuleVariantAlternativeBankCosts;
  choose(8, rules.ruleVariantAlternativeBankCosts, BankCosts::Disabled, BankCosts::Enabled);
  int seats = 0;
  if (rules.ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled) {
    choose(4, seats, 4, 6);
  } else {
    choose(1, seats, 2, 3, 4, 5);
  }
  return NewGame(seats, map, rules);
}

std::vector<Record> RandomPlayer::drawRoute(GameModel& model, int32_t playerId, ColonistType colonistType) {
  auto& board = model.GetSystem<BoardSystem>();
  auto& holders = model.GetSystem<ColonistHolderSystem>();
  std::vector<Entity> starts;
  for (const auto& [place, index] : board.GetAllLinkedEntities()) {
    if (holders.GetColonistsCount(place, colonistType, playerId) > 0) starts.push_back(place);
  }
  std::vector<Record> route;
  Entity place = pick(starts);
  route.push_back(Record::Of(MoveData{place}));
  for (int32_t step = draw(3); step >= 0; --step) {
    const int32_t index = board.GetIndex(place);
    if (index < 0) break;
    place = pick(board.Map().GetConnectedEntities(index));
    route.push_back(Record::Of(MoveData{place}));
  }
  return route;
}

/// Draws a payment: a random good for ANY, and salt for missing goods.
std::vector<Record> RandomPlayer::drawPayment(GameModel& model, int32_t playerId, const std::vector<PayGoodsE>& price) {
  const auto& storehouses = model.GetSystem<StorehouseSystem>();
  auto stock = storehouses.GetGoodsAsArray(storehouses.GetStorehouseEntityWithPlayerID(playerId));
  std::vector<Record> payment;
  const auto take = [&](GoodType good, int32_t quantity) {
    int64_t& owned = stock[EnumsLogic::ToIndex(good)];
    const auto taken = static_cast<int32_t>(std::min<int64_t>(quantity, owned));
    owned -= taken;
    payment.push_back(Record::Of(PayGoodsA{{good, taken}}));
    return quantity - taken;
  };
  int32_t missing = 0;
  int32_t anyGoods = 0;
  for (const auto& [good] : price) {
    (good.GoodType == GoodType::ANY ? anyGoods : missing) +=
        good.GoodType == GoodType::ANY ? good.Quantity : take(good.GoodType, good.Quantity);
  }
  for (; anyGoods > 0; --anyGoods) {
    std::vector<GoodType> left;
    for (int32_t index = 1; index <= EnumsLogic::ToIndex(GoodType::SALT); ++index) {
      if (stock[index] > 0) left.push_back(EnumsLogic::ToGoodType(index));
    }
    take(pick(left), 1);
  }
  payment.push_back(Record::Of(PayGoodsA{{GoodType::SALT, missing}}));
  return payment;
}

void RandomPlayer::Learn(GameModel& model, ActionStatus status) {
  refusals = status == ActionStatus::OK ? 0 : refusals + 1;
  const bool cannotPay = refusals > 0 && model.HasComponent<PayGoodsE>(model.GetExpected(-1));
  if (!cannotPay && refusals < 30) return;
  refusals = 0;
  const auto startsSomething = [&](Entity action) {
    return model.HasComponent<SelectCardFromHandE>(action) || model.HasComponent<MoveTokenOnFishMarketE>(action);
  };
  do {
    while (model.Revert(-1) && !startsSomething(model.GetExpected(-1))) {
    }
  } while (chance(20));  // A player may be stuck because of what his partner chose before.
}

void RandomPlayer::PlayUntil(GameModel& model, const std::function<bool(const ReadableGame&)>& isReached) {
  while (!isReached(model)) {
    const auto answer = Answer(model);
    if (!answer) return;
    Learn(model, model.MakeMove(*answer));
  }
}

void RandomPlayer::PlayShortGame(GameModel& model) {
  for (const Entity player : model.World().Entities(engine::With<UnbuiltHouses, Coins>())) {
    model.World().Set(player, UnbuiltHouses{1});
    model.World().Set(player, Coins{100});
  }
  PlayUntil(model, [](const ReadableGame&) { return false; });
}

std::vector<int32_t> RandomPlayer::payableCounters(GameModel& model, int32_t playerId, int32_t spot) {
  const auto& market = model.GetSystem<FishMarketSystem>();
  std::vector<int32_t> counters;
  for (int32_t counter = 0; counter < market.FishMarketPath()->CountersPerSpot; ++counter) {
    if (market.CanPlayerPayFishCostOfFishMarketAction(playerId, spot, counter)) counters.push_back(counter);
  }
  return counters;
}

/// Draws random goods to take, while there is room.
std::vector<Record> RandomPlayer::drawGain(GameModel& model, int32_t playerId, const std::vector<GainGoodE>& offer) {
  const auto& storehouses = model.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(playerId);
  std::vector<GoodType> goods;
  for (const auto& [good] : offer) goods.insert(goods.end(), good.Quantity, good.GoodType);
  std::shuffle(goods.begin(), goods.end(), random);
  GoodsArray taken{};
  std::vector<Record> gain;
  for (const GoodType good : goods) {
    int64_t& quantity = taken[EnumsLogic::ToIndex(good)];
    ++quantity;
    if (storehouses.CanStorehouseContainsAdditionalGoods(storehouse, taken)) {
      gain.push_back(Record::Of(GainGoodA{{good, 1}}));
    } else {
      --quantity;
    }
  }
  return gain;
}

bool RandomPlayer::answerWithGoods(GameModel& model, Entity action, ActionInfo& answer) {
  auto& world = model.World();
  const auto single = [&](const auto& choice) { answer.ComponentDataList.push_back(Record::Of(choice)); };
  const auto list = [&](std::vector<Record> elements) { answer.BufferElementDataList.push_back(std::move(elements)); };
  const auto offered = [&]<typename T>() { return pick(model.GetBetterList<T>(action)); };
  const auto province = [&] { return pick(model.GetSystem<ProvincesSystem>().GetAllProvinces()); };

  if (world.Has<PayGoodsE>(action)) {
    list(drawPayment(model, answer.PlayerID, model.GetBetterList<PayGoodsE>(action)));
  } else if (world.Has<GainGoodE>(action)) {
    const auto gain = drawGain(model, answer.PlayerID, model.GetBetterList<GainGoodE>(action));
    answer.Skipped = gain.empty();
    if (!gain.empty()) list(gain);
  } else if (world.Has<TradeE>(action)) {
    single(TradeA{chance(50) ? TradeActionType::Buy : TradeActionType::Sell, drawGood()});
  } else if (world.Has<BuyE>(action)) {
    single(BuyA{draw(3)});
  } else if (world.Has<SellE>(action)) {
    single(SellA{draw(3)});
  } else if (world.Has<ExchangeGoodsE>(action)) {
    const GoodType received = world.Get<ExchangeGoodsE>(action).ExchangeType;
    list({Record::Of(ExchangeGoodsA{{drawGood(), 1}, ExchangedGoodDestiny::HandedOverInExchange}),
          Record::Of(ExchangeGoodsA{{received, 1}, ExchangedGoodDestiny::ReceiveFromExchange})});
  } else if (world.Has<SelectGoodFromListToGainE>(action)) {
    single(SelectGoodFromListToGainA{offered.operator()<SelectGoodFromListToGainE>().GoodType});
  } else if (world.Has<SelectGoodFromListToPayE>(action)) {
    single(SelectGoodFromListToPayA{offered.operator()<SelectGoodFromListToPayE>().GoodType});
  } else if (world.Has<SellOrKeepGoodE>(action)) {
    single(SellOrKeepGoodA{chance(50) ? SellOrKeepGoodActionType::SELL : SellOrKeepGoodActionType::KEEP});
  } else if (world.Has<BuyStartingGoodsE>(action)) {
    list({Record::Of(BuyStartingGoodsA{{drawGood(), 1}}), Record::Of(BuyStartingGoodsA{{drawGood(), draw(3)}})});
  } else if (world.Has<TriggerProductionInAProvinceE>(action)) {
    single(TriggerProductionInAProvinceA{province()});
  } else if (world.Has<SelectProvinceToGainGoodE>(action)) {
    single(SelectProvinceToGainGoodA{province()});
  } else {
    return false;
  }
  return true;
}

std::optional<ActionInfo> RandomPlayer::Answer(GameModel& model) {
  auto& world = model.World();
  const Entity action = pick(world.Entities(engine::With<CurrentActionTag, PlayerID>()));
  if (!action || world.Has<EndGameFlagE>(action)) return std::nullopt;
  ActionInfo answer(world.Get<PlayerID>(action).Value);
  const auto single = [&](const auto& choice) { answer.ComponentDataList.push_back(Record::Of(choice)); };
  const auto list = [&](std::vector<Record> elements) { answer.BufferElementDataList.push_back(std::move(elements)); };
  const auto offered = [&]<typename T>() { return pick(model.GetBetterList<T>(action)); };

  const Entity tile = pick(model.GetSystem<ForumTilesSystem>().GetPlayerForumTiles(answer.PlayerID));
  const Entity castle =
      pick(model.GetSystem<SelectRomanCastleToGetGoodFromSystem>().GetLegalRomanCastlesToGetGoodFrom(answer.PlayerID));
  if (tile && chance(10)) {
    single(PlayForumTileA{tile});
  } else if (castle && chance(10)) {
    // A skip is a valid answer here.
    answer.Skipped = chance(20);
    single(SelectRomanCastleToGetGoodFromA{answer.Skipped ? Entity() : castle});
  } else if (model.CanActionBeSkipped(action) && chance(15)) {
    answer.Skipped = true;
  } else if (world.Has<MoveColonistsE>(action)) {
    const ColonistType colonist = drawColonist();
    single(MoveColonistsA{colonist});
    list(drawRoute(model, answer.PlayerID, colonist));
  } else if (world.Has<BuyColonistE>(action)) {
    single(BuyColonistA{offered.operator()<BuyColonistE>().LegalPlace, drawColonist()});
  } else if (world.Has<BuildHousesE>(action)) {
    list({Record::Of(BuildHousesA{offered.operator()<BuildHousesE>().LegalPlace})});
  } else if (world.Has<MoveColonistsToTradingPostsE>(action)) {
    list({Record::Of(MoveColonistsToTradingPostsA{offered.operator()<MoveColonistsToTradingPostsE>().AvailableLines})});
  } else if (world.Has<MoveColonistToHarborCityE>(action)) {
    single(MoveColonistToHarborCityA{
        ColonistType::SeaColonist, pick(model.GetSystem<CitiesSystem>().GettAllHarborCitiesOfPlayer(answer.PlayerID))});
  } else if (world.Has<SelectStartingPlaceForColonistsE>(action)) {
    single(SelectStartingPlaceForColonistsA{offered.operator()<SelectStartingPlaceForColonistsE>().LegalPlace});
  } else if (world.Has<SelectActionE>(action)) {
    single(SelectActionA{draw(3)});
  } else if (world.Has<SelectCardFromListE>(action)) {
    single(SelectCardFromListA{offered.operator()<SelectCardFromListE>().Card});
  } else if (world.Has<SelectCardToReturnE>(action)) {
    single(SelectCardToReturnA{offered.operator()<SelectCardToReturnE>().CardEntity});
  } else if (world.Has<SelectPersonalityE>(action)) {
    single(SelectPersonalityA{offered.operator()<SelectPersonalityE>().PersonalityType});
  } else if (world.Has<BuyCardsFromBankE>(action)) {
    std::vector<Record> slots;
    for (int32_t count = 1 + draw(world.Get<BuyCardsFromBankE>(action).CardsCount); count > 0; --count) {
      slots.push_back(Record::Of(BuyCardsFromBankA{draw(CardBankSystem::RevealedCount)}));
    }
    list(slots);
  } else if (world.Has<SuggestCardToPlayE>(action)) {
    const int32_t partner = model.GetSystem<PlayersSystem>().GetPartnersId(answer.PlayerID);
    single(SuggestCardToPlayA{pick(model.GetSystem<PlayerCardsSystem>().GetPlayersCardsInHand(partner))});
  } else if (world.Has<SelectForumTileTypeFromListE>(action)) {
    single(SelectForumTileTypeFromListA{offered.operator()<SelectForumTileTypeFromListE>().ForumTileType});
  } else if (world.Has<SelectForumTileFromBankE>(action)) {
    single(SelectForumTileFromBankA{pick(model.GetSystem<ForumTilesSystem>().GetRevealedForumTiles(true))});
  } else if (world.Has<BuyGoodFromForumTileE>(action)) {
    single(BuyGoodFromForumTileA{drawGood(), draw(3)});
  } else if (world.Has<MoveTokenOnFishMarketE>(action)) {
    const auto& market = model.GetSystem<FishMarketSystem>();
    const int32_t spot = draw(market.GetPathLength());
    // Spots where the player can't pay for any counter are avoided, because he must pay after moving there.
    answer.Skipped = payableCounters(model, answer.PlayerID, spot).empty() ||
                     !market.CanPlayerPayCoinsCostOfMovingToPath(answer.PlayerID, spot);
    if (!answer.Skipped) single(MoveTokenOnFishMarketA{spot, -1});
  } else if (world.Has<SelectFishMarketActionE>(action)) {
    const int32_t spot = model.GetSystem<FishMarketSystem>().GetIndexOfPlayerToken(answer.PlayerID);
    single(SelectFishMarketActionA{pick(payableCounters(model, answer.PlayerID, spot))});
  } else if (!answerWithGoods(model, action, answer)) {
    const auto type = plainAnswer(model.GetExpectedComponentType(action));
    if (ComponentTypes::Info(type).Shape == engine::ComponentShape::Buffer) {
      list({Record(type)});
    } else {
      answer.ComponentDataList.push_back(Record(type));
    }
  }
  return answer;
}

}  // namespace game
