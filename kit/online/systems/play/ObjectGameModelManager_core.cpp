#include "kit/online/systems/play/ObjectGameModelManager_core.h"

#include <fmt/format.h>

#include <algorithm>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/PlayerTypes.h"
#include "kit/framework/records/BuiltInActions.h"

namespace game::online::systems {

namespace {

constexpr int32_t Controller = LogicConsts_core::ControllerActionPlayerID;

const MoveInfo_core* moveOf(const std::any& moveInfoObj) {
  return std::any_cast<MoveInfo_core>(&moveInfoObj);
}

}  // namespace

void ObjectGameModelManager_core::onNewGameModelSet() {
  model()->InitializeAfterLoadFromSave();
}

bool ObjectGameModelManager_core::IsGameStartedInGameModel() const {
  return IsModelSet() && (IsGameEndedInGameModel() || model()->GetFirstExpected());
}

TurnType_core ObjectGameModelManager_core::GetCurrentTurnType() const {
  return IsModelSet() ? model()->Timeline->CurrentTurnType : TurnType_core::Invalid;
}

int32_t ObjectGameModelManager_core::GetCurrentRoundNumberInGameModel() const {
  return IsModelSet() ? model()->CurrentRoundNumber() : 0;
}

game::PlayerType ObjectGameModelManager_core::GetPlayerTypeFromInGameId(int32_t playerId) const {
  return IsModelSet() ? model()->GetPlayerType(playerId) : game::PlayerType::Invalid;
}

bool ObjectGameModelManager_core::IsControllerActionExpected() const {
  return IsModelSet() && model()->GetFirstExpectedOwnerId() == Controller;
}

bool ObjectGameModelManager_core::IsAIActionExpected() const {
  return IsModelSet() && IsAI(GetPlayerTypeFromInGameId(model()->GetFirstExpectedOwnerId()));
}

bool ObjectGameModelManager_core::CanPlayerMakeMoveInGameModel(int32_t inGameId) const {
  return IsModelSet() && inGameId >= 0 && !model()->GenerateExpectedActionsList(inGameId).empty();
}

std::vector<PlayerOrder_core> ObjectGameModelManager_core::GetPlayersIDInMoveOrder(bool getHumansOnly) const {
  if (!IsModelSet()) return {};
  const auto count = static_cast<int32_t>(model()->Players.size());
  const auto takesPart = [&](int32_t player) {
    return player >= 0 && player < count &&
           (!getHumansOnly || GetPlayerTypeFromInGameId(player) == game::PlayerType::Human);
  };
  // The order of each player. `count` marks players who have none yet.
  std::vector<int32_t> places(static_cast<size_t>(count), count);
  int32_t next = 0;
  int32_t first = model()->TurnOwnerPlayerId;
  bool isPending = false;
  bool isParallel = GetCurrentTurnType() == TurnType_core::Parallel;
  for (const auto& element : model()->Timeline->ExpectedActions) {
    if (!element->EAD) continue;
    if (const auto* change = dynamic_cast<const ChangeCurrentTurnTypeEAD_core*>(element->EAD.get())) {
      isParallel = change->TurnTypeToChangeTo == TurnType_core::Parallel;
    }
    const auto player = element->EAD->OwnerPlayerId;
    if (!takesPart(player)) continue;
    auto& place = places[static_cast<size_t>(player)];
    if (!isParallel && std::exchange(isPending, false)) ++next;
    if (next >= place) continue;
    place = next;
    if (isParallel) {
      isPending = true;
    } else {
      if (next == 0) first = player;
      ++next;
    }
  }
  if (isPending) ++next;
  for (int32_t i = 0; i < count; ++i) {
    const auto player = ((first == Controller ? 0 : first) + i) % count;
    auto& place = places[static_cast<size_t>(player)];
    if (place == count && takesPart(player)) place = next++;
  }
  std::vector<PlayerOrder_core> order;
  for (int32_t player = 0; player < count; ++player) {
    if (takesPart(player)) order.push_back({player, places[static_cast<size_t>(player)]});
  }
  std::ranges::stable_sort(order, {}, &PlayerOrder_core::Order);
  return order;
}

std::any ObjectGameModelManager_core::ConvertStringToMoveInfoObject(const std::string& move) const {
  if (!IsModelSet()) return {};
  try {
    return DeserializeMove(move, model()->Records());
  } catch (const std::exception& error) {
    DebugLogger_core::LogError(fmt::format("convertedStateUTF8 cannot be read: {}", error.what()));
    return {};
  }
}

std::string ObjectGameModelManager_core::GetMoveInfoStringFromMoveInfoObject(const std::any& moveInfoObj) const {
  if (const auto* move = moveOf(moveInfoObj)) return SerializeToString(*move);
  DebugLogger_core::LogError("This is no MoveInfo");
  return {};
}

int32_t ObjectGameModelManager_core::GetPlayerIDThatMadeMoveFromMoveInfoObject(const std::any& moveInfoObj) const {
  const auto* move = moveOf(moveInfoObj);
  return move ? move->PlayerID : -1;
}

std::any ObjectGameModelManager_core::GetMoveInfoForConvertingPlayerType(
    const std::vector<int32_t>& playersInGameIds, game::PlayerType playerTypeAfterConversion) const {
  MoveInfo_core move;
  if (playerTypeAfterConversion == game::PlayerType::Invalid) return move;
  for (const auto player : playersInGameIds) {
    move.Actions.push_back(ChangePlayerTypePAD_core(player, playerTypeAfterConversion));
  }
  return move;
}

bool ObjectGameModelManager_core::maySend(const PerformedActionData_core& action, const MoveSender& sender) const {
  const bool isHuman = GetPlayerTypeFromInGameId(action.OwnerPlayerId) == game::PlayerType::Human;
  return isHuman ? action.OwnerPlayerId == sender.PlayerInGameId : sender.IsMaster;
}

ActionStatus_core ObjectGameModelManager_core::perform(const PerformedActionData_core& action) {
  return AutomaticActionsMadeInModel() ? model()->PerformAction(action)
                                       : model()->PerformAction(action, PerformType_Core::Automatically);
}

ModelOperationResult_core ObjectGameModelManager_core::MakeMoveOnModel(const std::any& moveInfoObj,
                                                                       const MoveSender& sender) {
  const auto* move = moveOf(moveInfoObj);
  if (!IsModelSet() || !isGameModelInitialized()) return ModelOperationResult_core::Failed;
  if (!move || move->Actions.empty()) return ModelOperationResult_core::Failed;
  // Restored if one action of the move is refused, so that all copies of the game stay equal.
  const auto before = OnlineGameModel->GetCopy();
  const auto turnType = GetCurrentTurnType();
  const auto turnOwner = model()->TurnOwnerPlayerId;
  for (const auto& action : move->Actions) {
    LastPerformedActionStatus = maySend(*action, sender) ? perform(*action) : ActionStatus_core::UnknownError;
    if (LastPerformedActionStatus != ActionStatus_core::Ok) {
      logRefusal(*action);
      SetGameModel(before->GetCopy());
      OnPerformActionFailed();
      return ModelOperationResult_core::Failed;
    }
    OnPerformedAction(*model(), action);
  }
  const auto expected = model()->GetFirstExpectedOwnerId();
  const bool isNewPlayer = turnType != TurnType_core::Parallel && expected != -1 && expected != move->PlayerID;
  const bool isNewTurn = GetCurrentTurnType() != turnType || model()->TurnOwnerPlayerId != turnOwner || isNewPlayer;
  return isNewTurn || shouldTimeLimitBeUpdatedProceededMovesWise(*move)
             ? ModelOperationResult_core::UpdateTimeLimit
             : ModelOperationResult_core::NoUpdateTimeLimitRequired;
}

void ObjectGameModelManager_core::logRefusal(const PerformedActionData_core& action) const {
  DebugLogger_core::LogError(
      fmt::format("An action failed. ActionStatus: {}. Player that tried to make a move: {}. First "
                  "expected owner: {}",
                  LastPerformedActionStatus.ToString(), action.OwnerPlayerId, model()->GetFirstExpectedOwnerId()));
}

}  // namespace game::online::systems
