#pragma once

#include <algorithm>
#include <deque>
#include <random>

#include "engine/connection/Line.h"
#include "engine/storage/Alone.h"
#include "game/online/server/Server.h"

namespace game::online {

/// A whole server in one process, without sockets: for tests, and to see whether a server can use a database. Its clock
/// moves only by Wait, and its random numbers are the same in each run. Several servers on one database need different
/// seeds.
class ServerInProcess : public Surroundings {
public:
  ServerInProcess(std::unique_ptr<Database> database, int64_t now, std::vector<MakePart> more = {}, uint32_t seed = 0)
      : clock(now - steadyNow),
        chance(seed),
        more(std::move(more)),
        storage(std::move(database), [] { return int64_t{0}; }) {
    server.emplace(*this, storage, this->more);
  }

  /// Starts the server again with the same database, as after a crash: the old server isn't told that its clients have
  /// gone.
  void Restart() {
    CutAll();
    wires.clear();
    while (storage.Work() || server->Serve()) {
    }
    server.emplace(*this, storage, more);
  }

  /// Opens a connection to the server and returns the client's end. `address` is the client's IP address.
  std::unique_ptr<engine::Line> Dial(const std::string& address = "192.0.2.1") {
    auto wire = std::make_shared<Wire>();
    wires[++lastConnection] = wire;
    server->Connected(lastConnection, address);
    return std::make_unique<End>(std::move(wire));
  }

  /// Lets the server handle everything that has arrived. Returns whether there was anything.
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
    any |= !computations.empty();
    for (const auto& answer : std::exchange(computations, {})) engine::DoAlone("a question", answer);
    any |= storage.Work();
    return server->Serve() || any;
  }

  /// Cuts all connections, as a failing network does.
  void CutAll() {
    for (const auto& [connection, wire] : wires) wire->Cut = true;
  }

  /// Whether the server can send mails (HasMail), and the mails that it has sent (Mails).
  bool HasMail = true;
  std::vector<Mail> Mails;
  std::string ForbiddenWords;

  void Wait(int64_t milliseconds) { steadyNow += milliseconds; }
  /// Moves the steady clock on, and counts all of this time for the time limits of players, as if the server had run
  /// meanwhile. With Wait, at most ServedTime::LongestStep milliseconds would count.
  void WaitServing(int64_t milliseconds) {
    // The server's next Serve adds the first LongestStep milliseconds by itself, so only the rest is added here.
    Write({"UPDATE served_time SET time = time + $1", {std::max<int64_t>(milliseconds - ServedTime::LongestStep, 0)}});
    Wait(milliseconds);
  }
  /// Sets the date forward, or back if the number is negative. The steady clock doesn't change.
  void SetClock(int64_t milliseconds) { clock += milliseconds; }
  /// Writes to the server's database. Tests use this for what clients can't bring about.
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
  void Compute(std::function<bool()> task, std::function<void(bool)> handler) override {
    computations.push_back([task = std::move(task), handler = std::move(handler)] { handler(task()); });
  }
  std::string PrivacyPolicy() override { return {}; }
  std::string OffensiveWords() override { return ForbiddenWords; }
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
  /// The steady clock, in milliseconds. It begins at one day, which is far from any date, so that a test fails if the
  /// server confuses the two clocks.
  int64_t steadyNow = 86'400'000;
  int64_t clock;
  std::mt19937 chance;
  /// The tasks that the server has passed to Compute, which the next Serve runs.
  std::vector<std::function<void()>> computations;
  const std::vector<MakePart> more;

protected:
  Storage storage;
  std::optional<Server> server;
};

}  // namespace game::online
