#pragma once

#include <map>
#include <memory>
#include <typeinfo>
#include <utility>

#include "engine/world/ComponentType.h"
#include "game/rules/model/ForumTileType.h"

namespace game {

class GameplayControllerState;

/// The table of input states. An input state (GameplayControllerState) lets the player make one kind of decision, and
/// is found by the component of the expected action, by which the rules ask for the decision. Each library with input
/// states adds them here.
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
  /// Adds an input state for a kind of decision. With `source`, the state is only used if that forum tile has caused
  /// the decision.
  template <typename State>
  void Add(engine::ComponentType expected, ForumTileType source = ForumTileType::NoType) {
    kinds[{expected.Id, source}] = &KindOf<State>();
  }
  /// The input state for a game that was already over when it was opened. May be null.
  const Kind* Results = nullptr;
  /// The input state for a kind of decision. Null if there is none; then the current state stays.
  const Kind* Find(engine::ComponentType expected, ForumTileType source = ForumTileType::NoType) const;

private:
  std::map<std::pair<int32_t, ForumTileType>, const Kind*> kinds;
};

}  // namespace game
