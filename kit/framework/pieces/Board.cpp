#include "kit/framework/pieces/Board.h"

#include <stdexcept>

#include "game/foundation/DebugLogger_core.h"

namespace game {

BoardField_core::BoardField_core(int32_t id, const std::vector<Owned<BoardLine_core>>& lines) : Id(id) {
  for (const auto& line : lines) AddConnection(*line);
}

void BoardField_core::RemoveConnection(const BoardLine_core& boardLine) {
  const auto found = std::ranges::find(AdjacentLlinesIds, boardLine.Id);
  if (found != AdjacentLlinesIds.end()) AdjacentLlinesIds.erase(found);
}

void BoardField_core::AddNewAdjacentLines(const std::vector<int32_t>& newLines) {
  AdjacentLlinesIds.insert(AdjacentLlinesIds.end(), newLines.begin(), newLines.end());
}

BoardLine_core* BoardWithConnectedFields_core::GetLineWithId(int32_t lineId) const {
  return lineId >= 0 && lineId < std::ssize(Lines) ? Lines[lineId].get() : nullptr;
}

void BoardWithConnectedFields_core::createConnectionMatrix() {
  const size_t count = Fields.size();
  connectionMatrix.assign(count * count, -1);
  for (size_t line = 0; line < Lines.size(); ++line) {
    const auto& ends = Lines[line]->AdjacentFieldsIds;
    if (ends.size() != 2) {
      DebugLogger_core::LogError("AdjacentFieldsIds of a line does not hold 2 fields");
      continue;
    }
    const auto from = static_cast<size_t>(ends[0]), to = static_cast<size_t>(ends[1]);
    if (from >= count || to >= count) throw std::out_of_range("a line leads to a field that the board does not have");
    connectionMatrix[from * count + to] = connectionMatrix[to * count + from] = static_cast<int32_t>(line);
  }
}

std::vector<BoardLine_core*> BoardWithConnectedFields_core::GetConnectedLines(int32_t fieldId) {
  if (connectionMatrix.empty()) createConnectionMatrix();
  const auto count = static_cast<int32_t>(Fields.size());
  if (fieldId < 0 || fieldId >= count) throw std::out_of_range("the board has no such field");
  std::vector<BoardLine_core*> lines;
  for (int32_t other = 0; other < count; ++other) {
    const int32_t line = connectionMatrix.at(fieldId * count + other);
    if (other != fieldId && line >= 0) lines.push_back(Lines[line].get());
  }
  return lines;
}

}  // namespace game
