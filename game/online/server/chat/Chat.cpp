#include "game/online/server/chat/Chat.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "game/online/server/storage/PackedCells.h"

namespace game::online {

namespace {

constexpr std::string_view GlobalChannel = "GlobalChannel";

constexpr const char* Add =
    "INSERT INTO chat_messages (channel, number, content) VALUES ($1, $2, $3) ON CONFLICT DO NOTHING";
constexpr const char* ForgetOld =
    "DELETE FROM chat_messages WHERE channel = $1 AND number <= "
    "(SELECT number FROM chat_messages WHERE channel = $1 ORDER BY number DESC LIMIT 1 OFFSET 100)";
constexpr const char* ForgetOne = "DELETE FROM chat_messages WHERE channel = $1 AND number = $2";
constexpr const char* ReadAll = "SELECT content FROM chat_messages WHERE channel = $1 ORDER BY number";

constexpr const char* ReadOne = "SELECT content FROM chat_messages WHERE channel = $1 AND number = $2";

constexpr size_t LongestMessage = 1000;
/// So much may be said at once, and then one message in the time of one.
constexpr int64_t TimeOfMessage = 1'000;
constexpr int64_t Breath = 10 * TimeOfMessage;

}  // namespace

Chat::Chat(Office office) : office(office) {
  // Whatever is said in a channel is kept there already.
  office.WebCalls["ArchieveGlobalChatMessage"] = [](Caller&, const Dictionary&, Reply<Dictionary> reply) { reply(); };
  office.WebCalls["GetGlobalChatHistory"] = [this](Caller&, const Dictionary&, Reply<Dictionary> reply) {
    this->office.Storage.Read({ReadAll, {std::string(GlobalChannel)}}, [reply](const Rows& rows) {
      Dictionary answer;
      for (auto& message : UnpackedRows<Dictionary>(rows)) {
        const auto time = std::to_string(Read<int64_t>(message, "t"));
        message.erase("t");
        answer[time] = std::move(message);
      }
      reply(answer);
    });
  };
}

void Chat::Answer(Caller& caller, const EnterChat& request, Reply<Nothing> reply) {
  const auto token = std::exchange(caller.Tokens[Service::Chat], {});
  if (token.empty() || token != request.Token) return reply.Refuse(AccountError::NotSignedIn, "Wrong token");
  caller.InChat = true;
  reply();
}

void Chat::Answer(Caller& caller, const SubscribeChannel& request, Reply<std::vector<Dictionary>> reply) {
  if (!caller.InChat || request.Channel != GlobalChannel) return reply.Refuse(1, "No such channel");
  office.Storage.Read({ReadAll, {request.Channel}}, [=, this, connection = caller.Connection](const Rows& rows) {
    auto* subscriber = office.Callers.Find(connection);
    if (!subscriber) return;
    subscriber->Channels.insert(request.Channel);
    reply(UnpackedRows<Dictionary>(rows));
  });
}

void Chat::Answer(Caller& caller, const Publish& request, Reply<Nothing> reply) {
  const auto text = Read<std::string>(request.Message, "m");
  if (!caller.Channels.contains(request.Channel)) return reply.Refuse(1, "No such channel");
  if (text.empty() || text.size() > LongestMessage) return reply.Refuse(1, "Too long or empty");
  const auto now = office.Surroundings.Now();
  const auto spoken = std::max(caller.SpokenUntil, now - Breath) + TimeOfMessage;
  if (spoken > now) return reply.Refuse(AccountError::TooManyTries, "Too many messages");
  caller.SpokenUntil = spoken;
  publish(request.Channel, {{"n", caller.DisplayName}, {"u", caller.UserId}, {"m", text}}, reply);
}

void Chat::publish(const std::string& channel, Dictionary message, const Reply<Nothing>& reply) {
  lastNumber = std::max(lastNumber + 1, office.Surroundings.Now());
  message["t"] = lastNumber;
  std::vector<Statement> write = {{Add, {channel, lastNumber, Packed(message)}, true}, {ForgetOld, {channel}}};
  std::ranges::move(office.Peers.Announce("chat/" + channel, lastNumber), std::back_inserter(write));
  office.Storage.Write(write, [=, this](WriteResult result) {
    if (result == WriteResult::Refused) return publish(channel, message, reply);
    if (result == WriteResult::Failed) return reply.Refuse(Unavailable());
    tell(channel, message);
    reply();
  });
}

void Chat::Forget(const std::string& userId) {
  office.Storage.Read({ReadAll, {std::string(GlobalChannel)}}, [=, this](const Rows& rows) {
    std::vector<Statement> forget;
    for (const auto& message : UnpackedRows<Dictionary>(rows)) {
      if (Read<std::string>(message, "u") != userId) continue;
      forget.push_back({ForgetOne, {std::string(GlobalChannel), Read<int64_t>(message, "t")}});
    }
    if (!forget.empty()) office.Storage.Write(std::move(forget), [](WriteResult) {});
  });
}

void Chat::Hear(const News& news) {
  const auto channel = NameIn(news.Subject, "chat");
  if (!channel) return;
  office.Storage.Read({ReadOne, {*channel, news.Number}}, [this, channel](const Rows& rows) {
    for (const auto& message : UnpackedRows<Dictionary>(rows)) tell(*channel, message);
  });
}

void Chat::tell(const std::string& channel, const Dictionary& message) {
  std::vector<ConnectionId> listeners;
  for (const auto& [connection, caller] : office.Callers.All()) {
    if (caller.Channels.contains(channel)) listeners.push_back(connection);
  }
  office.Callers.Send(listeners, ChatMessage{channel, message});
}

}  // namespace game::online
