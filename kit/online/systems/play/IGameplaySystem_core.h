#pragma once

#include <any>
#include <functional>

#include "kit/online/records/RoomMessages.h"
#include "kit/online/systems/play/IOnlineGameModelManager_core.h"

namespace game::online::systems {

/// Whether a move was made in the room's copy of the game, and what follows from it.
enum class ModelOperationResult_core : int32_t {
  Invalid,
  Failed,
  NoUpdateTimeLimitRequired,
  /// The turn has passed to another player, so the time limit starts anew.
  UpdateTimeLimit,
  NoSaveToServerRequired,
};

inline bool IsOK(ModelOperationResult_core result) {
  return result != ModelOperationResult_core::Invalid && result != ModelOperationResult_core::Failed;
}

/// The game in the current room. A move is a std::any of the type that the game's model manager uses.
class IGameplaySystem_core {
public:
  virtual ~IGameplaySystem_core() = default;

  virtual IOnlineGameModelManager_core& OnlineGameModelManager() = 0;
  /// Sends a move of this device to the room. Returns false if this device can't move now.
  virtual bool SendMoveInfo(const std::any& moveInfo) = 0;
  /// Raises OnOtherPlayerMadeMove for all received moves that wait. Received moves wait while the event has no
  /// subscriber; a new subscriber must call this function before he sends a move.
  virtual void MakeAllCachedMoveInfosIfNeeded() = 0;
  virtual void LoadGameModelFromServer() = 0;
  /// Starts the game, if the user is the owner of the room. IRoomSystem_core::OnGameHasStarted or OnStartFailed
  /// follows.
  virtual void StartGameInCurrentRoom() = 0;
  /// Starts to save the game on the server, if this device is the room's master. Returns whether the game is being
  /// saved.
  virtual bool SaveGameModelToServerIfAllowed(ModelOperationResult_core modelOperationResult,
                                              std::function<void()> onSuccessfullyFinished) = 0;

  // The device of the room's master also makes the moves of AI players and of the game itself (the controller).
  virtual bool CanLocalPlayerMakeAIMoveNow() const = 0;
  virtual bool CanLocalPlayerMakeControllerMoveNow() const = 0;
  /// The number of an actor among the players of the game; -1 for unknown actors.
  virtual int32_t GetActorInGameID(int32_t actorId) const = 0;

  engine::Event<void()> OnStartFailed;
  engine::Event<void(int32_t playerInGameId, const std::any& moveInfo)> OnOtherPlayerMadeMove;
  /// Raised when the game was saved on the server. `modelString` is the saved game; empty if another device has saved
  /// it.
  engine::Event<void(const std::string& modelString)> OnGameSavedOnServer;
  /// Raised when the game on the screen differs from that of the room, and must be loaded again.
  engine::Event<void(const std::string& error)> OnErrorDuringProceedingMoves;
  engine::Event<void(const std::vector<int32_t>& actorIds)> OnActorsKickedOutOfARoom;
  engine::Event<void(const std::vector<int32_t>& actorIds, int64_t timeStamp)> OnTimeLimitWarningReceived;
};

}  // namespace game::online::systems
