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
  /// The device or session by which the server recognises a user of this account; empty for others. Tries of a
  /// recognised user are counted by themselves, so strangers can't lock the user out.
  std::string KnownBy = {};
  /// Whether only a mailed password is tried. It is too long to be guessed, so guesses from other networks don't count.
  bool IsForMailed = false;
};

/// Hashes and checks passwords for all parts of the server. A hash takes much time. So hashing has a fair queue of its
/// own, with one line for each network, and the number of tries is limited. The handlers are charged to the user who
/// asked.
class PasswordDesk {
public:
  PasswordDesk(Surroundings& surroundings, Limits& limits, Storage& storage)
      : surroundings(surroundings), limits(limits), storage(storage) {}

  void Hash(const std::string& address, std::string password, std::function<void(std::string hash)> handler);

  /// Checks a password against several hashes, and calls the handler with the one that fits, or with an empty text.
  /// After several wrong tries, it waits before each further one. Returns false, without calling the handler, if there
  /// were too many. An empty hash fits nothing, and takes as long to check as any other. The account may get another
  /// password meanwhile. So a write that follows has to require that the account still has this hash.
  [[nodiscard]] bool Check(const Guess& guess, const std::string& password, std::vector<std::string> hashes,
                           std::function<void(const std::string& fitting)> handler);

  /// Starts the checks whose time has come. Returns whether there were any.
  bool Serve();

private:
  /// Counts a try, and returns for how many milliseconds it has to wait; nothing if it is refused.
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
