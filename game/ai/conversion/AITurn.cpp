#include "game/ai/conversion/AITurn.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>
#include <unordered_map>

#include "game/ai/records/EnumsAI.h"
#include "game/ai/state/AIForumTile.h"
#include "game/ai/state/AIVirtualStore.h"
#include "game/ai/valuation/AIHeurisitcValues.h"
#include "game/rules/board/CitiesSystem.h"
#include "game/rules/board/ColonistHolderSystem.h"
#include "game/rules/board/ProvincesSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/CustomIDSystem.h"
#include "game/rules/model/EnumsLogic.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameDataSystem.h"

namespace game::ai {
namespace {

using engine::ComponentType;
using engine::ComponentTypes;
using engine::Record;

template <typename Expected, typename Answer>
std::pair<const ComponentType, Record> plain() {
  return {ComponentTypes::Of<Expected>(), Record::Of(Answer{})};
}

/// The kinds that leave no choice.
const std::unordered_map<int32_t, Record>& plainAnswers() {
  static const std::unordered_map<int32_t, Record> answers = [] {
    std::unordered_map<int32_t, Record> table;
    for (const auto& [expected, answer] : {
             plain<ChangePraefectusMagnusOwnerE, ChangePraefectusMagnusOwnerA>(),
             plain<ChangeStorehouseSpaceE, ChangeStorehouseSpaceA>(),
             plain<ConfirmBuyColonistE, ConfirmBuyColonistA>(),
             plain<ConfirmColonistsMovementE, ConfirmColonistsMovementA>(),
             plain<ConfirmEndTurnE, ConfirmEndTurnA>(),
             plain<ConvertAllGoodsToCoinsE, ConvertAllGoodsToCoinsA>(),
             plain<EnableOrDisablePlayPraefectusPiscatusE, EnableOrDisablePlayPraefectusPiscatusA>(),
             plain<GainAdditionalFishFromPraefectusPiscatusE, GainAdditionalFishFromPraefectusPiscatusA>(),
             plain<GainCoinsE, GainCoinsA>(),
             plain<MoveBonusFoodToNextProvinceE, MoveBonusFoodToNextProvinceA>(),
             plain<PayCoinsE, PayCoinsA>(),
             plain<PlayOtherPlayerDiscardedCardE, PlayOtherPlayerDiscardedCardA>(),
             plain<PlayOwnLastPlayedCardE, PlayOwnLastPlayedCardA>(),
             plain<ProduceGoodInAllCitiesE, ProduceGoodInAllCitiesA>(),
             plain<ReturnCardsToHandE, ReturnCardsToHandA>(),
             plain<SelectCardFromHandE, SelectCardFromHandA>(),
             plain<ShowHintRuleE, ShowHintRuleA>(),
             plain<StartTurnAsAPartnerE, StartTurnAsAPartnerA>(),
             plain<SwitchParallelTurnsE, SwitchParallelTurnsA>(),
             plain<TriggerEndGameE, TriggerEndGameA>(),
             plain<TriggerForumTileSetupE, TriggerForumTileSetupA>(),
             plain<TriggerGainCoinsForColonistsOnBoardE, TriggerGainCoinsForColonistsOnBoardA>(),
             plain<TriggerGainCoinsFromProvincesE, TriggerGainCoinsFromProvincesA>(),
             plain<TriggerGainCoinsPerHousesInProvincesE, TriggerGainCoinsPerHousesInProvincesA>(),
             plain<TriggerGainGoodsPerHousesInProvincesE, TriggerGainGoodsPerHousesInProvincesA>(),
             plain<TriggerMoveColonistsE, TriggerMoveColonistsA>(),
             plain<TriggerSetupColonistInTeamPlayE, TriggerSetupColonistInTeamPlayA>(),
             plain<TriggerSetupSelectForumTilesE, TriggerSetupSelectForumTilesA>(),
         }) {
      table.emplace(expected.Id, answer);
    }
    return table;
  }();
  return answers;
}

/// Neighbours whose goods are worth much, brick among them, and nobody there yet.
float getHeuresticForPlacingStartingColonistInCity(const GameModel& model, Entity place) {
  const auto& holders = model.GetSystem<ColonistHolderSystem>();
  const bool takesBoth = holders.HasHolderOfType(place, ColonistType::LandColonist) &&
                         holders.HasHolderOfType(place, ColonistType::SeaColonist);
  std::vector<Entity> cities = model.GetSystem<CitiesSystem>().GetConnectedCities(place);
  cities.push_back(place);
  int32_t sum = 0;
  bool hasBrick = false;
  for (const Entity city : cities) {
    if (!model.HasComponent<ProductionGood>(city)) continue;
    const AIResourceType good = EnumsAI::GetAIGoodType(model.GetComponentData<ProductionGood>(city).Good.GoodType);
    sum += AIHeurisitcValues::GetHeuristicPointsForHouseType(good);
    hasBrick = hasBrick || good == AIResourceType::Brick;
  }
  return (hasBrick ? 1.0f : 0.8f) * (holders.GetColonistsCount(place) == 0 ? 1.0f : 0.8f) * (takesBoth ? 1.5f : 1.0f) *
         static_cast<float>(sum);
}

}  // namespace

ActionStatus AITurn::Play(const ActionInfo& answer) {
  const ActionStatus status = Model.MakeMove(answer);
  if (status == ActionStatus::OK) result.Actions.push_back(answer);
  return status;
}

ActionStatus AITurn::Skip() {
  ActionInfo answer(PlayerId);
  answer.Skipped = true;
  return Play(answer);
}

MoveInfo AITurn::Finish() const {
  MoveInfo move = result;
  move.Map = Model.GetSystem<CustomIDSystem>().GetMap(move);
  return move;
}

std::optional<ActionStatus> AITurn::AnswerPlainly() {
  const auto found = plainAnswers().find(ExpectedType().Id);
  if (found == plainAnswers().end()) return std::nullopt;
  ActionInfo answer(PlayerId);
  answer.ComponentDataList.push_back(found->second);
  return Play(answer);
}

ActionStatus AITurn::AddPayGoods() {
  const auto& storehouses = Model.GetSystem<StorehouseSystem>();
  const GoodsArray stock = storehouses.GetGoodsAsArray(storehouses.GetStorehouseEntityWithPlayerID(PlayerId));
  std::array<int32_t, AIResourceTypesCount> left{};
  for (int32_t good = 0; good <= static_cast<int32_t>(AIResourceType::Fish); ++good) {
    left[good] = static_cast<int32_t>(stock[EnumsLogic::ToIndex(EnumsAI::GetGood(static_cast<AIResourceType>(good)))]);
  }
  std::vector<PayGoodsA> payment;
  const auto pay = [&](AIResourceType good, int32_t quantity) {
    if (quantity <= 0) return;
    left[static_cast<size_t>(good)] -= quantity;
    payment.push_back({{EnumsAI::GetGood(good), quantity}});
  };
  const auto price = Offered<PayGoodsE>();
  for (const auto& [good] : price) {
    if (good.GoodType == GoodType::NONE || good.GoodType == GoodType::ANY) continue;
    const AIResourceType type = EnumsAI::GetAIGoodType(good.GoodType);
    const int32_t own = std::min(good.Quantity, left[static_cast<size_t>(type)]);
    pay(AIResourceType::Salt, good.Quantity - own);
    pay(type, own);
  }
  for (const auto& [good] : price) {
    for (int32_t i = 0; good.GoodType == GoodType::ANY && i < good.Quantity; ++i) {
      const AIResourceType spare = AIVirtualStore::FindResourceTypeToDrop(left);
      pay(spare == AIResourceType::Any ? AIResourceType::Salt : spare, 1);
    }
  }
  return AnswerWithList(payment);
}

ActionStatus AITurn::AddGainGoods() {
  auto offered = Offered<GainGoodE>();
  std::ranges::stable_sort(offered, {}, [](const GainGoodE& gain) { return gain.Good.GoodType; });
  const auto& storehouses = Model.GetSystem<StorehouseSystem>();
  const Entity storehouse = storehouses.GetStorehouseEntityWithPlayerID(PlayerId);
  GoodsArray taken{};
  std::vector<GainGoodA> gain;
  for (const auto& [good] : offered) {
    int64_t& count = taken[EnumsLogic::ToIndex(good.GoodType)];
    const int64_t before = count;
    while (count < before + good.Quantity) {
      ++count;
      if (storehouses.CanStorehouseContainsAdditionalGoods(storehouse, taken)) continue;
      --count;
      break;
    }
    if (count > before) gain.push_back({{good.GoodType, static_cast<int32_t>(count - before)}});
  }
  return AnswerWithList(gain);
}

ActionStatus AITurn::GetStartingTile() {
  const auto offered = Offered<SelectForumTileTypeFromListE>();
  const auto worth = [](const SelectForumTileTypeFromListE& tile) {
    return GetForumTile(tile.ForumTileType).TileGainHeuristic.front();
  };
  return Answer(SelectForumTileTypeFromListA{std::ranges::max_element(offered, {}, worth)->ForumTileType});
}

ActionStatus AITurn::PlaceStartingColonist() {
  const auto offered = Offered<SelectStartingPlaceForColonistsE>();
  const auto worth = [&](const SelectStartingPlaceForColonistsE& place) {
    return getHeuresticForPlacingStartingColonistInCity(Model, place.LegalPlace);
  };
  return Answer(SelectStartingPlaceForColonistsA{std::ranges::max_element(offered, {}, worth)->LegalPlace});
}

ActionStatus AITurn::AnswerAnyhow() {
  if (Expects<SelectForumTileTypeFromListE>()) return GetStartingTile();
  if (Expects<SelectStartingPlaceForColonistsE>()) return PlaceStartingColonist();
  if (Expects<GainGoodE>()) return AddGainGoods();
  if (const auto plainly = AnswerPlainly()) return *plainly;
  if (Expects<SelectPersonalityE>()) {
    return Answer(SelectPersonalityA{Offered<SelectPersonalityE>().front().PersonalityType});
  }
  if (Model.CanActionBeSkipped(Expected())) return Skip();

  if (Expects<SelectActionE>()) return Answer(SelectActionA{0});
  if (Expects<PayGoodsE>()) return AddPayGoods();
  if (Expects<SelectCardFromListE>()) {
    const auto cards = Offered<SelectCardFromListE>();
    const auto isTribune = [&](const SelectCardFromListE& offered) {
      const auto personalities = Model.GetBetterList<Personality>(offered.Card);
      return !personalities.empty() && personalities.front().PersonalityType == PersonalityType::Tribune;
    };
    const auto tribune = std::ranges::find_if(cards, isTribune);
    return Answer(SelectCardFromListA{(tribune == cards.end() ? cards.front() : *tribune).Card});
  }
  if (Expects<SelectCardToReturnE>()) {
    return Answer(SelectCardToReturnA{Offered<SelectCardToReturnE>().front().CardEntity});
  }
  if (Expects<TriggerProductionInAProvinceE>()) {
    return Answer(TriggerProductionInAProvinceA{Model.GetSystem<ProvincesSystem>().GetAllActiveProvinces().front()});
  }
  if (Expects<SelectGoodFromListToGainE>()) {
    return Answer(SelectGoodFromListToGainA{Offered<SelectGoodFromListToGainE>().back().GoodType});
  }
  if (Expects<SelectGoodFromListToPayE>()) {
    return Answer(SelectGoodFromListToPayA{Offered<SelectGoodFromListToPayE>().front().GoodType});
  }
  if (Expects<SelectRomanCastleToGetGoodFromE>()) {
    return Answer(SelectRomanCastleToGetGoodFromA{Offered<SelectRomanCastleToGetGoodFromE>().front().RomanCastle});
  }
  if (Expects<SellOrKeepGoodE>()) return Answer(SellOrKeepGoodA{SellOrKeepGoodActionType::KEEP});
  return ActionStatus::AIUnknowMove;
}

bool IsMicroDecition(const GameModel& gameModel, int32_t playerID) {
  const Entity expected = gameModel.GetExpected(playerID);
  return gameModel.GetSystem<GameDataSystem>().GetCurrentTurnType() == TurnType::Parallel ||
         gameModel.HasComponent<TriggerEndGameE>(expected) ||
         gameModel.HasComponent<SelectForumTileTypeFromListE>(expected) ||
         gameModel.HasComponent<SelectStartingPlaceForColonistsE>(expected);
}

MoveInfo GenerateMicroDecition(GameModel& gameModel, int32_t playerID) {
  AITurn turn(gameModel, playerID);
  while (turn.ExpectedType() && !turn.Expects<EndGameFlagE>()) {
    // Others' turns may have begun meanwhile, and with them a turn that deserves a search.
    if (turn.Expects<SelectCardFromHandE>() || turn.Expects<MoveTokenOnFishMarketE>()) break;
    const bool isEnd = turn.Expects<ConfirmEndTurnE>() || turn.Expects<TriggerEndGameE>();
    const auto expected = turn.ExpectedType();
    const ActionStatus status = turn.AnswerAnyhow();
    if (status != ActionStatus::OK) {
      throw std::runtime_error(
          fmt::format(">>>>Unknown micro decision {} <<<<", engine::ComponentTypes::Info(expected).Name));
    }
    if (isEnd) break;
  }
  return turn.Finish();
}

MoveInfo GenerateFallbackMove(const GameModel& gameModel, int32_t playerId) {
  const auto copy = gameModel.GetCopy();
  AITurn turn(static_cast<GameModel&>(*copy), playerId);
  if (turn.Expected()) turn.AnswerAnyhow();
  return turn.Finish();
}

}  // namespace game::ai
