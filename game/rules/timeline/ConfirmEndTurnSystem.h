#pragma once

#include "game/foundation/RulesDataContainer.h"
#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Expected.h"

namespace game {

/// Ends a turn and lays out the next one, or the end of the game.
class ConfirmEndTurnSystem : public ActionSystem<ConfirmEndTurnE, ConfirmEndTurnA> {
public:
  Entity CreateNewConfirmEndTurnExpected(int32_t playerId);
  /// In team play a turn goes to the partner first, and only then, with the big turn, to the next team.
  bool IsPartnerNext(int32_t playerId) const;

protected:
  void apply(Entity action) override;
  void revert(Entity action) override;

private:
  enum class PassTurnType { Default, PassToPartner };

  PassTurnType passCurrentPlayerTagToNextPlayer(const RulesDataContainer& rules, Entity requester, int32_t playerId);
  void triggerStartOfATurnForAPlayer(const RulesDataContainer& rules, Entity requester, int32_t playerId,
                                     PassTurnType passTurnType);
  bool hasPlayedAsPartner(int32_t playerId) const;
  PersonalityType choosePartnersPersonality(int32_t partnerId) const;
};

}  // namespace game
