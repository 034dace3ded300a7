#include "game/online/menus/people/UserListElement.h"

#include "game/catalogue/SpritesManager.h"
#include "game/services/texts/GroupDigits.h"
#include "game/windows/controls/effects/Spinning.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

/// The colour for the names of users who are offline. It is dark enough for thin letters on a button, in all scripts.
constexpr glm::vec4 AwayColor = ColorExtender::FromBytes(84, 58, 40);
/// Seconds after a row has begun to show another user, during which a click doesn't invite him. The list is sorted
/// again and again, so the click may have been meant for the user who was shown before.
constexpr double ReactionTime = 0.5;

}  // namespace

void UserListElement::OnCreated() {
  Listen(UserButton->Clicked, [this] { OnUserButtonClicked(*this); });
  Listen(AddPlayerButton->Clicked, [this] {
    if (GetScene().GetClock().Time() - shownSince >= ReactionTime) AddPlayer(*this);
  });
}

void UserListElement::Setup(const Person& person, Invitation invitation) {
  if (std::exchange(userId, person.Id) != person.Id) shownSince = GetScene().GetClock().Time();
  NameLabel->SetPlainText(person.DisplayName);
  NameLabel->SetColor(person.IsOnline ? look::Ink : AwayColor);
  OnlineIcon->SetPicture(SpritesManager::GetSpriteForPlayerOnlineStatus(person.IsOnline));
  AddPlayerButton->GetNode().SetActive(invitation == Invitation::Possible);
  LoadingIcon->SetActive(invitation == Invitation::Pending);
  Spin(*LoadingIcon, invitation == Invitation::Pending);
  AddImageDisabled->SetActive(invitation == Invitation::Sent);
}

void UserListElement::SetRank(std::optional<int32_t> rank) {
  RankLabel->GetNode().SetActive(rank.has_value());
  if (rank) RankLabel->SetText(GroupDigits(*rank));
}

}  // namespace game
