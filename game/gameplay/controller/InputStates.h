#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace game {

class GameplayControllerState;

/// Makes input states by the names of their classes. Each room that has some adds them.
class InputStates {
public:
  template <typename State>
  void Add(std::string name) {
    factories[std::move(name)] = [] { return std::make_unique<State>(); };
  }
  /// None where nobody has added such a state.
  std::unique_ptr<GameplayControllerState> Make(std::string_view name) const;

private:
  std::map<std::string, std::function<std::unique_ptr<GameplayControllerState>()>, std::less<>> factories;
};

}  // namespace game
