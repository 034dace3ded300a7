#pragma once

#include "game/online/server/storage/PackedCells.h"

// How rooms are stored: a snapshot of the whole room, and the steps since then. A step is a set of changes that are
// made together. Each kind of room has tables of its own.

namespace game::online {

/// The SQL statements that write a room to its tables.
struct StepSql {
  /// Updates the room's row, but not its snapshot. Changes nothing if the step's number doesn't follow that of the last
  /// written step.
  const char* UpdateRoom;
  /// Updates the room's row and its snapshot. Like UpdateRoom, changes nothing if the step's number doesn't follow.
  const char* UpdateRoomAndSnapshot;
  const char* AddStep;
  const char* DeleteSteps;
};

/// Returns the statements that write a step. `room` already contains the step. `row` holds the parameters of
/// UpdateRoom, beginning with the room's name. If `isWhole` is true, a new snapshot is stored, and the steps before it
/// are deleted.
template <typename Room, typename Step>
std::vector<Statement> WriteStep(const StepSql& sql, Row row, const Room& room, const Step& step, bool isWhole) {
  // A new snapshot is also stored after this many steps, so that reading a room takes little time.
  constexpr int64_t StepsUntilWhole = 64;
  isWhole |= step.Number % StepsUntilWhole == 0;
  const Cell name = row[0];
  if (isWhole) row.emplace_back(Packed(room));
  std::vector<Statement> statements;
  statements.push_back({isWhole ? sql.UpdateRoomAndSnapshot : sql.UpdateRoom, std::move(row), true});
  statements.push_back(isWhole ? Statement{sql.DeleteSteps, {name}}
                               : Statement{sql.AddStep, {name, step.Number, Packed(step)}});
  return statements;
}

/// Returns a stored room as it is after its last step. The first row holds the snapshot in its first column. Each other
/// row holds a later step in its second column.
template <typename Room, typename Step>
Room ReadRoom(const Rows& rows) {
  auto room = Unpacked<Room>(rows.at(0)[0]);
  for (size_t i = 1; i < rows.size(); ++i) Apply(room, Unpacked<Step>(rows[i][1]));
  return room;
}

}  // namespace game::online
