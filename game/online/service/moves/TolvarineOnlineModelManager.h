#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "game/online/client/RoomClient.h"
#include "game/online/roomgame/RoomGame.h"

namespace game {

/// The room's copy of its game on this device. It makes the moves of everybody, one's own too, when and as the room
/// tells of them: so it is the same everywhere.
class TolvarineOnlineModelManager {
public:
  explicit TolvarineOnlineModelManager(online::RoomClient& client);
  ~TolvarineOnlineModelManager();

  /// Null while no game runs here.
  const ReadableGame* CurrentRoomLogicModel() const;
  std::unique_ptr<GameModel> GetCopy() const;
  /// The game that the room holds: its saved game, and the moves after it. False where it can't be played.
  bool ReloadGameModel();
  /// The room has been left, with all that was under way there.
  void Forget();
  /// After an interruption. Where nobody else has moved meanwhile, whoever plays goes on with what he has begun, and
  /// what he has sent in vain is sent again. False where the game can't be played.
  bool ComeBack();

  /// A move that was made in the game on the screen. False where nobody could be told.
  bool SendPlayerTurnInfo(const MoveInfo& move);

  /// To be called often.
  void Service();

  /// Whether the game on the screen expects the same, as far as the room knows it.
  bool CompareGameModels(const ReadableGame& screen) const;

  // Who has to do something now.
  bool IsGameEndedInGameModel() const;
  bool CanLocalPlayerMakeControllerMoveNow() const;
  bool CanLocalPlayerMakeAIMove() const;
  /// The first one of the order, if he is a person; -1 otherwise.
  int32_t GetCurrentHumanPlayerId() const;

  /// A move for the game on the screen, which didn't come from there.
  engine::Event<void(int32_t playerInGameId, const MoveInfo& move)> OnOtherPlayerMadeActions;
  /// The game on the screen is no longer that of the room: it has to be loaded again.
  engine::Event<void()> OnErrorDuringProceedingMoves;
  /// It still is, after an interruption. Another device may be the master now.
  engine::Event<void()> OnCameBack;
  /// The server has saved it for whoever comes later.
  engine::Event<void()> OnGameSaved;

private:
  /// One of one's own, until the room tells of it.
  struct OwnMove {
    int64_t Number;
    /// Its actions were made there first.
    bool IsOnScreen;
    MoveInfo Move;
    /// It was refused, or nobody knows: there was no connection.
    bool HasFailed = false;
  };

  bool catchUp(GameModel& before, std::span<const OwnMove> own);
  void showIfPossible();
  void receive(const online::RoomStep& step, const online::RoomEvent& event);
  std::vector<Seat> seats() const;

  online::RoomClient& client;
  std::unique_ptr<GameModel> model;
  std::vector<OwnMove> underWay;
  /// What others have done, with their seats, while the room hasn't judged what the screen shows.
  std::deque<std::pair<int32_t, MoveInfo>> notOnScreen;
  int64_t lastNumber = 0;
  bool isScreenOutdated = false;
  engine::Subscription subscriptions[2];
};

}  // namespace game
