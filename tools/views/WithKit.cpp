#include "game/views/ViewStage.h"
#include "kit/views/KitViews.h"

namespace {

/// Whatever program this file belongs to also shows the views of the kit.
const bool isKitShown = (game::AlsoShow(game::AddKitSamples), true);

}  // namespace
