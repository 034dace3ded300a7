#pragma once

#include <map>
#include <memory>
#include <typeinfo>
#include <utility>

#include "engine/world/ComponentType.h"
#include "game/rules/model/ForumTileType.h"

namespace game {

class GameplayControllerState;

/// The input states of a game, by the expected actions that players answer in them. Each room that has some adds them.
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
  /// Only where that forum tile has led to it.
  template <typename State>
  void Add(engine::ComponentType expected, ForumTileType source = ForumTileType::NoType) {
    kinds[{expected.Id, source}] = &KindOf<State>();
  }
  /// For a game that was over when it was opened. There may be none.
  const Kind* Results = nullptr;
  /// None where the current state goes on.
  const Kind* Find(engine::ComponentType expected, ForumTileType source = ForumTileType::NoType) const;

private:
  std::map<std::pair<int32_t, ForumTileType>, const Kind*> kinds;
};

}  // namespace game
