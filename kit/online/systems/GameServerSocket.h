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
  /// He is there.
  bool Persistence = false;
};
struct StatusPresenceEvent {
  std::vector<StatusPresence> Joins;
  std::vector<StatusPresence> Leaves;
};

/// What goes on while somebody is connected: rooms, presence, chat, the matchmaker. A refusal is a ServerError.
class GameServerSocket {
public:
  virtual ~GameServerSocket() = default;

  /// Also where it is open already.
  virtual Task<> Connect(Session session) = 0;
  virtual Task<> Close() = 0;
  virtual bool IsConnected() const = 0;
  virtual Task<std::string> Rpc(std::string id, std::string payload) = 0;

  /// The room's state and its saved game arrive before the answer. Who is there already gets only the answer.
  virtual Task<> JoinMatch(std::string matchId, std::string password) = 0;
  virtual Task<> LeaveMatch(std::string matchId) = 0;
  /// Done when the room has changed by it.
  virtual Task<> SendMatchState(std::string matchId, RoomOpCode opCode, std::string state) = 0;

  /// The current room as the server holds it, with all moves that no saved game contains; null outside of rooms.
  virtual const Match* CurrentMatch() const = 0;

  /// The answer is the ticket's id.
  virtual Task<std::string> AddMatchmaker(MatchmakerTicket ticket) = 0;
  virtual Task<> RemoveMatchmaker(std::string ticketId) = 0;

  /// The answer is the channel's id.
  virtual Task<std::string> JoinChat(std::string roomName) = 0;
  virtual Task<> WriteChatMessage(std::string channelId, std::string content) = 0;

  /// Answers who of them is there. What changes with them comes as an event, also after the connection was lost.
  virtual Task<std::vector<StatusPresence>> FollowUsers(std::vector<std::string> ids) = 0;
  virtual Task<> UnfollowUsers(std::vector<std::string> ids) = 0;
  /// Others see who is there by his connection.
  virtual Task<> UpdateStatus(std::string status) = 0;

  engine::Event<void(const MatchState& state)> ReceivedMatchState;
  engine::Event<void(const ChannelMessage& message)> ReceivedChannelMessage;
  engine::Event<void(const MatchmakerMatched& matched)> ReceivedMatchmakerMatched;
  engine::Event<void(const StatusPresenceEvent& event)> ReceivedStatusPresence;
  /// After every end, also a wanted one. Replaced: the same user has signed in elsewhere, and plays on there.
  engine::Event<void(bool isReplaced)> Closed;
};

}  // namespace game::online::systems
