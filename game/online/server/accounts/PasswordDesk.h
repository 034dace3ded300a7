#pragma once

#include <functional>
#include <vector>

#include "game/online/server/FairLines.h"
#include "game/online/server/Surroundings.h"
#include "game/online/server/accounts/Guesses.h"

namespace game::online {

/// Everything that hashes a password goes through here. A hash is dear, so each is counted before it is made, and those
/// that one network asks for wait in a line of its own: nobody waits behind a thousand of somebody else.
class PasswordDesk {
public:
  explicit PasswordDesk(Surroundings& surroundings) : surroundings(surroundings) {}

  /// For what isn't guessing, but as dear: new accounts, and mails with new passwords. False where he is refused.
  [[nodiscard]] bool Count(const Guess& guess) { return guesses.Try(guess, surroundings.Now()).has_value(); }
  /// For whoever was counted.
  void Hash(const std::string& address, std::string password, std::function<void(std::string hash)> handler);

  /// Tells which of the hashes fits the password; -1 for none. Whoever guesses waits longer and longer for it. False
  /// where he is refused, and hears nothing. An empty hash fits nothing, and takes as long as any other.
  [[nodiscard]] bool Check(const Guess& guess, const std::string& password, std::vector<std::string> hashes,
                           std::function<void(int fitting)> handler);

  /// Goes on with those that had to wait. Whether there were any.
  bool Serve();

private:
  void check(const Guess& guess, const std::string& password, const std::vector<std::string>& hashes, size_t next,
             const std::function<void(int fitting)>& handler);
  void enqueue(const std::string& address, std::function<void()> job);
  void startNext();
  void finish();

  Surroundings& surroundings;
  Guesses guesses;
  std::multimap<int64_t, std::function<void()>> waiting;
  FairLines lines;
  int underWay = 0;
};

}  // namespace game::online
