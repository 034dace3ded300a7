#pragma once

#include <map>
#include <set>

#include "engine/scene/Component.h"
#include "kit/chapters/TutorialElements.h"
#include "kit/chapters/TutorialVisualElements.h"
#include "kit/framework/model/GameModel_core.h"

namespace game {

/// Leads through the chapters of a tutorial in a game on the general model: it puts their elements on the timeline,
/// does those that need no player, and goes on to the next chapter.
class TutorialController_core : public engine::Component {
public:
  std::vector<ScriptableTutorialChapter_core> tutorialChapters;
  std::function<void()> OnDefaultUndoClickAction;

  /// Begins with the chapter that the game names. The game must live as long.
  void InitializeTutorial(GameModel_core& model);
  bool IsTutorialEnabled() const { return gameModel && gameModel->IsTutorialMode(); }

  // A chapter is loaded once.

  /// Null for a chapter that the tutorial does not have.
  const ScriptableTutorialChapter_core* GetChapter(int16_t arc, int16_t chapter) const;
  /// Plays it now, and the one after it later.
  virtual void LoadNextChapter(int16_t arcIndex, int16_t chapterIndex);
  /// Leads straight to its end.
  void LoadChapterAndPerformAutomaticActions(int16_t arc, int16_t chapter);

  // What is expected next. Where that is no part of the tutorial, the answer is UnknownError.

  /// Does it if it needs no player; Unknown says that it waits for one. Force does it in any case, and at once.
  virtual ActionStatus_core PerformAutomaticAction(bool forcePerform);
  /// For whoever has seen the player do it.
  virtual ActionStatus_core PerformNextAction(PerformType_Core performType);
  TutorialElementExecutionType GetCurrentExpectedExecutionType() const;

  // Undo.

  /// For an action that the game has taken back, as it was before.
  virtual void OnTutorialUndo(const TimelineElement_core& lastDoneAction);
  Boolean_core CanBeUndone() const;
  virtual void OnDefaultUndoClick();

  /// Empty for an action that is no part of the tutorial.
  std::string GetElementDebugName(int32_t id) const;
  const TutorialElementData_core* GetTutorialData(int32_t actionId) const;
  static ATutorialVisualElement_core* GetVisualTutorialElement(std::string_view id);
  virtual void RefreshAfterGameLoaded() {}

protected:
  // What the game does with it.
  virtual ActionStatus_core performAutomaticActionOnGameplayController(const PerformedActionData_core& pad,
                                                                       PerformType_Core performType) = 0;
  virtual void UndoInGameplay() = 0;
  virtual void refreshViews() = 0;
  /// Tells reports where the player is.
  virtual void refreshTutorialCrashliticsKeys();

  void OnDestroyed() override;

private:
  void addActionListToTutorialTimeline(const std::vector<TutorialElementData_core>& list);
  const TutorialElementData_core* find(const TimelineElement_core* element) const;
  ActionStatus_core perform(const TutorialElementData_core& data, PerformType_Core performType, bool animated,
                            std::string_view title);

  GameModel_core* gameModel = nullptr;
  /// By the ids of the timeline.
  std::map<int32_t, TutorialElementData_core> tutorialTimeline;
  /// Arc and chapter.
  std::set<std::pair<int16_t, int16_t>> loadedChapters;
  /// The last one that waited for the player, or that he has to confirm.
  int32_t lastManualAutomaticAction = -1;
  /// No undo goes behind it.
  int32_t firstElementId = -1;
};

}  // namespace game
