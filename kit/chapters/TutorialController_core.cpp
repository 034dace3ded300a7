/*
 * Keeps the model's timeline and a chapter's elements in step. Loading a chapter feeds its
 * expected actions to the model and stores each element in tutorialTimeline under the id that the
 * model holds for it. From then on the model alone decides what comes next: the methods that
 * perform elements ask it for the first expected action and look the element up by its id.
 * Performing an element can load further chapters, which re-enters the loading methods from inside
 * perform. InitializeTutorial has to run first, since it sets gameModel.
 */
#include "kit/chapters/TutorialController_core.h"

#include "game/foundation/DebugLogger_core.h"
#include "game/services/statistics/AnalyticsHelper_core.h"
#include "kit/chapters/TutorialID_core.h"

namespace game {

void TutorialController_core::InitializeTutorial(GameModel_core& model) {
  // Must come before the check, because IsTutorialEnabled reads this pointer.
  gameModel = &model;
  if (!IsTutorialEnabled()) return DebugLogger_core::LogError("A game that is no tutorial has no chapters.");
  // A copy, so the numbers passed on don't depend on the model's TutorialData, which loading
  // updates.
  const auto data = *model.TutorialData;
  LoadNextChapter(data.Arc, data.Chapter);
  // Can be read only now, after loading has filled the timeline. CanBeUndone stops at this id; -1
  // stands for an empty timeline.
  const auto* first = model.GetFirstExpectedTimelineElement();
  firstElementId = first ? first->Id : -1;
}

const ScriptableTutorialChapter_core* TutorialController_core::GetChapter(int16_t arc, int16_t chapter) const {
  const auto found = std::ranges::find_if(
      tutorialChapters, [&](const auto& one) { return one.TutorialArc == arc && one.TutorialChapter == chapter; });
  return found == tutorialChapters.end() ? nullptr : &*found;
}

// Feeding puts a list at the front of the timeline, so the link to the next chapter is fed first
// and the chapter's own elements then land before it. For chapter 2 with elements a and b, and an
// existing chapter 3, the link goes in first and the result is a, b, link to 3. The last chapter
// of an arc gets no link.
void TutorialController_core::LoadNextChapter(int16_t arcIndex, int16_t chapterIndex) {
  const auto* chapter = GetChapter(arcIndex, chapterIndex);
  // The insertion fails for a pair that is already in the set. A chapter that doesn't exist is not
  // recorded, because the left operand ends the test.
  if (chapter && !loadedChapters.emplace(arcIndex, chapterIndex).second) return;
  const auto nextIndex = static_cast<int16_t>(chapterIndex + 1);
  if (GetChapter(arcIndex, nextIndex)) {
    auto link = std::make_shared<ScriptableTutorialLoadChapter_core>();
    link->setAsCurrentChapter = true;
    link->arc = arcIndex;
    link->chapter = nextIndex;
    addActionListToTutorialTimeline({{std::move(link)}});
  }
  if (chapter) {
    addActionListToTutorialTimeline(chapter->GetPreparedTimeline());
  } else {
    DebugLogger_core::LogError(fmt::format("There is no chapter {}_{}", arcIndex, chapterIndex));
  }
  gameModel->UpdateTutorialData(arcIndex, chapterIndex);
}

// Unlike LoadNextChapter, this adds no link to a following chapter and leaves the TutorialData of
// the model as it is.
void TutorialController_core::LoadChapterAndPerformAutomaticActions(int16_t arc, int16_t chapterIndex) {
  const auto* chapter = GetChapter(arc, chapterIndex);
  if (chapter && !loadedChapters.emplace(arc, chapterIndex).second) return;
  if (chapter) {
    addActionListToTutorialTimeline(chapter->GetPreparedTimeline());
    // One call per element: each takes whatever the model expects first, so three elements need
    // three calls. A failure is logged and the loop goes on.
    for (size_t i = 0; i < chapter->tutorialElements.size(); ++i) {
      const auto status = PerformAutomaticAction(true);
      if (status == ActionStatus_core::Ok) continue;
      refreshViews();
      const auto* next = gameModel->GetFirstExpectedTimelineElement();
      DebugLogger_core::LogError(
          fmt::format("Earlier chapters of the tutorial cannot be played. Element: {} Action status: {}",
                      next ? GetElementDebugName(next->Id) : "", status.ToString()));
    }
  } else {
    DebugLogger_core::LogError(fmt::format("There is no chapter {}_{}", arc, chapterIndex));
  }
  refreshViews();
}

void TutorialController_core::addActionListToTutorialTimeline(const std::vector<TutorialElementData_core>& list) {
  if (!IsTutorialEnabled()) return;
  std::vector<Owned<ExpectedActionData_core>> expected;
  // The actions are created in the order of the list; the loop below relies on this to match ids
  // with elements.
  for (const auto& data : list) expected.push_back(data.Element->GetEAD());
  gameModel->FeedTimelineWithPreparedTimeline(expected);
  for (size_t i = 0; i < list.size(); ++i) {
    // The fed list is at the front, so its element i is the expected action i, even if older
    // actions follow.
    const int32_t id = gameModel->Timeline->ExpectedActions[static_cast<int32_t>(i)]->Id;
    // A failed insertion leaves the earlier entry for this id in place.
    if (!tutorialTimeline.emplace(id, list[i]).second) {
      DebugLogger_core::LogError("TutorialTimeline holds this EAD already");
    }
  }
}

// Accepts null, so callers can pass the model's first expected element unchecked. The pointer
// stays valid while chapters are added, as a map doesn't move its entries.
const TutorialElementData_core* TutorialController_core::find(const TimelineElement_core* element) const {
  const auto found = element ? tutorialTimeline.find(element->Id) : tutorialTimeline.end();
  return found == tutorialTimeline.end() ? nullptr : &found->second;
}

ActionStatus_core TutorialController_core::PerformAutomaticAction(bool forcePerform) {
  const auto* expected = gameModel ? gameModel->GetFirstExpectedTimelineElement() : nullptr;
  const auto* data = find(expected);
  if (!data) return ActionStatus_core::UnknownError;
  const auto type = data->Element->GetExecutionType();
  // A half-automatic element runs without a further call but counts as done manually, which
  // OnTutorialUndo later checks. When forced, it counts as automatic like the others.
  const bool isConfirmed = type == TutorialElementExecutionType::HalfAutomatic && !forcePerform;
  if (isConfirmed || (type == TutorialElementExecutionType::WaitForClick && !forcePerform)) {
    lastManualAutomaticAction = expected->Id;
  }
  // Without force, WaitForClick and the remaining types end here and leave the timeline untouched.
  if (!forcePerform && !isConfirmed && type != TutorialElementExecutionType::Automatic) {
    refreshTutorialCrashliticsKeys();
    return ActionStatus_core::Unknown;
  }
  return perform(*data, isConfirmed ? PerformType_Core::Manually : PerformType_Core::Automatically, !forcePerform,
                 "Tutorial automatic action");
}

ActionStatus_core TutorialController_core::PerformNextAction(PerformType_Core performType) {
  const auto* data = gameModel ? find(gameModel->GetFirstExpectedTimelineElement()) : nullptr;
  return data ? perform(*data, performType, true, "Tutorial action") : ActionStatus_core::UnknownError;
}

/// Performs an element in the game, and shows its effects afterwards. The order matters: an element that loads a
/// chapter puts it at the front of the timeline, which must no longer contain the element itself.
ActionStatus_core TutorialController_core::perform(const TutorialElementData_core& data, PerformType_Core performType,
                                                   bool animated, std::string_view title) {
  // Read before the action is performed, because afterwards the model may expect another element.
  const int32_t id = gameModel->GetFirstExpectedTimelineElement()->Id;
  const auto pad = data.Element->GetPAD();
  const auto status = performAutomaticActionOnGameplayController(*pad, performType);
  const auto text = fmt::format("{} - Name: {} PAD: {}", title, data.Element->Name, pad->Class().Name);
  if (status == ActionStatus_core::Ok) {
    // May load a chapter and so insert into tutorialTimeline while data still refers to an entry
    // of it. This works because inserting into a std::map leaves references valid.
    data.Element->viewChangesOnAutomaticAction(*this, animated);
    AnalyticsHelper_core::Instance().LogTutorialStep(id);
    DebugLogger_core::Log(text + ": Success");
  } else {
    DebugLogger_core::LogError(fmt::format("{}: Error Code: {}", text, status.ToString()));
  }
  // Comes last, so that the keys describe the element expected after this one.
  refreshTutorialCrashliticsKeys();
  return status;
}

TutorialElementExecutionType TutorialController_core::GetCurrentExpectedExecutionType() const {
  const auto* data = gameModel ? find(gameModel->GetFirstExpectedTimelineElement()) : nullptr;
  return data ? data->Element->GetExecutionType() : TutorialElementExecutionType::Invalid;
}

// Undoing a half-automatic element alone would leave the player just before a step that runs by
// itself. Say 5 and 7 are such elements and 7 ran last. Undoing 7 matches the stored id, so the
// undo goes on. If it reaches 5, the ids differ and the next expected element is performed again;
// if that is 5, its id is stored, and the next undo passes it.
void TutorialController_core::OnTutorialUndo(const TimelineElement_core& lastDoneAction) {
  if (const auto* data = find(&lastDoneAction)) {
    data->Element->viewChangesOnAutomaticUndo(*this, false);
    const bool wasConfirmed = lastDoneAction.WasDoneManually() &&
                              data->Element->GetExecutionType() == TutorialElementExecutionType::HalfAutomatic;
    if (wasConfirmed && lastDoneAction.Id == lastManualAutomaticAction) {
      UndoInGameplay();
    } else if (wasConfirmed) {
      PerformAutomaticAction(false);
    }
  } else {
    DebugLogger_core::LogError(fmt::format("No element has the id of this action: {}, {}", lastDoneAction.Id,
                                           lastDoneAction.EAD->Class().Name));
  }
  refreshTutorialCrashliticsKeys();
}

// Searches the done actions from the newest back for one that was left to the player. With 1 as
// the first element, 2 a click and 3 automatic, 3 is passed over and 2 gives True. With only 1 and
// 3 done, the search ends at 1 and gives False.
Boolean_core TutorialController_core::CanBeUndone() const {
  if (!gameModel) return Boolean_core::False;
  const auto* next = gameModel->GetFirstExpectedTimelineElement();
  for (const auto& element : std::views::reverse(gameModel->Timeline->DoneActions.List)) {
    const auto* data = find(element.get());
    if (!data) continue;
    // Tested before the type, so the first element ends the search even if it was the player's
    // own.
    if (element->EAD->CanBeUndo == UndoStateType_core::CanNotBeUndo || element->Id == firstElementId) break;
    const bool isNext = next && next->Id == element->Id;
    if (data->Element->GetExecutionType() != TutorialElementExecutionType::Automatic && !isNext) {
      return Boolean_core::True;
    }
  }
  return Boolean_core::False;
}

void TutorialController_core::OnDefaultUndoClick() {
  // Calling an empty std::function would throw, so the callback may stay unset.
  if (OnDefaultUndoClickAction) OnDefaultUndoClickAction();
}

std::string TutorialController_core::GetElementDebugName(int32_t id) const {
  const auto found = tutorialTimeline.find(id);
  return found == tutorialTimeline.end() ? "" : found->second.Element->Name;
}

const TutorialElementData_core* TutorialController_core::GetTutorialData(int32_t actionId) const {
  const auto found = tutorialTimeline.find(actionId);
  if (found != tutorialTimeline.end()) return &found->second;
  DebugLogger_core::LogError("TutorialTimeline does not hold this EAD");
  return nullptr;
}

ATutorialVisualElement_core* TutorialController_core::GetVisualTutorialElement(std::string_view id) {
  const auto found = TutorialID_core::TutorialElements.find(id);
  // An entry can exist while its reference is empty; both cases end in the error below.
  if (found != TutorialID_core::TutorialElements.end() && found->second) return found->second.Get();
  DebugLogger_core::LogError(fmt::format("There is no element {}", id));
  return nullptr;
}

void TutorialController_core::refreshTutorialCrashliticsKeys() {
  CrashReportKeys keys;
  if (gameModel && gameModel->WasGameSetupAsTutorial()) {
    const auto& tutorial = *gameModel->TutorialData;
    const auto* data = find(gameModel->GetFirstExpectedTimelineElement());
    // No tutorial element is expected any more, which counts as the end of the tutorial.
    if (!data) AnalyticsHelper_core::Instance().LogTutorialComplete();
    keys.emplace_back("Tutorial Data", data ? fmt::format("Arc: {} Chapter: {} Element: {} ({})", tutorial.Arc,
                                                          tutorial.Chapter, data->stepInChapter, data->Element->Name)
                                            : "Complete");
  }
  AnalyticsHelper_core::Instance().SetCrashlyticsKeys(keys);
}

void TutorialController_core::OnDestroyed() {
  // The registry is static and would otherwise outlive this controller with its entries.
  TutorialID_core::TutorialElements.clear();
}

}  // namespace game
