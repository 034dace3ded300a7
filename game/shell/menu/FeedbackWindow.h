#pragma once

#include <cstdint>

#include "engine/interface/DropDown.h"
#include "engine/interface/TextField.h"
#include "engine/interface/Toggle.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"

namespace game {

class LogsSender_core;
enum class FeedbackType : int32_t;
enum class SendLogStatus_core : int32_t;

/// Lets the user write to the makers.
class FeedbackWindow : public MainMenuWindowTemplate_core {
public:
  engine::Ref<engine::TextField> Description;
  engine::Ref<engine::TextField> Email;
  engine::Ref<engine::Toggle> SendLastSavedGame;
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
  void sendingEnded(SendLogStatus_core status, const std::string& message);
};

}  // namespace game
