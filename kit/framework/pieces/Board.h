#pragma once

#include "kit/framework/records/Entity_core.h"

namespace game {

// A board of fields that are connected by lines. The id of a field or a line is its index in the list of the board.

class BoardSpace_core : public RecordOf<BoardSpace_core, EntityRecord> {
public:
  BoardSpace_core() = default;
  explicit BoardSpace_core(int32_t id) : Id(id) {}

  int32_t Id = 0;
  using Contents = FieldsOf<&BoardSpace_core::Id>;
};

class BoardLine_core : public EntityRecord {
public:
  BoardLine_core() = default;
  BoardLine_core(int32_t id, std::vector<int32_t> connectionBetween)
      : Id(id), AdjacentFieldsIds(std::move(connectionBetween)) {}

  int32_t Id = 0;
  /// The ids of the two fields that the line connects.
  std::vector<int32_t> AdjacentFieldsIds;
  using Parent = EntityRecord;
  using Contents = FieldsOf<&BoardLine_core::Id, &BoardLine_core::AdjacentFieldsIds>;
};

class BoardField_core : public EntityRecord {
public:
  BoardField_core() = default;
  BoardField_core(int32_t id, const std::vector<Owned<BoardLine_core>>& lines);

  int32_t Id = 0;
  std::vector<int32_t> AdjacentLlinesIds;  // Misspelt: AdjacentLinesIds.
  using Parent = EntityRecord;
  using Contents = FieldsOf<&BoardField_core::Id, &BoardField_core::AdjacentLlinesIds>;

  virtual bool IsOccupied() const = 0;

  // These functions change the lines of a field. After calling one of them, call createConnectionMatrix of the board.
  void AddConnection(const BoardLine_core& boardLine) { AdjacentLlinesIds.push_back(boardLine.Id); }
  /// Removes the line once, even if it's in the list several times.
  void RemoveConnection(const BoardLine_core& boardLine);
  void AddNewAdjacentLines(const std::vector<int32_t>& newLines);
};

class BoardWithConnectedFields_core : public EntityRecord {
public:
  BoardWithConnectedFields_core() = default;
  BoardWithConnectedFields_core(std::string mapName, std::vector<Owned<BoardField_core>> fields,
                                std::vector<Owned<BoardLine_core>> lines)
      : Lines(std::move(lines)), Fields(std::move(fields)), MapName(std::move(mapName)) {}

  std::vector<Owned<BoardLine_core>> Lines;
  std::vector<Owned<BoardField_core>> Fields;
  std::string MapName;
  using Parent = EntityRecord;
  using Contents = FieldsOf<&BoardWithConnectedFields_core::Lines, &BoardWithConnectedFields_core::Fields,
                            &BoardWithConnectedFields_core::MapName>;

  /// Returns the line with this id, or null if there is none.
  BoardLine_core* GetLineWithId(int32_t lineId) const;
  /// The lines of a field, sorted by the ids of the fields to which they lead. Of several lines between two fields,
  /// only the last one is returned. Throws if there is no field with this id.
  std::vector<BoardLine_core*> GetConnectedLines(int32_t fieldId);
  /// Updates what GetConnectedLines returns. To be called when lines have changed. A new board needs no call.
  virtual void createConnectionMatrix();

private:
  /// The id of the line between each two fields, row by row; -1 for none. Empty until it's needed.
  std::vector<int32_t> connectionMatrix;
};

}  // namespace game
