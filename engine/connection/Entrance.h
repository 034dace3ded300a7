#pragma once

#include <chrono>
#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <vector>

namespace engine {

/// Who may come in, so that nobody fills the house: connections are few, and each one that begins to talk takes memory
/// long before anybody knows who he is. Connections are counted by their networks.
class Entrance {
public:
  using Id = int64_t;
  using Time = std::chrono::steady_clock::time_point;

  /// Those of the whole program.
  explicit Entrance(size_t mostConnections) : mostConnections(mostConnections) {}

  enum class Answer { Welcome, Full, NetworkFull };
  Answer Arrive(Id id, const std::string& network, Time now);
  /// He has something to say. TakeNext names him when he may begin.
  void Knock(Id id);
  /// Whose turn it is to say something.
  void HisTurn(Id id, Time now);
  void OurTurn(Id id);
  /// He has said who he is.
  void Admit(Id id);
  void Leave(Id id);

  /// Who may begin now.
  std::vector<Id> TakeNext(Time now);
  /// Who has had his time, or has to make room for newcomers: while others of his network wait, nobody is silent there.
  std::vector<Id> TakeLate(Time now);

private:
  struct Network {
    size_t Connections = 0;
    /// Those that talk, and nobody knows yet who they are.
    size_t Talking = 0;
    /// The newest one comes first: whoever opens hundreds of connections doesn't stand before his neighbours.
    std::set<Id> Waiting;
  };
  struct Guest {
    std::string Network;
    Time Arrived;
    bool IsTalking = false;
    Time SilentSince = Time::max();
  };

  void stopTalking(Id id, Guest& guest);
  void callNext(Network& network);

  const size_t mostConnections;
  std::map<Id, Guest> guests;
  std::map<std::string, Network> networks;
  /// Nobody knows yet who they are. The oldest come first.
  std::set<Id> strangers;
  std::set<Id> talking;
  std::vector<Id> next;
};

}  // namespace engine
