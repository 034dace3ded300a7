#pragma once

#include "engine/interface/ClipView.h"
#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/windows/controls/numbers/NumberCounter.h"

namespace game {

struct ScoredSide;

/// Counts the points of the viewing player before his eyes, between the laurels of his place.
class LaurelsAndCounter : public engine::Element {
public:
  engine::Ref<engine::PictureView> Glow;
  engine::Ref<engine::ClipView> Laurel;
  engine::Ref<engine::Label> Text;
  engine::Ref<NumberCounter> Counter;

  /// Until it has faded away.
  engine::Routine Celebrate(int32_t points, int32_t place);

private:
  engine::Routine tick(int32_t points);
};

LaurelsAndCounter& AddLaurelsAndCounter(engine::Node& parent);

}  // namespace game
