#pragma once

#include "kit/framework/records/TutorialActions.h"

// A tutorial as data. It has chapters, and these have elements. Each element is an expected action together with its
// answer.

namespace game {

class TutorialController_core;

class ScriptableTutorialElement_core {
public:
  virtual ~ScriptableTutorialElement_core() = default;

  /// The name of the element in the log.
  std::string Name;

  virtual TutorialElementExecutionType GetExecutionType() const { return TutorialElementExecutionType::Automatic; }
  virtual Owned<ExpectedActionData_core> GetEAD() const = 0;
  virtual Owned<PerformedActionData_core> GetPAD() const = 0;
  /// Shows the effects of the element after it was performed.
  virtual void viewChangesOnAutomaticAction(TutorialController_core& /*tutorialController*/,
                                            bool /*isAnimated*/) const {}
  virtual void viewChangesOnAutomaticUndo(TutorialController_core& /*tutorialController*/, bool /*isAnimated*/) const {}
  /// Shows an animation after the action, and then calls `afterAnimationAction`. By default there is no animation.
  virtual void postActionAnimation(TutorialController_core& /*tutorialController*/,
                                   const std::function<void()>& afterAnimationAction) const {
    if (afterAnimationAction) afterAnimationAction();
  }
};

/// An element that waits until the player clicks on something.
class ScriptableTutorialClickVisualElement_core : public ScriptableTutorialElement_core {
public:
  int32_t playerId = 0;
  std::string visualElementId;

  TutorialElementExecutionType GetExecutionType() const override { return TutorialElementExecutionType::Custom; }
  Owned<ExpectedActionData_core> GetEAD() const override {
    return TutorialClickVisualElementEAD_core(playerId, visualElementId);
  }
  Owned<PerformedActionData_core> GetPAD() const override {
    return TutorialClickVisualElementPAD_core(playerId, visualElementId);
  }
};

/// An element that belongs to no player, and only changes what is shown.
class ControllerTutorialElement : public ScriptableTutorialElement_core {
public:
  Owned<ExpectedActionData_core> GetEAD() const override {
    return TutorialDummyEAD_core(LogicConsts_core::ControllerActionPlayerID, UndoStateType_core::CanBeUndo);
  }
  Owned<PerformedActionData_core> GetPAD() const override {
    return TutorialDummyPAD_core(LogicConsts_core::ControllerActionPlayerID);
  }
};

class ScriptableTutorialDisableElement_core : public ControllerTutorialElement {
public:
  std::string ObjectToDisableID;
  bool Animated = true;

  void viewChangesOnAutomaticAction(TutorialController_core& tutorialController, bool isAnimated) const override;
  void viewChangesOnAutomaticUndo(TutorialController_core& tutorialController, bool isAnimated) const override;
};

class ScriptableTutorialEnableElement_core : public ControllerTutorialElement {
public:
  std::string ObjectToEnableID;

  void viewChangesOnAutomaticAction(TutorialController_core& tutorialController, bool isAnimated) const override;
  void viewChangesOnAutomaticUndo(TutorialController_core& tutorialController, bool isAnimated) const override;
};

/// An element that loads another chapter. With setAsCurrentChapter, the player plays this chapter; otherwise the
/// chapter is performed to its end at once.
class ScriptableTutorialLoadChapter_core : public ScriptableTutorialElement_core {
public:
  bool setAsCurrentChapter = false;
  int16_t arc = 0;
  int16_t chapter = 0;

  Owned<ExpectedActionData_core> GetEAD() const override {
    return TutorialLoadChapterEAD_core(LogicConsts_core::ControllerActionPlayerID, arc, chapter, setAsCurrentChapter);
  }
  Owned<PerformedActionData_core> GetPAD() const override {
    return TutorialLoadChapterPAD_core(LogicConsts_core::ControllerActionPlayerID);
  }
  void viewChangesOnAutomaticAction(TutorialController_core& tutorialController, bool isAnimated) const override;
};

/// An element with its index in the chapter.
struct TutorialElementData_core {
  std::shared_ptr<const ScriptableTutorialElement_core> Element;
  int stepInChapter = 0;
};

struct ScriptableTutorialChapter_core {
  int16_t TutorialArc = 0;
  int16_t TutorialChapter = 0;
  std::vector<std::shared_ptr<const ScriptableTutorialElement_core>> tutorialElements;

  std::vector<TutorialElementData_core> GetPreparedTimeline() const;
};

}  // namespace game
