#include "engine/connection/AdmissionControl.h"

#include <algorithm>
#include <iterator>
#include <string_view>

namespace engine {

namespace {

using namespace std::chrono_literals;

/// The longest time that a client may take from the TCP connection to the sign-in.
constexpr auto LongestSignIn = 30s;
/// How long a client may be silent while other clients of its network wait for their handshakes.
constexpr auto LongestSilence = 1s;
/// How many silent clients of a network are disconnected at a time. The number is small because all clients are slow
/// after a restart of the server.
constexpr int MostSilentAtOnce = 8;
constexpr size_t MostSigningInOfNetwork = 128;
constexpr size_t MostSigningIn = 4096;
/// The limit for connections that haven't signed in is the limit for all connections, divided by this number.
constexpr size_t UnknownShare = 2;

}  // namespace

std::optional<AdmissionControl::Id> AdmissionControl::Add(Id id, const std::string& network, Time now) {
  connections[id] = {.Network = network, .Since = now};
  unknown.insert(id);
  auto& members = networks[network].Connections;
  networkSizes.erase({members.size(), network});
  members.insert(id);
  networkSizes.emplace(members.size(), network);
  if (connections.size() <= mostConnections) return {};
  const auto& [most, largest] = *networkSizes.rbegin();
  const auto surplus = members.size() == most ? id : *networks.at(largest).Connections.rbegin();
  Remove(surplus);
  return surplus;
}

void AdmissionControl::Remove(Id id) {
  const auto connection = connections.find(id);
  if (connection == connections.end()) return;
  const auto network = networks.find(connection->second.Network);
  auto& members = network->second.Connections;
  network->second.Queued.erase(id);
  endSignIn(id, connection->second);
  networkSizes.erase({members.size(), network->first});
  members.erase(id);
  if (members.empty()) {
    networks.erase(network);
  } else {
    networkSizes.emplace(members.size(), network->first);
  }
  connections.erase(connection);
}

void AdmissionControl::QueueHandshake(Id id) {
  const auto connection = connections.find(id);
  if (connection == connections.end()) return;
  connection->second.Stage = Stage::Queued;
  auto& network = networks.at(connection->second.Network);
  network.Queued.insert(id);
  startHandshakes(network);
}

void AdmissionControl::startHandshakes(Network& network) {
  while (!network.Queued.empty() && network.SigningIn < MostSigningInOfNetwork) {
    const auto id = network.Queued.extract(std::prev(network.Queued.end())).value();
    ++network.SigningIn;
    connections.at(id).Stage = Stage::SigningIn;
    signingIn.insert(id);
    handshakes.push_back(id);
  }
}

std::vector<AdmissionControl::Id> AdmissionControl::TakeHandshakes(Time now) {
  for (const auto id : handshakes) StartSilenceTimer(id, now);
  return std::exchange(handshakes, {});
}

void AdmissionControl::StartSilenceTimer(Id id, Time now) {
  if (const auto found = connections.find(id); found != connections.end()) found->second.SilentSince = now;
}

void AdmissionControl::StopSilenceTimer(Id id) {
  StartSilenceTimer(id, Time::max());
}

void AdmissionControl::SignIn(Id id) {
  if (const auto found = connections.find(id); found != connections.end()) endSignIn(id, found->second);
}

void AdmissionControl::endSignIn(Id id, Connection& connection) {
  unknown.erase(id);
  if (std::exchange(connection.Stage, Stage::SignedIn) != Stage::SigningIn) return;
  signingIn.erase(id);
  auto& network = networks.at(connection.Network);
  --network.SigningIn;
  startHandshakes(network);
}

std::vector<AdmissionControl::Id> AdmissionControl::FindLate(Time now) const {
  std::set<Id> late;
  addSurplus(unknown, mostConnections / UnknownShare, late);
  addSurplus(signingIn, MostSigningIn, late);
  for (const auto id : unknown) {
    if (connections.at(id).Since + LongestSignIn > now) break;
    late.insert(id);
  }
  std::map<std::string, int> silent;
  for (const auto id : signingIn) {
    const auto& connection = connections.at(id);
    const bool isWaitedFor = !networks.at(connection.Network).Queued.empty();
    const bool blocks = isWaitedFor && connection.SilentSince < now - LongestSilence;
    if (blocks && ++silent[connection.Network] <= MostSilentAtOnce) late.insert(id);
  }
  return {late.begin(), late.end()};
}

void AdmissionControl::addSurplus(const std::set<Id>& ids, size_t most, std::set<Id>& surplus) const {
  if (ids.size() <= most) return;
  std::map<std::string_view, size_t> counts;
  for (const auto id : ids) ++counts[connections.at(id).Network];
  const size_t share = most / counts.size();
  auto tooMany = ids.size() - most;
  for (auto id = ids.begin(); tooMany > 0; ++id) {
    auto& count = counts[connections.at(*id).Network];
    if (count <= share) continue;
    surplus.insert(*id);
    --count;
    --tooMany;
  }
}

}  // namespace engine
