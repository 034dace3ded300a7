/*
 * Logs a move, and turns it into Base64 text and back. Both directions go through player, type and
 * actions in the same order, because the bytes carry no field names. ActionStatus isn't written,
 * so a move that was read has its default, Ok.
 */
#include "kit/framework/records/MoveInfo_core.h"

#include "game/foundation/Base64.h"
#include "game/foundation/DebugLogger_core.h"

namespace game {

void MoveInfo_core::DebugLog(std::string_view header) const {
  std::string text = fmt::format("{} MoveInfo: ", header);
  for (const auto& action : Actions) {
    // Empty pointers are passed over, since Class() needs a record.
    if (action) text += action->Class().Name + '\n';
  }
  DebugLogger_core::Log(text, DebugLogType::OnlineLogic);
}

std::string SerializeToString(const MoveInfo_core& move) {
  engine::ByteWriter out;
  WriteValue(out, move.PlayerID);
  WriteValue(out, move.MoveInfoType);
  WriteValue(out, move.Actions);
  return ToBase64(out.Bytes);
}

MoveInfo_core DeserializeMove(std::string_view text, const RecordClasses& classes) {
  const std::string bytes = FromBase64(text);
  RecordReader in(bytes, classes);
  MoveInfo_core move;
  ReadValue(in, move.PlayerID);
  ReadValue(in, move.MoveInfoType);
  ReadValue(in, move.Actions);
  // Bytes that are left over show that the text has another layout, so the whole move is refused.
  if (!in.AtEnd()) throw engine::BytesError("it is longer than it says");
  return move;
}

}  // namespace game
