#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "game/online/server/FairQueue.h"
#include "game/online/server/Limits.h"
#include "game/online/server/Surroundings.h"
#include "game/online/server/storage/Storage.h"

namespace game::online {

/// Who tries a password, and for which account or room.
struct Guess {
  std::string Address;
  std::string Account;
  /// The device or session by which the server recognises the account's own user; empty if it doesn't. Tries of a
  /// recognised user are counted by themselves, so that strangers can't lock the user out by wrong tries.
  std::string KnownBy = {};
  /// Whether the password is compared only with one that was sent by mail, and not with the account's own. Such a try
  /// doesn't count towards the limit for all networks together (GuessesOfAccount), because mailed passwords are too
  /// long to be guessed.
  bool IsForMailed = false;
};

/// Hashes and checks passwords for all parts of the server. Hashing takes much time. So passwords wait in a fair queue
/// of their own, with one line for each network, and the number of tries is limited. The time of the handlers is
/// charged to the user who has sent the request.
class PasswordDesk {
public:
  PasswordDesk(Surroundings& surroundings, Limits& limits, Storage& storage)
      : surroundings(surroundings), limits(limits), storage(storage) {}

  void Hash(const std::string& address, std::string password, std::function<void(std::string hash)> handler);

  /// Checks a password against several hashes. Calls the handler with the hash that fits, or with an empty text if none
  /// does. After several wrong tries, each further check is delayed. If there were too many, returns false without
  /// calling the handler. An empty hash fits no password, and takes as long to check as any other.
  ///
  /// The account may get another password during the check. So statements that are written afterwards have to require
  /// that the account still has the same hash.
  [[nodiscard]] bool Check(const Guess& guess, const std::string& password, std::vector<std::string> hashes,
                           std::function<void(const std::string& fitting)> handler);

  /// Starts to hash or check the passwords whose turn has come. Returns whether there were any.
  bool Serve();

private:
  /// Counts a try to enter a password. Returns for how many milliseconds the check has to be delayed, or nothing if
  /// there were too many tries.
  std::optional<int64_t> count(const Guess& guess);
  void check(const Guess& guess, const std::string& password, const std::vector<std::string>& hashes, size_t next,
             const std::function<void(const std::string& fitting)>& handler, const Payer& place);

  Surroundings& surroundings;
  Limits& limits;
  Storage& storage;
  std::multimap<int64_t, std::function<void()>> waiting;
  FairQueue queue;
};

}  // namespace game::online
