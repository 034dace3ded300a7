#pragma once

#include "engine/interface/ElementGroup.h"
#include "engine/interface/PictureView.h"
#include "game/gameplay/controller/services/IChangePraefectusMagnusOwnerAnimation.h"

namespace game {

class ChangePraefectusMagnusOwnerAnimation : public engine::Element, public IChangePraefectusMagnusOwnerAnimation {
public:
  engine::Ref<engine::PictureView> Image;
  engine::Ref<engine::ElementGroup> Card;

  engine::Ticket PlayPassToNextPlayerAnimation() override;
  void StopCurrentAnimation() override;

private:
  engine::Routine pass(int32_t from, int32_t to, engine::Ticket end);
  /// The middle of the Praefectus icon on a player's panel.
  glm::vec3 placeOf(int32_t player) const;

  engine::RoutineHandle routine;
  engine::Ticket current;
};

void AddPraefectusAnimation(engine::Node& screen);

}  // namespace game
