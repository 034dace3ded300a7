#pragma once

#include "game/online/desk/OnlineDesk.h"
#include "game/windows/popups/PopUpWindow.h"

namespace game {

/// Tells more of a user, beside his row in a list. He can become a friend here.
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

  /// In the middle of the screen without a row.
  void Show(const Person& person, const engine::Node* row = nullptr);
  const std::string& UserId() const { return userInfo.Id; }

  void Close() override;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void SelectDefaultSelectable() override;

private:
  IPeople& people() const { return *GetScene().Service<OnlineDesk>().People; }
  void setup();
  /// In parts of the canvas.
  glm::vec2 placeBeside(const engine::Node* row) const;
  void changeFriendship(bool isRequested);
  void onResultRecived(const std::string& userId, bool success, const std::string& message);

  Person userInfo;
  bool isWaiting = false;
};

}  // namespace game
