#pragma once

#include "game/online/desk/OnlineDesk.h"
#include "game/windows/popups/PopUpWindow.h"

namespace game {

/// Shows more about a user, beside his row in a list. Here he can be added as a friend, blocked and reported.
class UserDetailsPanel : public PopUpWindow {
public:
  static constexpr std::string_view TemplateName = "User Details";
  static UserDetailsPanel& Instance() { return instance<UserDetailsPanel>(TemplateName); }
  static bool IsAnyInstanceLive() { return live<UserDetailsPanel>() != nullptr; }

  engine::Ref<engine::Label> OnlineLabel;
  engine::Ref<engine::Label> LastSeenLabel;
  engine::Ref<engine::Node> ThatsYouLabel;
  engine::Ref<engine::Button> AddFriendButton;
  engine::Ref<engine::Button> DeleteFriendButton;

  // The following parts are null if users can't be blocked.
  engine::Ref<engine::Node> BlockedPlayerInfo;
  engine::Ref<engine::Button> BlockButton;
  engine::Ref<engine::Label> BlockButtonText;
  engine::Ref<engine::Button> ReportButton;

  /// Shows a user beside `row`, or in the middle of the screen if `row` is null.
  void Show(const Person& person, const engine::Node* row = nullptr);
  const std::string& UserId() const { return userInfo.Id; }

  void Close() override;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void SelectDefaultSelectable() override;

private:
  IPeople& people() const { return *GetScene().Service<OnlineDesk>().People; }
  enum class SelectedUserStatus : int32_t { ItsYou, Friend, Blocked, Normal };
  SelectedUserStatus GetUserStatus() const;
  void setup();
  /// The position beside a row, as a part of the canvas from 0 to 1.
  glm::vec2 placeBeside(const engine::Node* row) const;
  /// Sends a request about the user. See OnlineKind::DetailsStayOpen for what follows the answer.
  void change(bool (IPeople::*request)(const std::string& userId));
  void stopWaiting();
  void onResultRecived(const std::string& userId, bool success, const std::string& message);
  void OnBlockButtonClicked();
  void OnReportButtonClicked();

  Person userInfo;
  bool isWaiting = false;
};

}  // namespace game
