#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/events/Event.h"
#include "kit/online/records/RoomState.h"

namespace game::online::systems {

class MatchmakingQueryData_core;

enum class MatchmakingTicketStatus_core : int32_t { Invalid, Active, Cancelled };

/// A handle to a user's ticket, which stands for his search for a match.
class IMatchmakingTicketHook_core {
public:
  virtual ~IMatchmakingTicketHook_core() = default;
  virtual MatchmakingTicketStatus_core TicketStatus() const = 0;
  virtual const std::string& TicketId() const = 0;
  virtual void SetQueryData(std::shared_ptr<const MatchmakingQueryData_core> queryData) = 0;
  /// Only marks the handle as cancelled. RequestCancelMatchmakingTicket tells the server.
  virtual void CancelTicket() = 0;
};

/// Searches for other players.
class IMatchmakingSystem_core {
public:
  virtual ~IMatchmakingSystem_core() = default;

  /// Starts a search. Always returns false; the ticket follows as OnMatchmakingTicketCreated.
  virtual bool RequestCreateMatchmakingTicket(std::shared_ptr<const MatchmakingQueryData_core> queryData) = 0;
  virtual bool RequestCancelMatchmakingTicket(std::shared_ptr<IMatchmakingTicketHook_core> matchmakingTicketHook) = 0;
  virtual bool RequestCancelAllMatchmakingTickets() = 0;
  virtual bool RequestLeaveCurrentMatchmakingRoom() = 0;

  engine::Event<void(const std::shared_ptr<IMatchmakingTicketHook_core>& matchmakingTicketHook)>
      OnMatchmakingTicketCreated;
};

/// The matchmaking system as the room system sees it: starts the vote in which all players accept or reject a match.
class IMatchmakingInternalSystem_core {
public:
  virtual ~IMatchmakingInternalSystem_core() = default;
  virtual void RequestStartMMTimer(int64_t timeToVoteInMs,
                                   const DecisionInRoomDefinitionCustomData_core& decisionCustomData) = 0;
};

/// To be implemented by the game: reads the wishes of matched players, and decides the data of their room.
class IMatchmakingQueryDataInterpreter_core {
public:
  using Queries = std::vector<std::shared_ptr<const MatchmakingQueryData_core>>;

  virtual ~IMatchmakingQueryDataInterpreter_core() = default;
  virtual std::shared_ptr<const MatchmakingQueryData_core> GetMatchmakingQueryDataFromProperties(
      const std::map<std::string, std::string>& properties) const = 0;
  virtual std::optional<RoomPublicCustomData_Core> DecideCustomDataFromExpectedPlayersQueries(
      const Queries& playersQueriesList, const RoomPublicCustomData_Core& currentCustomPublicData) const = 0;
  virtual std::optional<DecisionInRoomDefinitionCustomData_core> GetDecisionCustomData(
      const Queries& playersQueriesList) const = 0;
};

}  // namespace game::online::systems
