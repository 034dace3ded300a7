#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Routine.h"

namespace engine {

/// Tells when something that takes time has ended. A ticket is settled exactly once: for a motion when it arrives, is
/// replaced or stopped, or loses its object.
class Ticket {
public:
  /// A ticket that is settled already.
  Ticket() = default;
  static Ticket Open();

  bool IsSettled() const { return !end || end->Settled; }
  /// Calls back when the ticket is settled, or at once if that has happened already. `arrived` is false where the
  /// motion was replaced or stopped before its end.
  void WhenSettled(std::function<void(bool arrived)> call);
  /// Returns a wait for routines that lasts until the ticket is settled: `auto end = ticket.Settled(); co_await end;`
  Wait Settled() const;

  /// Settles the ticket. To be called by the code that has made it. Later calls do nothing.
  void Settle(bool arrived);

private:
  struct End {
    bool Settled = false;
    bool Arrived = false;
    std::vector<std::function<void(bool)>> Calls;
  };
  std::shared_ptr<End> end;
};

}  // namespace engine
