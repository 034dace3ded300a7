#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/interface/ElementGroup.h"
#include "game/online/desk/OnlineDesk.h"
#include "game/online/menus/talk/NotificationMessegesListView.h"
#include "game/windows/controls/fields/CustomInputField_core.h"
#include "game/windows/controls/tabs/HeaderWithMoreTabs.h"
#include "game/windows/input/ActionType.h"
#include "game/windows/input/SelectableComponent.h"
#include "game/windows/input/WindowCover.h"

namespace game {

enum class ChatAndNotificationsWindowState : int32_t { HIDDEN, ROOM_CHAT, GLOBAL_CHAT, NOTIFICATIONS };

/// The window for the room's chat, the global chat and notifications. It appears beside a menu or a running
/// game, both of which can still be used.
class ChatAndNotificationsWindow : public engine::Component, public WindowCover {
public:
  using State = ChatAndNotificationsWindowState;

  struct Tab {
    State Shows = State::HIDDEN;
    engine::Ref<HeaderTab> Button;
    engine::Ref<engine::Node> Page;
    /// Shows that the tab has something unread. May be missing.
    engine::Ref<engine::Node> Badge;
    std::string_view TitleKey;
  };
  std::vector<Tab> Tabs;
  engine::Ref<engine::Label> Title;
  engine::Ref<engine::Button> CloseButton;
  /// Darkens the menu behind the window. The menu can still be used. Missing in a game.
  engine::Ref<engine::PictureView> Shade;
  engine::Ref<engine::ElementGroup> WindowCanvasGroup;
  engine::Ref<NotificationMessegesListView> NotificationsMessagesView;
  /// The row with the text field and the button that sends the message.
  engine::Ref<engine::Node> InputRow;
  engine::Ref<CustomInputField_core> InputField;
  engine::Ref<engine::Button> SendButton;

  engine::Event<void()> OnChatAndNotificationsWindowStateChanged;

  /// Opens a tab, or closes the window with HIDDEN. Does nothing for a chat if the platform forbids chats.
  void SwitchToState(State state);
  State CurrentState() const { return currentState; }
  bool IsVisible() const { return currentState != State::HIDDEN; }
  bool IsKeyboardFocusedAtChat() const { return IsVisible() && InputField->IsEditing(); }
  void RefreshBadges();
  /// Whether the selection is in this window. The menu behind it then ignores the gamepad's buttons.
  bool CoversWindows() const override;
  bool CloseByEscape() override;
  /// Moves the selection of keyboard and gamepad into the window when it opens, and back to where it was when it
  /// closes.
  void MoveSelection();
  /// Scrolls to a notification about this room, as soon as the window is laid out.
  void FocusAtFirstNewsFromRoomID(const std::string& roomId);

protected:
  void OnCreated() override;
  void OnEnabled() override;

private:
  OnlineDesk& desk() const { return GetScene().Service<OnlineDesk>(); }
  /// What the user hasn't sent yet in one of the chats.
  struct Draft {
    std::string Text;
    /// The lines that the server has refused, the oldest first. They come back into the text field one by one.
    std::vector<std::string> Refused;
  };

  const Tab& tabOf(State state) const;
  void takeBack(State chat, const std::string& message);
  void showRefused();
  void reconsiderStatesAvailability();
  void showState();
  void selectContent();
  void OnInputFieldSubmited();  // Misspelt: OnInputFieldSubmitted.
  void onControllerButtonDown(ActionType action);
  void switchToNextTab(int step);

  State currentState = State::HIDDEN;
  /// The drafts of the chats. The text of the chat that is shown stands in the text field instead.
  std::map<State, Draft> drafts;
  engine::Ref<SelectableComponent> selectedBefore;
  /// The number of the frame in which the window was opened.
  int openedInFrame = 0;
};

/// Adds the window to the right side of an area.
ChatAndNotificationsWindow& AddChatAndNotificationsWindow(engine::Node& area);

}  // namespace game
