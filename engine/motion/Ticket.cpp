#include "engine/motion/Ticket.h"

#include <utility>

#include "engine/scene/Guard.h"

namespace engine {

Ticket Ticket::Open() {
  Ticket ticket;
  ticket.end = std::make_shared<End>();
  return ticket;
}

void Ticket::WhenSettled(std::function<void(bool)> call) {
  if (IsSettled()) {
    call(end && end->Arrived);
  } else {
    end->Calls.push_back(std::move(call));
  }
}

Wait Ticket::Settled() const {
  return Until([ticket = *this] { return ticket.IsSettled(); });
}

void Ticket::Settle(bool arrived) {
  if (IsSettled()) return;
  const auto held = end;
  held->Settled = true;
  held->Arrived = arrived;
  for (const auto& call : std::exchange(held->Calls, {})) {
    RunGuarded("what waited for a motion", [&] { call(arrived); });
  }
}

}  // namespace engine
