#include "game/online/menus/people/UserListElement.h"

#include "game/catalogue/SpritesManager.h"
#include "game/services/texts/GroupDigits.h"
#include "game/windows/controls/effects/Spinning.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

/// The colour for the names of users who are offline. It is dark enough for thin letters on a button, in all scripts.
constexpr glm::vec4 AwayColor = ColorExtender::FromBytes(84, 58, 40);

}  // namespace

void UserListElement::OnCreated() {
  Listen(UserButton->Clicked, [this] { OnUserButtonClicked(*this); });
  Listen(AddPlayerButton->Clicked, [this] { AddPlayer(*this); });
}

void UserListElement::Setup(const Person& person, Invitation invitation) {
  userId = person.Id;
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
