#include "game/online/menus/lobby/RoomSlotStatusBarView.h"

#include <algorithm>

#include "game/foundation/GlobalConsts_core.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/look/Look.h"

namespace game {

namespace {

constexpr glm::vec4 YourTurnColor = ColorExtender::FromBytes(188, 51, 30, 128);
constexpr glm::vec4 OtherPlayersTurnColor = ColorExtender::FromBytes(116, 157, 170, 128);
constexpr glm::vec4 InvitationColor = ColorExtender::FromBytes(226, 167, 0, 128);
constexpr glm::vec4 VictoryColor = ColorExtender::FromBytes(236, 184, 52, 160);

struct Sign {
  std::string_view MessageKey;
  glm::vec4 Color;
  std::string_view Icon;
};

/// The signs of all statuses, indexed by GameStatusAtLobby.
constexpr Sign Signs[] = {
    {"", OtherPlayersTurnColor, "ic_opponent_turn"},
    {"LKey_It's Your Turn!", YourTurnColor, "ic_your_turn"},
    {"LKey_Turn1Txt", OtherPlayersTurnColor, "ic_opponent_turn"},
    {"LKey_NotStartedGameKey", OtherPlayersTurnColor, "ic_opponent_turn"},
    {"LKey_GameFinished", VictoryColor, "ic_laurel"},
    {"LKey_Online_TakeColor", YourTurnColor, "ic_your_turn"},
    {"LKey_Online_HurryUp", look::Loss, "ic_your_turn"},
};
constexpr Sign Invited{"LKey_InvitedToRoom", InvitationColor, "ic_invitation"};
constexpr Sign SomebodyWaits{"LKey_Online_SomebodyWaits", InvitationColor, "ic_playerspanel_online"};
constexpr Sign NobodyThere{"LKey_Online_NobodyThere", OtherPlayersTurnColor, "ic_playerspanel_offline"};

/// The sign for an invitation or an open room; null for the user's own rooms, which show the status of the game.
const Sign* signOfOpenRoom(MultiplayerRoomSlotType type, const RoomEntry& room) {
  if (type == MultiplayerRoomSlotType::Invitation) return &Invited;
  if (type == MultiplayerRoomSlotType::OpenRoom) return room.RoomIsOnline ? &SomebodyWaits : &NobodyThere;
  return nullptr;
}

int64_t timeLeft(const RoomEntry& room) {
  return std::max<int64_t>(room.MoveUntil - GlobalConsts_core::NowTimeInMilliseconds(), 0);
}

}  // namespace

GameStatusAtLobby GetGameStatusAtLobby(const RoomEntry& room) {
  using enum GameStatusAtLobby;
  if (room.GameIsEnded) return Ended;
  if (!room.IsGameStarted) return room.IsLocalPlayerMoveExpected ? ChooseColor : NotStarted;
  if (room.IsLocalPlayerMoveExpected)
    return room.MoveUntil != 0 && timeLeft(room) < MoveWarningTime ? HurryUp : YourTurn;
  return room.CurrentPlayerNick.empty() ? Invalid : OpponentsTurn;
}

std::string DescribeStatus(const RoomEntry& room) {
  if (room.CanBeStarted) return LanguageManager::GetLocalized("LKey_StartGameWhenYouAreReady");
  const auto status = GetGameStatusAtLobby(room);
  const auto key = Signs[static_cast<size_t>(status)].MessageKey;
  const std::string text = key.empty() ? "" : LanguageManager::GetLocalized(key);
  if (status == GameStatusAtLobby::HurryUp) {
    std::string time = GlobalConsts_core::GetTimeString(timeLeft(room));
    if (time.ends_with(' ')) time.pop_back();
    return FillText(text, {time});
  }
  if (room.CurrentPlayerNick.empty()) return text;
  if (status == GameStatusAtLobby::OpponentsTurn) return text + " " + room.CurrentPlayerNick;
  if (status != GameStatusAtLobby::Ended) return text;
  return FillText(LanguageManager::GetLocalized("LKey_VictoryOf"), {room.CurrentPlayerNick});
}

void RoomSlotStatusBarView::SetupMessage(MultiplayerRoomSlotType roomSlotType, const RoomEntry& room) {
  GetNode().SetActive(roomSlotType != MultiplayerRoomSlotType::NoType);
  if (!GetNode().IsSwitchedOn()) return;
  const Sign* open = signOfOpenRoom(roomSlotType, room);
  const Sign& sign = open ? *open : Signs[static_cast<size_t>(GetGameStatusAtLobby(room))];
  ColoredBackgroundImage->SetColor(sign.Color);
  MessageText->SetColor(sign.Color == look::Loss ? look::Parchment : look::Ink);
  IconImage->SetPicture(sign.Icon);
  MessageText->SetPlainText(open ? LanguageManager::GetLocalized(sign.MessageKey) : DescribeStatus(room));
}

}  // namespace game
