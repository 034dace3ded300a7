#pragma once

#include "engine/interface/Label.h"
#include "engine/interface/TextField.h"
#include "game/windows/controls/buttons/GraphicsContent.h"

namespace game {

/// A text field with an event for each way in which an edit can end. Tab leads from it to the next field.
class CustomInputField_core : public WithGraphicsContent<engine::TextField> {
public:
  using FieldEvent = engine::Event<void(CustomInputField_core&)>;
  /// Raised when the user confirms the text, and not when he only leaves the field.
  FieldEvent OnInputFieldSubmit;
  /// Raised when the user cancels the edit, which restores the old text.
  FieldEvent OnInputFieldCanceled;
  /// Raised when the user closes the on-screen keyboard by touching something beside it.
  FieldEvent OnTouchScreenKeyboardClosedByTouchOutiside;  // Misspelt: OnTouchScreenKeyboardClosedByTouchOutside.
  FieldEvent OnClick;

  void OnPointerClick(engine::Pointer& pointer) override;
  void OnSelected() override;
  bool OnKey(const engine::KeyEvent& key) override;

protected:
  void OnCreated() override;
  virtual void editEnded(End how);

private:
  void selectNext();
};

}  // namespace game
