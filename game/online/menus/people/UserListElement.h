#pragma once

#include "engine/interface/Button.h"
#include "engine/interface/Label.h"
#include "engine/interface/PictureView.h"
#include "game/online/desk/IPeople.h"

namespace game {

/// A user in a list: shows his name and whether he is online. He can be invited to the present room if that isn't full.
class UserListElement : public engine::Component {
public:
  enum class Invitation : int32_t { None, Possible, Pending, Sent };

  // The parts of the row.
  engine::Ref<engine::Button> UserButton;
  engine::Ref<engine::Label> NameLabel;
  /// The user's rank.
  engine::Ref<engine::Label> RankLabel;
  engine::Ref<engine::PictureView> OnlineIcon;
  engine::Ref<engine::Button> AddPlayerButton;
  engine::Ref<engine::Node> LoadingIcon;
  engine::Ref<engine::Node> AddImageDisabled;

  engine::Event<void(UserListElement& sender)> OnUserButtonClicked;
  engine::Event<void(UserListElement& sender)> AddPlayer;

  void Setup(const Person& person, Invitation invitation);
  void SetRank(std::optional<int32_t> rank);
  const std::string& UserId() const { return userId; }

protected:
  void OnCreated() override;

private:
  std::string userId;
  /// The time at which the row began to show this user.
  double shownSince = 0;
};

void BuildUserListElement(engine::Node& node);

}  // namespace game
