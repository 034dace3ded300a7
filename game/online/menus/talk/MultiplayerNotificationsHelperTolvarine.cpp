#include "game/online/menus/talk/MultiplayerNotificationsHelperTolvarine.h"

#include <algorithm>

#include "game/catalogue/SpritesManager.h"
#include "game/services/media/SpritesManager_core.h"
#include "game/services/texts/FillText.h"
#include "game/windows/controls/effects/ColorExtender.h"
#include "game/windows/look/Look.h"
#include "game/windows/look/PlayerTint.h"

namespace game {

namespace {

constexpr float ChatColorAlpha = 0.12f;
/// The background of the user's own lines in the global chat, where players have no colours.
const glm::vec4 OwnLineColor = ColorExtender::ModifyAlpha(look::Terracotta, 0.13f);

/// The kinds of notifications that have a look and an action of their own.
struct NewsLook {
  PushNotificationType Type;
  MessageBar::Action Action;
  glm::vec4 BackgroundColor{1, 1, 1, 0};
};
constexpr NewsLook NewsLooks[] = {
    {PushNotificationType::Turn, MessageBar::Action::EnterRoom},
    {PushNotificationType::StartGame, MessageBar::Action::EnterRoom},
    {PushNotificationType::TimeForMoveAllmostOver, MessageBar::Action::EnterRoom},
    {PushNotificationType::TimeRunning, MessageBar::Action::EnterRoom},
    {PushNotificationType::InviteToRoom, MessageBar::Action::EnterRoom},
    {PushNotificationType::NewExpansion, MessageBar::Action::CheckTheOffer,
     ColorExtender::FromBytes(116, 157, 170, 76)},
    {PushNotificationType::Sale, MessageBar::Action::CheckTheOffer, ColorExtender::FromBytes(188, 51, 30, 48)},
};

MessageBar::Sign iconOf(PlayerColor color, bool isTeamPlay) {
  if (color == PlayerColor::Invalid) return {};
  return {SpritesManager::GetPlayerIcon(color), TintOf(color, isTeamPlay)};
}

/// The portrait of a player; a neutral one if he has no colour.
MessageBar::Sign portraitOf(PlayerColor color, bool isTeamPlay) {
  return color == PlayerColor::Invalid ? MessageBar::Sign{SpritesManager_core::GetSprite("ic_no_avatar")}
                                       : iconOf(color, isTeamPlay);
}

std::string messageAbout(const Seat& player, std::string_view key) {
  return Translate(key, {"<b>" + WithoutTags(player.Nickname) + "</b>"});
}

}  // namespace

bool MultiplayerNotificationsHelperTolvarine::IsInTeamPlay(const IRooms& rooms) {
  const auto room = rooms.CurrentRoom();
  return room && room->IsTeamPlay();
}

MessageBar MultiplayerNotificationsHelperTolvarine::GetNotificationSetupParametersForChatMessage(const ChatLine& line,
                                                                                                 bool isTeamPlay) {
  MessageBar bar{.Title = line.SenderName,
                 .Message = WithoutTags(line.Message),
                 .SendTime = line.Time,
                 .IsOnline = line.IsSenderOnline,
                 .Icon = iconOf(line.SenderColor, isTeamPlay),
                 .IsLocal = line.IsSenderLocal};
  if (bar.Icon.Picture) {
    bar.BackgroundColor = ColorExtender::ModifyAlpha(bar.Icon.Color, ChatColorAlpha);
  } else if (bar.IsLocal) {
    bar.BackgroundColor = OwnLineColor;
  }
  return bar;
}

MessageBar MultiplayerNotificationsHelperTolvarine::GetChatNewsNotificationsParameters(
    const NotificationEntry& notification) {
  MessageBar bar{.Title = notification.Title,
                 .Message = WithoutTags(notification.Message),
                 .SendTime = notification.OriginTime,
                 .Icon = {SpritesManager::GetSpriteForNotificationMainIcon(notification.Type)},
                 .Notification = notification};
  const auto* look = std::ranges::find(NewsLooks, notification.Type, &NewsLook::Type);
  if (look == std::end(NewsLooks)) return bar;
  bar.ButtonAction = look->Action;
  bar.BackgroundColor = look->BackgroundColor;
  return bar;
}

MessageBar MultiplayerNotificationsHelperTolvarine::GetPopupNotificationSetupParametersForRoomChatMessage(
    const ChatLine& line, bool isTeamPlay) {
  return {.Title = line.SenderName,
          .Message = WithoutTags(line.Message),
          .Sender = line.SenderId,
          .IsOnline = line.IsSenderOnline,
          .Icon = iconOf(line.SenderColor, isTeamPlay),
          .Image = {SpritesManager_core::GetSprite("ic_chat")}};
}

MessageBar MultiplayerNotificationsHelperTolvarine::GetPopupNotificationSetupParametersForInviteOrRoomPropmt(
    const NotificationEntry& notification) {
  return {.Title = notification.Title,
          .Message = WithoutTags(notification.Message),
          .Icon = {SpritesManager::GetSpriteForNotificationMainIcon(notification.Type)},
          .Notification = notification};
}

MessageBar MultiplayerNotificationsHelperTolvarine::GetPopupNotificationSetupParametersForPlayerLeftOrJoinedRoomInfo(
    const Seat& player, bool isTeamPlay) {
  return {.Message =
              messageAbout(player, player.IsActive ? "LKey_NotificationPlayerEntered" : "LKey_NotificationPlayerLeft"),
          .Sender = player.UserId,
          .Image = portraitOf(player.PlayerColor, isTeamPlay)};
}

MessageBar MultiplayerNotificationsHelperTolvarine::GetPopupNotificationSetupParametersForPlayerLeftLiveGame(
    const Seat& player, bool isTeamPlay) {
  return {.Message = messageAbout(player, "LKey_Player Could Not Connect"),
          .Sender = player.UserId,
          .Image = portraitOf(player.PlayerColor, isTeamPlay)};
}

MessageBar MultiplayerNotificationsHelperTolvarine::GetPopupNotificationSetupParametersForPlayerAbandonedRoom(
    const Seat& player, bool isTeamPlay) {
  return {.Title = Translate("LKey_SurrenderedKey", {player.Nickname}),
          .Message = Translate("LKey_ConvertedToAIKey"),
          .Image = portraitOf(player.PlayerColor, isTeamPlay)};
}

MessageBar MultiplayerNotificationsHelperTolvarine::GetPopupNotificationSetupParametersForSilentServer() {
  return {.Message = Translate("LKey_Online_ServerIsSilent"),
          .Image = {SpritesManager_core::GetSprite("ic_playerspanel_offline")}};
}

}  // namespace game
