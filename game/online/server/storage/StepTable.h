#pragma once

#include "game/online/server/storage/PackedCells.h"

// Rooms that are lists of steps, as they lie in the database: the room as it was after some step, and beside it the
// steps that lead on from there.

namespace game::online {

/// What writes one kind of them.
struct StepTable {
  /// The room's row. Both change nothing unless the step follows the last one that was written.
  const char* WriteStep;
  const char* WriteWhole;
  const char* AddStep;
  const char* ForgetSteps;
};

/// The row is what lists need to know of the room now, from its name on.
template <typename Room, typename Step>
std::vector<Statement> WriteStep(const StepTable& table, Row row, const Room& room, const Step& step, bool saves) {
  // Without a saved game, a room is stored whole after so many steps.
  constexpr int64_t StepsUntilWhole = 64;
  const bool isWhole = saves || step.Number % StepsUntilWhole == 0;
  const Cell name = row[0];
  if (isWhole) row.emplace_back(Packed(room));
  std::vector<Statement> statements;
  statements.push_back({isWhole ? table.WriteWhole : table.WriteStep, std::move(row), true});
  statements.push_back(isWhole ? Statement{table.ForgetSteps, {name}}
                               : Statement{table.AddStep, {name, step.Number, Packed(step)}});
  return statements;
}

/// From a row with the room, and one for each step in a second column.
template <typename Room, typename Step>
Room ReadSteps(const Rows& rows) {
  auto room = Unpacked<Room>(rows.at(0)[0]);
  for (size_t i = 1; i < rows.size(); ++i) Apply(room, Unpacked<Step>(rows[i][1]));
  return room;
}

}  // namespace game::online
