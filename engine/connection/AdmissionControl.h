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

/// Decides which connections a server keeps, and which of them may begin their handshake. Connections are counted by
/// their networks: none of these can take all file handles, nor all the memory that handshakes need.
class AdmissionControl {
public:
  using Id = int64_t;
  using Time = std::chrono::steady_clock::time_point;

  /// How far a connection has come. It may end at any of these stages.
  enum class Stage {
    /// The TCP connection stands, and the client has sent nothing.
    Connected,
    /// The client has sent its first bytes. The handshake waits, because many others of this network are signing in.
    Queued,
    /// From the TLS handshake to the sign-in. From here on, a connection takes 120 kilobytes.
    SigningIn,
    /// The user is known.
    SignedIn,
  };

  /// `mostConnections` is the limit for the whole server.
  explicit AdmissionControl(size_t mostConnections) : mostConnections(mostConnections) {}

  /// Adds a new connection. If there are too many then, removes one and returns it, because it has to be closed: the
  /// newest of the network with most connections. That may be the new one itself.
  std::optional<Id> Add(Id id, const std::string& network, Time now);
  /// Removes a connection that has ended.
  void Remove(Id id);

  /// Queues the handshake of a client that has sent its first bytes. TakeHandshakes returns the connection as soon as
  /// its handshake may begin.
  void QueueHandshake(Id id);
  /// Returns the connections whose handshake has to begin now, each of them once.
  std::vector<Id> TakeHandshakes(Time now);
  /// Begins to measure how long the client is silent, after the server has answered it.
  void StartSilenceTimer(Id id, Time now);
  /// Ends the measurement, because the client has sent a request.
  void StopSilenceTimer(Id id);
  /// Lets the connection stay, because its user has signed in.
  void SignIn(Id id);

  /// Returns the connections that have to be closed: those that took too long to sign in, that are too many, or that
  /// are silent while others of their network are queued.
  std::vector<Id> FindLate(Time now) const;

private:
  struct Connection {
    std::string Network;
    Time Since;
    engine::AdmissionControl::Stage Stage = Stage::Connected;
    /// Since when the client is silent although it should send something.
    Time SilentSince = Time::max();
  };
  struct Network {
    std::set<Id> Connections;
    /// Connections at stage Queued. The newest one comes first, so that a client that opens hundreds of them doesn't
    /// block its neighbours.
    std::set<Id> Queued;
    size_t SigningIn = 0;
  };

  /// Moves a connection out of the stages before the sign-in, which lets another one of its network begin.
  void endSignIn(Id id, Connection& connection);
  void startHandshakes(Network& network);
  /// If there are more than `most` connections in `ids`, adds as many of them to `surplus` as have to be closed. These
  /// are the oldest ones of the networks that have more than an equal share, so a network that opens thousands of
  /// connections doesn't displace others.
  void addSurplus(const std::set<Id>& ids, size_t most, std::set<Id>& surplus) const;

  const size_t mostConnections;
  std::map<Id, Connection> connections;
  std::map<std::string, Network> networks;
  /// Each network with the number of its connections. The one with most of them comes last.
  std::set<std::pair<size_t, std::string>> networkSizes;
  /// Connections at any stage before SignedIn, and those at SigningIn; the oldest come first.
  std::set<Id> unknown;
  std::set<Id> signingIn;
  std::vector<Id> handshakes;
};

}  // namespace engine
