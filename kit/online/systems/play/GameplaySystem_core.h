#pragma once

#include <deque>

#include "kit/online/systems/OnlineSystem_core.h"
#include "kit/online/systems/play/OnlineGameModelManager_core.h"

namespace game::online::systems {

class ActorsSystem_core;
class RoomSystem_core;

/// Carries one game through the current room. Each device makes every move, its own too, in the room's copy when the
/// room has taken it: so all copies are alike. The master saves for those who come later.
class GameplaySystem_core : public OnlineSystem_core, public IGameplaySystem_core {
public:
  using OnlineSystem_core::OnlineSystem_core;

  void Setup(RoomSystem_core& room, ActorsSystem_core& actors);

  // IGameplaySystem_core
  IOnlineGameModelManager_core& OnlineGameModelManager() override { return manager(); }
  bool SendMoveInfo(const std::any& moveInfo) override;
  void MakeAllCachedMoveInfosIfNeeded() override;
  void LoadGameModelFromServer() override;
  void StartGameInCurrentRoom() override;
  bool SaveGameModelToServerIfAllowed(ModelOperationResult_core modelOperationResult,
                                      std::function<void()> onSuccessfullyFinished) override;
  bool CanLocalPlayerMakeAIMoveNow() const override;
  bool CanLocalPlayerMakeControllerMoveNow() const override;
  int32_t GetActorInGameID(int32_t actorId) const override;

  /// Whoever calls it has looked whether he may.
  void StartGame();
  void OnMatchStateReceived(RoomOpCode roomOpCode, const std::string& convertedStateUTF8);
  void CleanupOnRoomLeft();

protected:
  // What only the game knows.
  virtual OnlineGameModelManager_core& manager() = 0;
  const OnlineGameModelManager_core& manager() const { return const_cast<GameplaySystem_core*>(this)->manager(); }
  /// For the players of the room. Throws where the rules allow no game.
  virtual std::unique_ptr<GameModelBase_core> createNewGameModel() = 0;
  /// By actor: who he is, or will be, in the game.
  virtual std::map<int32_t, int32_t> getActorsInGameIdsDictionary() const;
  /// It was made in the game on the screen before it was sent.
  virtual bool isAlreadyOnScreen(const std::any& /*moveInfo*/) const { return true; }

  RoomSystem_core* roomSystem = nullptr;
  ActorsSystem_core* actorsSystem = nullptr;

private:
  struct WaitingMove {
    int32_t PlayerInGameId;
    std::any Move;
  };

  MoveSender senderOf(const std::string& userId, bool isMaster) const;
  Task<bool> sendMove(std::any move, bool isOnScreen);
  void receiveMove(const std::string& state);
  /// Whether the room's copy has made it.
  bool makeMove(const std::any& move, const MoveSender& sender, bool isOnScreen);
  Task<> convertPlayersToAI(std::vector<int32_t> actorIds);
  Task<> save();
  Task<> saveNow(ModelOperationResult_core result);
  Task<> startGame();
  Task<bool> tryToStart();
  std::vector<ActorInGameOrder> getPlayersOrder(const std::map<int32_t, int32_t>& playersIdGameIds) const;
  std::vector<EndGamePlace> endGamePlaces() const;
  /// The master's word isn't enough where it counts for a rating.
  void confirmEnd();
  /// Whoever becomes the master ends what the last one has begun.
  void saveAsNewMaster();

  /// The moves of others, until somebody shows them.
  std::deque<WaitingMove> waitingForScreen;
  int underWay = 0;
  /// How often the game on the screen was replaced by the room's.
  int loads = 0;
  /// What has happened since the last save.
  ModelOperationResult_core unsaved = ModelOperationResult_core::Invalid;
  std::vector<std::function<void()>> waitingForSave;
  bool isSaving = false;
  std::vector<engine::Subscription> subscriptions;
};

}  // namespace game::online::systems
