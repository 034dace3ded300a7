#pragma once

#include "engine/interface/TextField.h"
#include "engine/interface/Toggle.h"
#include "game/online/desk/OnlineDesk.h"
#include "game/services/web/LogsSender_core.h"
#include "game/windows/popups/PopUpWindow.h"

namespace game {

/// Reports a player's misconduct to the operator of the server, or to the game's makers. The user's text is kept until
/// the report has arrived.
class ReportWindow_core : public PopUpWindow {
public:
  static constexpr std::string_view TemplateName = "Report Player";
  static ReportWindow_core& Instance() { return instance<ReportWindow_core>(TemplateName); }
  static bool IsAnyInstanceLive() { return live<ReportWindow_core>() != nullptr; }

  struct Cause {
    AbusiveBehaviour Behaviour = AbusiveBehaviour::Invalid;
    engine::Ref<engine::Toggle> Toggle;
  };
  /// The causes, of which the user has to select at least one.
  std::vector<Cause> Causes;
  /// The user has to switch on both toggles before he can send the report.
  engine::Ref<engine::Toggle> PersonalDataProcessingToggle;
  engine::Ref<engine::Toggle> GoodFaithToggle;
  engine::Ref<engine::TextField> UserMessageInputField;
  engine::Ref<LogsSender_core> ReportsSender;

  ReportWindow_core() { InterpretBackgroundClickAsCancel = false; }

  /// Whether reports can be sent.
  bool IsAvailable() const { return desk().Kind->ServerTakesReports || ReportsSender->IsAvailable(); }
  void OpenWindow(const std::string& reportedPlayerNickname, const std::string& reportedPlayerId);

  void OnConfirmButtonClicked() override;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void SelectDefaultSelectable() override;

private:
  OnlineDesk& desk() const { return GetScene().Service<OnlineDesk>(); }
  void clearInputs();
  void refreshReportButton();
  AbusiveBehaviour chosenCauses() const;
  bool isComplete() const;
  /// Tells the user whether the report has arrived, and closes the window if it has. `refusal` is the server's reason
  /// for refusing the report; empty if it gave none.
  void OnReportSendOperationEnd(bool success, const std::string& refusal = {});

  std::string reportedPlayerNickname;
  std::string reportedPlayerId;
};

}  // namespace game
