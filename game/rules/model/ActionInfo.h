#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/world/Record.h"
#include "game/rules/model/Entity.h"

namespace game {

/// What a player answers to one expected action.
struct ActionInfo {
  explicit ActionInfo(int32_t playerId = -1) : PlayerID(playerId) {}

  int32_t PlayerID;
  bool Skipped = false;
  bool AutomaticAction = false;
  bool CantUndo = false;
  std::vector<engine::Record> ComponentDataList;
  /// One list for each buffer.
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

  /// The full name of the first answer's type.
  std::string ToDebugString() const;

  friend bool operator==(const ActionInfo&, const ActionInfo&) = default;
};

/// How a player answers, where he doesn't simply choose.
struct AnswerMarks {
  bool Skipped = false;
  /// The game answers for him, since there is no choice.
  bool Automatic = false;
  bool CantUndo = false;
};

/// One answer given as it is: a component, a buffer, or both. Unlike an ActionInfo it may hold an empty buffer.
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

/// The actions of one player's turn, or of a part of it. The map names the things that they mention in a way that holds
/// in every copy of the game.
struct MoveInfo {
  std::vector<ActionInfo> Actions;
  std::vector<EntityCustomIDPair> Map;

  std::string ToDebugString() const;

  friend bool operator==(const MoveInfo&, const MoveInfo&) = default;
};

}  // namespace game
