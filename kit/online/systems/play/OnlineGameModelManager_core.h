#pragma once

#include <any>

#include "kit/online/records/RoomMessages.h"
#include "kit/online/systems/play/IGameplaySystem_core.h"

namespace game::online::systems {

/// The sender of a move, as the server names him.
struct MoveSender {
  /// The sender's number among the players of the game; -1 if he has no seat.
  int32_t PlayerInGameId = -1;
  /// Whether the sender was the room's master, who also moves for AI players and for the game itself.
  bool IsMaster = false;
};

struct EndGamePlacesData_core {
  int32_t Place = 0;
  int32_t InGameId = 0;
};

/// The base class for the local copy of a room's game. All devices make the same moves on their copies, in the same
/// order.
class OnlineGameModelManager_core : public IOnlineGameModelManager_core {
public:
  std::unique_ptr<GameModelBase_core> GetOnlineGameModelCopy() const override {
    return OnlineGameModel ? OnlineGameModel->GetCopy() : nullptr;
  }
  bool IsModelSet() const override { return OnlineGameModel != nullptr; }
  void SetGameModel(std::unique_ptr<GameModelBase_core> gameModel) override;
  /// Reads the copy from a text. If the text isn't a game, returns false and changes nothing.
  bool SetGameModelFromString(const std::string& gameModelString);
  std::string GetModelString() const override;

  const GameModelBase_core* Model() const { return OnlineGameModel.get(); }

  // To be defined by the game. A std::any without a value stands for no move.
  virtual std::any ConvertStringToMoveInfoObject(const std::string& move) const = 0;
  virtual std::string GetMoveInfoStringFromMoveInfoObject(const std::any& moveInfoObj) const = 0;
  virtual int32_t GetPlayerIDThatMadeMoveFromMoveInfoObject(const std::any& moveInfoObj) const = 0;
  virtual std::any GetMoveInfoForConvertingPlayerType(const std::vector<int32_t>& playersInGameIds,
                                                      game::PlayerType playerTypeAfterConversion) const = 0;
  virtual std::vector<EndGamePlacesData_core> GetEndGamePlaces() const = 0;
  /// Makes a move. If its sender may not make it or the rules refuse a part of it, changes nothing and returns Failed.
  virtual ModelOperationResult_core MakeMoveOnModel(const std::any& moveInfoObj, const MoveSender& sender) = 0;

protected:
  /// Reads a game from its text. Throws if the text isn't a game.
  virtual std::unique_ptr<GameModelBase_core> GetGameModelFromString(const std::string& gameModelString) const = 0;
  virtual void onNewGameModelSet() {}

  std::unique_ptr<GameModelBase_core> OnlineGameModel;
};

}  // namespace game::online::systems
