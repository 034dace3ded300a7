#pragma once

#include <cstdint>

// Saved games, rooms and texts hold the numbers and the names: both stay as they are.

namespace game {

enum class ActionSkippability : int32_t { NoType, CanBeSkipped, CantBeSkipped };

enum class TimelineListType : int32_t { NoType, Expected, Done };

enum class ComponentModificationType : int32_t { NoType, Added, Removed };

}  // namespace game
