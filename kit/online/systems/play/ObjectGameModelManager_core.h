#pragma once

#include "kit/framework/model/GameModel_core.h"
#include "kit/framework/records/MoveInfo_core.h"
#include "kit/online/systems/play/OnlineGameModelManager_core.h"

namespace game::online::systems {

/// The local copy of a room's game, for games on the general model (GameModel_core). Moves are of type MoveInfo_core. A
/// game derives from it and defines how it is read, whether it has ended, and the final places.
class ObjectGameModelManager_core : public OnlineGameModelManager_core {
public:
  bool IsGameStartedInGameModel() const override;
  TurnType_core GetCurrentTurnType() const override;
  int32_t GetCurrentRoundNumberInGameModel() const override;
  game::PlayerType GetPlayerTypeFromInGameId(int32_t playerId) const override;
  bool IsControllerActionExpected() const override;
  bool IsAIActionExpected() const override;
  bool CanPlayerMakeMoveInGameModel(int32_t inGameId) const override;
  std::vector<PlayerOrder_core> GetPlayersIDInMoveOrder(bool getHumansOnly) const override;

  std::any ConvertStringToMoveInfoObject(const std::string& move) const override;
  std::string GetMoveInfoStringFromMoveInfoObject(const std::any& moveInfoObj) const override;
  int32_t GetPlayerIDThatMadeMoveFromMoveInfoObject(const std::any& moveInfoObj) const override;
  std::any GetMoveInfoForConvertingPlayerType(const std::vector<int32_t>& playersInGameIds,
                                              game::PlayerType playerTypeAfterConversion) const override;
  ModelOperationResult_core MakeMoveOnModel(const std::any& moveInfoObj, const MoveSender& sender) override;

  /// The status of the last action that was performed or refused.
  ActionStatus_core LastPerformedActionStatus{};

protected:
  void onNewGameModelSet() override;
  /// Whether the model itself performs the automatic actions that follow a received action. Otherwise, a move must hold
  /// every action that its sender's model performed.
  virtual bool AutomaticActionsMadeInModel() const { return false; }
  /// Whether the model is ready for moves. Until then, they fail.
  virtual bool isGameModelInitialized() const { return true; }
  /// Whether a move restarts the time limit even though the same player goes on.
  virtual bool shouldTimeLimitBeUpdatedProceededMovesWise(const MoveInfo_core& /*move*/) const { return false; }

private:
  GameModel_core* model() const { return static_cast<GameModel_core*>(OnlineGameModel.get()); }
  /// Whether the sender may perform the action: the room's master also for AI players and for the game itself, others
  /// only for themselves.
  bool maySend(const PerformedActionData_core& action, const MoveSender& sender) const;
  ActionStatus_core perform(const PerformedActionData_core& action);
  void logRefusal(const PerformedActionData_core& action) const;
};

}  // namespace game::online::systems
