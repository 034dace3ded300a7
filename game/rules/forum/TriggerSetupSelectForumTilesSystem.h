#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The automatic action that adds the set-up of the forum: each player chooses one of two tiles, and then the other
/// tiles are dealt. Only games of earlier versions contain this action; new games begin with the set-up itself.
class TriggerSetupSelectForumTilesSystem
    : public ActionSystem<TriggerSetupSelectForumTilesE, TriggerSetupSelectForumTilesA> {
public:
  /// Adds the actions of the set-up to the first actions of a new game.
  void AppendSetup();

protected:
  void apply(Entity action) override;

private:
  template <typename Add, typename OfferTo>
  void addSetup(Add add, OfferTo offerTo);
};

}  // namespace game
