#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/world/Record.h"
#include "game/rules/model/Entity.h"

namespace game {

/// A player's answer to one expected action.
struct ActionInfo {
  explicit ActionInfo(int32_t playerId = -1) : PlayerID(playerId) {}

  int32_t PlayerID;
  bool Skipped = false;
  bool AutomaticAction = false;
  bool CantUndo = false;
  std::vector<engine::Record> ComponentDataList;
  /// The lists that belong to the answer (its buffers), each with its elements.
  std::vector<std::vector<engine::Record>> BufferElementDataList;

  template <typename Self, typename Visitor>
  static void forEachAnswer(Self& self, Visitor& visit) {
    for (auto& answer : self.ComponentDataList) visit(answer);
    for (auto& elements : self.BufferElementDataList) {
      for (auto& element : elements) visit(element);
    }
  }
  template <typename Visitor>
  void ForEachAnswer(Visitor visit) {
    forEachAnswer(*this, visit);
  }
  template <typename Visitor>
  void ForEachAnswer(Visitor visit) const {
    forEachAnswer(*this, visit);
  }

  /// The full type name of the answer.
  std::string ToDebugString() const;

  friend bool operator==(const ActionInfo&, const ActionInfo&) = default;
};

/// Flags of an answer.
struct AnswerMarks {
  bool Skipped = false;
  /// Whether the game has answered for the player, because he had no choice.
  bool Automatic = false;
  bool CantUndo = false;
};

/// An answer as typed values: a single record (component), a list of records (buffer), or both. Unlike an ActionInfo,
/// it may contain an empty buffer.
struct TypedAnswer {
  template <typename Element>
  static TypedAnswer Of(const engine::Record& component, const std::vector<Element>& elements) {
    TypedAnswer answer{component, engine::ComponentTypes::Of<Element>(), {}};
    for (const Element& element : elements) answer.Elements.push_back(engine::Record::Of(element));
    return answer;
  }

  engine::Record Component;
  engine::ComponentType BufferType;
  std::vector<engine::Record> Elements;
};

struct EntityCustomIDPair {
  int32_t CustomID;
  game::Entity Entity;

  friend bool operator==(const EntityCustomIDPair&, const EntityCustomIDPair&) = default;
};

/// The answers of a player's turn, or of a part of it. The table `Map` holds the custom ids of all entities in the
/// answers, so that they can be repeated in other copies of the game.
struct MoveInfo {
  std::vector<ActionInfo> Actions;
  std::vector<EntityCustomIDPair> Map;

  std::string ToDebugString() const;

  friend bool operator==(const MoveInfo&, const MoveInfo&) = default;
};

}  // namespace game
