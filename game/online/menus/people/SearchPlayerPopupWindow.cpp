#include "game/online/menus/people/SearchPlayerPopupWindow.h"

#include "engine/interface/Properties.h"
#include "game/foundation/StringValider.h"
#include "game/online/desk/OnlineDesk.h"
#include "game/windows/controls/effects/Spinning.h"

namespace game {

namespace {

constexpr engine::Pace WarningPace{.Duration = 0.4, .Curve = engine::Ease::Linear};

}  // namespace

IPeople& SearchPlayerPopupWindow::people() const {
  return *GetScene().Service<OnlineDesk>().People;
}

void SearchPlayerPopupWindow::OnCreated() {
  PopUpWindow::OnCreated();
  Listen(FindUserButton->Clicked, &SearchPlayerPopupWindow::OnFindButtonClicked);
  Listen(InputField->OnInputFieldSubmit, [this](CustomInputField_core&) { OnFindButtonClicked(); });
  Listen(CancelSearchButton->Clicked, &SearchPlayerPopupWindow::setupViewAsReadyToSearch);
}

void SearchPlayerPopupWindow::OnEnabled() {
  PopUpWindow::OnEnabled();
  ListenWhileEnabled(people().OnFound, &SearchPlayerPopupWindow::OnFound);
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
  const std::string& text = InputField->Text();
  if (text.empty()) return onNoResultFound();
  search(StringValider::IsValidEmailAdress(text) ? PersonQuery{.Email = text} : PersonQuery{.Username = text});
}

/// The answer may come within the call.
void SearchPlayerPopupWindow::search(const PersonQuery& who) {
  searched = who;
  showControls();
  engine::Move(engine::AlphaOf(*NoResultWarning), 0, WarningPace);
  if (!people().Find(who)) onNoResultFound();
}

void SearchPlayerPopupWindow::OnFound(const PersonQuery& who, const std::optional<Person>& person) {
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
  searched.reset();
  showControls();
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
  LoadingIconImage->SetActive(searched.has_value());
  Spin(*LoadingIconImage, searched.has_value());
}

}  // namespace game
