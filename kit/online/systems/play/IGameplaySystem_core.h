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
  /// Somebody else is to move.
  UpdateTimeLimit,
  NoSaveToServerRequired,
};

inline bool IsOK(ModelOperationResult_core result) {
  return result != ModelOperationResult_core::Invalid && result != ModelOperationResult_core::Failed;
}

/// The game in the current room. A move is whatever the game's model manager takes for one.
class IGameplaySystem_core {
public:
  virtual ~IGameplaySystem_core() = default;

  virtual IOnlineGameModelManager_core& OnlineGameModelManager() = 0;
  /// Makes a move of this device in the room's copy, and tells the others. False where it can't be made.
  virtual bool SendMoveInfo(const std::any& moveInfo) = 0;
  /// The moves of others wait until somebody hears of them: whoever listens says so, before his first own move.
  virtual void MakeAllCachedMoveInfosIfNeeded() = 0;
  virtual void LoadGameModelFromServer() = 0;
  /// Only the owner of the room does. Ends in the room's OnGameHasStarted, or in OnStartFailed.
  virtual void StartGameInCurrentRoom() = 0;
  /// The master saves for all. Whether he did.
  virtual bool SaveGameModelToServerIfAllowed(ModelOperationResult_core modelOperationResult,
                                              std::function<void()> onSuccessfullyFinished) = 0;

  // The master also plays for AI players and for the game itself.
  virtual bool CanLocalPlayerMakeAIMoveNow() const = 0;
  virtual bool CanLocalPlayerMakeControllerMoveNow() const = 0;
  /// -1 for actors that aren't there.
  virtual int32_t GetActorInGameID(int32_t actorId) const = 0;

  engine::Event<void()> OnStartFailed;
  engine::Event<void(int32_t playerInGameId, const std::any& moveInfo)> OnOtherPlayerMadeMove;
  /// Without a text where another one has saved.
  engine::Event<void(const std::string& modelString)> OnGameSavedOnServer;
  /// The game on the screen is no longer that of the room.
  engine::Event<void(const std::string& error)> OnErrorDuringProceedingMoves;
  engine::Event<void(const std::vector<int32_t>& actorIds)> OnActorsKickedOutOfARoom;
  engine::Event<void(const std::vector<int32_t>& actorIds, int64_t timeStamp)> OnTimeLimitWarningReceived;
};

}  // namespace game::online::systems
