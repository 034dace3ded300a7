#include "tests/game/gameplay/board/RandomPlayer.h"

#include "game/rules/board/BoardSystem.h"
#include "game/rules/board/BuildHousesSystem.h"
#include "game/rules/board/BuyColonistSystem.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/LinesSystem.h"
#include "game/rules/board/MoveBonusFoodToNextProvinceSystem.h"
#include "game/rules/board/TriggerGainCoinsForColonistsOnBoardSystem.h"
#include "game/rules/board/TriggerMoveColonistsSystem.h"
#include "game/rules/fishmarket/FishMarketSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/GainGoodSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Expected.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/SelectActionSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

namespace {

using engine::ComponentTypes;
using engine::Record;

/// The plain yes that answers an expected component: XA for XE.
engine::ComponentType plainAnswer(engine::ComponentType expected) {
  std::string name = ComponentTypes::Info(expected).Name;
  name.back() = 'A';
  return ComponentTypes::Find(name);
}

}  // namespace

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

std::optional<ActionInfo> RandomPlayer::Answer(GameModel& model) {
  auto& world = model.World();
  const Entity action = pick(world.Entities(engine::With<CurrentActionTag, PlayerID>()));
  if (!action || world.Has<EndGameFlagE>(action)) return std::nullopt;
  ActionInfo answer(world.Get<PlayerID>(action).Value);
  const auto single = [&](const auto& choice) { answer.ComponentDataList.push_back(Record::Of(choice)); };
  const auto list = [&](std::vector<Record> elements) { answer.BufferElementDataList.push_back(std::move(elements)); };
  const auto offered = [&]<typename T>() { return pick(model.GetBetterList<T>(action)); };

  const Entity tile = pick(model.GetSystem<ForumTilesSystem>().GetPlayerForumTiles(answer.PlayerID));
  if (tile && chance(10)) {
    single(PlayForumTileA{tile});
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
  } else if (world.Has<PayGoodsE>(action)) {
    // Salt stands in for what the storehouse lacks.
    auto& storehouses = model.GetSystem<StorehouseSystem>();
    const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(answer.PlayerID);
    std::vector<Record> goods;
    for (const auto& [good] : model.GetBetterList<PayGoodsE>(action)) {
      const int32_t owned = std::min(good.Quantity, storehouses.GetGoodCount(storehouse, good.GoodType));
      goods.push_back(Record::Of(PayGoodsA{{good.GoodType, owned}}));
      goods.push_back(Record::Of(PayGoodsA{{GoodType::SALT, good.Quantity - owned}}));
    }
    list(goods);
  } else if (world.Has<GainGoodE>(action)) {
    std::vector<Record> goods;
    for (const auto& [good] : model.GetBetterList<GainGoodE>(action)) goods.push_back(Record::Of(GainGoodA{good}));
    list(goods);
  } else if (world.Has<SelectForumTileTypeFromListE>(action)) {
    single(SelectForumTileTypeFromListA{offered.operator()<SelectForumTileTypeFromListE>().ForumTileType});
  } else if (world.Has<SelectForumTileFromBankE>(action)) {
    single(SelectForumTileFromBankA{pick(model.GetSystem<ForumTilesSystem>().GetRevealedForumTiles(true))});
  } else if (world.Has<BuyGoodFromForumTileE>(action)) {
    single(BuyGoodFromForumTileA{EnumsLogic::ToGoodType(1 + draw(7)), draw(3)});
  } else if (world.Has<MoveTokenOnFishMarketE>(action)) {
    single(MoveTokenOnFishMarketA{draw(model.GetSystem<FishMarketSystem>().GetPathLength()), -1});
  } else if (world.Has<SelectFishMarketActionE>(action)) {
    single(SelectFishMarketActionA{offered.operator()<SelectFishMarketActionE>().PossibleActionIndex});
  } else {
    const auto type = plainAnswer(model.GetExpectedComponentType(action));
    const char nothing = 0;
    answer.ComponentDataList.push_back(Record(type, &nothing));
  }
  return answer;
}

void RandomPlayer::OfferActions(GameModel& model) {
  auto& world = model.World();
  auto& timeline = model.GetSystem<TimelineSystem>();
  const int32_t player = model.GetCurrentPlayerId();
  const Entity endOfTurn = timeline.GetFirstExpected();
  if (!world.Has<ConfirmEndTurnE>(endOfTurn)) return;

  std::vector<Entity> actions;
  const auto cities = model.GetSystem<CitiesSystem>().GetAllCities();
  switch (draw(5)) {
    case 0:
      actions = {
          model.GetSystem<TriggerMoveColonistsSystem>().CreateTriggerMoveColonistsExpected(
              player, model.GetSystem<PlayersSystem>().GetMaximumPossibleMoveRange(player) + 2,
              PersonalityType::Architect, false),
          model.GetSystem<BuildHousesSystem>().CreateBuildHousesExpected(player, {}, 3, PersonalityType::Architect)};
      break;
    case 1:
      actions = {model.GetSystem<BuyColonistSystem>().CreateBuyColonistExpected(player, cities,
                                                                                PersonalityType::Colonist, true)};
      break;
    case 2:
      actions = {
          model.GetSystem<TriggerGainCoinsForColonistsOnBoardSystem>().CreateGainCoinsForColonistsOnBoardExpected(
              player)};
      break;
    case 3:
      actions = {
          model.GetSystem<MoveBonusFoodToNextProvinceSystem>().CreateNewMoveBonusFoodToNextProvinceExpected(player)};
      break;
    default:
      actions = {model.GetSystem<GainGoodSystem>().CreateGainGoodExpected(
          player, GoodTypeWithQuantity{EnumsLogic::ToGoodType(1 + draw(7)), 1}, PersonalityType::NoType)};
  }
  std::erase(actions, Entity());
  if (actions.empty()) return;
  world.Remove<CurrentActionTag>(endOfTurn);
  world.Add<CurrentActionTag>(actions.front());
  for (size_t i = 0; i < actions.size(); ++i) {
    timeline.ModifyExpected({}, actions[i], TimelineModificationType::Insert, static_cast<int32_t>(i), false);
  }
}

}  // namespace game
