#pragma once

#include <algorithm>
#include <deque>
#include <random>

#include "engine/connection/Line.h"
#include "engine/storage/Alone.h"
#include "game/online/server/Server.h"

namespace game::online {

/// A whole server without sockets, for tests and rehearsals: with a clock that its owner turns, and the same chance in
/// each run. Servers that share a database have one of their own each.
class ServerInProcess : public Surroundings {
public:
  ServerInProcess(std::unique_ptr<Database> database, int64_t now, std::vector<MakePart> more = {}, uint32_t seed = 0)
      : clock(now - steadyNow),
        chance(seed),
        more(std::move(more)),
        storage(std::move(database), [] { return int64_t{0}; }) {
    server.emplace(*this, storage, this->more);
  }

  /// It is killed, and starts again with what it had written.
  void Restart() {
    CutAll();
    wires.clear();
    while (storage.Work() || server->Serve()) {
    }
    server.emplace(*this, storage, more);
  }

  /// A new line to it, as a client's Connection opens one.
  std::unique_ptr<engine::Line> Dial(const std::string& address = "192.0.2.1") {
    auto wire = std::make_shared<Wire>();
    wires[++lastConnection] = wire;
    server->Connected(lastConnection, address);
    return std::make_unique<End>(std::move(wire));
  }

  /// The server handles all that has arrived. Whether there was anything.
  bool Serve() {
    bool any = false;
    for (const auto& [connection, wire] : std::map(wires)) {
      while (!wire->ToServer.empty()) {
        const auto message = std::move(wire->ToServer.front());
        wire->ToServer.pop_front();
        server->Receive(connection, message);
        any = true;
      }
      if (!wire->Cut) continue;
      server->Disconnected(connection);
      wires.erase(connection);
      any = true;
    }
    any |= !judged.empty();
    for (const auto& answer : std::exchange(judged, {})) engine::DoAlone("a question", answer);
    any |= storage.Work();
    return server->Serve() || any;
  }

  /// Cuts all connections, as a lost network does.
  void CutAll() {
    for (const auto& [connection, wire] : wires) wire->Cut = true;
  }

  /// Whether it can send mails, and those that it has sent.
  bool HasMail = true;
  std::vector<Mail> Mails;

  void Wait(int64_t milliseconds) { steadyNow += milliseconds; }
  /// Waits for hours or days in which the server ran: time limits of rooms go on.
  void WaitServing(int64_t milliseconds) {
    // The server counts the rest when it is served next.
    Write({"UPDATE served_time SET time = time + $1", {std::max<int64_t>(milliseconds - ServedTime::LongestStep, 0)}});
    Wait(milliseconds);
  }
  /// Somebody sets its machine's clock so much later, or earlier.
  void SetClock(int64_t milliseconds) { clock += milliseconds; }
  /// Puts into the database what no client could bring about so soon.
  void Write(Statement statement) {
    storage.Write({std::move(statement)}, [](WriteResult result) {
      if (result != WriteResult::Written) throw std::logic_error("The database doesn't take this.");
    });
  }

  int64_t Now() override { return clock + steadyNow; }
  int64_t SteadyNow() override { return steadyNow; }
  std::string RandomBytes(size_t count) override {
    std::string bytes(count, '\0');
    for (auto& byte : bytes) byte = static_cast<char>(chance());
    return bytes;
  }
  void HashPassword(std::string password, std::function<void(std::string)> handler) override {
    handler("#" + password);
  }
  void CheckPassword(std::string password, std::string hash, std::function<void(bool)> handler) override {
    handler(hash == "#" + password);
  }
  void Judge(std::function<bool()> question, std::function<void(bool)> handler) override {
    judged.push_back([question = std::move(question), handler = std::move(handler)] { handler(question()); });
  }
  std::string PrivacyPolicy() override { return {}; }
  bool SendsMail() override { return HasMail; }
  void SendMail(Mail mail) override { Mails.push_back(std::move(mail)); }
  void Admit(ConnectionId, bool) override {}
  void Send(ConnectionId connection, std::shared_ptr<const std::string> message) override {
    const auto wire = wires.find(connection);
    if (wire != wires.end() && !wire->second->Cut) wire->second->ToClient.push_back(*message);
  }
  void Close(ConnectionId connection) override {
    if (const auto wire = wires.find(connection); wire != wires.end()) wire->second->Cut = true;
  }

private:
  struct Wire {
    std::deque<std::string> ToServer;
    std::deque<std::string> ToClient;
    bool Cut = false;
  };

  class End : public engine::Line {
  public:
    explicit End(std::shared_ptr<Wire> wire) : wire(std::move(wire)) {}
    ~End() override { wire->Cut = true; }

    State GetState() const override { return wire->Cut && wire->ToClient.empty() ? State::Closed : State::Open; }
    void Send(std::string message) override {
      if (!wire->Cut) wire->ToServer.push_back(std::move(message));
    }
    std::optional<std::string> Receive() override {
      if (wire->ToClient.empty()) return {};
      auto message = std::move(wire->ToClient.front());
      wire->ToClient.pop_front();
      return message;
    }

  private:
    std::shared_ptr<Wire> wire;
  };

  std::map<ConnectionId, std::shared_ptr<Wire>> wires;
  ConnectionId lastConnection = 0;
  /// Far from any date, and its machine has run for a day.
  int64_t steadyNow = 86'400'000;
  int64_t clock;
  std::mt19937 chance;
  /// What another thread would have to say by now.
  std::vector<std::function<void()>> judged;
  const std::vector<MakePart> more;

protected:
  Storage storage;
  std::optional<Server> server;
};

}  // namespace game::online
