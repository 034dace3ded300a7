#pragma once

#include <cstdint>

namespace game {

// The enumerations of the general game model. Logs contain the names of the members, so they keep their spelling.
enum class AutomationType_core : int32_t { Invalid, StaticAutomatic, DynamicAutomatic, Never };
enum class GameModelSafetyLevel_core : int32_t { Invalid, Normal, DisableLegalChecks };
enum class TurnType_core : int32_t { Invalid, Parallel, InSeries };
enum class TimelineListType_core : int32_t { Invalid, Expected, Done };
enum class ExpectedActionListUpdatingBehaviour_core : int32_t { Invalid, NeverUpdates, Updates };
enum class SkipStateType_core : int32_t { Invalid, CanBeSkipped, CanNotBeSkipped };
enum class UndoStateType_core : int32_t { Invalid, CanBeUndo, CanNotBeUndo, ItDepends };
enum class IsExpectedVirtual_core : int32_t { Invalid, True, False };
enum class Boolean_core : int32_t { Invalid, True, False };
enum class PerformType_Core : int32_t { Unknow, Automatically, Manually };  // Misspelt: Unknown.
enum class BoardLineBlockedState_core : int32_t { Invalid, NotBlocked, Blocked };

}  // namespace game
