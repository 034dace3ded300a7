#pragma once

#include "game/online/server/storage/PackedCells.h"

// How rooms are stored: the whole room as it was after some step, and the steps since then.

namespace game::online {

/// The SQL statements that write one kind of rooms.
struct StepTable {
  /// Updates the room's row, with or without the whole room. Both change nothing unless the step follows the last
  /// written one.
  const char* WriteStep;
  const char* WriteWhole;
  const char* AddStep;
  const char* ForgetSteps;
};

/// Returns the statements that write a step. `row` holds the columns that lists need, beginning with the room's name.
/// If `isWhole` is set, the whole room is stored, and its former steps are deleted.
template <typename Room, typename Step>
std::vector<Statement> WriteStep(const StepTable& table, Row row, const Room& room, const Step& step, bool isWhole) {
  // The whole room is also stored after this many steps.
  constexpr int64_t StepsUntilWhole = 64;
  isWhole |= step.Number % StepsUntilWhole == 0;
  const Cell name = row[0];
  if (isWhole) row.emplace_back(Packed(room));
  std::vector<Statement> statements;
  statements.push_back({isWhole ? table.WriteWhole : table.WriteStep, std::move(row), true});
  statements.push_back(isWhole ? Statement{table.ForgetSteps, {name}}
                               : Statement{table.AddStep, {name, step.Number, Packed(step)}});
  return statements;
}

/// Restores a room. The first row holds the stored room in its first column, and each other row a later step in its
/// second one.
template <typename Room, typename Step>
Room ReadSteps(const Rows& rows) {
  auto room = Unpacked<Room>(rows.at(0)[0]);
  for (size_t i = 1; i < rows.size(); ++i) Apply(room, Unpacked<Step>(rows[i][1]));
  return room;
}

}  // namespace game::online
