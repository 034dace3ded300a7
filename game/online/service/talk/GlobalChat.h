#pragma once

#include "game/online/client/Connection.h"
#include "game/online/desk/ITalk.h"
#include "game/online/service/profanity/ProfanityHelper_core.h"

namespace game {

/// The one channel in which all users talk.
class GlobalChat {
public:
  GlobalChat(online::Connection& connection, ProfanityHelper_core& profanityHelper);

  /// With a token for the chat. Its last messages come with it.
  void Connect(const std::string& token);
  bool SendMessageToGlobalChat(const std::string& message);
  /// Ends in OnHistory.
  bool RefreshGlobalChatHistory();
  /// The oldest first.
  const std::vector<ChatLine>& GetGlobalChatHistory() const { return history; }

  engine::Event<void(const std::vector<ChatLine>& lines)> OnNewLines;
  engine::Event<void()> OnHistory;
  engine::Event<void(const std::string& message)> OnRefused;

private:
  /// Checks them, and puts each in its place.
  void take(const std::vector<online::Dictionary>& messages, bool areNew);
  void forget();

  online::Connection& connection;
  ProfanityHelper_core& profanityHelper;
  bool globalChatSubscribed = false;
  std::vector<ChatLine> history;
  engine::Subscription subscriptions[3];
};

}  // namespace game
