#pragma once

#include "game/rules/model/ActionSystem.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/Expected.h"

namespace game {

/// The set-up of the forum: each player chooses one of two tiles, and then the other tiles are dealt. New games begin
/// with these actions. In games of earlier versions, this automatic action adds them.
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
