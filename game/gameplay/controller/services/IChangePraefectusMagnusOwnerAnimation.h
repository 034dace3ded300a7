#pragma once

#include "engine/motion/Ticket.h"

namespace game {

/// Shows how the title of Praefectus Magnus passes to another player. It doubles the bonus of a province.
class IChangePraefectusMagnusOwnerAnimation {
public:
  struct StandIn;
  virtual ~IChangePraefectusMagnusOwnerAnimation() = default;

  /// To be called after the model has changed. The panels are refreshed while the card flies.
  virtual engine::Ticket PlayPassToNextPlayerAnimation() = 0;
  virtual void StopCurrentAnimation() = 0;
};

struct IChangePraefectusMagnusOwnerAnimation::StandIn : IChangePraefectusMagnusOwnerAnimation {
  engine::Ticket PlayPassToNextPlayerAnimation() override { return {}; }
  void StopCurrentAnimation() override {}
};

}  // namespace game
