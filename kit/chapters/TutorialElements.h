#pragma once

#include "kit/framework/records/TutorialActions.h"

// A tutorial as data: chapters of elements. Each element is an action that is expected, and the answer to it.

namespace game {

class TutorialController_core;

class ScriptableTutorialElement_core {
public:
  virtual ~ScriptableTutorialElement_core() = default;

  /// For the log.
  std::string Name;

  virtual TutorialElementExecutionType GetExecutionType() const { return TutorialElementExecutionType::Automatic; }
  virtual Owned<ExpectedActionData_core> GetEAD() const = 0;
  virtual Owned<PerformedActionData_core> GetPAD() const = 0;
  /// What the player sees when it is done.
  virtual void viewChangesOnAutomaticAction(TutorialController_core& /*tutorialController*/,
                                            bool /*isAnimated*/) const {}
  virtual void viewChangesOnAutomaticUndo(TutorialController_core& /*tutorialController*/, bool /*isAnimated*/) const {}
  /// For games that show something in between.
  virtual void postActionAnimation(TutorialController_core& /*tutorialController*/,
                                   const std::function<void()>& afterAnimationAction) const {
    if (afterAnimationAction) afterAnimationAction();
  }
};

/// Waits until the player clicks on something.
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

/// The game's own step, which is only seen.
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

/// Goes on with another chapter, or shows at once what it has led to.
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

/// An element in its place.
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
