#pragma once

#include <vector>

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action by which ships enter trading posts from the lines that lead there. A player can have only one ship in
/// each post.
class MoveColonistsToTradingPostsSystem
    : public ActionSystem<MoveColonistsToTradingPostsE, MoveColonistsToTradingPostsA> {
public:
  Entity CreateMoveColonistsToTradingPostsExpected(int32_t playerId);
  std::vector<Entity> GetAvailableLines(int32_t playerId) const;
  // Misspelt: IsThisExpectedPossible.
  bool IsThisExpecetedPossible(int32_t playerId) const { return !GetAvailableLines(playerId).empty(); }
  Entity GetTradingPostEntityConnectedWithLine(Entity lineEntity) const;
  /// Whether two of the offered lines lead to one post, so that the player must say which ship enters.
  bool ChoiceRequired(int32_t playerId, const std::vector<Entity>& offeredLines) const;

protected:
  ActionStatus judge(Entity action) override;
  void apply(Entity action) override;

private:
  bool shareTradingPost(const std::vector<Entity>& lines) const;
};

}  // namespace game
