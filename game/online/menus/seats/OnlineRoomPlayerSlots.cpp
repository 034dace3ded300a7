#include "game/online/menus/seats/OnlineRoomPlayerSlots.h"

#include <algorithm>
#include <iterator>

#include "game/catalogue/LocalizationHelper.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/services/texts/FillText.h"

namespace game {

void OnlineRoomPlayerSlots::OnCreated() {
  for (size_t index = 0; index < PlayerSlots.size(); ++index) {
    auto& slot = *PlayerSlots[index];
    Listen(slot.OnDeleteButtonOrLeaveRoomClicked,
           [this](UserInRoomSlot& each) { OnDeleteButtonOrLeaveRoomClicked(each); });
    Listen(slot.OnAddAIButtonClicked,
           [this, index](UserInRoomSlot& each) { OnAddAIButtonClicked(each, static_cast<int32_t>(index)); });
    Listen(slot.OnAITypeChanged, [this](UserInRoomSlot& each, PlayerType type) { OnAITypeChanged(each, type); });
    Listen(slot.OnEnter, [this](UserInRoomSlot& each) { OnEnter(each); });
  }
}

void OnlineRoomPlayerSlots::RefreshPlayersList(const std::vector<Seat>& players, int32_t maxPlayersNumber,
                                               bool localPlayerIsRoomOwner) {
  const auto most = static_cast<size_t>(std::max(maxPlayersNumber, 0));
  if (players.size() > most) {
    return DebugLogger_core::LogError("Something went wrong. There is more players than MaxPlayersNumber");
  }
  if (most <= PlayerSlots.size()) show(players, maxPlayersNumber, localPlayerIsRoomOwner);
}

void OnlineRoomPlayerSlots::show(const std::vector<Seat>& players, int32_t maxPlayersNumber,
                                 bool localPlayerIsRoomOwner) {
  for (size_t index = 0; index < PlayerSlots.size(); ++index) {
    auto& slot = *PlayerSlots[index];
    const bool exists = index < static_cast<size_t>(maxPlayersNumber);
    slot.GetNode().SetActive(exists);
    if (!exists) continue;
    const auto player = index < players.size() ? std::optional(players[index]) : std::nullopt;
    slot.SetPlayerInfo(player, localPlayerIsRoomOwner, localPlayerIsRoomOwner, false);
  }
}

std::string OnlineRoomPlayerSlots::GetUnusedAIPlayerName() const {
  std::vector<std::string> taken;
  for (const auto& slot : PlayerSlots) {
    const auto& player = slot->PlayerInfo();
    if (player && player->IsAI()) taken.push_back(player->Nickname);
  }
  return LocalizationHelper::GetLocalizedUnusedDefaultPlayerName(taken);
}

void GroupSlotOnlineRoom::SetTeamId(size_t id) {
  HeaderText->SetText(Translate("LKey_Team", {std::to_string(id + 1)}));
}

void OnlineRoomTeamPlayerSlots::OnEnabled() {
  for (size_t index = 0; index < Teams.size(); ++index) Teams[index]->SetTeamId(index);
}

void OnlineRoomTeamPlayerSlots::show(const std::vector<Seat>& players, int32_t maxPlayersNumber,
                                     bool localPlayerIsRoomOwner) {
  const bool mayAddAI = localPlayerIsRoomOwner && players.size() < static_cast<size_t>(maxPlayersNumber);
  for (size_t index = 0; index < PlayerSlots.size(); ++index) {
    const auto player = std::ranges::find(players, static_cast<int32_t>(index), &Seat::SlotId);
    PlayerSlots[index]->SetPlayerInfo(player == players.end() ? std::nullopt : std::optional(*player),
                                      localPlayerIsRoomOwner, mayAddAI, true);
  }
  for (size_t team = 0; team < Teams.size(); ++team) {
    Teams[team]->GetNode().SetActive(team < static_cast<size_t>(maxPlayersNumber / 2));
  }
  std::vector<Seat> withoutTeam;
  std::ranges::copy_if(players, std::back_inserter(withoutTeam), [](const Seat& player) { return player.SlotId < 0; });
  WithoutTeam->GetNode().SetActive(!withoutTeam.empty());
  WithoutTeam->RefreshPlayersList(withoutTeam, static_cast<int32_t>(withoutTeam.size()), localPlayerIsRoomOwner);
}

}  // namespace game
