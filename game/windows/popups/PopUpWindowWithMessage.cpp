#include "game/windows/popups/PopUpWindowWithMessage.h"

#include "engine/graphics/Pictures.h"
#include "game/services/texts/FillText.h"
#include "game/services/web/GameVersionManager.h"
#include "game/windows/input/PadlinkDozezInputManager.h"

namespace game {

void PopUpWindowWithMessage::Show(std::string message, ConfirmHandler onConfirmOption, MessageParameters parameters,
                                  CloseHandler onClose) {
  const bool comesFirst = parameters.ComesFirst;
  std::function<void()> show = [=, this, message = std::move(message), parameters = std::move(parameters)] {
    showNow(message, onConfirmOption, parameters, onClose);
  };
  if (comesFirst) {
    showFirst(std::move(show));
  } else {
    showWhenFree(std::move(show));
  }
}

void PopUpWindowWithMessage::showNow(const std::string& message, ConfirmHandler onConfirmOption,
                                     const MessageParameters& parameters, CloseHandler onClose) {
  const auto textOf = [&](const std::string& text) {
    return parameters.AlreadyLocalized || text.empty() ? text : Translate(text);
  };
  showTexts(textOf(parameters.Title), parameters.DisableMessageKey ? std::string() : textOf(message));
  if (MessageLabel) {
    MessageLabel->Restyle([&](engine::TextStyle& style) {
      style.Alignment = parameters.MessageAligment;
      style.ReadsTags = parameters.TextWithIconsKey;
    });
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
    return parameters.TextWithIconInButtonsKey ? key : Translate(key);
  };
  if (ConfirmButtonText) {
    ConfirmButtonText->SetText(captionOf(parameters.ConfirmKey));
    // Light letters on a coloured button need a shadow to be readable.
    const float shadow = parameters.ConfrimButtonColor == DefaultConfrimButtonColor ? 0 : -2;
    ConfirmButtonText->Restyle([&](engine::TextStyle& style) { style.ShadowOffset = {0, shadow}; });
  }
  if (CancelButtonText) CancelButtonText->SetText(captionOf(parameters.CancelKey));
  if (ConfirmButtonColorSetter) ConfirmButtonColorSetter->SetButtonColor(parameters.ConfrimButtonColor);
  orderButtons(parameters.SwitchButtons);
}

void PopUpWindowWithMessage::orderButtons(bool confirmIsFirst) {
  if (!ConfirmButton || !CancelButton) return;
  engine::Node& first = (confirmIsFirst ? ConfirmButton : CancelButton)->GetNode();
  engine::Node& second = (confirmIsFirst ? CancelButton : ConfirmButton)->GetNode();
  first.SetFirst();
  auto* left = first.Find<SelectableComponent>();
  auto* right = second.Find<SelectableComponent>();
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

/// Parameters for good or neutral news. The confirm button has the colour of a good action.
MessageParameters positive(std::string titleKey, std::string confirmKey = "LKey_Core_Confirm") {
  return {.Title = std::move(titleKey),
          .ConfirmKey = std::move(confirmKey),
          .ConfrimButtonColor = PositiveConfrimButtonColor};
}

void showDataInfo(std::string_view titleKey, std::string_view descriptionKey) {
  auto parameters = positive(Translate(titleKey));
  PopUpWindowWithMessage::Instance().Show(
      Translate(descriptionKey) + "\n" + Translate("LKey_Core_DataWillBeCollectedAnonymously"), {},
      std::move(parameters));
}

std::string nameOfController(int controllerId) {
  const int number = PadlinkDozezInputManager::Instance().NumberOfController(controllerId);
  return Translate("LKey_Core_Controller", {std::to_string(number)});
}

MessageParameters exitInSpiteOfLoss() {
  return {.ConfirmKey = "LKey_Core_Exit", .ConfrimButtonColor = NegativeConfrimButtonColor, .ComesFirst = true};
}

void showControllerInfo(std::string message) {
  auto parameters = positive(Translate("LKey_Core_Controller", {""}), "LKey_Core_OK");
  PopUpWindowWithMessage::Instance().Show(std::move(message), {}, std::move(parameters));
}

}  // namespace

void PopUpWindowWithMessage::ShowAreYouSureWantToExitLiveGamePopup(ConfirmHandler onClose) {
  show("LKey_Core_LiveGameExplanation",
       {.Title = "LKey_Core_Abandon",
        .ConfirmKey = "LKey_Core_Abandon",
        .ConfrimButtonColor = NegativeConfrimButtonColor,
        .SwitchButtons = true},
       std::move(onClose));
}

void PopUpWindowWithMessage::ShowUnfinishedTurnPopUp(ConfirmHandler onClose) {
  show("LKey_Online_UnfinishedTurn", exitInSpiteOfLoss(), std::move(onClose));
}

void PopUpWindowWithMessage::ShowUnconfirmedTurnPopUp(ConfirmHandler onClose) {
  show("LKey_Online_UnconfirmedTurn", exitInSpiteOfLoss(), std::move(onClose));
}

void PopUpWindowWithMessage::ShowChoiceRefusedPopUp() {
  show("LKey_Online_ChoiceRefused");
}

void PopUpWindowWithMessage::ShowDeletePopUp(const std::string& name, ConfirmHandler onClose) {
  Instance().Show("", std::move(onClose),
                  {.Title = Translate("LKey_Delete Slot", {name}),
                   .ConfirmKey = std::string(DefaultDeleteLocalizationKey),
                   .ConfrimButtonColor = NegativeConfrimButtonColor,
                   .DisableMessageKey = true});
}

void PopUpWindowWithMessage::ShowNotFeatureImpelementedPopUp() {
  show("LKey_Core_Not Implemented");
}

void PopUpWindowWithMessage::ShowNotAvailableInTutorial() {
  show("LKey_Tutorial_NotAvailableInTutorial");
}

void PopUpWindowWithMessage::ShowCloudNotConnectToServerPopUp(CloseHandler onClose) {
  show("LKey_Core_CouldNotConnect", {}, {}, std::move(onClose));
}

void PopUpWindowWithMessage::ShowUnkownErrorPopUp() {
  show("LKey_Core_UnkownError");
}

void PopUpWindowWithMessage::ShowExitGameConfirmPopUp(ConfirmHandler onConfirm, bool isTutorial) {
  show("",
       {.Title = isTutorial ? "LKey_Tutorial_ExitConfirm" : "LKey_Core_ExitGameConfirm",
        .ConfirmKey = "LKey_Core_Exit",
        .ConfrimButtonColor = NegativeConfrimButtonColor,
        .DisableMessageKey = true},
       std::move(onConfirm));
}

void PopUpWindowWithMessage::ShowOnliePlayNotAvailablePopUp() {
  const auto state = GameVersionManager::Instance().OnlineMultiplayerState();
  show(std::string(VersionData::GetOnlineMultiplayerMessageMainBodyLocalizationKeyForState(state)),
       positive(std::string(VersionData::GetOnlineMultiplayerMessageTitleLocalizationKeyForState(state))));
}

void PopUpWindowWithMessage::ShowDiagnosticDataInfoPopUp() {
  showDataInfo("LKey_Core_DataDiagnostics", "LKey_Core_DataDiagnosticsDescription");
}

void PopUpWindowWithMessage::ShowAnalyticscDataInfoPopUp() {
  showDataInfo("LKey_Core_DataAnalytics", "LKey_Core_DataAnalyticsDescription");
}

void PopUpWindowWithMessage::ShowSaveCorruptedPopUp(CloseHandler onClose) {
  show("LKey_SaveFileIssue_Update", positive("LKey_SaveFileIssue_Update_Header"), {}, std::move(onClose));
}

void PopUpWindowWithMessage::ShowNothingSavedPopUp(const std::string& folder) {
  Instance().Show(Translate("LKey_NothingSaved") + "\n" + folder, {}, {.Title = Translate("LKey_NothingSaved_Header")});
}

void PopUpWindowWithMessage::ShowControllerDisconnected(int controllerId) {
  std::string message = Translate("LKey_Core_ControllerHasBeenDisconnected", {nameOfController(controllerId)});
  const int master = PadlinkDozezInputManager::Instance().MasterControllerId();
  if (master != PadlinkDozezInputManager::NoController) {
    message += "\n" + Translate("LKey_Core_ControllerUnassigned", {nameOfController(master)});
  }
  showControllerInfo(std::move(message));
}

void PopUpWindowWithMessage::ShowTutorialUndoPopUp(CloseHandler onClose) {
  auto parameters = positive("LKey_Tutorial", "LKey_Confirm");
  parameters.TextWithIconsKey = true;
  show("LKey_Tutorial_BackWarning", std::move(parameters), {}, std::move(onClose));
}

void PopUpWindowWithLongMessage::ShowBreakingUpdatePopUp(CloseHandler onClose) {
  auto parameters = positive("LKey_OldSaveFiles_Update_Header");
  parameters.AlreadyLocalized = false;
  InstanceLong().Show("LKey_OldSaveFiles_Update", {}, std::move(parameters), std::move(onClose));
}

}  // namespace game
