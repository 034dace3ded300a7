#include "engine/connection/Entrance.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {

using namespace std::chrono_literals;

/// From the first packet until the sign-in.
constexpr auto ForAdmission = 30s;
/// A talking stranger takes 120 kilobytes. Others of his network wait for their turn.
constexpr size_t MostTalkingOfNetwork = 128;
constexpr size_t MostTalking = 4096;
/// One network gets a quarter of all connections, and all strangers together half of them.
constexpr size_t Networks = 4;
constexpr size_t StrangersShare = 2;

}  // namespace

Entrance::Answer Entrance::Arrive(Id id, const std::string& network, Time now) {
  if (guests.size() >= mostConnections) return Answer::Full;
  const auto known = networks.find(network);
  if (known != networks.end() && known->second.Connections >= mostConnections / Networks) return Answer::NetworkFull;
  ++networks[network].Connections;
  guests[id] = {network, now};
  strangers.insert(id);
  return Answer::Welcome;
}

void Entrance::Knock(Id id) {
  const auto guest = guests.find(id);
  if (guest == guests.end()) return;
  auto& network = networks[guest->second.Network];
  network.Waiting.push_back(id);
  callNext(network);
}

void Entrance::callNext(Network& network) {
  while (!network.Waiting.empty() && network.Talking < MostTalkingOfNetwork) {
    const auto id = network.Waiting.front();
    network.Waiting.pop_front();
    if (!strangers.contains(id)) continue;  // He has gone.
    ++network.Talking;
    guests[id].IsTalking = true;
    talking.insert(id);
    next.push_back(id);
  }
}

void Entrance::Admit(Id id) {
  strangers.erase(id);
  if (const auto guest = guests.find(id); guest != guests.end()) stopTalking(id, guest->second);
}

void Entrance::Leave(Id id) {
  const auto guest = guests.find(id);
  if (guest == guests.end()) return;
  Admit(id);
  const auto network = networks.find(guest->second.Network);
  if (--network->second.Connections == 0) networks.erase(network);
  guests.erase(guest);
}

void Entrance::stopTalking(Id id, Guest& guest) {
  if (!std::exchange(guest.IsTalking, false)) return;
  talking.erase(id);
  auto& network = networks[guest.Network];
  --network.Talking;
  callNext(network);
}

std::vector<Entrance::Id> Entrance::TakeNext() {
  return std::exchange(next, {});
}

std::vector<Entrance::Id> Entrance::TakeLate(Time now) {
  std::vector<Id> late;
  const size_t tooMany = strangers.size() - std::min(strangers.size(), mostConnections / StrangersShare);
  for (const auto id : strangers) {
    if (late.size() >= tooMany && guests[id].Arrived + ForAdmission > now) break;
    late.push_back(id);
  }
  const size_t tooManyTalk = talking.size() - std::min(talking.size(), MostTalking);
  for (const auto id : talking) {
    if (late.size() >= tooManyTalk) break;
    late.push_back(id);
  }
  return late;
}

}  // namespace engine
