#pragma once

#include "engine/interface/TextField.h"
#include "engine/interface/Toggle.h"
#include "game/online/desk/OnlineDesk.h"
#include "game/services/web/LogsSender_core.h"
#include "game/windows/popups/PopUpWindow.h"

namespace game {

/// Tells whoever runs the server, or the makers, of a player who behaves badly. What the user has written stays until
/// it has arrived.
class ReportWindow_core : public PopUpWindow {
public:
  static constexpr std::string_view TemplateName = "Report Player";
  static ReportWindow_core& Instance() { return instance<ReportWindow_core>(TemplateName); }
  static bool IsAnyInstanceLive() { return live<ReportWindow_core>() != nullptr; }

  struct Cause {
    AbusiveBehaviour Behaviour = AbusiveBehaviour::Invalid;
    engine::Ref<engine::Toggle> Toggle;
  };
  /// At least one is needed.
  std::vector<Cause> Causes;
  /// Both are needed.
  engine::Ref<engine::Toggle> PersonalDataProcessingToggle;
  engine::Ref<engine::Toggle> GoodFaithToggle;
  engine::Ref<engine::TextField> UserMessageInputField;
  engine::Ref<LogsSender_core> ReportsSender;

  ReportWindow_core() { InterpretBackgroundClickAsCancel = false; }

  /// Somebody takes reports.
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
  /// The refusal is what the server says; empty where there is no answer.
  void OnReportSendOperationEnd(bool success, const std::string& refusal = {});

  std::string reportedPlayerNickname;
  std::string reportedPlayerId;
};

}  // namespace game
