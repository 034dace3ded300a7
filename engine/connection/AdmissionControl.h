#pragma once

#include <chrono>
#include <cstdint>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <utility>
#include <vector>

namespace engine {

/// Decides which connections a server keeps, and which of them may begin their TLS handshake. Connections are counted
/// for each network, so that no network can take all file handles, or all the memory that handshakes need.
class AdmissionControl {
public:
  using Id = int64_t;
  using Time = std::chrono::steady_clock::time_point;

  /// How far a connection has come. It may end at any of these stages.
  enum class Stage {
    /// The TCP connection is open, and the client has sent nothing.
    Connected,
    /// The client has sent its first bytes. Its handshake has to wait because many other clients of the same network
    /// are signing in.
    Queued,
    /// The client is in the TLS handshake or hasn't signed in after it. From this stage on, a connection takes 120
    /// kilobytes of memory.
    SigningIn,
    /// The user has signed in.
    SignedIn,
  };

  /// Makes an object without connections. `mostConnections` is the highest number of connections that the server may
  /// have.
  explicit AdmissionControl(size_t mostConnections) : mostConnections(mostConnections) {}

  /// Adds a new connection. If there are too many connections then, removes one and returns it, and the caller has to
  /// close it. It is the newest connection of the network that has most, which may be the connection that was just
  /// added.
  std::optional<Id> Add(Id id, const std::string& network, Time now);
  /// Removes a connection that has ended.
  void Remove(Id id);

  /// Queues the handshake of a client that has sent its first bytes. TakeHandshakes returns the connection as soon as
  /// its handshake may begin.
  void QueueHandshake(Id id);
  /// Returns the connections whose handshake has to begin now, each of them once.
  std::vector<Id> TakeHandshakes(Time now);
  /// Begins to measure how long the client is silent. To be called when the server has answered a request.
  void StartSilenceTimer(Id id, Time now);
  /// Stops measuring how long the client is silent. To be called when the client has sent a request.
  void StopSilenceTimer(Id id);
  /// Lets the connection stay, because its user has signed in.
  void SignIn(Id id);

  /// Returns the connections that have to be closed: those that have taken too long to sign in, those that exceed the
  /// limits for connections without a sign-in, and those whose clients are silent while others of their network are
  /// queued.
  std::vector<Id> FindLate(Time now) const;

private:
  struct Connection {
    std::string Network;
    Time Since;
    engine::AdmissionControl::Stage Stage = Stage::Connected;
    /// Since when the server waits for the client to send something; Time::max() while it doesn't.
    Time SilentSince = Time::max();
  };
  struct Network {
    std::set<Id> Connections;
    /// The connections at stage Queued. The newest one may begin first, so that a client that opens hundreds of
    /// connections doesn't block the other clients of its network.
    std::set<Id> Queued;
    size_t SigningIn = 0;
  };

  /// Notes that a connection has signed in or ended, so that another one of its network may begin its handshake.
  void endSignIn(Id id, Connection& connection);
  void startHandshakes(Network& network);
  /// Chooses the connections to close if `ids` contains more than `most` connections, and adds them to `surplus`. They
  /// are the oldest ones of the networks that have more than an equal share. So a network that opens thousands of
  /// connections doesn't displace others.
  void addSurplus(const std::set<Id>& ids, size_t most, std::set<Id>& surplus) const;

  const size_t mostConnections;
  std::map<Id, Connection> connections;
  std::map<std::string, Network> networks;
  /// The number of connections of each network, with the network's name. The network with most connections comes last.
  std::set<std::pair<size_t, std::string>> networkSizes;
  /// The connections that haven't signed in, at any stage (unknown) and at stage SigningIn (signingIn). The oldest come
  /// first.
  std::set<Id> unknown;
  std::set<Id> signingIn;
  std::vector<Id> handshakes;
};

}  // namespace engine
