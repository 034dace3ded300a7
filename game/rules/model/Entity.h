#pragma once

#include "engine/world/Entity.h"

namespace game {

using engine::Entity;

}  // namespace game
