#include "game/windows/popups/InputPopUpWindow_core.h"

#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

void InputPopUpWindow_core::OnCreated() {
  PopUpWindow::OnCreated();
  // Leaving the field, for example to the cancel button, confirms nothing.
  if (InputField) Listen(InputField->Submitted, [this](const std::string&) { OnConfirmButtonClicked(); });
}

void InputPopUpWindow_core::Show(InputHandler handler, InputPopUpParameters parameters) {
  showWhenFree(
      [this, handler = std::move(handler), parameters = std::move(parameters)] { showNow(handler, parameters); });
}

void InputPopUpWindow_core::WriteFor(engine::TextField& field) {
  const auto* placeholder = dynamic_cast<engine::Label*>(field.Placeholder());
  const auto write = [field = engine::Ref(field)](const std::string& text) {
    if (!field) return;
    field->BeginEdit();
    field->SetText(text);
    // Submits the field by Ctrl+Return, which also works in a field with several lines.
    field->OnKey({.Key = SDL_SCANCODE_RETURN, .Modifiers = KMOD_CTRL});
  };
  Show(
      [this, write](bool confirmed, const std::string& text) {
        // Waits a frame until the field is selected again: its new text may make it unavailable.
        if (confirmed) StartRoutine(engine::Later(engine::NextFrame(), [write, text] { write(text); }));
      },
      {.ContentType = field.ContentType(),
       .Placeholder = placeholder ? placeholder->Text() : "",
       .DefaultInputValue = field.Text()});
}

void InputPopUpWindow_core::showNow(InputHandler handler, const InputPopUpParameters& parameters) {
  InputField->SetContentType(parameters.ContentType);
  InputField->SetTextQuietly(parameters.DefaultInputValue);
  if (auto* placeholder = dynamic_cast<engine::Label*>(InputField->Placeholder())) {
    placeholder->SetText(parameters.Placeholder);
  }
  cancelAvailable = parameters.CancelAvailable;
  if (CancelButton) CancelButton->GetNode().SetActive(cancelAvailable);
  showTexts(parameters.Title, parameters.Message);
  showWindow(DefaultAnchorPosition, [this, handler = std::move(handler)](bool confirmed) {
    if (handler) handler(confirmed, InputField->Text());
  });
}

void InputPopUpWindow_core::answer(bool confirmed) {
  if (confirmed || cancelAvailable) PopUpWindow::answer(confirmed);
}

/// Lets a gamepad confirm with the button Next, whichever letter is selected.
void InputPopUpWindow_core::onButtonDown(ActionType action) {
  const bool hasGamepad = PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::CONTROLLER;
  if (action == ActionType::Next && hasGamepad && GetFirstActivePopupInstance() == this) OnConfirmButtonClicked();
  PopUpWindow::onButtonDown(action);
}

void InputPopUpWindow_core::SelectDefaultSelectable() {
  auto* field = InputField ? InputField->GetNode().Find<SelectableComponent>() : nullptr;
  if (!field || !field->Enter(NavigationDirection::LEFT)) PopUpWindow::SelectDefaultSelectable();
}

void InputPopUpWindow_core::OnShowAnimationEnded() {
  GetScene().Service<engine::Focus>().Select(&InputField->GetNode());
}

}  // namespace game
