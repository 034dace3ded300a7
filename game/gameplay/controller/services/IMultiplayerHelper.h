#pragma once

#include <optional>
#include <string>

#include "engine/events/Event.h"
#include "game/foundation/Enums.h"
#include "game/online/roomgame/Seat.h"
#include "game/rules/model/ActionInfo.h"

namespace game {

class ReadableGame;

/// The online service, as far as a running game needs it.
class IMultiplayerHelper {
public:
  struct StandIn;
  virtual ~IMultiplayerHelper() = default;

  /// A move that the room's game has made, and that isn't of this scene. Without actions it takes back the last one.
  engine::Event<void(const MoveInfo& move)> OnOtherPlayerMadeActions;
  /// The game of this scene is no longer that of the room: it has to be loaded again.
  engine::Event<void()> OnErrorDuringProceedingMoves;
  engine::Event<void()> OnOtherPlayerLeft;
  engine::Event<void()> OnOtherPlayerJoined;
  engine::Event<void()> OnGameSaved;
  engine::Event<void()> OnUserDisconnected;
  engine::Event<void(bool success, const std::string& errorMessage)> OnRenewSessionnResult;
  engine::Event<void()> OnTimerWarningTriggered;
  engine::Event<void(int32_t playerId)> OnTimerStarted;

  // The room.
  virtual std::string GetCurrentRoomID() const = 0;
  virtual bool IsLocalPlayerTemporaryOrNormalMasterClient() const = 0;
  /// -1 outside of a room.
  virtual int32_t GetLocalPlayerInGameId() const = 0;
  /// Invalid where the room says nothing.
  virtual PlayerType GetPlayerTypeFromPlayerInGameid(int32_t playerId) const = 0;
  virtual bool IsPlayerWithGivenGameIdOnLine(int32_t playerId) const = 0;
  virtual bool IsGameEnededInRoomProps() const = 0;
  /// Until when those have to move for whom the game waits, in milliseconds since 1970; 0 without a limit. The room
  /// says it a moment after the move before.
  virtual int64_t MoveUntil() const = 0;
  virtual void MarkCurrentRoomUnreadNotificationsAsRead() = 0;
  /// The seat waits, and so does the result of a game that is over.
  virtual void LeaveRoom() = 0;
  /// Whether a new attempt has begun.
  virtual bool RenewSession(bool rejoinToRoom) = 0;
  /// A key of a text.
  virtual std::string WhyDisconnected() const = 0;
  virtual std::optional<Seat> CreateNewMultiplayerPlayerInfoForSurrenderedPlayer(int32_t playerId) const = 0;

  // The room's own copy of the game.
  /// Whether both expect the same, as far as the room knows this one.
  virtual bool CompareGameModels(const ReadableGame& local) const = 0;
  /// For the room's game and the others, after it was made here. False where nobody can be told. Without actions it
  /// takes back the last one everywhere, here too.
  virtual bool SendPlayerTurnInfo(const MoveInfo& move) = 0;
  virtual bool LocalPlayerCanMakeRemotePlayerMoves() const = 0;
  virtual void SetLocalPlayerCanMakeRemotePlayerMoves(bool can) = 0;

  // Games against the clock.
  virtual bool IsLiveGame() const = 0;
};

/// Nobody is connected.
struct IMultiplayerHelper::StandIn : IMultiplayerHelper {
  std::string GetCurrentRoomID() const override { return {}; }
  bool IsLocalPlayerTemporaryOrNormalMasterClient() const override { return false; }
  int32_t GetLocalPlayerInGameId() const override { return -1; }
  PlayerType GetPlayerTypeFromPlayerInGameid(int32_t) const override { return PlayerType::Invalid; }
  bool IsPlayerWithGivenGameIdOnLine(int32_t) const override { return false; }
  bool IsGameEnededInRoomProps() const override { return false; }
  int64_t MoveUntil() const override { return 0; }
  void MarkCurrentRoomUnreadNotificationsAsRead() override {}
  void LeaveRoom() override {}
  bool RenewSession(bool) override { return false; }
  std::string WhyDisconnected() const override { return "LKey_Core_CouldNotConnect"; }
  std::optional<Seat> CreateNewMultiplayerPlayerInfoForSurrenderedPlayer(int32_t) const override { return {}; }
  bool CompareGameModels(const ReadableGame&) const override { return true; }
  bool SendPlayerTurnInfo(const MoveInfo&) override { return false; }
  bool LocalPlayerCanMakeRemotePlayerMoves() const override { return false; }
  void SetLocalPlayerCanMakeRemotePlayerMoves(bool) override {}
  bool IsLiveGame() const override { return false; }
};

}  // namespace game
