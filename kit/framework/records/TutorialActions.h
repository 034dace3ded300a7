/*
 * Declares the records for tutorial steps in pairs: what is expected (EAD) and the answer to it
 * (PAD). The expected ones are built as not skippable, not virtual and never automatic, so each
 * needs an answer from outside. Fields named in Contents are written, compared and described along
 * with those of the parent class.
 */
#pragma once

#include "kit/framework/records/BuiltInActions.h"

// The actions for the steps of a tutorial. These actions don't change the game, only what is shown. Each step waits
// until the one before was answered.

namespace game {

class TutorialDummyEAD_core : public RecordOf<TutorialDummyEAD_core, ExpectedActionData_core> {
public:
  // Make in ClassOf creates an object without arguments before the reader fills its fields, so
  // this constructor has to stay.
  TutorialDummyEAD_core() = default;
  // The caller chooses the undo state here, whereas the other expected actions in this group are
  // fixed to CanBeUndo.
  TutorialDummyEAD_core(int32_t ownerPlayerId, UndoStateType_core canBeUndo)
      : RecordOf(ownerPlayerId, SkipStateType_core::CanNotBeSkipped, canBeUndo, IsExpectedVirtual_core::False,
                 AutomationType_core::Never) {}
};

// Adds no fields to its parent, so only its class tells it apart. The inherited constructors leave
// the implicit one without arguments in place, which Make needs.
class TutorialDummyPAD_core : public RecordOf<TutorialDummyPAD_core, PerformedActionData_core> {
public:
  using RecordOf::RecordOf;
};

class TutorialLoadChapterEAD_core : public RecordOf<TutorialLoadChapterEAD_core, ExpectedActionData_core> {
public:
  TutorialLoadChapterEAD_core() = default;
  // The flag comes last among the parameters, but first among the fields and in Contents.
  TutorialLoadChapterEAD_core(int32_t ownerPlayerId, int32_t arc, int32_t chapter, bool setAsCurrentChapter)
      : RecordOf(ownerPlayerId, SkipStateType_core::CanNotBeSkipped, UndoStateType_core::CanBeUndo,
                 IsExpectedVirtual_core::False, AutomationType_core::Never),
        SetAsCurrentChapter(setAsCurrentChapter),
        Arc(arc),
        Chapter(chapter) {}

  // Saved texts hold the values in the order of Contents and without names. Changing that order,
  // or the type of a field, makes texts written earlier unreadable or gives them another meaning.
  bool SetAsCurrentChapter = false;
  int32_t Arc = 0;
  int32_t Chapter = 0;
  using Contents = FieldsOf<&TutorialLoadChapterEAD_core::SetAsCurrentChapter, &TutorialLoadChapterEAD_core::Arc,
                            &TutorialLoadChapterEAD_core::Chapter>;
};

// Carries neither arc nor chapter; those stand in the expected action.
class TutorialLoadChapterPAD_core : public RecordOf<TutorialLoadChapterPAD_core, PerformedActionData_core> {
public:
  using RecordOf::RecordOf;
};

class TutorialClickVisualElementEAD_core
    : public RecordOf<TutorialClickVisualElementEAD_core, ExpectedActionData_core> {
public:
  TutorialClickVisualElementEAD_core() = default;
  TutorialClickVisualElementEAD_core(int32_t ownerPlayerId, std::string visualElementId)
      : RecordOf(ownerPlayerId, SkipStateType_core::CanNotBeSkipped, UndoStateType_core::CanBeUndo,
                 IsExpectedVirtual_core::False, AutomationType_core::Never),
        VisualElementId(std::move(visualElementId)) {}

  std::string VisualElementId;
  using Contents = FieldsOf<&TutorialClickVisualElementEAD_core::VisualElementId>;
};

class TutorialClickVisualElementPAD_core
    : public RecordOf<TutorialClickVisualElementPAD_core, PerformedActionData_core> {
public:
  TutorialClickVisualElementPAD_core() = default;
  TutorialClickVisualElementPAD_core(int32_t ownerPlayerId, std::string clickedVisualElementId)
      : RecordOf(ownerPlayerId), ClickedVisualElementId(std::move(clickedVisualElementId)) {}

  // The record only stores this id. Neither class of the pair compares it with VisualElementId.
  std::string ClickedVisualElementId;
  using Contents = FieldsOf<&TutorialClickVisualElementPAD_core::ClickedVisualElementId>;
};

}  // namespace game
