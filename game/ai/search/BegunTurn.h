#pragma once

#include <boost/container/static_vector.hpp>
#include <optional>
#include <span>

#include "game/ai/search/AIVertex.h"
#include "game/rules/model/ReadableGame.h"

namespace game::ai {

/// The choices that were already made in a turn that has begun. The search only considers moves that agree with them.
class BegunTurn {
public:
  BegunTurn() = default;
  BegunTurn(const ReadableGame& gameModel, int32_t playerId, std::span<const ActionInfo> done);

  /// Whether nothing was chosen yet.
  bool IsOpen() const { return isOpen; }
  bool Allows(const AIVertex& move) const;

private:
  bool allowsMarket(const std::vector<AIFishmarketMoveInfo>& market) const;
  void read(const ReadableGame& gameModel, const engine::Record& answer);

  bool isOpen = true;
  /// The personalities of the played card, and the personalities that were chosen since then, in their order.
  boost::container::static_vector<PersonalityType, 4> card;
  boost::container::static_vector<PersonalityType, 4> chosen;
  /// The chosen spot of the fish market and its action. -1 if the player skipped the market.
  std::optional<int32_t> spot, counter;
};

}  // namespace game::ai
