#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "game/online/server/FairLines.h"
#include "game/online/server/Limits.h"
#include "game/online/server/Surroundings.h"
#include "game/online/server/storage/Storage.h"

namespace game::online {

/// Who tries a password, for which account.
struct Guess {
  std::string Address;
  std::string Account;
  /// By what the server knows that he has been in this account before. What strangers try there, at his address or
  /// anywhere else, doesn't count for him.
  std::string KnownBy = {};
  /// Only a mailed password is tried. It is too long to be guessed, so guesses from other networks don't count.
  bool IsForMailed = false;
};

/// Everything that hashes a password goes through here. A hash is dear, and those that one network asks for wait in a
/// line of its own: nobody waits behind a thousand of somebody else. Handlers go on the account of whoever has asked.
class PasswordDesk {
public:
  PasswordDesk(Surroundings& surroundings, Limits& limits, Storage& storage)
      : surroundings(surroundings), limits(limits), storage(storage) {}

  void Hash(const std::string& address, std::string password, std::function<void(std::string hash)> handler);

  /// Hands over the hash that fits the password, or an empty text where none does. The more somebody has guessed, the
  /// later the handler is called. Returns false where the guess is refused: the handler isn't called then. An empty
  /// hash fits nothing, and takes as long as any other.
  ///
  /// The account may have got another password meanwhile, so what is written next has to ask for this hash again.
  [[nodiscard]] bool Check(const Guess& guess, const std::string& password, std::vector<std::string> hashes,
                           std::function<void(const std::string& fitting)> handler);

  /// Goes on with those that had to wait. Whether there were any.
  bool Serve();

private:
  /// How long this try waits; nothing where it is refused.
  std::optional<int64_t> count(const Guess& guess);
  void check(const Guess& guess, const std::string& password, const std::vector<std::string>& hashes, size_t next,
             const std::function<void(const std::string& fitting)>& handler, const Payer& place);

  Surroundings& surroundings;
  Limits& limits;
  Storage& storage;
  std::multimap<int64_t, std::function<void()>> waiting;
  FairLines lines;
};

}  // namespace game::online
