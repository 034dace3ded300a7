#pragma once

#include "game/online/desk/OnlineDesk.h"
#include "game/windows/popups/PopUpWindow.h"

namespace game {

/// Tells more of a user, beside his row in a list. He can become a friend here, or be blocked and reported.
class UserDetailsPanel : public PopUpWindow {
public:
  static constexpr std::string_view TemplateName = "User Details";
  static UserDetailsPanel& Instance() { return instance<UserDetailsPanel>(TemplateName); }
  static bool IsAnyInstanceLive() { return live<UserDetailsPanel>() != nullptr; }

  engine::Ref<engine::Label> OnlineLabel;
  engine::Ref<engine::Label> LastSeenLabel;
  engine::Ref<engine::Node> ThatsYouLabel;
  engine::Ref<engine::Button> InviteButton;
  engine::Ref<engine::Button> AddFriendButton;
  engine::Ref<engine::Button> DeleteFriendButton;

  // The rest is only there where users can be blocked.
  engine::Ref<engine::Node> BlockedPlayerInfo;
  engine::Ref<engine::Button> BlockButton;
  engine::Ref<engine::Label> BlockButtonText;
  engine::Ref<engine::Button> ReportButton;

  /// In the middle of the screen without a row. Whoever can be invited has a button for it.
  void Show(const Person& person, const engine::Node* row = nullptr, std::function<void()> invite = {});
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
  /// In parts of the canvas.
  glm::vec2 placeBeside(const engine::Node* row) const;
  /// The panel closes with the answer.
  void change(bool (IPeople::*request)(const std::string& userId));
  void onResultRecived(const std::string& userId, bool success, const std::string& message);
  void OnBlockButtonClicked();
  void OnReportButtonClicked();

  Person userInfo;
  std::function<void()> invite;
  bool isWaiting = false;
};

}  // namespace game
