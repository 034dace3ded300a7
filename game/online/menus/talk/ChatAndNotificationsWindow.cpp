#include "game/online/menus/talk/ChatAndNotificationsWindow.h"

#include <algorithm>

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "game/foundation/StringValider.h"
#include "game/services/media/FxSingleton_core.h"
#include "game/services/platform/PlatformHelper_core.h"
#include "game/services/texts/FillText.h"
#include "game/shell/menu/MainMenuNavigator_core.h"
#include "game/windows/controls/scrolling/ScrollRectEnsureVisible.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/look/Look.h"
#include "game/windows/popups/PopUpWindow.h"

namespace game {

namespace {

constexpr engine::Pace FadePace{.Duration = 0.4, .Curve = engine::Ease::Linear};

bool isChat(ChatAndNotificationsWindowState state) {
  using enum ChatAndNotificationsWindowState;
  return state == ROOM_CHAT || state == GLOBAL_CHAT;
}

}  // namespace

void ChatAndNotificationsWindow::OnCreated() {
  for (const Tab& tab : Tabs) {
    Listen(tab.Button->OnTabClicked, [this, state = tab.Shows](HeaderTab&) { SwitchToState(state); });
  }
  Listen(CloseButton->Clicked, [this] { SwitchToState(State::HIDDEN); });
  Listen(SendButton->Clicked, &ChatAndNotificationsWindow::OnInputFieldSubmited);
  Listen(InputField->OnInputFieldSubmit, [this](CustomInputField_core&) { OnInputFieldSubmited(); });
  PadlinkDozezInputManager::Instance().AddCover(*this);
}

void ChatAndNotificationsWindow::OnEnabled() {
  const auto reconsider = [this](auto&&...) { reconsiderStatesAvailability(); };
  ListenWhileEnabled(desk().Rooms->OnJoined, reconsider);
  // This event is also raised when the user is sent away from his room.
  ListenWhileEnabled(desk().Rooms->OnCreateOrJoinToRoomFailed, reconsider);
  // OnLeft is raised before the server has answered, so the user is still in the room for a moment.
  ListenWhileEnabled(desk().Rooms->OnLeft, [this] {
    StartRoutine(engine::Later(engine::Until([this] { return !desk().Rooms->IsInRoom(); }),
                               [this] { reconsiderStatesAvailability(); }));
  });
  ListenWhileEnabled(desk().Account->OnSignedIn, reconsider);
  ListenWhileEnabled(desk().Account->OnDisconnected, reconsider);
  ListenWhileEnabled(PadlinkDozezInputManager::Instance().OnButtonDown,
                     [this](ActionType action, int) { onControllerButtonDown(action); });
  ListenWhileEnabled(desk().Talk->OnNotSaid, [this](Chat where, const std::string& message) {
    takeBack(where == Chat::Room ? State::ROOM_CHAT : State::GLOBAL_CHAT, message);
  });
  reconsiderStatesAvailability();
}

const ChatAndNotificationsWindow::Tab& ChatAndNotificationsWindow::tabOf(State state) const {
  return *std::ranges::find(Tabs, state, &Tab::Shows);
}

void ChatAndNotificationsWindow::takeBack(State chat, const std::string& message) {
  drafts[chat].Refused.push_back(message);
  showRefused();
}

/// Puts the oldest refused line of this chat back into the text field, unless the user is writing something there.
void ChatAndNotificationsWindow::showRefused() {
  if (!isChat(currentState) || !StringValider::IsBlank(InputField->Text())) return;
  auto& refused = drafts[currentState].Refused;
  if (refused.empty()) return;
  InputField->SetText(refused.front());
  InputField->Select(refused.front().size(), refused.front().size());
  refused.erase(refused.begin());
}

void ChatAndNotificationsWindow::reconsiderStatesAvailability() {
  if (!desk().Account->IsConnected()) {
    SwitchToState(State::HIDDEN);
    return drafts.clear();
  }
  const bool isInRoom = desk().Rooms->IsInRoom();
  tabOf(State::ROOM_CHAT).Button->Button->SetInteractable(isInRoom);
  if (!isInRoom && currentState == State::ROOM_CHAT) SwitchToState(State::GLOBAL_CHAT);
  if (!isInRoom) drafts.erase(State::ROOM_CHAT);
}

void ChatAndNotificationsWindow::SwitchToState(State state) {
  if (state == currentState) return;
  if (isChat(state) && PlatformHelper_core::CurrentPlatform().IsParentalControlEnabled()) return;
  const bool wasVisible = IsVisible();
  if (isChat(currentState)) drafts[currentState].Text = InputField->Text();
  if (isChat(state)) InputField->SetText(drafts[state].Text);
  currentState = state;
  showRefused();
  if (state == State::GLOBAL_CHAT) desk().Talk->RefreshLines(Chat::Global);
  if (IsVisible()) showState();
  if (wasVisible != IsVisible()) {
    WindowCanvasGroup->SetInteractable(IsVisible());
    WindowCanvasGroup->SetBlocksHits(IsVisible());
    if (IsVisible()) {
      WindowCanvasGroup->GetNode().SetActive(true);
      openedInFrame = GetScene().GetClock().Frame();
    }
    if (Shade) engine::Move(engine::AlphaOf(*Shade), IsVisible() ? look::Shade.a : 0.f, FadePace);
    engine::Move(engine::AlphaOf(*WindowCanvasGroup), IsVisible() ? 1.f : 0.f, FadePace)
        .SetCompletion(engine::BoundTo(*this, [this] { WindowCanvasGroup->GetNode().SetActive(IsVisible()); }));
    MoveSelection();
    FxSingleton_core& sounds = FxSingleton_core::Instance();
    if (IsVisible()) {
      sounds.PlayWindowOpenFx();
    } else {
      sounds.PlayWindowCloseFx();
    }
  }
  // The content is selected in the next frame, so that the key that has opened a chat isn't written into its field.
  if (IsVisible()) StartRoutine(engine::Later(engine::NextFrame(), [this] { selectContent(); }));
  OnChatAndNotificationsWindowStateChanged();
}

/// Selects the text field of a chat, or the latest notification with a button.
void ChatAndNotificationsWindow::selectContent() {
  // Behind a pop-up, the field would take the Enter that is meant for the pop-up.
  if (!IsVisible() || PopUpWindow::IsAnyPopupInstanceVisible()) return;
  const bool hasGamepad = PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::CONTROLLER;
  if (isChat(currentState) && !hasGamepad) return InputField->Control::Select();
  if (!CoversWindows()) return;
  // With a gamepad, the user only begins to write when he presses Confirm, because a keyboard then covers the screen.
  const engine::Control* content = InputField.Get();
  if (!isChat(currentState)) content = NotificationsMessagesView->LatestButton();
  if (content) content->GetNode().Find<SelectableComponent>()->Enter(NavigationDirection::DOWN);
}

bool ChatAndNotificationsWindow::CoversWindows() const {
  const auto* selected = PadlinkDozezInputManager::Instance().CurrentSelectedComponent();
  return selected && selected->GetNode().IsBelow(WindowCanvasGroup->GetNode());
}

/// Closes the window with the Escape key, but not in a game, which uses the key itself.
bool ChatAndNotificationsWindow::CloseByEscape() {
  if (!IsVisible() || !GetNode().FindAbove<MainMenuNavigator_core>()) return false;
  SwitchToState(State::HIDDEN);
  return true;
}

void ChatAndNotificationsWindow::MoveSelection() {
  const auto& input = PadlinkDozezInputManager::Instance();
  if (IsVisible() && input.CurrentControllType() != ControllType::MOUSE_OR_TOUCH) {
    selectedBefore = input.CurrentSelectedComponent();
    tabOf(currentState).Button->GetNode().Find<SelectableComponent>()->Enter(NavigationDirection::DOWN);
  } else if (!IsVisible() && CoversWindows()) {
    // The selection moves in the next frame, because the button that has closed the window would also act on the newly
    // selected control.
    StartRoutine(engine::Later(engine::NextFrame(), [this] {
      if (selectedBefore && selectedBefore->IsActive()) selectedBefore->Enter(NavigationDirection::INVALID);
    }));
  }
}

void ChatAndNotificationsWindow::showState() {
  for (const Tab& tab : Tabs) {
    tab.Button->SetSelected(tab.Shows == currentState);
    tab.Page->SetActive(tab.Shows == currentState);
  }
  Title->SetText(Translate(tabOf(currentState).TitleKey));
  InputRow->SetActive(isChat(currentState));
  RefreshBadges();
}

void ChatAndNotificationsWindow::RefreshBadges() {
  const auto show = [this](State state, bool isUnread) {
    tabOf(state).Badge->SetActive(isUnread && currentState != state);
  };
  show(State::ROOM_CHAT, desk().Rooms->IsInRoom() && desk().Talk->HasUnreadLines(Chat::Room));
  show(State::NOTIFICATIONS, desk().Talk->HasUnreadNotifications());
}

void ChatAndNotificationsWindow::OnInputFieldSubmited() {
  const std::string text = InputField->Text();
  if (StringValider::IsBlank(text) || !isChat(currentState)) return;
  if (!desk().Talk->Say(currentState == State::ROOM_CHAT ? Chat::Room : Chat::Global, text)) return;
  InputField->SetText("");
  if (InputField->HadScreenKeyboard()) return showRefused();
  // With a real keyboard, the user can write the next message at once.
  StartRoutine(engine::Later(engine::NextFrame(), [this] {
    InputField->BeginEdit();
    showRefused();
  }));
}

void ChatAndNotificationsWindow::FocusAtFirstNewsFromRoomID(const std::string& roomId) {
  const auto focus = [this, roomId] {
    auto* bar = NotificationsMessagesView->GetRoomNotificationIfExists(roomId);
    auto* scroll = NotificationsMessagesView->Scrolling->GetNode().Find<ScrollRectEnsureVisible>();
    if (bar) scroll->CenterOnItem(*engine::Rectangle::Find(bar->GetNode()));
  };
  // The list first scrolls to its end, which takes some frames.
  StartRoutine(engine::Later(engine::Frames(3), focus));
}

/// Handles the gamepad's buttons only while the selection is in this window, because a game beside it also uses them.
void ChatAndNotificationsWindow::onControllerButtonDown(ActionType action) {
  if (!IsVisible() || !CoversWindows() || PopUpWindow::IsAnyPopupInstanceVisible()) return;
  switch (action) {
    case ActionType::NextTab:
      return switchToNextTab(1);
    case ActionType::PrevTab:
      return switchToNextTab(-1);
    case ActionType::NavigationRight:
      // The press that has opened the window doesn't also close it.
      if (openedInFrame == GetScene().GetClock().Frame()) return;
      [[fallthrough]];
    case ActionType::RightStickPressed:
      return SwitchToState(State::HIDDEN);
    case ActionType::Back:
      // Only for gamepads: with the keyboard, CloseByEscape is called elsewhere.
      if (PadlinkDozezInputManager::Instance().CurrentControllType() == ControllType::CONTROLLER) CloseByEscape();
      return;
    default:
      return;
  }
}

void ChatAndNotificationsWindow::switchToNextTab(int step) {
  const auto count = static_cast<int>(Tabs.size());
  auto index = static_cast<int>(&tabOf(currentState) - Tabs.data());
  do {
    index = (index + step + count) % count;
  } while (!Tabs[index].Button->Button->IsInteractable());
  FxSingleton_core::Instance().PlayFx(SoundType::Click);
  SwitchToState(Tabs[index].Shows);
  Tabs[index].Button->GetNode().Find<SelectableComponent>()->Enter(NavigationDirection::DOWN);
}

}  // namespace game
