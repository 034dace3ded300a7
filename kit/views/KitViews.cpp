/*
 * Adds the control samples, then the rehearsal samples, to the caller's collection.
 */
#include "kit/views/KitViews.h"

#include "kit/controls/ControlSamples.h"
#include "kit/online/rehearsal/OnlineRehearsal.h"

namespace game {

void AddKitSamples(Samples& samples) {
  AddControlSamples(samples);
  AddRehearsalSamples(samples);
}

}  // namespace game
