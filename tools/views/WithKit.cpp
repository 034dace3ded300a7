#include "game/views/ViewStage.h"
#include "kit/views/KitViews.h"

namespace {

/// Adds the views of the code in kit/ to each program that contains this file.
const bool isKitShown = (game::RegisterSamples(game::AddKitSamples), true);

}  // namespace
