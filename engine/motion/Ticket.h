#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Routine.h"

namespace engine {

/// The end of something that takes time. It comes exactly once, however it comes: for a motion when it arrives, is
/// replaced or stopped, or loses its object.
class Ticket {
public:
  /// Of something that is over.
  Ticket() = default;
  static Ticket Open();

  bool IsSettled() const { return !end || end->Settled; }
  /// Calls back at the end, at once if it has come. The argument says whether the motion arrived.
  void WhenSettled(std::function<void(bool arrived)> call);
  /// For a routine: `auto end = ticket.Settled(); co_await end;`
  Wait Settled() const;

  /// For who issued it. The first call counts.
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
