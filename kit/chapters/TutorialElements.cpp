/*
 * Gives tutorial elements their visible effect and turns a chapter into a list for the timeline.
 * The controller calls the effects once the game has accepted an element, and they call back into
 * it, either to find a visual element by id or to load another chapter. An id that isn't
 * registered has no effect here, as the lookup has already logged it.
 */
#include "kit/chapters/TutorialElements.h"

#include "game/foundation/DebugLogger_core.h"
#include "kit/chapters/TutorialController_core.h"

namespace game {

void ScriptableTutorialDisableElement_core::viewChangesOnAutomaticAction(TutorialController_core& tutorialController,
                                                                         bool isAnimated) const {
  if (auto* element = tutorialController.GetVisualTutorialElement(ObjectToDisableID)) {
    // Fades only if both the caller and the element want it: a forced step passes false and
    // switches at once, even with Animated set.
    element->Disable(isAnimated && Animated);
  }
}

void ScriptableTutorialDisableElement_core::viewChangesOnAutomaticUndo(TutorialController_core& tutorialController,
                                                                       bool isAnimated) const {
  if (auto* element = tutorialController.GetVisualTutorialElement(ObjectToDisableID)) {
    element->Enable(isAnimated && Animated);
  }
}

void ScriptableTutorialEnableElement_core::viewChangesOnAutomaticAction(TutorialController_core& tutorialController,
                                                                        bool isAnimated) const {
  // There is no flag of its own here, so the caller alone decides about the animation.
  if (auto* element = tutorialController.GetVisualTutorialElement(ObjectToEnableID)) element->Enable(isAnimated);
}

void ScriptableTutorialEnableElement_core::viewChangesOnAutomaticUndo(TutorialController_core& tutorialController,
                                                                      bool isAnimated) const {
  if (auto* element = tutorialController.GetVisualTutorialElement(ObjectToEnableID)) element->Disable(isAnimated);
}

void ScriptableTutorialLoadChapter_core::viewChangesOnAutomaticAction(TutorialController_core& tutorialController,
                                                                      bool /*isAnimated*/) const {
  if (setAsCurrentChapter) {
    tutorialController.LoadNextChapter(arc, chapter);
  } else {
    // Performs the whole chapter before returning, so the refresh below sees its final state.
    tutorialController.LoadChapterAndPerformAutomaticActions(arc, chapter);
    tutorialController.RefreshAfterGameLoaded();
  }
}

std::vector<TutorialElementData_core> ScriptableTutorialChapter_core::GetPreparedTimeline() const {
  std::vector<TutorialElementData_core> timeline;
  for (const auto& element : tutorialElements) {
    const auto automation = element->GetEAD()->AutomationType();
    if (automation != AutomationType_core::Never && automation != AutomationType_core::Invalid) {
      // Only reported: the element still joins the timeline, so the steps keep their numbers.
      DebugLogger_core::LogError(fmt::format(
          "In Tutorial You have to use AutomationType.Never in scriptable {}! If EAD have another auomation type by "
          "default, create new constructor and use AutomationType.Never",
          element->Name));
    }
    // The size is read before the element is added, so steps count from 0: three elements get 0, 1
    // and 2.
    timeline.push_back({element, static_cast<int>(timeline.size())});
  }
  DebugLogger_core::Log(fmt::format("Tutorial Chapter {}_{} Timeline prepared! Elements count: {}", TutorialArc,
                                    TutorialChapter, timeline.size()));
  return timeline;
}

}  // namespace game
