#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/online/desk/IPeople.h"

namespace game {

/// A user in a list: shows his name and whether he is online. He can be invited to the present room if the room isn't
/// full.
class UserListElement : public engine::Component {
public:
  enum class Invitation : int32_t { None, Possible, Pending, Sent };

  engine::Ref<engine::Button> UserButton;
  engine::Ref<engine::Label> NameLabel;
  engine::Ref<engine::Label> RankLabel;
  engine::Ref<engine::PictureView> OnlineIcon;
  engine::Ref<engine::Button> AddPlayerButton;
  engine::Ref<engine::Node> LoadingIcon;
  /// The picture that replaces AddPlayerButton when the user has been invited.
  engine::Ref<engine::Node> AddImageDisabled;

  engine::Event<void(UserListElement& sender)> OnUserButtonClicked;
  /// Raised when the user should be invited to the present room.
  engine::Event<void(UserListElement& sender)> AddPlayer;

  void Setup(const Person& person, Invitation invitation);
  void SetRank(std::optional<int32_t> rank);
  const std::string& UserId() const { return userId; }

protected:
  void OnCreated() override;

private:
  std::string userId;
};

void BuildUserListElement(engine::Node& node);

}  // namespace game
