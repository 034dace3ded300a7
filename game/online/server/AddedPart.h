#pragma once

#include "game/online/server/Office.h"

namespace game::online {

/// A part that only those servers have which are started for it.
class AddedPart {
public:
  virtual ~AddedPart() = default;

  virtual void Disconnected(const Caller& /*caller*/) {}
  /// Somebody was there whose server has died.
  virtual void Leave(const std::string& /*subject*/, const Presence& /*who*/) {}
  virtual void Hear(const News& /*news*/) {}
  virtual void CatchUp() {}
  /// What time has brought. Whether there was anything.
  virtual bool Serve() { return false; }
};

using MakePart = std::function<std::unique_ptr<AddedPart>(Office office)>;

/// The part has a function `void Answer(Caller&, const T&, Reply<T::Answer>)`.
template <HasPlace T, typename Part>
void AddRequest(Office& office, Part& part) {
  office.AddedRequests[T::Kind] = [&part, &callers = office.Callers](Caller& caller, std::string_view message) {
    const auto request = Unpack<AddedRequest<T>>(message);
    part.Answer(caller, request.What, callers.ReplyTo<T>(caller, request.Id));
  };
}

}  // namespace game::online
