#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Choosing one of the offered forum tiles.
class SelectForumTileFromListSystem : public ActionSystem<SelectForumTileFromListE, SelectForumTileFromListA> {};

}  // namespace game
