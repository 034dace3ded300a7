#pragma once

#include <string>

#include "engine/interface/TextField.h"
#include "game/windows/popups/PopUpWindow.h"

namespace game {

/// What the pop-up shows, and which kind of text it asks for.
struct InputPopUpParameters {
  engine::TextField::Content ContentType = engine::TextField::Content::Standard;
  std::string Placeholder{};
  std::string DefaultInputValue{};
  // The texts of the pop-up. An empty one is hidden.
  std::string Message{};
  std::string Title{};
  /// Whether there is a cancel button. Without it, the user can only confirm.
  bool CancelAvailable = true;
};

/// Asks for one line of text.
class InputPopUpWindow_core : public PopUpWindow {
public:
  static InputPopUpWindow_core& Instance() { return instance<InputPopUpWindow_core>("PopUp Window With Input Field"); }
  static bool IsAnyInstanceLive() { return live<InputPopUpWindow_core>() != nullptr; }

  /// Called with the text of the field when the user has confirmed or cancelled.
  using InputHandler = std::function<void(bool userConfirmedAction, const std::string& inputValue)>;
  void Show(InputHandler handler, InputPopUpParameters parameters = {});
  /// Lets the user of a gamepad write the text of a field in this pop-up, with the on-screen keyboard.
  void WriteFor(engine::TextField& field);

  engine::Ref<engine::TextField> InputField;

protected:
  void OnCreated() override;
  void answer(bool confirmed) override;
  void onButtonDown(ActionType action) override;
  void SelectDefaultSelectable() override;
  void OnShowAnimationEnded() override;

private:
  void showNow(InputHandler handler, const InputPopUpParameters& parameters);

  bool cancelAvailable = true;
};

}  // namespace game
