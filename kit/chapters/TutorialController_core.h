#pragma once

#include <map>
#include <set>

#include "engine/scene/Component.h"
#include "kit/chapters/TutorialElements.h"
#include "kit/chapters/TutorialVisualElements.h"
#include "kit/framework/model/GameModel_core.h"

namespace game {

/// Runs the chapters of a tutorial in a game on the general model: puts their elements on the timeline, performs those
/// that need no player, and loads the next chapter.
class TutorialController_core : public engine::Component {
public:
  std::vector<ScriptableTutorialChapter_core> tutorialChapters;
  std::function<void()> OnDefaultUndoClickAction;

  /// Starts with the chapter in the game's TutorialData. The game must live as long as this object.
  void InitializeTutorial(GameModel_core& model);
  bool IsTutorialEnabled() const { return gameModel && gameModel->IsTutorialMode(); }

  // Chapters. Each is loaded only once.

  /// Returns the chapter with these numbers, or null if the tutorial has no such chapter.
  const ScriptableTutorialChapter_core* GetChapter(int16_t arc, int16_t chapter) const;
  /// Puts a chapter on the timeline, followed by an element that loads the next one.
  virtual void LoadNextChapter(int16_t arcIndex, int16_t chapterIndex);
  /// Loads a chapter and performs all its elements at once, so that the game is as at the chapter's end.
  void LoadChapterAndPerformAutomaticActions(int16_t arc, int16_t chapter);

  // The next expected element. The Perform functions return UnknownError if the expected action isn't part of the
  // tutorial.

  /// Performs the next expected element if it needs no player. Returns Unknown if the element waits for the player.
  /// With `forcePerform`, the element is performed in any case, without an animation.
  virtual ActionStatus_core PerformAutomaticAction(bool forcePerform);
  /// Performs the next expected element, after the player has done what it waits for.
  virtual ActionStatus_core PerformNextAction(PerformType_Core performType);
  TutorialElementExecutionType GetCurrentExpectedExecutionType() const;

  // Undo.

  /// Takes back what the tutorial has shown for an action that the game has just undone. `lastDoneAction` is the
  /// element of this action as it was before the undo.
  virtual void OnTutorialUndo(const TimelineElement_core& lastDoneAction);
  Boolean_core CanBeUndone() const;
  virtual void OnDefaultUndoClick();

  /// The name of the element with this id; empty if it isn't part of the tutorial.
  std::string GetElementDebugName(int32_t id) const;
  const TutorialElementData_core* GetTutorialData(int32_t actionId) const;
  static ATutorialVisualElement_core* GetVisualTutorialElement(std::string_view id);
  virtual void RefreshAfterGameLoaded() {}

protected:
  // To be implemented by the game.
  virtual ActionStatus_core performAutomaticActionOnGameplayController(const PerformedActionData_core& pad,
                                                                       PerformType_Core performType) = 0;
  virtual void UndoInGameplay() = 0;
  virtual void refreshViews() = 0;
  /// Stores the current chapter and element for crash reports.
  virtual void refreshTutorialCrashliticsKeys();

  void OnDestroyed() override;

private:
  void addActionListToTutorialTimeline(const std::vector<TutorialElementData_core>& list);
  const TutorialElementData_core* find(const TimelineElement_core* element) const;
  ActionStatus_core perform(const TutorialElementData_core& data, PerformType_Core performType, bool animated,
                            std::string_view title);

  GameModel_core* gameModel = nullptr;
  /// The tutorial's elements, by the ids of the timeline.
  std::map<int32_t, TutorialElementData_core> tutorialTimeline;
  /// The arcs and chapters that were loaded.
  std::set<std::pair<int16_t, int16_t>> loadedChapters;
  /// The id of the last element that the player had to confirm or to click on.
  int32_t lastManualAutomaticAction = -1;
  /// The id of the first element. Undo stops there.
  int32_t firstElementId = -1;
};

}  // namespace game
