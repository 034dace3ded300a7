#include "game/gameplay/controller/GameplayHelper.h"

#include <algorithm>
#include <array>

#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/GameplayControllerAnswers.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/services/IMultiplayerHelper.h"
#include "game/online/roomgame/RoomGame.h"
#include "game/rules/cards/CardBankSystem.h"
#include "game/rules/forum/ForumTilesSystem.h"
#include "game/rules/goods/GainGoodSystem.h"
#include "game/rules/goods/StorehouseSystem.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "game/rules/timeline/TimelineTruncateSystem.h"

namespace game {

namespace {

/// What the game answers by itself, in the order in which it looks.
struct AutomaticAnswer {
  engine::ComponentType Expected;
  ActionStatus (*Make)(GameplayController& controller, int32_t playerId);
};

template <typename Expected, typename Answer>
AutomaticAnswer answerOf() {
  return {engine::ComponentTypes::Of<Expected>(), [](GameplayController& controller, int32_t playerId) {
            return controller.MakeMove(Answer(), playerId, {.Automatic = true});
          }};
}

const auto& automaticAnswers() {
  static const std::array table{
      answerOf<GainCoinsE, GainCoinsA>(),
      answerOf<TriggerGainCoinsForColonistsOnBoardE, TriggerGainCoinsForColonistsOnBoardA>(),
      answerOf<SwitchParallelTurnsE, SwitchParallelTurnsA>(),
      answerOf<ChangeStorehouseSpaceE, ChangeStorehouseSpaceA>(),
      answerOf<TriggerGainGoodsPerHousesInProvincesE, TriggerGainGoodsPerHousesInProvincesA>(),
      answerOf<TriggerGainCoinsPerHousesInProvincesE, TriggerGainCoinsPerHousesInProvincesA>(),
      answerOf<ChangePraefectusMagnusOwnerE, ChangePraefectusMagnusOwnerA>(),
      answerOf<TriggerSetupSelectForumTilesE, TriggerSetupSelectForumTilesA>(),
      answerOf<TriggerForumTileSetupE, TriggerForumTileSetupA>(),
      answerOf<ConvertAllGoodsToCoinsE, ConvertAllGoodsToCoinsA>(),
      answerOf<MoveBonusFoodToNextProvinceE, MoveBonusFoodToNextProvinceA>(),
      answerOf<TriggerSetupColonistInTeamPlayE, TriggerSetupColonistInTeamPlayA>(),
      answerOf<ReturnCardsToHandE, ReturnCardsToHandA>(),
  };
  return table;
}

template <typename... Expected>
bool isOneOf(engine::ComponentType type) {
  return ((type == engine::ComponentTypes::Of<Expected>()) || ...);
}

}  // namespace

GameplayHelper::GameplayHelper(const ReadableGame& model, ViewControllersManager* windows,
                               const IMultiplayerHelper* online)
    : model(model), windows(windows), service(online) {}

GameplayHelper& GameplayHelper::CreateGameplayHelper(const ReadableGame& model, ViewControllersManager& windows) {
  GiveGame(windows.GetScene(), std::make_unique<GameplayHelper>(model, &windows));
  return HelperOf(windows);
}

/// The scene may still be built when the helper is made.
const IMultiplayerHelper& GameplayHelper::online() const {
  if (service) return *service;
  return windows ? windows->MultiplayerHelper() : StandInFor<IMultiplayerHelper>();
}

int32_t GameplayHelper::GetLocalPlayerId() const {
  if (isOnline()) return online().GetLocalPlayerInGameId();
  for (const int32_t player : {model.GetExpectedPlayerId(), model.GetCurrentPlayerId()}) {
    if (GetPlayerType(player, true) == PlayerType::Human) return player;
  }
  return model.GetSystem<PlayersSystem>().GetFirstHumanPlayerIdInTurnOrder(model.GetCurrentPlayerId());
}

int32_t GameplayHelper::GetLastLocalAndHuman() const {
  return isOnline() ? online().GetLocalPlayerInGameId() : model.GetLastHumanPlayerId();
}

int32_t GameplayHelper::GetLastLocalAndHumanOrReplayRequester() const {
  return ReplayRequesterId != -1 ? ReplayRequesterId : GetLastLocalAndHuman();
}

PlayerType GameplayHelper::GetPlayerType(int32_t playerId, bool checkInOnlineRoomProps) const {
  if (isOnline() && checkInOnlineRoomProps) {
    const PlayerType type = online().GetPlayerTypeFromPlayerInGameid(playerId);
    if (type != PlayerType::Invalid) return type;
  }
  return model.GetSystem<PlayersSystem>().GetPlayerType(playerId);
}

bool GameplayHelper::IsPlayerLocalAndHuman(int32_t playerId) const {
  return GetPlayerType(playerId, true) == PlayerType::Human &&
         (!isOnline() || playerId == online().GetLocalPlayerInGameId());
}

bool GameplayHelper::IsLocalMultiplayerGame() const {
  const auto& players = model.GetSystem<PlayersSystem>();
  return model.GameNetworkMode() == GameNetworkMode::Local &&
         players.GetPlayersCount() - players.GetAIPlayersCount() > 1;
}

PlayerColor GameplayHelper::GetPlayerColor(int32_t playerId) const {
  return model.GetSystem<PlayersSystem>().GetPlayerColor(playerId);
}

std::optional<int32_t> GameplayHelper::CanAnyLocalHumanPlayerMakeAnyMovesNow() const {
  const int32_t local = GetLocalPlayerId();
  const Entity expected = model.GetExpected(local);
  if (local != -1 && model.HasComponent<PlayerID>(expected)) {
    const int32_t current = model.GetCurrentPlayerId();
    const bool mustWait = isOnline() && model.GetCurrentTurnType() == TurnType::Parallel && current != local &&
                          IsParallelActionAutomatic(expected);
    if (!mustWait) return local;
    // Whoever's turn it is answers for all. Where he is away, the master of the room does.
    if (online().IsPlayerWithGivenGameIdOnLine(current) && GetPlayerType(current, true) == PlayerType::Human) return {};
    if (online().IsLocalPlayerTemporaryOrNormalMasterClient()) return local;
    return {};
  }
  if (model.GetExpectedPlayerId() != LogicConsts::ControllerActionPlayerID) return {};
  // Everybody sees the results.
  const bool isOver = isExpected<EndGameFlagE>(model.GetCurrentExpectedComponentType(-1));
  if (!isOnline() || isOver || online().IsLocalPlayerTemporaryOrNormalMasterClient()) {
    return LogicConsts::ControllerActionPlayerID;
  }
  return {};
}

std::optional<int32_t> GameplayHelper::CanLocalPlayerDoCurrentExpectedInsteadOfRemotePlayer() const {
  if (!isOnline() || !model.GetSystem<GameDataSystem>().IsInParallelTurn()) return {};
  const int32_t local = GetLocalPlayerId();
  const int32_t current = model.GetCurrentPlayerId();
  if (current != local &&
      (GetPlayerType(current, true) == PlayerType::Human || !online().IsLocalPlayerTemporaryOrNormalMasterClient())) {
    return {};
  }
  const int32_t owner = model.GetExpectedPlayerId();
  if (owner == -1 || owner == LogicConsts::ControllerActionPlayerID || owner == local) return {};
  if (!IsParallelActionAutomatic(model.GetExpected(-1))) return {};
  return owner;
}

std::vector<int32_t> GameplayHelper::GetPlayersOrderListStartingBy(int32_t firstPlayer) const {
  auto players = model.GetSystem<PlayersSystem>().GetPlayersIdsInOrder();
  const auto first = std::ranges::find(players, firstPlayer);
  if (first != players.end()) std::ranges::rotate(players, first);
  return players;
}

bool GameplayHelper::CanPlayerStillDoItsTurn(int32_t playerId) const {
  const auto& game = model.GetSystem<GameDataSystem>();
  if (!game.IsLastTurn() || game.IsGameEnded()) return true;
  const auto order = GetPlayersOrderListStartingBy(game.GetPlayerIdThatTriggeredEndGame());
  return std::ranges::find(order, playerId) >= std::ranges::find(order, model.GetCurrentPlayerId());
}

bool GameplayHelper::CheckIfLastTurnTiggeredByThisAction(EndGameReason reason, int32_t currentPlayerId) const {
  if (model.GetSystem<GameDataSystem>().GetPlayerIdThatTriggeredEndGame() != currentPlayerId) return false;
  switch (reason) {
    case EndGameReason::Houses:
      return model.GetComponentData<UnbuiltHouses>(model.GetPlayerEntityWithID(currentPlayerId)).Value < 1;
    case EndGameReason::Cards:
      return model.GetSystem<CardBankSystem>().GetAllCardsFromBank(true).empty();
    default:
      return false;
  }
}

std::vector<Entity> GameplayHelper::GetTurnData(int32_t turn) const {
  // Online, the oldest turns are gone.
  const int32_t kept = TimelineTruncateSystem::MaxTurnsPerPlayer * model.GetSystem<PlayersSystem>().GetPlayersCount();
  if (isOnline()) turn = std::min(turn, kept);
  std::vector<Entity> actions;
  if (turn < 0) return actions;
  for (const Entity action : model.GetSystem<TimelineSystem>().GetDoneList()) {
    if (turn == 0) actions.push_back(action);
    if (model.HasComponent<ConfirmEndTurnA>(action) && turn-- == 0) break;
  }
  return actions;
}

std::optional<ActionStatus> GameplayHelper::MakeAnAutomaticActionIfNeeded(int32_t playerId,
                                                                          GameplayController& controller) const {
  auto expected = model.GetCurrentExpectedComponentType(playerId);
  if (!expected) {
    expected = model.GetCurrentExpectedComponentType(LogicConsts::ControllerActionPlayerID);
    if (expected) playerId = LogicConsts::ControllerActionPlayerID;
  }
  if (isExpected<TriggerSetupColonistInTeamPlayE>(expected)) playerId = LogicConsts::ControllerActionPlayerID;
  // His own cards a player takes back himself; those of his partner follow.
  if (isExpected<ReturnCardsToHandE>(expected) &&
      !model.HasComponent<OtherPlayerActionTarget>(model.GetExpected(playerId))) {
    return {};
  }
  if (isExpected<SelectForumTileFromBankE>(expected) && !isAnyForumTileInReach(playerId)) {
    return controller.MakeMove(SelectForumTileFromBankA(), playerId, {.Skipped = true, .Automatic = true});
  }
  const auto answer = std::ranges::find(automaticAnswers(), expected, &AutomaticAnswer::Expected);
  if (!expected || answer == automaticAnswers().end()) return {};
  return answer->Make(controller, playerId);
}

/// In team play the gap that a partner leaves stays open: it may be all that the other one's cards reach.
bool GameplayHelper::isAnyForumTileInReach(int32_t playerId) const {
  const int32_t last = model.GetComponentData<SelectForumTileFromBankE>(model.GetExpected(playerId)).MaxPermittedIndex;
  return std::ranges::any_of(model.ForumTilesSystem()->GetRevealedForumTilesData(true),
                             [last](const TileInForumData& tile) { return tile.Index <= last; });
}

bool GameplayHelper::IsAnAutomaticAction(Entity expected, int32_t playerId) const {
  const auto type = model.GetExpectedComponentType(expected);
  if (!type) return false;
  if (isExpected<SelectPersonalityE>(type)) return model.GetBetterList<SelectPersonalityE>(expected).size() < 2;
  if (isExpected<PayGoodsE>(type)) return IsPayGoodsExpectedAutomatic(expected);
  if (isExpected<GainGoodE>(type)) return isAIInParallelTurn(playerId) || IsGainGoodsAutomatic(expected);
  return isOneOf<ProduceGoodInAllCitiesE, SelectActionE, GainCoinsE, PayCoinsE, BuyE, SellE,
                 TriggerGainCoinsForColonistsOnBoardE, PlayOtherPlayerDiscardedCardE, SelectCardFromListE,
                 ReturnCardsToHandE, ChangeStorehouseSpaceE, TriggerGainGoodsPerHousesInProvincesE,
                 TriggerGainCoinsPerHousesInProvincesE, SwitchParallelTurnsE>(type);
}

bool GameplayHelper::IsGainGoodsAutomatic(Entity expected) const {
  if (!model.HasComponent<GainGoodE>(expected) || !model.HasComponent<PlayerID>(expected)) return false;
  const auto& gains = model.GetSystem<GainGoodSystem>();
  return gains.IsGainGoodActionAutomatic(model.GetComponentData<PlayerID>(expected).Value,
                                         StorehouseSystem::GetCostArray(gains.GetGoodsListFromExpected(expected)));
}

bool GameplayHelper::IsPayGoodsExpectedAutomatic(Entity expected) const {
  return std::ranges::none_of(model.GetBetterList<PayGoodsE>(expected),
                              [](const PayGoodsE& payment) { return payment.Good.GoodType == GoodType::ANY; });
}

bool GameplayHelper::IsParallelActionAutomatic(Entity expected) const {
  return game::IsParallelActionAutomatic(model, expected);
}

bool GameplayHelper::ShouldActionBeMarkedAsCantUndo(Entity expected, engine::ComponentType performed) const {
  if (!performed || isOneOf<PlayForumTileA, SelectRomanCastleToGetGoodFromA>(performed)) return false;
  const auto type = model.GetExpectedComponentType(expected);
  if (!isOneOf<GainGoodE, ConfirmEndTurnE>(type)) return false;
  const int32_t owner = model.GetComponentData<PlayerID>(expected).Value;
  // Goods that another one chooses cannot be taken back from him.
  if (isExpected<GainGoodE>(type) && (owner == model.GetCurrentPlayerId() || IsGainGoodsAutomatic(expected))) {
    return false;
  }
  return !isAIInParallelTurn(owner);
}

bool GameplayHelper::isAIInParallelTurn(int32_t playerId) const {
  return model.GameNetworkMode() == GameNetworkMode::Local && model.GetCurrentTurnType() == TurnType::Parallel &&
         model.GetSystem<PlayersSystem>().IsPlayerAI(playerId);
}

}  // namespace game
