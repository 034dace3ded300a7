#include "game/online/menus/people/SearchPlayerPopupWindow.h"

#include "engine/interface/Properties.h"
#include "game/foundation/Enums.h"
#include "game/foundation/StringValider.h"
#include "game/localization/ChangeCase.h"
#include "game/online/menus/OnlineMessages.h"
#include "game/services/texts/FillText.h"
#include "game/windows/controls/effects/Spinning.h"
#include "game/windows/popups/PopUpWindowWithMessage.h"

namespace game {

namespace {

constexpr engine::Pace WarningPace{.Duration = 0.4, .Curve = engine::Ease::Linear};

}  // namespace

OnlineDesk& SearchPlayerPopupWindow::desk() const {
  return GetScene().Service<OnlineDesk>();
}

void SearchPlayerPopupWindow::OnCreated() {
  PopUpWindow::OnCreated();
  Listen(FindUserButton->Clicked, &SearchPlayerPopupWindow::OnFindButtonClicked);
  Listen(InputField->OnInputFieldSubmit, [this](CustomInputField_core&) { OnFindButtonClicked(); });
  Listen(CancelSearchButton->Clicked, &SearchPlayerPopupWindow::setupViewAsReadyToSearch);
}

void SearchPlayerPopupWindow::OnEnabled() {
  PopUpWindow::OnEnabled();
  ListenWhileEnabled(desk().People->OnFound, &SearchPlayerPopupWindow::onFound);
  ListenWhileEnabled(desk().People->OnSearchFailed, [this](const PersonQuery& who, const std::string& message) {
    if (searched != who) return;
    searched.reset();
    showControls();
    ShowOperationFailed(message);
  });
}

void SearchPlayerPopupWindow::Show(UserFoundHandler onFound, CloseHandler onClose) {
  showWhenFree([this, onFound = std::move(onFound), onClose = std::move(onClose)] {
    userFoundHandler = onFound;
    setupViewAsReadyToSearch();
    showWindow(DefaultAnchorPosition, {}, onClose);
  });
}

void SearchPlayerPopupWindow::Close() {
  searched.reset();
  userFoundHandler = {};
  PopUpWindow::Close();
}

void SearchPlayerPopupWindow::SelectDefaultSelectable() {
  InputField->GetNode().Find<SelectableComponent>()->Enter(NavigationDirection::LEFT);
}

void SearchPlayerPopupWindow::OnShowAnimationEnded() {
  GetScene().Service<engine::Focus>().Select(&InputField->GetNode());
}

void SearchPlayerPopupWindow::OnFindButtonClicked() {
  if (searched) return;
  const auto& kind = *desk().Kind;
  const auto text =
      ChangeCase(InputField->Text(), kind.SearchesInLowerCase ? StringFormatType::Lower : StringFormatType::Regular);
  if (text.empty()) {
    if (!kind.SearchesOnce) showWarning();
    return;
  }
  if (StringValider::IsValidEmailAdress(text)) return search({.Email = text});
  search(kind.SearchesOnce ? PersonQuery{.DisplayName = text} : PersonQuery{.Username = text});
}

/// Searches for a user. Sets `searched` before it sends the request, because the answer may come within the call.
void SearchPlayerPopupWindow::search(const PersonQuery& who) {
  searched = who;
  showControls();
  engine::Move(engine::AlphaOf(*NoResultWarning), 0, WarningPace);
  if (!desk().People->Find(who)) onNoResultFound();
}

void SearchPlayerPopupWindow::onFound(const PersonQuery& who, const std::optional<Person>& person) {
  if (searched != who) return;
  if (person) {
    const auto tell = userFoundHandler;
    Close();
    if (tell) tell(*person);
  } else if (!who.Username.empty()) {
    search({.DisplayName = who.Username});
  } else {
    onNoResultFound();
  }
}

void SearchPlayerPopupWindow::onNoResultFound() {
  setupViewAsReadyToSearch();
  if (!desk().Kind->SearchesOnce) return showWarning();
  Close();
  PopUpWindowWithMessage::Instance().Show(Translate("LKey_Core_NoResult"));
}

void SearchPlayerPopupWindow::showWarning() {
  engine::Move(engine::AlphaOf(*NoResultWarning), 1, WarningPace);
}

void SearchPlayerPopupWindow::setupViewAsReadyToSearch() {
  searched.reset();
  InputField->SetText("");
  NoResultWarning->SetAlpha(0);
  showControls();
}

void SearchPlayerPopupWindow::showControls() {
  InputField->SetInteractable(!searched);
  FindUserButton->GetNode().SetActive(!searched);
  CancelSearchButton->GetNode().SetActive(searched.has_value());
  EditInputIconImage->SetActive(!searched);
  LoadingIconImage->SetActive(searched.has_value());
  Spin(*LoadingIconImage, searched.has_value());
}

}  // namespace game
