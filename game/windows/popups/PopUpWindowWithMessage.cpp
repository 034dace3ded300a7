#include "game/windows/popups/PopUpWindowWithMessage.h"

#include "engine/graphics/Pictures.h"
#include "game/services/FillText.h"
#include "game/services/LanguageManager.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

void PopUpWindowWithMessage::Show(std::string message, ConfirmHandler onConfirmOption, MessageParameters parameters,
                                  CloseHandler onClose) {
  showWhenFree([=, this, message = std::move(message), parameters = std::move(parameters)] {
    showNow(message, onConfirmOption, parameters, onClose);
  });
}

void PopUpWindowWithMessage::showNow(const std::string& message, ConfirmHandler onConfirmOption,
                                     const MessageParameters& parameters, CloseHandler onClose) {
  const auto textOf = [&](const std::string& text) {
    return parameters.AlreadyLocalized || text.empty() ? text : LanguageManager::GetLocalized(text);
  };
  showTexts(textOf(parameters.Title), parameters.DisableMessageKey ? std::string() : textOf(message));
  if (MessageLabel) {
    MessageLabel->Restyle([&](engine::TextStyle& style) { style.Alignment = parameters.MessageAligment; });
  }

  if (CancelButton) CancelButton->GetNode().SetActive(onConfirmOption && parameters.CancelButtonAvailable);
  showButtons(parameters);
  showIcon(parameters);

  if (MainWindow) {
    auto& frame = engine::Rectangle::Of(*MainWindow);
    frame.SetPivot(parameters.CustomPivotKey);
    const bool isWide = parameters.WithMode == WidthMode::Wide;
    frame.SetWidth(isWide ? WideModeWidth : RegularModeWidth);
  }
  if (Background) Background->SetActive(parameters.BackgroundVisibleKey);
  lastSelected = parameters.LastSelectedKey;
  showWindow(parameters.CustomAnchoredPostionKey, std::move(onConfirmOption), std::move(onClose));
}

void PopUpWindowWithMessage::showButtons(const MessageParameters& parameters) {
  const auto captionOf = [&](const std::string& key) {
    return parameters.TextWithIconInButtonsKey ? key : LanguageManager::GetLocalized(key);
  };
  if (ConfirmButtonText) ConfirmButtonText->SetText(captionOf(parameters.ConfirmKey));
  if (CancelButtonText) CancelButtonText->SetText(captionOf(parameters.CancelKey));
  if (ConfirmButtonColorSetter) ConfirmButtonColorSetter->SetButtonColor(parameters.ConfrimButtonColor);
  if (!ConfirmButton || !CancelButton) return;

  const auto& first = parameters.SwitchButtons ? ConfirmButton : CancelButton;
  const auto& second = parameters.SwitchButtons ? CancelButton : ConfirmButton;
  first->GetNode().SetFirst();
  auto* left = first->GetNode().Find<SelectableComponent>();
  auto* right = second->GetNode().Find<SelectableComponent>();
  if (!left || !right) return;
  left->SetSelectableInDirection(NavigationDirection::LEFT, nullptr);
  right->SetSelectableInDirection(NavigationDirection::RIGHT, nullptr);
  left->Connect(NavigationDirection::RIGHT, *right);
}

void PopUpWindowWithMessage::showIcon(const MessageParameters& parameters) {
  if (!Icon || !IconContainer) return;
  const bool hasIcon = !parameters.Icon.empty() && GetScene().Service<engine::Pictures>().Has(parameters.Icon);
  IconContainer->SetActive(hasIcon);
  if (!hasIcon) return;
  Icon->SetPicture(parameters.Icon);
  Icon->SetColor(parameters.IconColor);
}

namespace {

void show(std::string key, MessageParameters parameters = {}, PopUpWindow::ConfirmHandler onConfirmOption = {},
          PopUpWindow::CloseHandler onClose = {}) {
  parameters.AlreadyLocalized = false;
  PopUpWindowWithMessage::Instance().Show(std::move(key), std::move(onConfirmOption), std::move(parameters),
                                          std::move(onClose));
}

/// For texts that are good news, or none at all.
MessageParameters positive(std::string titleKey, std::string confirmKey = "Core_Confirm") {
  return {.Title = std::move(titleKey),
          .ConfirmKey = std::move(confirmKey),
          .ConfrimButtonColor = PositiveConfrimButtonColor};
}

void showDataInfo(std::string_view titleKey, std::string_view descriptionKey) {
  auto parameters = positive(LanguageManager::GetLocalized(titleKey));
  PopUpWindowWithMessage::Instance().Show(LanguageManager::GetLocalized(descriptionKey) + "\n" +
                                              LanguageManager::GetLocalized("Core_DataWillBeCollectedAnonymously"),
                                          {}, std::move(parameters));
}

/// Users count from 1.
std::string nameOfController(int controllerId) {
  return FillText(LanguageManager::GetLocalized("Core_Controller"), {std::to_string(controllerId + 1)});
}

void showControllerInfo(std::string message) {
  auto parameters = positive(FillText(LanguageManager::GetLocalized("Core_Controller"), {""}), "Core_OK");
  PopUpWindowWithMessage::Instance().Show(std::move(message), {}, std::move(parameters));
}

}  // namespace

