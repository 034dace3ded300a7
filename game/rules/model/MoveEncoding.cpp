#include "game/rules/model/MoveEncoding.h"

#include <fmt/format.h>

#include "engine/world/Bytes.h"
#include "game/rules/model/ComponentTypes.h"

// A move: the number of its actions and each of them, then the number of pairs in its map and each of them. An action
// is its player, its marks as bits, its answers, and its buffers of answers. An answer is the id of its type and its
// fields.

namespace game {
namespace {

/// Far more than the longest turn.
constexpr size_t LongestMove = 64 * 1024;

enum Marks : int32_t { Skipped = 1, Automatic = 2, CantUndo = 4, AllMarks = 7 };

void write(engine::ByteWriter& out, const engine::Record& answer) {
  out.Integer(GetComponentId(answer.Type()));
  for (const engine::Field field : engine::ComponentTypes::Info(answer.Type()).Fields) out.Value(field, answer.Data());
}

engine::Record readAnswer(engine::ByteReader& in, bool inBuffer) {
  const engine::ComponentType type = GetComponentType(in.Integer());
  if (!(inBuffer ? IsBufferAnswer(type) : IsComponentAnswer(type))) throw engine::BytesError("no player answers so");
  engine::Record answer(type);
  for (const engine::Field field : engine::ComponentTypes::Info(type).Fields) in.Value(field, answer.Data());
  return answer;
}

ActionInfo readAction(engine::ByteReader& in) {
  ActionInfo action(in.Integer());
  const int32_t marks = in.Integer();
  if (marks & ~AllMarks) throw engine::BytesError("an action has unknown marks");
  action.Skipped = marks & Skipped;
  action.AutomaticAction = marks & Automatic;
  action.CantUndo = marks & CantUndo;
  const int32_t answers = in.Count(sizeof(int32_t));
  for (int32_t i = 0; i < answers; ++i) action.ComponentDataList.push_back(readAnswer(in, false));
  const int32_t buffers = in.Count(sizeof(int32_t));
  for (int32_t i = 0; i < buffers; ++i) {
    auto& elements = action.BufferElementDataList.emplace_back();
    const int32_t length = in.Count(sizeof(int32_t));
    for (int32_t element = 0; element < length; ++element) {
      elements.push_back(readAnswer(in, true));
      if (elements.back().Type() != elements.front().Type())
        throw engine::BytesError("a list holds answers of two kinds");
    }
  }
  return action;
}

}  // namespace

std::string EncodeMove(const MoveInfo& move) {
  engine::ByteWriter out;
  out.Integer(static_cast<int32_t>(move.Actions.size()));
  for (const ActionInfo& action : move.Actions) {
    out.Integer(action.PlayerID);
    out.Integer((action.Skipped ? Skipped : 0) | (action.AutomaticAction ? Automatic : 0) |
                (action.CantUndo ? CantUndo : 0));
    out.Integer(static_cast<int32_t>(action.ComponentDataList.size()));
    for (const auto& answer : action.ComponentDataList) write(out, answer);
    out.Integer(static_cast<int32_t>(action.BufferElementDataList.size()));
    for (const auto& elements : action.BufferElementDataList) {
      out.Integer(static_cast<int32_t>(elements.size()));
      for (const auto& element : elements) write(out, element);
    }
  }
  out.Integer(static_cast<int32_t>(move.Map.size()));
  for (const auto& [customId, entity] : move.Map) {
    out.Integer(entity.Index);
    out.Integer(entity.Version);
    out.Integer(customId);
  }
  return out.Bytes;
}

MoveInfo DecodeMove(std::string_view bytes) {
  try {
    if (bytes.size() > LongestMove) throw engine::BytesError("it is too long");
    engine::ByteReader in(bytes);
    MoveInfo move;
    const int32_t actions = in.Count(4 * sizeof(int32_t));
    for (int32_t i = 0; i < actions; ++i) move.Actions.push_back(readAction(in));
    const int32_t pairs = in.Count(3 * sizeof(int32_t));
    for (int32_t i = 0; i < pairs; ++i) {
      const int32_t index = in.Integer();
      const int32_t version = in.Integer();
      move.Map.push_back({in.Integer(), {index, version}});
    }
    if (!in.AtEnd()) throw engine::BytesError("it is longer than it says");
    return move;
  } catch (const engine::BytesError& error) {
    throw MoveError(fmt::format("a move cannot be read: {}", error.what()));
  }
}

}  // namespace game
