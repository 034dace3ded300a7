#pragma once

#include "engine/motion/Ticket.h"

namespace game {

/// Shows how the card that doubles a Prefect's good goes on to another player.
class IChangePraefectusMagnusOwnerAnimation {
public:
  virtual ~IChangePraefectusMagnusOwnerAnimation() = default;

  /// To be called after the model has changed. The panels are refreshed while the card flies.
  virtual engine::Ticket PlayPassToNextPlayerAnimation() { return {}; }
  virtual void StopCurrentAnimation() {}
};

}  // namespace game
