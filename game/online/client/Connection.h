#pragma once

#include <functional>
#include <map>
#include <memory>
#include <random>

#include "engine/connection/Line.h"
#include "engine/events/Event.h"
#include "game/online/protocol/AddedMessages.h"

namespace game::online {

/// A client's one connection to the server. Everything of accounts, friends and chat is asked directly here:
///
///     connection.Ask(GetFriends{}, [](const Error& error, const std::vector<Person>& friends) { ... });
///
/// All handlers run inside Serve, never inside Ask. Where the line is lost, the connection opens another one and signs
/// in again. It repeats no question by itself: each is answered with an error.
class Connection {
public:
  /// Opens a line to the server.
  using Dial = std::function<std::unique_ptr<engine::Line>()>;
  template <typename T>
  using Handler = std::function<void(const Error& error, const T& answer)>;

  /// Of errors that no server has sent.
  static constexpr int32_t NoConnection = -1;
  /// The message of such an error where the server couldn't prove that it is the wanted one.
  static constexpr const char* Unproven = "The server has another certificate";

  /// The clock counts milliseconds.
  Connection(Dial dial, std::function<int64_t()> clock) : dial(std::move(dial)), clock(std::move(clock)) {}

  /// Opens the line first where there is none. After an error the answer is an empty one.
  template <typename T>
  void Ask(const T& request, Handler<typename T::Answer> handler) {
    if (std::is_same_v<T, SignOut>) session.clear();
    const auto id = expect([this, handler = std::move(handler)](const Error& error, const std::string& content) {
      const auto answer = error ? typename T::Answer{} : Unpack<typename T::Answer>(content);
      if constexpr (std::is_same_v<typename T::Answer, SignedIn>) {
        if (!error) session = answer.Token;
      }
      handler(error, answer);
    });
    send(PackRequest(id, request));
  }

  /// Whether the line is open, or opens.
  bool IsOpen() const { return line && line->GetState() < engine::Line::State::Closed; }
  /// It was lost and tries to come back, or a question waits for long.
  bool IsSilent() const;
  /// The clock's time.
  int64_t Now() const { return clock(); }
  /// Calls the handlers of all that has arrived.
  void Serve();
  /// Questions without an answer get none any more.
  void Close();

  /// Steps of the room, the lobby's news, chat: in the order in which they and the answers arrive.
  engine::Event<void(const ServerMessage& message)> OnMessage;
  /// The same for those that ServerMessage doesn't know, as they came: for UnpackAdded.
  engine::Event<void(std::string_view message)> OnAddedMessage;
  /// The line was lost. Either OnReturned or OnLost follows.
  engine::Event<void()> OnInterrupted;
  /// Signed in again. Whoever was in a service enters it again.
  engine::Event<void()> OnReturned;
  /// Nobody could be reached for half a minute, nobody had signed in, or the server doesn't want him back.
  engine::Event<void(std::optional<Goodbye::Reason> reason)> OnLost;

private:
  using Arrived = std::function<void(const Error& error, const std::string& content)>;
  struct Question {
    Arrived Handler;
    int64_t Time;
  };

  /// The id for the next question.
  int32_t expect(Arrived handler);
  /// Opens the line where there is none.
  void send(std::string message);
  void receive(const ServerMessage& message);
  void interrupt(const std::string& why);
  void tryAgain();
  void lose();
  /// All that was asked gets this for an answer.
  void fail(const std::string& why);

  Dial dial;
  std::function<int64_t()> clock;
  std::unique_ptr<engine::Line> line;
  std::optional<Goodbye::Reason> goodbye;
  int32_t lastId = 0;
  std::map<int32_t, Question> asked;
  /// Signs in again; empty while nobody has signed in.
  std::string session;
  /// While the connection tries to come back.
  std::optional<int64_t> interruptedAt;
  int64_t nextTry = 0;
  int64_t wait = 0;
  std::minstd_rand chance{std::random_device()()};
};

}  // namespace game::online
