#pragma once

#include <functional>
#include <map>
#include <memory>
#include <random>

#include "engine/connection/Line.h"
#include "engine/events/Event.h"
#include "game/online/protocol/AddedMessages.h"

namespace game::online {

/// The connection of a client to the server. Requests about accounts, friends and chat are sent by Ask:
///
///     connection.Ask(GetFriends{}, [](const Error& error, const std::vector<Person>& friends) { ... });
///
/// The handlers of answers run inside Serve, never inside Ask. The messages travel on a Line. If the line is lost,
/// the connection opens another one and signs in again. Requests that weren't answered by then aren't repeated: their
/// handlers get an error.
class Connection {
public:
  /// Opens a line to the server.
  using Dial = std::function<std::unique_ptr<engine::Line>()>;
  template <typename T>
  using Handler = std::function<void(const Error& error, const T& answer)>;

  /// The error code of requests that got no answer because there was no connection or it was lost.
  static constexpr int32_t NoConnection = -1;
  /// The message of a NoConnection error if the server has another certificate than expected.
  static constexpr const char* Unproven = "The server has another certificate";

  /// Makes a connection without opening it yet. `clock` returns the time in milliseconds.
  Connection(Dial dial, std::function<int64_t()> clock) : dial(std::move(dial)), clock(std::move(clock)) {}

  /// Sends a request, and opens the line before if it isn't open. `handler` gets the answer, or an error with an empty
  /// answer.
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
    connectAndSend(PackRequest(id, request));
  }

  /// Whether the line is open or is being opened.
  bool IsOpen() const { return line && line->GetState() < engine::Line::State::Closed; }
  /// Whether the user should be told that he has to wait for the server. That is so if the line has been lost for more
  /// than a second, or if a request has had no answer for 2.5 seconds.
  bool IsSilent() const;
  /// The present time by `clock`, in milliseconds.
  int64_t Now() const { return clock(); }
  /// Handles all messages that have arrived: calls the handlers of answers, and raises the events below.
  void Serve();
  /// Closes the line, as if the network had failed. A moment later, the connection opens another one and signs in
  /// again.
  void Reconnect() { interrupt("The line was given up"); }
  /// Closes the line and forgets the session. Handlers of unanswered requests aren't called any more.
  void Close();

  /// Raised for each message of the server that isn't an answer: steps of the room, changes of the lobby, chat.
  /// Messages and answers are passed on in the order in which they arrive.
  engine::Event<void(const ServerMessage& message)> OnMessage;
  /// Raised for messages that only some servers send, and that aren't members of ServerMessage. UnpackAdded reads the
  /// bytes of `message`.
  engine::Event<void(std::string_view message)> OnAddedMessage;
  /// Raised when the line was lost. After that, either OnReturned or OnLost is raised.
  engine::Event<void()> OnInterrupted;
  /// Raised when the line is open again after an interruption, and the user is signed in again. Services such as the
  /// chat have to be entered again.
  engine::Event<void()> OnReturned;
  /// Raised when the connection has ended for good: if no server could be reached for half a minute, if no user had
  /// signed in, or if the server has ended the session. If a server can be reached but can't sign the user in at the
  /// moment, the connection goes on trying.
  engine::Event<void(std::optional<Goodbye::Reason> reason)> OnLost;

private:
  using AnswerHandler = std::function<void(const Error& error, const std::string& content)>;
  /// A request that has no answer yet, and when it was sent, in milliseconds of `clock`.
  struct OpenRequest {
    AnswerHandler Handler;
    int64_t Time;
  };

  /// The state of the connection. Closed: the next request opens a line. Interrupted: the line was lost, and the
  /// connection tries to open another one and to sign in again.
  enum class State { Closed, Open, Interrupted };

  /// Changes the state, and does what belongs to the new state: opens or closes the line, clears the session, or notes
  /// when the interruption began.
  void changeTo(State next);
  /// Keeps the handler of the next request, and returns the request's id.
  int32_t expect(AnswerHandler handler);
  /// Sends a message. In the state Closed, opens the line first. While an interruption leaves no line, the message is
  /// lost, and tryAgain answers its request with an error.
  void connectAndSend(std::string message);
  void receive(const ServerMessage& message);
  /// Closes the line, but keeps the session, so that tryAgain can sign in again. Answers all open requests with an
  /// error whose message is `why`.
  void interrupt(const std::string& why);
  /// Opens a new line and signs in again, if it is time for the next try. Gives up in the cases that OnLost names.
  void tryAgain();
  /// Closes the connection for good, with an error for all open requests, and raises OnLost.
  void giveUp();
  /// Answers all open requests with an error whose message is `why`.
  void failRequests(const std::string& why);

  Dial dial;
  std::function<int64_t()> clock;
  State state = State::Closed;
  /// The line to the server. In the state Interrupted, it exists only during an attempt to sign in again.
  std::unique_ptr<engine::Line> line;
  /// Why the server has closed the line; nullopt if it hasn't said so.
  std::optional<Goodbye::Reason> goodbye;
  int32_t lastId = 0;
  /// The open requests by their ids, the oldest first.
  std::map<int32_t, OpenRequest> openRequests;
  /// The token with which the connection signs in again; empty while no user is signed in.
  std::string session;
  /// When the last interruption began, in milliseconds of `clock`.
  int64_t interruptedAt = 0;
  /// When the server could last be reached, in milliseconds of `clock`: the latest time at which an interruption began,
  /// a line was open, or the computer woke up.
  int64_t reachedAt = 0;
  /// When Serve was last called, in milliseconds of `clock`.
  int64_t servedAt = 0;
  /// When the next try to connect may begin, in milliseconds of `clock`.
  int64_t nextTry = 0;
  /// The longest pause after the next try, in milliseconds.
  int64_t wait = 0;
  std::minstd_rand chance{std::random_device()()};
};

}  // namespace game::online