void PopUpWindowWithMessage::ShowAreYouSureWantToExitLiveGamePopup(ConfirmHandler onClose) {
  show("Core_LiveGameExplanation",
       {.Title = "Core_Abandon",
        .ConfirmKey = "Core_Abandon",
        .ConfrimButtonColor = NegativeConfrimButtonColor,
        .SwitchButtons = true},
       std::move(onClose));
}

void PopUpWindowWithMessage::ShowNotFeatureImpelementedPopUp() {
  show("Core_Not Implemented");
}

void PopUpWindowWithMessage::ShowNotAvailableInTutorial() {
  show("Tutorial_NotAvailableInTutorial");
}

void PopUpWindowWithMessage::ShowCloudNotConnectToServerPopUp(CloseHandler onClose) {
  show("Core_CouldNotConnect", {}, {}, std::move(onClose));
}

void PopUpWindowWithMessage::ShowUserDisconnectedPopup(CloseHandler onClose) {
  show("YouWereDisconnected", {}, {}, std::move(onClose));
}

void PopUpWindowWithMessage::ShowUnkownErrorPopUp() {
  show("Core_UnkownError");
}

void PopUpWindowWithMessage::ShowExitGameConfirmPopUp(ConfirmHandler onConfirm) {
  show("",
       {.Title = "Core_ExitGameConfirm",
        .ConfirmKey = "Core_Exit",
        .ConfrimButtonColor = NegativeConfrimButtonColor,
        .DisableMessageKey = true},
       std::move(onConfirm));
}

void PopUpWindowWithMessage::ShowOnliePlayNotAvailablePopUp() {
  show("Core_UpdateRequiredDesc", positive("Core_UpdateRequired"));
}

void PopUpWindowWithMessage::ShowOnlineBreakdownPopUp() {
  show("Core_OnlineIssueDesc", positive("Core_MaintenanceBreak"));
}

void PopUpWindowWithMessage::ShowUpdateInProgressPopUp() {
  show("Core_UpdatingTheGameDesc", positive("Core_MaintenanceBreak"));
}

void PopUpWindowWithMessage::ShowDiagnosticDataInfoPopUp() {
  showDataInfo("Core_DataDiagnostics", "Core_DataDiagnosticsDescription");
}

void PopUpWindowWithMessage::ShowAnalyticscDataInfoPopUp() {
  showDataInfo("Core_DataAnalytics", "Core_DataAnalyticsDescription");
}

void PopUpWindowWithMessage::ShowSaveCorruptedPopUp(CloseHandler onClose) {
  show("SaveFileIssue_Update", positive("SaveFileIssue_Update_Header"), {}, std::move(onClose));
}

void PopUpWindowWithMessage::ShowRankedGamesCannotBePrivate() {
  show("Core_RankedGameMessage", positive("", "Core_OK"));
}

void PopUpWindowWithMessage::ShowControllerConnected(int controllerId) {
  showControllerInfo(
      FillText(LanguageManager::GetLocalized("Core_ControllerHasBeenReconnected"), {nameOfController(controllerId)}));
}

void PopUpWindowWithMessage::ShowControllerDisconnected(int controllerId) {
  std::string message =
      FillText(LanguageManager::GetLocalized("Core_ControllerHasBeenDisconnected"), {nameOfController(controllerId)});
  const int master = PadlinkDozezInputManager::Instance().MasterControllerId();
  if (master != PadlinkDozezInputManager::NoController) {
    message += "\n" + FillText(LanguageManager::GetLocalized("Core_ControllerUnassigned"), {nameOfController(master)});
  }
  showControllerInfo(std::move(message));
}

void PopUpWindowWithMessage::ShowTutorialUndoPopUp(CloseHandler onClose) {
  show("Tutorial_BackWarning", positive("Tutorial", "Confirm"), {}, std::move(onClose));
}

void PopUpWindowWithLongMessage::ShowBreakingUpdatePopUp(CloseHandler onClose) {
  auto parameters = positive("OldSaveFiles_Update_Header");
  parameters.AlreadyLocalized = false;
  InstanceLong().Show("OldSaveFiles_Update", {}, std::move(parameters), std::move(onClose));
}

}  // namespace game
