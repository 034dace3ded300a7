#pragma once

#include "engine/interface/Label.h"
#include "engine/interface/TextField.h"
#include "game/windows/controls/buttons/GraphicsContent.h"

namespace game {

/// A text field that says how an edit ended, and from which Tab leads to the next one.
class CustomInputField_core : public WithGraphicsContent<engine::TextField> {
public:
  using FieldEvent = engine::Event<void(CustomInputField_core&)>;
  /// The user has confirmed the text. Leaving the field confirms nothing.
  FieldEvent OnInputFieldSubmit;
  /// The user has given up, and the old text is back.
  FieldEvent OnInputFieldCanceled;
  /// The user has touched something else than the keyboard on the screen.
  FieldEvent OnTouchScreenKeyboardClosedByTouchOutiside;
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
