#pragma once

#include "kit/framework/records/ActionData.h"
#include "kit/framework/records/ActionStatus_core.h"

namespace game {

/// The answers that a player gave in one move, in the form in which they are sent to the other devices.
struct MoveInfo_core {
  enum class MoveInfoType_core : int32_t { Invalid, AI, Local, NotLocal, Replay };

  int32_t PlayerID = 0;
  std::vector<Owned<PerformedActionData_core>> Actions;
  MoveInfoType_core MoveInfoType = MoveInfoType_core::Invalid;
  ActionStatus_core ActionStatus = ActionStatus_core::Ok;

  /// Returns a copy of the move with the status Ok.
  MoveInfo_core GetCopy() const { return {PlayerID, Actions, MoveInfoType}; }
  void DebugLog(std::string_view header) const;
};

/// Returns the move as Base64 text, without its status.
std::string SerializeToString(const MoveInfo_core& move);
/// Reads a move that SerializeToString has written. Throws for any other text, and if it contains a class that isn't in
/// `classes`.
MoveInfo_core DeserializeMove(std::string_view text, const RecordClasses& classes);

}  // namespace game
