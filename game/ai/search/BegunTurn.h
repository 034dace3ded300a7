#pragma once

#include <boost/container/static_vector.hpp>
#include <optional>
#include <span>

#include "game/ai/search/AIVertex.h"
#include "game/rules/model/ReadableGame.h"

namespace game::ai {

/// What was chosen already in a turn that has begun. The search goes on from there: other moves are out of question.
class BegunTurn {
public:
  BegunTurn() = default;
  BegunTurn(const ReadableGame& gameModel, int32_t playerId, std::span<const ActionInfo> done);

  /// Nothing was chosen yet.
  bool IsOpen() const { return isOpen; }
  bool Allows(const AIVertex& move) const;

private:
  bool allowsMarket(const std::vector<AIFishmarketMoveInfo>& market) const;
  void read(const ReadableGame& gameModel, const engine::Record& answer);

  bool isOpen = true;
  /// Those of the card that was played, and those that were chosen, one after the other.
  boost::container::static_vector<PersonalityType, 4> card;
  boost::container::static_vector<PersonalityType, 4> chosen;
  /// The spot and the counter of the fish market; -1 where the player passed it by.
  std::optional<int32_t> spot, counter;
};

}  // namespace game::ai
