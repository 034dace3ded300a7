#pragma once

#include <string>

#include "engine/interface/TextField.h"
#include "game/windows/popups/PopUpWindow.h"

namespace game {

/// What a player is asked for.
struct InputPopUpParameters {
  engine::TextField::Content ContentType = engine::TextField::Content::Standard;
  std::string Placeholder{};
  std::string DefaultInputValue{};
  // Not seen while they are empty.
  std::string Message{};
  std::string Title{};
  /// Otherwise the user has to answer.
  bool CancelAvailable = true;
};

/// Asks for one line of text.
class InputPopUpWindow_core : public PopUpWindow {
public:
  static InputPopUpWindow_core& Instance() { return instance<InputPopUpWindow_core>("PopUp Window With Input Field"); }
  static bool IsAnyInstanceLive() { return live<InputPopUpWindow_core>() != nullptr; }

  /// What the user typed comes with both answers.
  using InputHandler = std::function<void(bool userConfirmedAction, const std::string& inputValue)>;
  void Show(InputHandler handler, InputPopUpParameters parameters = {});
  /// For a field of a window, while a gamepad is in use: here are letters.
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
