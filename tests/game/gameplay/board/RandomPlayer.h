#pragma once

#include <optional>
#include <random>
#include <vector>

#include "game/rules/model/ActionInfo.h"
#include "game/rules/model/GameModel.h"

namespace game {

/// Answers whatever a game expects, by chance. Not every answer is legal.
class RandomPlayer {
public:
  explicit RandomPlayer(uint32_t seed) : random(seed) {}

  /// An answer to one of the current actions; none when the game is over.
  std::optional<ActionInfo> Answer(GameModel& model);
  /// Puts actions before the end of the turn that a card would have brought.
  void OfferActions(GameModel& model);

private:
  int32_t draw(int32_t count) { return static_cast<int32_t>(random() % static_cast<uint32_t>(count)); }
  template <typename T>
  T pick(const std::vector<T>& list) {
    return list.empty() ? T() : list[draw(static_cast<int32_t>(list.size()))];
  }
  bool chance(int32_t percent) { return draw(100) < percent; }
  ColonistType drawColonist() { return chance(50) ? ColonistType::LandColonist : ColonistType::SeaColonist; }
  std::vector<engine::Record> drawRoute(GameModel& model, int32_t playerId, ColonistType colonistType);

  std::mt19937 random;
};

}  // namespace game
