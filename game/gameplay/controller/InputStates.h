#pragma once

#include <map>
#include <memory>
#include <typeinfo>
#include <utility>

#include "engine/world/ComponentType.h"
#include "game/rules/model/ForumTileType.h"

namespace game {

class GameplayControllerState;

/// The input states of a game, by the expected action that they answer. Each library with input states adds them here.
class InputStates {
public:
  struct Kind {
    const std::type_info& Class;
    std::unique_ptr<GameplayControllerState> (*Make)();
  };
  template <typename State>
  static const Kind& KindOf() {
    static const Kind kind{typeid(State),
                           []() -> std::unique_ptr<GameplayControllerState> { return std::make_unique<State>(); }};
    return kind;
  }

  template <typename State, typename... Expected>
  void Add() {
    (Add<State>(engine::ComponentTypes::Of<Expected>()), ...);
  }
  /// Adds a state for an expected action. With `source`, it is only used where that forum tile has caused the action.
  template <typename State>
  void Add(engine::ComponentType expected, ForumTileType source = ForumTileType::NoType) {
    kinds[{expected.Id, source}] = &KindOf<State>();
  }
  /// The state for a game that was already over when it was opened. May be null.
  const Kind* Results = nullptr;
  /// The state for an expected action. Null if the present state goes on.
  const Kind* Find(engine::ComponentType expected, ForumTileType source = ForumTileType::NoType) const;

private:
  std::map<std::pair<int32_t, ForumTileType>, const Kind*> kinds;
};

}  // namespace game
