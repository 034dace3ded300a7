#pragma once

#include "game/foundation/RulesDataContainer.h"
#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The action that ends a turn. Its system creates the actions of the next turn, or ends the game.
class ConfirmEndTurnSystem : public ActionSystem<ConfirmEndTurnE, ConfirmEndTurnA> {
public:
  Entity CreateNewConfirmEndTurnExpected(int32_t playerId);
  /// Whether the turn passes to the player's partner now. If not, it passes to the next team. To be called only in team
  /// play.
  bool IsPartnerNext(int32_t playerId) const;
  /// Whether the player has begun to carry out a card of his partner in this turn of their team. He can't undo his
  /// partner's choice, so each of his own choices has to leave him a way to end the turn.
  bool HasPlayedAsPartner(int32_t playerId) const;

protected:
  void apply(Entity action) override;
  void revert(Entity action) override;

private:
  enum class PassTurnType { Default, PassToPartner };

  PassTurnType passCurrentPlayerTagToNextPlayer(const RulesDataContainer& rules, Entity requester, int32_t playerId);
  void triggerStartOfATurnForAPlayer(const RulesDataContainer& rules, Entity requester, int32_t playerId,
                                     PassTurnType passTurnType);
  PersonalityType choosePartnersPersonality(int32_t partnerId) const;
};

}  // namespace game
