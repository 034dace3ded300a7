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

/// What whoever looks for a match holds of his ticket.
class IMatchmakingTicketHook_core {
public:
  virtual ~IMatchmakingTicketHook_core() = default;
  virtual MatchmakingTicketStatus_core TicketStatus() const = 0;
  virtual const std::string& TicketId() const = 0;
  virtual void SetQueryData(std::shared_ptr<const MatchmakingQueryData_core> queryData) = 0;
  /// Sends nothing.
  virtual void CancelTicket() = 0;
};

/// Finds others to play with.
class IMatchmakingSystem_core {
public:
  virtual ~IMatchmakingSystem_core() = default;

  /// Always false: the ticket comes as an event.
  virtual bool RequestCreateMatchmakingTicket(std::shared_ptr<const MatchmakingQueryData_core> queryData) = 0;
  virtual bool RequestCancelMatchmakingTicket(std::shared_ptr<IMatchmakingTicketHook_core> matchmakingTicketHook) = 0;
  virtual bool RequestCancelAllMatchmakingTickets() = 0;
  virtual bool RequestLeaveCurrentMatchmakingRoom() = 0;

  engine::Event<void(const std::shared_ptr<IMatchmakingTicketHook_core>& matchmakingTicketHook)>
      OnMatchmakingTicketCreated;
};

/// For the room system: the master asks all whether they take the match.
class IMatchmakingInternalSystem_core {
public:
  virtual ~IMatchmakingInternalSystem_core() = default;
  virtual void RequestStartMMTimer(int64_t timeToVoteInMs,
                                   const DecisionInRoomDefinitionCustomData_core& decisionCustomData) = 0;
};

/// What only the game knows of a match: what the players want, and which room follows from it.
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
