#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/events/Event.h"
#include "game/online/protocol/RoomOptions.h"
#include "game/online/roomgame/Seat.h"

namespace game {

struct Opponent {
  std::string Name = {};
  PlayerColor Color = PlayerColor::Invalid;

  friend bool operator==(const Opponent&, const Opponent&) = default;
};

/// A room in a list, or the one that one is in. Its names are fit to be shown.
struct RoomEntry {
  /// The room's id.
  std::string RoomName = {};
  std::string DisplayRoomName = {};
  /// Empty for an open room, and where only the server knows it.
  std::string Password = {};
  bool PasswordProtected = false;
  /// People and AI players.
  int32_t PlayersCount = 0;
  /// 0 is no limit.
  int32_t MaxPlayers = 0;
  RoomOptions Options = {};
  /// Milliseconds since 1970, UTC.
  int64_t LastMoveTimestamp = 0;
  /// Until when those have to move for whom the game waits, in milliseconds since 1970; 0 without a limit.
  int64_t MoveUntil = 0;
  /// Somebody is there.
  bool RoomIsOnline = false;
  bool IsGameStarted = false;
  bool GameIsEnded = false;
  /// The game waits for this user; before it has started, for his colour. Otherwise it waits for the one who is named,
  /// or he has won it.
  bool IsLocalPlayerMoveExpected = false;
  std::string CurrentPlayerNick = {};
  /// Who else plays there; only in the list of one's own rooms.
  std::vector<Opponent> Others = {};
  /// This user's seat there; 0 without one.
  int32_t LocalPlayerActorID = 0;
  /// He wants to play another game there.
  bool ActorRequestedRestart = false;

  bool PrivateRoom() const { return PasswordProtected || !Password.empty(); }
  bool HasCustomGameRules() const { return Options.Rules != RulesDataContainer::DefaultHashedValue; }
  bool IsTeamPlay() const {
    RulesDataContainer rules{};
    rules.SetupFromHashedValue(Options.Rules);
    return rules.ruleVariantTeamPlay == RuleVariantTeamPlay::Enabled;
  }

  friend bool operator==(const RoomEntry&, const RoomEntry&) = default;
};

struct InvitationEntry {
  /// It is among the open rooms, too.
  RoomEntry Room = {};
  std::string SenderId = {};
  std::string SenderDisplayName = {};

  friend bool operator==(const InvitationEntry&, const InvitationEntry&) = default;
};

struct RoomLists {
  /// Rooms in which this user has a seat.
  std::vector<RoomEntry> Saved = {};
  /// One of the saved games may be among them.
  std::vector<RoomEntry> Open = {};
  std::vector<InvitationEntry> Invitations = {};
};

struct NewRoom {
  std::string DisplayName = {};
  /// Empty for an open room.
  std::string Password = {};
  int32_t MaxPlayers = 0;
  RoomOptions Options = {};
};

class IRooms {
public:
  virtual ~IRooms() = default;

  // The lobby.
  virtual bool IsInLobby() const = 0;
  /// In the lobby, and it is known in which rooms one has a seat.
  virtual bool IsAbleToJoinRoom() const = 0;
  /// As they were heard last.
  virtual RoomLists Lists() const = 0;
  /// Ends in OnLists, once for each of them.
  virtual bool RefreshLists() = 0;
  virtual bool RejectInvitation(const std::string& room) = 0;

  // Coming and going.
  virtual bool CreateRoom(const NewRoom& room) = 0;
  /// Back to one's own seat, where one has one. The password is for servers that check it.
  virtual bool JoinToRoom(const std::string& room, const std::string& password) = 0;
  /// Gives up one's own seat from the lobby; in a running game an AI player takes it. The next lists are without it.
  virtual bool AbandonRoom(const std::string& room) = 0;
  /// The seat waits, unless the room is abandoned. A live game is always abandoned until it is over.
  virtual bool LeaveRoom(bool abandon) = 0;
  /// Which window wanted the join that is under way. Only that one answers it, and sets it back. It is Invalid where
  /// the service itself comes back after a lost connection.
  JoinRoomTriggerType JoinTrigger = JoinRoomTriggerType::Invalid;

  // The room that one is in. What it asks for is seen when the seats or the room are read again: nobody tells of a
  // refusal.
  virtual bool IsInRoom() const = 0;
  virtual std::optional<RoomEntry> CurrentRoom() const = 0;
  /// People first, in the order in which they came. What is still free is said by
  /// roomgame/SeatColors.h.
  virtual std::vector<Seat> Seats() const = 0;
  /// Somebody wants to play another game there.
  virtual bool HasGameBeenRestarted() const = 0;
  /// All others have left, and nobody new can come.
  virtual bool IsOnlyOneHumanInClosedRoom() const = 0;

  // Before the game starts. AI players are the owner's.
  virtual bool TakeColor(PlayerColor color, int32_t slot) = 0;
  virtual bool SetReady(bool ready) = 0;
  /// Without a slot it is -1.
  virtual bool AddAIPlayer(PlayerType type, const std::string& name, int32_t slot) = 0;
  virtual bool ModifyAIPlayerType(int32_t actor, PlayerType type) = 0;
  virtual bool DeleteAIPlayer(int32_t actor) = 0;
  /// The owner's. Nobody waits any longer for a person who is away.
  virtual bool GiveUpSeat(int32_t actor) = 0;
  virtual bool CanGameBeStarted() const = 0;
  /// The owner's. Everybody hears OnGameStarted, or he alone OnStartFailed.
  virtual bool StartGame() = 0;
  virtual bool Invite(const std::string& userId) = 0;
  virtual bool WasInvited(const std::string& userId) const = 0;

  /// Whoever is away from a live game is awaited for some time, and then replaced.
  virtual bool IsAwaited(int32_t playerInGameId) const = 0;
  /// For so many milliseconds more; nothing where nobody waits for him.
  virtual std::optional<int64_t> AwaitedFor(int32_t playerInGameId) const = 0;

  engine::Event<void()> OnJoinedLobby;
  engine::Event<void(const RoomLists& lists)> OnLists;
  /// Created or joined; one may stay.
  engine::Event<void(const std::string& room)> OnJoined;
  engine::Event<void(const std::string& message)> OnCreateOrJoinToRoomFailed;
  /// Raised within LeaveRoom.
  engine::Event<void()> OnLeft;
  engine::Event<void(const Seat& seat)> OnOtherPlayerJoined;
  engine::Event<void(const Seat& seat)> OnOtherPlayerLeft;
  engine::Event<void(const Seat& seat)> OnOtherPlayerAbandoned;
  engine::Event<void(const Seat& seat)> OnAwaited;
  /// The scene loader's LoadMultiplayerGame opens it.
  engine::Event<void()> OnGameStarted;
  engine::Event<void()> OnStartFailed;
  engine::Event<void(const std::string& userId, bool success)> OnInvited;
};

}  // namespace game
