#pragma once

#include <cstdint>

#include "engine/interface/Button.h"
#include "engine/interface/DropDown.h"
#include "engine/interface/TextField.h"
#include "engine/interface/Toggle.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"

namespace game {

class LogsSender_core;
enum class FeedbackType : int32_t;
enum class SendLogStatus_core : int32_t;

/// Lets the user send a message to the makers.
class FeedbackWindow : public MainMenuWindowTemplate_core {
public:
  engine::Ref<engine::TextField> Description;
  engine::Ref<engine::TextField> Email;
  engine::Ref<engine::Toggle> SendLastSavedGame;
  /// Whether the program's log is sent with the message. If the toggle is missing, the user's settings decide.
  engine::Ref<engine::Toggle> IncludeDiagnosticData;
  /// The button that shows an explanation of IncludeDiagnosticData.
  engine::Ref<engine::Button> DiagnosticDataMoreInfoButton;
  engine::Ref<engine::DropDown> Kind;
  engine::Ref<LogsSender_core> LogsSender;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  /// Sends the message.
  void OnConfirmButtonClicked() override;

private:
  FeedbackType chosenKind() const;
  void send();
  engine::Routine sendSoon();
  bool includesDiagnosticData() const;
  void OnLogSendOperationEnd(SendLogStatus_core status, const std::string& message);

  /// The address of the account that was signed in when the window was opened last; empty if there was none.
  std::string lastOwnEmail;
};

}  // namespace game
