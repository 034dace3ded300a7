#include "game/online/client/Connection.h"

#include <algorithm>
#include <utility>

namespace game::online {

namespace {

/// How long the connection tries to reach a server before it gives up, in milliseconds.
constexpr int64_t Patience = 30'000;
/// The wait before the next try to connect, in milliseconds. It doubles with each try up to LongestWait, and a part of
/// it is random, so that thousands of clients don't return to a server at the same instant.
constexpr int64_t FirstWait = 1'000;
constexpr int64_t LongestWait = 4'000;
/// The longest time between two calls of Serve, in milliseconds, if the computer hasn't slept meanwhile.
constexpr int64_t ShortSleep = 5'000;
/// How long an interruption may last before the user is told that he has to wait for the server, in milliseconds.
constexpr int64_t ShortInterruption = 1'000;
/// The time in milliseconds after which a server that hasn't answered a request counts as silent.
constexpr int64_t LongForAnswer = 2'500;

}  // namespace

bool Connection::IsSilent() const {
  if (state == State::Interrupted) return clock() - interruptedAt > ShortInterruption;
  return !openRequests.empty() && clock() - openRequests.begin()->second.Time > LongForAnswer;
}

void Connection::Serve() {
  // After a sleep of the computer, the time to reach a server begins anew, because the network needs some seconds to
  // come back.
  const bool hasSlept = clock() - std::exchange(servedAt, clock()) > ShortSleep;
  if (hasSlept || (line && line->GetState() == engine::Line::State::Open)) reachedAt = clock();
  while (line) {
    const auto message = line->Receive();
    if (!message) break;
    try {
      const auto known = Unpack<ServerMessage>(*message);
      if (IsAdded(known)) {
        OnAddedMessage(*message);
      } else {
        receive(known);
      }
    } catch (const BytesError& error) {
      interrupt(error.what());
    }
  }
  if (line && !IsOpen()) {
    interrupt(line->GetState() == engine::Line::State::Unproven ? Unproven : "The connection was lost");
  }
  if (state == State::Interrupted && !line) tryAgain();
}

void Connection::Close() {
  changeTo(State::Closed);
}

void Connection::changeTo(State next) {
  switch (next) {
    case State::Closed:
      line.reset();
      openRequests.clear();
      session.clear();
      break;
    case State::Open:
      if (!line) line = dial();
      break;
    case State::Interrupted:
      reachedAt = clock();
      // A server that has been silent before stays so, or the user would be told a second time.
      interruptedAt = IsSilent() ? openRequests.begin()->second.Time : reachedAt;
      wait = FirstWait;
      nextTry = std::min(nextTry, reachedAt + FirstWait);
      break;
  }
  state = next;
}

int32_t Connection::expect(AnswerHandler handler) {
  openRequests[++lastId] = {std::move(handler), clock()};
  return lastId;
}

void Connection::connectAndSend(std::string message) {
  if (state == State::Closed) changeTo(State::Open);
  if (line) line->Send(std::move(message));
}

void Connection::receive(const ServerMessage& message) {
  if (const auto* farewell = std::get_if<Goodbye>(&message)) {
    goodbye = farewell->Why;
  } else if (const auto* answer = std::get_if<Answer>(&message)) {
    // The request is removed first, because its handler may send new requests.
    if (auto request = openRequests.extract(answer->Id)) request.mapped().Handler(answer->Error, answer->Content);
  } else {
    OnMessage(message);
  }
}

void Connection::interrupt(const std::string& why) {
  line.reset();
  const bool isFirst = state != State::Interrupted;
  if (isFirst) changeTo(State::Interrupted);
  failRequests(why);
  if (isFirst) OnInterrupted();
}

void Connection::tryAgain() {
  const bool mayReturn = !goodbye || goodbye == Goodbye::Reason::ServerStops;
  if (session.empty() || !mayReturn || clock() - reachedAt > Patience) return giveUp();
  if (clock() < nextTry) return;
  nextTry = clock() + std::uniform_int_distribution(wait / 2, wait)(chance);
  wait = std::min(2 * wait, LongestWait);
  goodbye.reset();
  failRequests("There is no connection at the moment");
  line = dial();
  Ask(SignInAgain{session}, [this](const Error& error, const SignedIn&) {
    if (error.Code == NoConnection) return;
    if (error.Code == static_cast<int32_t>(AccountError::NotSignedIn)) return giveUp();
    if (error) return line.reset();  // The server can't check the session now.
    changeTo(State::Open);
    OnReturned();
  });
}

void Connection::giveUp() {
  const auto reason = std::exchange(goodbye, {});
  failRequests("There is no connection");
  Close();
  OnLost(reason);
}

void Connection::failRequests(const std::string& why) {
  for (const auto& [id, request] : std::exchange(openRequests, {})) request.Handler({NoConnection, why, {}}, {});
}

}  // namespace game::online
