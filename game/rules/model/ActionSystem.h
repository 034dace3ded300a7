#pragma once

#include "engine/world/World.h"
#include "game/rules/model/ActionInfo.h"
#include "game/rules/model/ActionStatus.h"
#include "game/rules/model/AddAndRemoveComponentsSystem.h"
#include "game/rules/model/Interfaces.h"

namespace game {

/// Base of the rules of one kind of action. Expected is the component that marks the actions of this kind. Answers are
/// the types of a player's answer: a single record (component), a list of records (buffer), or both. A derived class
/// overrides `judge` and `apply`, and also `revert` if some of its changes have no undo records.
template <typename Expected, typename... Answers>
class ActionSystem : public engine::System, public IActionSystemBase {
public:
  void LegalCheck() final {
    for (const Entity action : answeredActions()) GetWorld().Set(action, game::LegalCheck{judge(action)});
  }

  void MakeMove() final {
    for (const Entity action : answeredActions()) {
      if (GetWorld().template Get<game::LegalCheck>(action).ActionStatus != ActionStatus::OK) continue;
      apply(action);
      GetWorld().template GetSystem<AddAndRemoveComponentsSystem>().template AddComponent<DoneActionTag>(action, action,
                                                                                                         true);
    }
  }

  void Undo(Entity action) final {
    if (GetWorld().template Has<Expected>(action) && (GetWorld().template Has<Answers>(action) && ...)) revert(action);
  }

  engine::ComponentType ContainsThisExpected(Entity entity) const final {
    return GetWorld().template Has<Expected>(entity) ? engine::ComponentTypes::Of<Expected>() : engine::ComponentType{};
  }

  void MoveEntityToActionInfo([[maybe_unused]] Entity moveEntity, [[maybe_unused]] ActionInfo& actionInfo) const final {
    (appendAnswer(engine::ComponentTypes::Of<Answers>(), moveEntity, actionInfo), ...);
  }

protected:
  /// Checks the answer, and must not change anything.
  virtual ActionStatus judge(Entity) { return ActionStatus::OK; }
  /// Carries out the answer, with undo records on the action.
  virtual void apply(Entity) {}
  virtual void revert(Entity) {}

private:
  std::vector<Entity> answeredActions() const {
    return GetWorld().Entities(engine::With<Expected, CurrentActionTag, game::LegalCheck, PlayerID, Answers...>());
  }

  void appendAnswer(engine::ComponentType answer, Entity action, ActionInfo& actionInfo) const {
    auto& world = GetWorld();
    if (!world.Has(action, answer)) return;
    if (engine::ComponentTypes::Info(answer).Shape == engine::ComponentShape::Buffer) {
      actionInfo.BufferElementDataList.push_back(world.GetBufferRecords(action, answer));
    } else {
      actionInfo.ComponentDataList.push_back(world.GetRecord(action, answer));
    }
  }
};

}  // namespace game
