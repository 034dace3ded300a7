#pragma once

#include "engine/interface/Label.h"
#include "game/gameplay/scoring/ending/LaurelView.h"

namespace game {

/// Counts the points of the viewing player, or of his team, between the laurels of his place.
class LaurelsAndCounterViewController : public engine::Element {
public:
  engine::Ref<engine::PictureView> Glow;
  engine::Ref<LaurelView> Laurel;
  engine::Ref<engine::Label> Text;

  /// Plays the animation. The routine ends when everything has faded out.
  engine::Routine Celebrate(int32_t points, int32_t place);

private:
  engine::Routine playSoundCounter(int32_t points);
};

LaurelsAndCounterViewController& AddLaurelsAndCounter(engine::Node& parent);

}  // namespace game
