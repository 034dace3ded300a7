#include "game/online/menus/lobby/RoomSlotStatusBarView.h"

#include "game/services/texts/FillText.h"
#include "game/windows/controls/effects/ColorExtender.h"

namespace game {

namespace {

constexpr glm::vec4 YourTurnColor = ColorExtender::FromBytes(188, 51, 30, 128);
constexpr glm::vec4 OtherPlayersTurnColor = ColorExtender::FromBytes(116, 157, 170, 128);
constexpr glm::vec4 InvitationColor = ColorExtender::FromBytes(226, 167, 0, 128);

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
    {"LKey_GameFinished", OtherPlayersTurnColor, "ic_opponent_turn"},
};
constexpr Sign Invited{"LKey_InvitedToRoom", InvitationColor, "ic_invitation"};

GameStatusAtLobby statusOf(const RoomEntry& room) {
  using enum GameStatusAtLobby;
  if (room.GameIsEnded) return Ended;
  if (!room.IsGameStarted) return NotStarted;
  if (room.IsLocalPlayerMoveExpected) return YourTurn;
  return room.CurrentPlayerNick.empty() ? Invalid : OpponentsTurn;
}

}  // namespace

void RoomSlotStatusBarView::SetupMessage(MultiplayerRoomSlotType roomSlotType, const RoomEntry& room) {
  using enum MultiplayerRoomSlotType;
  GetNode().SetActive(roomSlotType == Invitation || roomSlotType == SavedRoom);
  if (!GetNode().IsSwitchedOn()) return;
  const auto status = statusOf(room);
  const Sign& sign = roomSlotType == Invitation ? Invited : Signs[static_cast<size_t>(status)];
  // The host of a room in which all are ready would wait for nobody.
  const auto key = room.CanBeStarted ? "LKey_StartGameWhenYouAreReady" : sign.MessageKey;
  std::string message = key.empty() ? "" : Translate(key);
  if (roomSlotType == SavedRoom && status == GameStatusAtLobby::OpponentsTurn) message += " " + room.CurrentPlayerNick;
  ColoredBackgroundImage->SetColor(sign.Color);
  IconImage->SetPicture(sign.Icon);
  MessageText->SetPlainText(message);
}

}  // namespace game
