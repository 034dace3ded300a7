#pragma once

#include "engine/motion/Ticket.h"

namespace game {

/// Animates how the title Praefectus Magnus passes to another player. The owner of the title gets the bonus of a
/// province twice.
class IChangePraefectusMagnusOwnerAnimation {
public:
  struct StandIn;
  virtual ~IChangePraefectusMagnusOwnerAnimation() = default;

  /// Starts the animation, and returns a ticket that is settled at the end. Call it after the game has changed. The
  /// panels are refreshed while the title's card flies.
  virtual engine::Ticket PlayPassToNextPlayerAnimation() = 0;
  virtual void StopCurrentAnimation() = 0;
};

struct IChangePraefectusMagnusOwnerAnimation::StandIn : IChangePraefectusMagnusOwnerAnimation {
  engine::Ticket PlayPassToNextPlayerAnimation() override { return {}; }
  void StopCurrentAnimation() override {}
};

}  // namespace game
