#pragma once

#include <any>

#include "kit/online/records/RoomMessages.h"
#include "kit/online/systems/play/IGameplaySystem_core.h"

namespace game::online::systems {

/// Who made a move, as the server says.
struct MoveSender {
  /// As a player of the game; -1 without a seat.
  int32_t PlayerInGameId = -1;
  /// He also played for AI players and for the game itself.
  bool IsMaster = false;
};

struct EndGamePlacesData_core {
  int32_t Place = 0;
  int32_t InGameId = 0;
};

/// The room's copy of its game, whatever game it is. All devices make the same moves on it, in the room's order.
class OnlineGameModelManager_core : public IOnlineGameModelManager_core {
public:
  std::unique_ptr<GameModelBase_core> GetOnlineGameModelCopy() const override {
    return OnlineGameModel ? OnlineGameModel->GetCopy() : nullptr;
  }
  bool IsModelSet() const override { return OnlineGameModel != nullptr; }
  void SetGameModel(std::unique_ptr<GameModelBase_core> gameModel) override;
  /// False for a text that holds no game, which changes nothing.
  bool SetGameModelFromString(const std::string& gameModelString);
  std::string GetModelString() const override;

  const GameModelBase_core* Model() const { return OnlineGameModel.get(); }

  // What only the game knows. A move is empty where there is none.
  virtual std::any ConvertStringToMoveInfoObject(const std::string& move) const = 0;
  virtual std::string GetMoveInfoStringFromMoveInfoObject(const std::any& moveInfoObj) const = 0;
  virtual int32_t GetPlayerIDThatMadeMoveFromMoveInfoObject(const std::any& moveInfoObj) const = 0;
  virtual std::any GetMoveInfoForConvertingPlayerType(const std::vector<int32_t>& playersInGameIds,
                                                      game::PlayerType playerTypeAfterConversion) const = 0;
  virtual std::vector<EndGamePlacesData_core> GetEndGamePlaces() const = 0;
  /// Makes the whole move, or nothing of it: Failed where its sender may not make it or the rules refuse it.
  virtual ModelOperationResult_core MakeMoveOnModel(const std::any& moveInfoObj, const MoveSender& sender) = 0;

protected:
  /// Throws for a text that holds no game.
  virtual std::unique_ptr<GameModelBase_core> GetGameModelFromString(const std::string& gameModelString) const = 0;
  virtual void onNewGameModelSet() {}

  std::unique_ptr<GameModelBase_core> OnlineGameModel;
};

}  // namespace game::online::systems
