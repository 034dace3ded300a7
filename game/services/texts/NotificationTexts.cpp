/*
 * Chooses the title and the message of a notification from one table by its type. Both go through
 * textOf, which is told by a member pointer which of the two keys to use, and which falls back to
 * the text that was sent. Messages about a room then get its name at the end, whether they were
 * translated or sent.
 */
#include "game/services/texts/NotificationTexts.h"

#include <algorithm>
#include <iterator>

#include "game/services/texts/FillText.h"
#include "game/services/texts/JoinTexts.h"
#include "game/services/texts/LanguageManager.h"

namespace game {

namespace {

/// The keys of the texts for one type of notification.
struct TextsOfType {
  PushNotificationType Type;
  // An empty key means that the sent text is used.
  std::string_view Title;
  std::string_view Message;
};
// "It's Your Turn!" is a key like the others, to which LanguageManager adds the prefix.
constexpr TextsOfType TextsOfTypes[] = {
    {PushNotificationType::Turn, "It's Your Turn!", "PushNotificationTurnInGameMessage"},
    {PushNotificationType::StartGame, "PushNotificationGameIsStartedTitle", "PushNotificationGameIsStartedMessage"},
    {PushNotificationType::EndGame, "PushNotificationGameEndTitle", "PushNotificationGameEndMessage"},
    {PushNotificationType::GameCanBeStarted, "PushNotificationGameCouldStartTitle",
     "PushNotificationGameCouldStartMessage"},
    {PushNotificationType::TimeForMoveAllmostOver, "PushNotificationTimeIsAllmostOverTitle",
     "PushNotificationTimeIsAllmostOverMessage"},
    {PushNotificationType::TimeRunning, "It's Your Turn!", "PushNotificationTimeIsRunningMessage"},
    {PushNotificationType::TimeOver, "PushNotificationTimeIsOverTitle", "PushNotificationTimeIsOverMessage"},
    {PushNotificationType::InviteToRoom, "PushNotificationInvitationTitle", "PushNotificationInvitationMessage"},
    {PushNotificationType::NewExpansion, "LKey_PushNewExpansionsTitle", "LKey_PushNewExtensionAvailableKey"},
    {PushNotificationType::Sale, "LKey_BlackFridaySale", ""},
    {PushNotificationType::DozezNews, "LKey_PushDozezNewsTitle", ""},
    {PushNotificationType::NewGameReleased, "", "LKey_PushAdSeeNewGameKey"},
};

std::string textOf(PushNotificationType type, std::string_view TextsOfType::*key, std::string sent) {
  const auto* texts = std::ranges::find(TextsOfTypes, type, &TextsOfType::Type);
  // The order matters, since `texts` may only be read once it is known not to be the end.
  // KeyExists is asked because Translate returns the key itself for an unknown key, and players
  // would see that instead of the sent text.
  const bool isThere =
      texts != std::end(TextsOfTypes) && !(texts->*key).empty() && LanguageManager::KeyExists(texts->*key);
  return isThere ? Translate(texts->*key) : std::move(sent);
}

}  // namespace

std::string NotificationTitle(PushNotificationType type, std::string sent) {
  return textOf(type, &TextsOfType::Title, std::move(sent));
}

std::string NotificationMessage(PushNotificationType type, std::string sent, const std::string& roomName) {
  // This relies on the order of the enum: a type inserted between Turn and InviteToRoom counts as
  // one about a room, and its message gets the name.
  const bool isOfRoom = type >= PushNotificationType::Turn && type <= PushNotificationType::InviteToRoom;
  const std::string message = textOf(type, &TextsOfType::Message, std::move(sent));
  return isOfRoom ? JoinSentences(message, roomName) : message;
}

}  // namespace game
