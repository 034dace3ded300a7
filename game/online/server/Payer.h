#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <string>

namespace game::online {

/// What the server does for one person, or for everybody in one network.
struct Usage {
  /// The user's id, or the network as NetworkOf names it.
  std::string Name;
  /// The time that all threads have spent so far, in microseconds.
  int64_t Cost = 0;
  /// Requests that have begun and aren't done yet.
  int UnderWay = 0;
  /// Bytes of the requests that aren't answered yet, and of the messages that some connection still has to send.
  std::atomic<int64_t> Unanswered = 0;
  std::atomic<int64_t> Unsent = 0;
};

/// On whose account the server does something. Without a person, it is the server's own business.
struct Payer {
  /// All strangers of a network share one.
  std::shared_ptr<Usage> Person;
  std::shared_ptr<Usage> Network;
  /// While it lives, the request counts as under way.
  std::shared_ptr<void> Place;

  explicit operator bool() const { return Person != nullptr; }
  void Charge(int64_t microseconds) const {
    if (Person) Person->Cost += microseconds;
  }
};

/// Counts bytes for a payer and his network as long as it lives. Any thread may end it.
class KeptBytes {
public:
  using Kind = std::atomic<int64_t> Usage::*;

  KeptBytes(const Payer& payer, Kind kind, size_t size)
      : person(payer.Person), network(payer.Network), kind(kind), size(static_cast<int64_t>(size)) {
    add(this->size);
  }
  ~KeptBytes() { add(-size); }
  KeptBytes(const KeptBytes&) = delete;
  KeptBytes& operator=(const KeptBytes&) = delete;

private:
  void add(int64_t bytes) const {
    if (!person) return;
    *person.*kind += bytes;
    *network.*kind += bytes;
  }

  const std::shared_ptr<Usage> person;
  const std::shared_ptr<Usage> network;
  const Kind kind;
  const int64_t size;
};

}  // namespace game::online
