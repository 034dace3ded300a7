#pragma once

#include "engine/interface/ElementGroup.h"
#include "game/online/desk/OnlineDesk.h"
#include "game/online/menus/talk/NotificationMessegesListView.h"
#include "game/windows/controls/fields/CustomInputField_core.h"
#include "game/windows/controls/tabs/HeaderWithMoreTabs.h"
#include "game/windows/input/ActionType.h"
#include "game/windows/input/SelectableComponent.h"
#include "game/windows/input/WindowCover.h"

namespace game {

enum class ChatAndNotificationsWindowState : int32_t { HIDDEN, ROOM_CHAT, GLOBAL_CHAT, NOTIFICATIONS, PEOPLE };

/// Slides in beside a menu or a running game, and leaves both alone: what is said in the room and by everybody, the
/// user's news, and his friends.
class ChatAndNotificationsWindow : public engine::Component, public WindowCover {
public:
  using State = ChatAndNotificationsWindowState;

  struct Tab {
    State Shows = State::HIDDEN;
    engine::Ref<HeaderTab> Button;
    engine::Ref<engine::Node> Page;
    /// There is something unread; it may be missing.
    engine::Ref<engine::Node> Badge;
    std::string_view TitleKey;
  };
  std::vector<Tab> Tabs;
  engine::Ref<engine::Label> Title;
  engine::Ref<engine::Button> CloseButton;
  /// Lies over a menu, which can still be used. A game stays bright.
  engine::Ref<engine::PictureView> Shade;
  engine::Ref<engine::ElementGroup> WindowCanvasGroup;
  engine::Ref<NotificationMessegesListView> NotificationsMessagesView;
  /// With the button that sends what was written.
  engine::Ref<engine::Node> InputRow;
  engine::Ref<CustomInputField_core> InputField;
  engine::Ref<engine::Button> SendButton;

  engine::Event<void()> OnChatAndNotificationsWindowStateChanged;

  /// Chats are refused where the user's platform forbids them.
  void SwitchToState(State state);
  State CurrentState() const { return currentState; }
  bool IsVisible() const { return currentState != State::HIDDEN; }
  bool IsKeyboardFocusedAtChat() const { return IsVisible() && InputField->IsEditing(); }
  void RefreshBadges();
  /// While the selection is here, the gamepad's buttons are not for the menu behind.
  bool CoversWindows() const override;
  bool CloseByEscape() override;
  /// Keyboard and gamepad go on here, and where they were once it is closed.
  void MoveSelection();
  /// When the window is laid out.
  void FocusAtFirstNewsFromRoomID(const std::string& roomId);

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  OnlineDesk& desk() const { return GetScene().Service<OnlineDesk>(); }
  const Tab& tabOf(State state) const;
  void reconsiderStatesAvailability();
  void showState();
  void OnInputFieldSubmited();
  void onControllerButtonDown(ActionType action);
  void switchToNextTab(int step);

  State currentState = State::HIDDEN;
  engine::Ref<SelectableComponent> selectedBefore;
};

/// Adds it at the right of its area.
ChatAndNotificationsWindow& AddChatAndNotificationsWindow(engine::Node& area);

}  // namespace game
