#include "game/online/menus/seats/UserInRoomSlot.h"

#include <algorithm>

#include "game/catalogue/LocalizationHelper.h"
#include "game/catalogue/SpritesManager.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/online/desk/OnlineDesk.h"
#include "game/services/texts/FillText.h"
#include "game/windows/controls/effects/Spinning.h"
#include "game/windows/input/DropdownGamepadValueChanger.h"
#include "game/windows/input/PadlinkDozezInputManager.h"
#include "game/windows/look/PlayerTint.h"

namespace game {

namespace {

/// The levels of AI players, in the order of the drop-down list.
constexpr PlayerType Levels[] = {PlayerType::AIEasy, PlayerType::AIMedium, PlayerType::AIHard};

}  // namespace

UserInRoomSlot::UserInRoomSlotState UserInRoomSlot::GetStateForPlayerInfo(const std::optional<Seat>& player) {
  using enum UserInRoomSlotState;
  if (!player) return EmptySlot;
  if (player->RoomOwner) return PlayerHost;
  if (player->IsAI()) return PlayerAI;
  return player->Ready ? PlayerReady : PlayerConsidering;
}

void UserInRoomSlot::OnCreated() {
  Listen(DeleteButton->Clicked, [this] { OnDeleteButtonOrLeaveRoomClicked(*this); });
  Listen(EmptySlotButton->Clicked, [this] { OnAddAIButtonClicked(*this); });
  Listen(AiTypeDropdown->Changed, [this](int option) { OnAITypeChanged(*this, Levels[option]); });
}

void UserInRoomSlot::OnEnabled() {
  std::vector<engine::DropDown::Option> options;
  for (const auto level : Levels) {
    options.push_back(
        {LocalizationHelper::GetLocalizedPlayerType(level), SpritesManager::GetSpriteForPlayerType(level)});
  }
  AiTypeDropdown->SetOptions(std::move(options));
  ListenWhileEnabled(PadlinkDozezInputManager::Instance().OnCurrentSelectableComponentChanged, [this] {
    const auto* selected = PadlinkDozezInputManager::Instance().CurrentSelectedComponent();
    if (selected && selected->GetNode().IsBelow(GetNode())) OnEnter(*this);
  });
}

void UserInRoomSlot::SetWholeSlotActive(bool active) {
  PlayerPart->SetActive(active && playerInfo);
  EmptySlotButton->GetNode().SetActive(active && !playerInfo);
}

void UserInRoomSlot::SetPlayerInfo(const std::optional<Seat>& player, bool localPlayerIsRoomOwner, bool mayAddAI,
                                   bool inTeam) {
  playerInfo = player;
  SetWholeSlotActive(true);
  if (playerInfo) return showPlayer(localPlayerIsRoomOwner, inTeam);
  EmptySlotButton->SetInteractable(mayAddAI);
  EmptySlotDescription->SetText(Translate(mayAddAI ? "LKey_AddAI" : "LKey_Empty Player Slot"));
  EmptySlotIcon->SetPicture(mayAddAI ? "ic_player_add" : "ic_no_avatar");
}

void UserInRoomSlot::showPlayer(bool localPlayerIsRoomOwner, bool inTeam) {
  PlayerNicknameText->SetPlainText(playerInfo->Nickname);
  setPlayerIcon(playerInfo->PlayerColor, inTeam);
  showStatus();

  const bool isOwnersAI = playerInfo->IsAI() && localPlayerIsRoomOwner;
  PlayerStatusTypeModule->SetActive(!isOwnersAI);
  AiTypeDropdown->GetNode().SetActive(isOwnersAI);
  if (isOwnersAI && !AiTypeDropdown->IsOpen()) {
    const auto* level = std::ranges::find(Levels, playerInfo->PlayerType);
    AiTypeDropdown->SetValueQuietly(level == std::end(Levels) ? 0 : static_cast<int>(level - Levels));
  }
  const bool isOwnSeat = playerInfo->IsLocal && !playerInfo->IsAI();
  const bool canFreeSeat = localPlayerIsRoomOwner && GetScene().Service<OnlineDesk>().Kind->OwnerFreesSeats;
  const bool isOwners = isOwnersAI || (canFreeSeat && playerInfo->IsAway());
  DeleteButton->GetNode().SetActive(isOwnSeat || isOwners);
  DeleteOrLeaveButtonIconImage->SetPicture(isOwners ? "ic_delete" : "ic_leave_room");
  PlayerTopRightStatusIconImage->GetNode().SetActive(!isOwnSeat && !isOwners);
}

void UserInRoomSlot::showStatus() {
  using enum UserInRoomSlotState;
  const auto state = CurrentState();
  const bool isHost = state == PlayerHost;
  PlayerStatusText->SetText(isHost ? Translate("LKey_Host")
                            : state == PlayerConsidering
                                ? Translate("LKey_ConsideringKey")
                                : LocalizationHelper::GetLocalizedPlayerType(playerInfo->PlayerType));
  DescriptionStatusIconImage->SetPicture(SpritesManager::GetPlayerTypeIconSprite(playerInfo->PlayerType, isHost));
  PlayerTopRightStatusIconImage->SetPicture(state == PlayerConsidering ? "ic_considering" : "ic_check");
  Spin(PlayerTopRightStatusIconImage->GetNode(), state == PlayerConsidering);
}

void UserInRoomSlot::setPlayerIcon(PlayerColor color, bool inTeam) {
  const bool hasColor = color != PlayerColor::Invalid;
  const bool hasTeamSign = hasColor && inTeam && GlobalPrefs_core::Instance().ColorblindModeOn.Get();
  ColorblindIconImage->GetNode().SetActive(hasTeamSign);
  PlayerPortraitImage->SetPicture(SpritesManager::GetPlayerPortrait(color, inTeam));
  PlayerSymbolIconImage->GetNode().SetActive(hasColor);
  if (!hasColor) return;
  PlayerSymbolIconImage->SetPicture(SpritesManager::GetPlayerIcon(color));
  PlayerSymbolIconImage->SetColor(TintOf(color, inTeam));
  if (!hasTeamSign) return;
  ColorblindIconImage->SetPicture(SpritesManager::GetTeamIcon(color));
  ColorblindIconImage->SetColor(TintOfPartner(color));
}

void UserInRoomSlot::stepPlayerType(int step) {
  if (AiTypeDropdown->GetNode().IsActive()) StepThroughOptions(*AiTypeDropdown, step);
}

}  // namespace game
