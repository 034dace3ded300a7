#include "kit/framework/model/FrameworkSystems.h"
#include "kit/framework/model/GameModel_core.h"
#include "kit/framework/records/TutorialActions.h"

namespace game {

namespace {

class TutorialDummyPADSystem_core : public PerformedActionsSystemOf<TutorialDummyEAD_core, TutorialDummyPAD_core> {
public:
  using PerformedActionsSystemOf::PerformedActionsSystemOf;

  Owned<PerformedActionData_core> GetAutomaticAction(const ExpectedActionData_core& ead) override {
    return TutorialDummyPAD_core(ead.OwnerPlayerId);
  }
};

using TutorialLoadChapterPADSystem_core =
    PerformedActionsSystemOf<TutorialLoadChapterEAD_core, TutorialLoadChapterPAD_core>;

class TutorialClickVisualElementPADSystem_core
    : public PerformedActionsSystemOf<TutorialClickVisualElementEAD_core, TutorialClickVisualElementPAD_core> {
public:
  using PerformedActionsSystemOf::PerformedActionsSystemOf;

  Owned<PerformedActionData_core> GetAutomaticAction(const ExpectedActionData_core& ead) override {
    const auto& click = dynamic_cast<const TutorialClickVisualElementEAD_core&>(ead);
    return TutorialClickVisualElementPAD_core(click.OwnerPlayerId, click.VisualElementId);
  }

protected:
  ActionStatus_core judge(const TutorialClickVisualElementPAD_core& pad) override {
    const auto* expected =
        dynamic_cast<const TutorialClickVisualElementEAD_core*>(gameModel.GetExpected(pad.OwnerPlayerId));
    return expected && expected->VisualElementId == pad.ClickedVisualElementId ? ActionStatus_core::Ok
                                                                               : ActionStatus_core::UnknownError;
  }
};

}  // namespace

void AddTutorialSystems(IActionSystems_core& systems, GameModel_core& gameModel) {
  const auto add = [&](std::unique_ptr<PerformedActionsSystem_core> system) {
    systems.AddActionsSystems(std::make_unique<SilentExpectedActionsSystem>(gameModel), std::move(system));
  };
  add(std::make_unique<TutorialDummyPADSystem_core>(gameModel));
  add(std::make_unique<TutorialLoadChapterPADSystem_core>(gameModel));
  add(std::make_unique<TutorialClickVisualElementPADSystem_core>(gameModel));
}

}  // namespace game
