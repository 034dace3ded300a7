#include "game/online/menus/lobby/RoomSlotStatusBarView.h"

#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"
#include "game/windows/controls/effects/ColorExtender.h"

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

/// By GameStatusAtLobby.
constexpr Sign Signs[] = {
    {"", OtherPlayersTurnColor, "ic_opponent_turn"},
    {"LKey_It's Your Turn!", YourTurnColor, "ic_your_turn"},
    {"LKey_Turn1Txt", OtherPlayersTurnColor, "ic_opponent_turn"},
    {"LKey_NotStartedGameKey", OtherPlayersTurnColor, "ic_opponent_turn"},
    {"LKey_GameFinished", VictoryColor, "ic_laurel"},
    {"LKey_Online_TakeColor", YourTurnColor, "ic_your_turn"},
};
constexpr Sign Invited{"LKey_InvitedToRoom", InvitationColor, "ic_invitation"};
constexpr Sign SomebodyWaits{"LKey_Online_SomebodyWaits", InvitationColor, "ic_playerspanel_online"};
constexpr Sign NobodyThere{"LKey_Online_NobodyThere", OtherPlayersTurnColor, "ic_playerspanel_offline"};

const Sign& signOf(MultiplayerRoomSlotType type, const RoomEntry& room) {
  switch (type) {
    case MultiplayerRoomSlotType::Invitation:
      return Invited;
    case MultiplayerRoomSlotType::OpenRoom:
      return room.RoomIsOnline ? SomebodyWaits : NobodyThere;
    default:
      return Signs[static_cast<size_t>(GetGameStatusAtLobby(room))];
  }
}

std::string messageOf(const Sign& sign, const RoomEntry& room) {
  const auto isSign = [&sign](GameStatusAtLobby status) { return &sign == &Signs[static_cast<size_t>(status)]; };
  if (isSign(GameStatusAtLobby::Ended) && !room.CurrentPlayerNick.empty()) {
    return FillText(LanguageManager::GetLocalized("LKey_VictoryOf"), {room.CurrentPlayerNick});
  }
  const auto message = sign.MessageKey.empty() ? std::string() : LanguageManager::GetLocalized(sign.MessageKey);
  return isSign(GameStatusAtLobby::OpponentsTurn) ? message + " " + room.CurrentPlayerNick : message;
}

}  // namespace

GameStatusAtLobby GetGameStatusAtLobby(const RoomEntry& room) {
  using enum GameStatusAtLobby;
  if (room.GameIsEnded) return Ended;
  if (!room.IsGameStarted) return room.IsLocalPlayerMoveExpected ? ChooseColor : NotStarted;
  if (room.IsLocalPlayerMoveExpected) return YourTurn;
  return room.CurrentPlayerNick.empty() ? Invalid : OpponentsTurn;
}

void RoomSlotStatusBarView::SetupMessage(MultiplayerRoomSlotType roomSlotType, const RoomEntry& room) {
  GetNode().SetActive(roomSlotType != MultiplayerRoomSlotType::NoType);
  if (!GetNode().IsSwitchedOn()) return;
  const Sign& sign = signOf(roomSlotType, room);
  ColoredBackgroundImage->SetColor(sign.Color);
  IconImage->SetPicture(sign.Icon);
  MessageText->SetPlainText(messageOf(sign, room));
}

}  // namespace game
