#pragma once

#include "game/online/server/Office.h"

namespace game::online {

/// What happens to all parts of the server. Some parts only those servers have which are started for them.
class ServerPart {
public:
  virtual ~ServerPart() = default;

  /// He comes back, or not.
  virtual void Disconnected(const Caller& /*caller*/) {}
  /// Somebody was there whose server has died.
  virtual void Leave(const std::string& /*subject*/, const Presence& /*who*/) {}
  virtual void Hear(const News& /*news*/) {}
  /// What time has brought. Whether there was anything.
  virtual bool Serve() { return false; }
};

using MakePart = std::function<std::unique_ptr<ServerPart>(Office office)>;

/// What one person asks. The server copies it several times.
template <typename T>
T UnpackRequest(std::string_view message) {
  constexpr size_t MostOfRequest = 10'000;
  return Unpack<T>(message, MostOfRequest);
}

/// The part has a function `void Answer(Caller&, const T&, Reply<T::Answer>)`.
template <HasPlace T, typename Part>
void AddRequest(Office& office, Part& part) {
  office.AddedRequests[T::Kind] = [&part, &callers = office.Callers](Caller& caller, int32_t id,
                                                                     std::string_view message) {
    const auto reply = callers.ReplyTo<T>(caller, id);
    part.Answer(caller, UnpackRequest<AddedRequest<T>>(message).What, reply);
  };
}

}  // namespace game::online
