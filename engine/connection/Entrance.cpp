#include "engine/connection/Entrance.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace engine {

namespace {

using namespace std::chrono_literals;

/// From the first packet until the sign-in.
constexpr auto ForAdmission = 30s;
/// Beside others who wait. Whoever plays has long answered. Some places at a time are enough for newcomers: after a
/// restart all are slow, and nobody shall begin anew for that.
constexpr auto LongestSilence = 1s;
constexpr int MostSilentAtOnce = 8;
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
  network.Waiting.insert(id);
  callNext(network);
}

void Entrance::HisTurn(Id id, Time now) {
  if (const auto guest = guests.find(id); guest != guests.end()) guest->second.SilentSince = now;
}

void Entrance::OurTurn(Id id) {
  HisTurn(id, Time::max());
}

void Entrance::callNext(Network& network) {
  while (!network.Waiting.empty() && network.Talking < MostTalkingOfNetwork) {
    const auto id = network.Waiting.extract(std::prev(network.Waiting.end())).value();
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
  const auto network = networks.find(guest->second.Network);
  network->second.Waiting.erase(id);
  Admit(id);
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

std::vector<Entrance::Id> Entrance::TakeNext(Time now) {
  for (const auto id : next) HisTurn(id, now);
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
  std::map<std::string, int> silent;
  for (const auto id : talking) {
    const auto& guest = guests[id];
    const bool blocks = guest.SilentSince < now - LongestSilence && !networks[guest.Network].Waiting.empty();
    if (late.size() < tooManyTalk || (blocks && ++silent[guest.Network] <= MostSilentAtOnce)) late.push_back(id);
  }
  return late;
}

}  // namespace engine
