#pragma once

#include <functional>

#include "game/online/roomgame/Seat.h"
#include "kit/online/systems/play/OnlineGameModelManager_core.h"

namespace game {
class GameModel;
}

namespace game::online::systems {

/// The room's copy of a game of Tolvarine. Its moves are MoveInfo.
class RoomModelManager : public OnlineGameModelManager_core {
public:
  /// `seats` returns the seats of the room, which decide who may move for whom.
  explicit RoomModelManager(std::function<std::vector<Seat>()> seats) : seats(std::move(seats)) {}

  /// The copy of the game; null if there is none. Don't change the copy: it would no longer equal the copies of other
  /// devices.
  GameModel* Game() const;

  bool IsGameStartedInGameModel() const override;
  bool IsGameEndedInGameModel() const override;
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
  std::vector<EndGamePlacesData_core> GetEndGamePlaces() const override;
  ModelOperationResult_core MakeMoveOnModel(const std::any& moveInfoObj, const MoveSender& sender) override;

protected:
  std::unique_ptr<GameModelBase_core> GetGameModelFromString(const std::string& gameModelString) const override;

private:
  std::function<std::vector<Seat>()> seats;
};

}  // namespace game::online::systems
