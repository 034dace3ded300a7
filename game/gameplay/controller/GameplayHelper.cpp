#include "game/gameplay/controller/GameplayHelper.h"

#include <algorithm>

#include "game/catalogue/maps/MapDataHelper.h"
#include "game/gameplay/controller/GameOfScene.h"
#include "game/gameplay/controller/ViewControllersManager.h"
#include "game/gameplay/controller/services/IMultiplayerHelper.h"
#include "game/online/roomgame/RoomGame.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/GameDataSystem.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"

namespace game {

GameplayHelper::GameplayHelper(const ReadableGame& model, ViewControllersManager* windows,
                               const IMultiplayerHelper* online)
    : model(model), windows(windows), service(online) {}

GameplayHelper& GameplayHelper::CreateGameplayHelper(const ReadableGame& model, ViewControllersManager& windows) {
  GiveGame(windows.GetScene(), std::make_unique<GameplayHelper>(model, &windows));
  return HelperOf(windows);
}

/// The online service. It is looked up at each call, because the scene may not be complete when the helper is created.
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
  if (isOnline()) return online().GetLocalPlayerInGameId();
  if (const auto chooser = nextToChooseFirstTile()) return *chooser;
  // Whoever has to choose his goods in another player's turn has the device meanwhile.
  const Entity expected = model.GetExpected(-1);
  const int32_t chooser = model.GetExpectedPlayerId();
  const bool choosesGoods = model.HasComponent<GainGoodE>(expected) && !IsParallelActionAutomatic(model, expected);
  return choosesGoods && IsPlayerLocalAndHuman(chooser) ? chooser : model.GetLastHumanPlayerId();
}

/// The person who chooses his first forum tile now or next. Before the first turn, people who share a device do so one
/// after the other, in the order of their ids. nullopt if all have chosen.
std::optional<int32_t> GameplayHelper::nextToChooseFirstTile() const {
  const bool isPrepared = !model.Expects<TriggerSetupSelectForumTilesE>(-1);
  const auto& timeline = model.GetSystem<TimelineSystem>();
  for (int32_t player = 0; player < model.GetSystem<PlayersSystem>().GetPlayersCount(); ++player) {
    if (!IsPlayerLocalAndHuman(player)) continue;
    if (!isPrepared || !timeline.GetExpectedEntitiesOfType<SelectForumTileTypeFromListE>(player).empty()) return player;
  }
  return {};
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

bool GameplayHelper::HidesCardsFromNextPlayer() const {
  return IsLocalMultiplayerGame() &&
         model.GetRules().ruleVariantShowOpponentsCards != RuleVariantShowOpponentsCards::Enabled;
}

PlayerColor GameplayHelper::GetPlayerColor(int32_t playerId) const {
  return model.GetSystem<PlayersSystem>().GetPlayerColor(playerId);
}

std::optional<int32_t> GameplayHelper::CanAnyLocalHumanPlayerMakeAnyMovesNow() const {
  const int32_t local = GetLocalPlayerId();
  const Entity expected = model.GetExpected(local);
  if (local != -1 && model.HasComponent<PlayerID>(expected)) {
    if (!isOnline() || !IsTakenForHim(model, local)) return local;
    // There is nothing to choose, so the device of the current player makes this decision. If it can't, the device that
    // is the master of the room does.
    if (!DoesRemotePlayerAnswer(expected) && online().IsLocalPlayerTemporaryOrNormalMasterClient()) return local;
    return {};
  }
  if (model.GetExpectedPlayerId() != LogicConsts::ControllerActionPlayerID) return {};
  // After the end of the game, every device goes on to the results by itself.
  const bool isOver = model.Expects<EndGameFlagE>(-1);
  if (!isOnline() || isOver || online().IsLocalPlayerTemporaryOrNormalMasterClient()) {
    return LogicConsts::ControllerActionPlayerID;
  }
  return {};
}

bool GameplayHelper::DoesRemotePlayerAnswer(Entity expected) const {
  const int32_t current = model.GetCurrentPlayerId();
  return isOnline() && model.GetCurrentTurnType() == TurnType::Parallel && current != GetLocalPlayerId() &&
         GetPlayerType(current, true) == PlayerType::Human && online().IsPlayerWithGivenGameIdOnLine(current) &&
         IsParallelActionAutomatic(model, expected);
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
  if (!IsParallelActionAutomatic(model, model.GetExpected(-1))) return {};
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

std::vector<Entity> GameplayHelper::GetTurnData(int32_t turn) const {
  std::vector<Entity> actions;
  if (turn < 0) return actions;
  for (const Entity action : model.GetSystem<TimelineSystem>().GetDoneList()) {
    if (turn == 0) actions.push_back(action);
    if (model.HasComponent<ConfirmEndTurnA>(action) && turn-- == 0) break;
  }
  return actions;
}

MapData GameplayHelper::GetCurrentMap() const {
  return MapDataHelper::GetMap(model.MapName());
}

bool GameplayHelper::CurrentMapHasRulesModification() const {
  return GetCurrentMap().RulesModification == RulesModification::Yes;
}

}  // namespace game
