#pragma once

#include "kit/framework/records/ActionData.h"
#include "kit/framework/records/ActionStatus_core.h"

namespace game {

/// The answers that one player gave in a move, as they travel between copies of a game.
struct MoveInfo_core {
  enum class MoveInfoType_core : int32_t { Invalid, AI, Local, NotLocal, Replay };

  int32_t PlayerID = 0;
  std::vector<Owned<PerformedActionData_core>> Actions;
  MoveInfoType_core MoveInfoType = MoveInfoType_core::Invalid;
  ActionStatus_core ActionStatus = ActionStatus_core::Ok;

  /// The same move, not yet made.
  MoveInfo_core GetCopy() const { return {PlayerID, Actions, MoveInfoType}; }
  void DebugLog(std::string_view header) const;
};

/// The move as Base64 text, without its status.
std::string SerializeToString(const MoveInfo_core& move);
/// Throws for a text that is no such move, and for one that names classes which are not listed.
MoveInfo_core DeserializeMove(std::string_view text, const RecordClasses& classes);

}  // namespace game
