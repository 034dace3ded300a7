#pragma once

#include <cstdint>

// Enumerators must keep their numbers and names, since saved games, online rooms and keys of texts contain them.

namespace game {

enum class ActionSkippability : int32_t { NoType, CanBeSkipped, CantBeSkipped };

enum class TimelineListType : int32_t { NoType, Expected, Done };

enum class ComponentModificationType : int32_t { NoType, Added, Removed };

}  // namespace game
