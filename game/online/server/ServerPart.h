#pragma once

#include "game/online/server/Office.h"

namespace game::online {

/// A part of the server that reacts to events. Programs can add parts of their own: see MakePart.
class ServerPart {
public:
  virtual ~ServerPart() = default;

  /// A connection has ended, or its user has signed out. The user may come back.
  virtual void Disconnected(const Caller& /*caller*/) {}
  /// Removes the presence `who` of a user that a dead server has left behind (see Peers), if this part of the server
  /// has written it. `subject` names the room or the server where the user was.
  virtual void RemovePresence(const std::string& /*subject*/, const Presence& /*who*/) {}
  /// Another server has announced a change in the database: see Peers::Announce.
  virtual void Hear(const News& /*news*/) {}
  /// Does what is due by time. Called often. Returns whether there was anything to do.
  virtual bool Serve() { return false; }
};

using MakePart = std::function<std::unique_ptr<ServerPart>(Office office)>;

/// Unpacks a client's request. Its limit for elements is lower than usual, because the server copies requests several
/// times.
template <typename T>
T UnpackRequest(std::string_view message) {
  constexpr size_t MostOfRequest = 10'000;
  return Unpack<T>(message, MostOfRequest);
}

/// Lets an added part answer requests of type T. The part needs a function `void Answer(Caller&, const T&,
/// Reply<T::Answer>)`.
template <HasPlace T, typename Part>
void AddRequest(Office& office, Part& part) {
  office.AddedRequests[T::Kind] = [&part, &callers = office.Callers](Caller& caller, int32_t id,
                                                                     std::string_view message) {
    const auto reply = callers.ReplyTo<T>(caller, id);
    part.Answer(caller, UnpackRequest<AddedRequest<T>>(message).What, reply);
  };
}

}  // namespace game::online
