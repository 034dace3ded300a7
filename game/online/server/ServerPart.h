#pragma once

#include "game/online/server/Office.h"

namespace game::online {

/// The base of those parts of the server that react to events. A program can add parts of its own by MakePart
/// functions.
class ServerPart {
public:
  virtual ~ServerPart() = default;

  /// Called when a connection has ended or its user has signed out. The user may come back.
  virtual void Disconnected(const Caller& /*caller*/) {}
  /// Called for each user of a server that has died. `subject` names the room or the server where the user was. If this
  /// part of the server keeps the users of that room or server, it removes the user there.
  virtual void RemovePresence(const std::string& /*subject*/, const Presence& /*who*/) {}
  /// Called when another server has changed something in the database. `news` says what has changed.
  virtual void Hear(const News& /*news*/) {}
  /// Does regular work, and what has to happen at a certain time, as when a time limit has run out. Called often.
  /// Returns whether there was anything to do.
  virtual bool Serve() { return false; }
};

using MakePart = std::function<std::unique_ptr<ServerPart>(Office office)>;

/// Unpacks a client's request. Throws BytesError if the request is damaged or has more than MostOfRequest elements.
/// This limit is lower than for other messages, because the server copies requests several times.
template <typename T>
T UnpackRequest(std::string_view message) {
  constexpr size_t MostOfRequest = 10'000;
  return Unpack<T>(message, MostOfRequest);
}

/// Lets `part` answer requests of type T, which only some servers know. The part needs a function `void Answer(Caller&,
/// const T&, Reply<T::Answer>)`.
template <HasPlace T, typename Part>
void AddRequest(Office& office, Part& part) {
  office.AddedRequests[T::Kind] = [&part, &callers = office.Callers](Caller& caller, int32_t id,
                                                                     std::string_view message) {
    const auto reply = callers.ReplyTo<T>(caller, id);
    part.Answer(caller, UnpackRequest<AddedRequest<T>>(message).What, reply);
  };
}

}  // namespace game::online
