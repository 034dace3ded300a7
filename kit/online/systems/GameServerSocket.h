#pragma once

#include "engine/events/Event.h"
#include "kit/online/records/Match.h"
#include "kit/online/systems/GameServerClient.h"

namespace game::online::systems {

struct MatchState {
  std::string MatchId;
  RoomOpCode OpCode{};
  /// The record as JSON.
  std::string State;
};

struct MatchmakerTicket {
  std::string Query;
  int32_t MinCount = 0;
  int32_t MaxCount = 0;
  std::map<std::string, std::string> StringProperties;
  std::map<std::string, double> NumericProperties;
};
struct MatchmakerMatched {
  std::string MatchId;
  std::string TicketId;
};

struct StatusPresence {
  std::string UserId;
  std::string Status;
  /// Whether the user is online, despite the name.
  bool Persistence = false;
};
struct StatusPresenceEvent {
  std::vector<StatusPresence> Joins;
  std::vector<StatusPresence> Leaves;
};

/// The requests and events that need a lasting connection to the game server: rooms, online status, chat and the
/// matchmaker. A failed request throws a ServerError.
class GameServerSocket {
public:
  virtual ~GameServerSocket() = default;

  /// Opens the connection for the signed-in user. Does nothing if it is open already.
  virtual Task<> Connect(Session session) = 0;
  virtual Task<> Close() = 0;
  virtual bool IsConnected() const = 0;
  virtual Task<std::string> Rpc(std::string id, std::string payload) = 0;

  /// Enters a room. Its state and its saved game arrive as ReceivedMatchState before the task ends. Does nothing if the
  /// user is in the room already.
  virtual Task<> JoinMatch(std::string matchId, std::string password) = 0;
  virtual Task<> LeaveMatch(std::string matchId) = 0;
  /// Sends a request to the room. The task ends when the room has changed.
  virtual Task<> SendMatchState(std::string matchId, RoomOpCode opCode, std::string state) = 0;

  /// The current room as the server holds it, with all moves that no saved game contains; null outside of rooms.
  virtual const Match* CurrentMatch() const = 0;

  /// Starts a search for other players. Returns the id of its ticket.
  virtual Task<std::string> AddMatchmaker(MatchmakerTicket ticket) = 0;
  virtual Task<> RemoveMatchmaker(std::string ticketId) = 0;

  /// Enters the chat with this name, and returns the id of its channel.
  virtual Task<std::string> JoinChat(std::string roomName) = 0;
  virtual Task<> WriteChatMessage(std::string channelId, std::string content) = 0;

  /// Follows the online status of users, and returns those who are online. Changes are raised as
  /// ReceivedStatusPresence, also those that happened while the connection was lost.
  virtual Task<std::vector<StatusPresence>> FollowUsers(std::vector<std::string> ids) = 0;
  virtual Task<> UnfollowUsers(std::vector<std::string> ids) = 0;
  /// Has no effect on this server: others see a user as online while he is connected.
  virtual Task<> UpdateStatus(std::string status) = 0;

  engine::Event<void(const MatchState& state)> ReceivedMatchState;
  engine::Event<void(const ChannelMessage& message)> ReceivedChannelMessage;
  engine::Event<void(const MatchmakerMatched& matched)> ReceivedMatchmakerMatched;
  engine::Event<void(const StatusPresenceEvent& event)> ReceivedStatusPresence;
  /// Raised whenever the connection has ended, also after Close. `isReplaced`: the user has signed in on another
  /// device.
  engine::Event<void(bool isReplaced)> Closed;
};

}  // namespace game::online::systems
