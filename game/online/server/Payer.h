#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <string>

namespace game::online {

/// How much of the server's time and memory one user or one network has used.
struct Usage {
  /// The user's id, or the network as NetworkOf names it.
  std::string Name;
  /// The time that was charged to this user, in microseconds.
  int64_t Cost = 0;
  /// Requests that have begun and aren't finished.
  int UnderWay = 0;
  /// Bytes of the unanswered requests, and of the messages that some connection still has to send.
  std::atomic<int64_t> Unanswered = 0;
  std::atomic<int64_t> Unsent = 0;
};

/// The user and the network to whom work of the server is charged, so that FairQueue can treat all users fairly.
/// Storage::DoFor runs a job for a payer. All that the job reads and writes is charged to the same payer, and so are
/// the handlers of the results. If Person is null, the server does work of its own.
struct Payer {
  /// The user. All clients of a network that aren't signed in share one Usage.
  std::shared_ptr<Usage> Person;
  std::shared_ptr<Usage> Network;
  /// Tokens of an unfinished request. The request counts as unfinished for its network and for the whole server until
  /// the last copy of Place is destroyed, and for its user until the last copy of OwnPlace is destroyed.
  std::shared_ptr<void> Place = {};
  std::shared_ptr<void> OwnPlace = {};

  explicit operator bool() const { return Person != nullptr; }
  void Charge(int64_t microseconds) const {
    if (Person) Person->Cost += microseconds;
  }
};

/// Adds a number of bytes to a counter in Usage, for a user and his network, and subtracts them when this object is
/// destroyed. Any thread may destroy it.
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
