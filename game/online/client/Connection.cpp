#include "game/online/client/Connection.h"

#include <utility>

#include "engine/storage/Log.h"

namespace game::online {

void Connection::Serve() {
  while (line) {
    const auto message = line->Receive();
    if (!message) break;
    try {
      receive(Unpack<ServerMessage>(*message));
    } catch (const BytesError& error) {
      engine::LogError("The server sent a message that is none: {}.", error.what());
      line.reset();
      fail({NoConnection, error.what(), {}});
      OnLost(goodbye);
      return;
    }
  }
  if (!line || IsOpen()) return;
  line.reset();
  fail({NoConnection, "The connection was lost", {}});
  OnLost(std::exchange(goodbye, {}));
}

void Connection::Close() {
  line.reset();
  asked.clear();
}

void Connection::send(AnyRequest what, Arrived handler) {
  if (!line) line = dial();
  asked[++lastId] = std::move(handler);
  line->Send(Pack(Request{lastId, std::move(what)}));
}

void Connection::receive(const ServerMessage& message) {
  if (const auto* farewell = std::get_if<Goodbye>(&message)) {
    goodbye = farewell->Why;
  } else if (const auto* answer = std::get_if<Answer>(&message)) {
    // The handler may ask something new.
    if (auto question = asked.extract(answer->Id)) question.mapped()(answer->Error, answer->Content);
  } else {
    OnMessage(message);
  }
}

void Connection::fail(const Error& error) {
  for (const auto& [id, handler] : std::exchange(asked, {})) handler(error, {});
}

}  // namespace game::online
