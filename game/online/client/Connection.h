#pragma once

#include <functional>
#include <map>
#include <memory>

#include "engine/connection/Line.h"
#include "engine/events/Event.h"
#include "game/online/protocol/Messages.h"
#include "game/online/protocol/Packing.h"

namespace game::online {

/// A client's one connection to the server. Everything of accounts, friends and chat is asked directly here:
///
///     connection.Ask(GetFriends{}, [](const Error& error, const std::vector<Person>& friends) { ... });
///
/// All handlers run inside Serve, never inside Ask.
class Connection {
public:
  /// Opens a line to the server.
  using Dial = std::function<std::unique_ptr<engine::Line>()>;
  template <typename T>
  using Handler = std::function<void(const Error& error, const T& answer)>;

  /// Of errors that no server has sent.
  static constexpr int32_t NoConnection = -1;

  explicit Connection(Dial dial) : dial(std::move(dial)) {}

  /// Opens the line first where there is none. After an error the answer is an empty one.
  template <typename T>
  void Ask(const T& request, Handler<typename T::Answer> handler) {
    send(request, [handler = std::move(handler)](const Error& error, const std::string& content) {
      using Answer = typename T::Answer;
      handler(error, error ? Answer{} : Unpack<Answer>(content));
    });
  }

  /// Whether the line is open, or opens.
  bool IsOpen() const { return line && line->GetState() != engine::Line::State::Closed; }
  /// Calls the handlers of all that has arrived.
  void Serve();
  /// Questions without an answer get none any more.
  void Close();

  /// Steps of the room, the lobby's news, chat: in the order in which they and the answers arrive.
  engine::Event<void(const ServerMessage& message)> OnMessage;
  /// It ended without having been closed here. The reason is the server's, where it gave one.
  engine::Event<void(std::optional<Goodbye::Reason> reason)> OnLost;

private:
  using Arrived = std::function<void(const Error& error, const std::string& content)>;

  void send(AnyRequest what, Arrived handler);
  void receive(const ServerMessage& message);
  void fail(const Error& error);

  Dial dial;
  std::unique_ptr<engine::Line> line;
  std::optional<Goodbye::Reason> goodbye;
  int32_t lastId = 0;
  std::map<int32_t, Arrived> asked;
};

}  // namespace game::online
