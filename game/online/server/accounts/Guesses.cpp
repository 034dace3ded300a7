#include "game/online/server/accounts/Guesses.h"

#include <algorithm>

#include "engine/connection/Network.h"

namespace game::online {

namespace {

constexpr int64_t Memory = int64_t{15} * 60 * 1000;

/// Tries of one account from one address. Those after the free ones wait longer and longer.
constexpr int FreeTries = 4;
constexpr int MostTries = 10;
constexpr int64_t FirstWait = 1'000;
constexpr int64_t LongestWait = 8'000;
/// Those from one address, and for one account from everywhere, unless they were right.
constexpr int MostOfAddress = 100;
constexpr int MostOfAccount = 60;

std::string OfAddress(const Guess& guess) {
  return "from " + engine::NetworkOf(guess.Address);
}
std::string OfAccount(const Guess& guess) {
  return "for " + guess.Account;
}
std::string OfBoth(const Guess& guess) {
  return OfAddress(guess) + OfAccount(guess);
}

}  // namespace

std::optional<int64_t> Guesses::Try(const Guess& guess, int64_t now) {
  const auto both = OfBoth(guess);
  const int tries = countOf(both, now);
  const bool isFlood =
      countOf(OfAddress(guess), now) >= MostOfAddress || countOf(OfAccount(guess), now) >= MostOfAccount;
  if (tries >= MostTries || (isFlood && !guess.IsAtHome)) return {};
  // Counted before it is known to be wrong: else many tries at once would count as none.
  for (const auto& key : {both, OfAddress(guess), OfAccount(guess)}) add(key, now);
  return tries < FreeTries ? 0 : std::min(FirstWait << (tries - FreeTries), LongestWait);
}

void Guesses::WasRight(const Guess& guess) {
  counts.erase(OfBoth(guess));
  takeBack(OfAddress(guess));
  takeBack(OfAccount(guess));
}

int Guesses::countOf(const std::string& key, int64_t now) const {
  const auto found = counts.find(key);
  return found == counts.end() || found->second.ForgottenAt <= now ? 0 : found->second.Tries;
}

void Guesses::add(const std::string& key, int64_t now) {
  if (now >= nextTidying) {
    std::erase_if(counts, [now](const auto& entry) { return entry.second.ForgottenAt <= now; });
    nextTidying = now + Memory;
  }
  auto& count = counts[key];
  count = {countOf(key, now) + 1, now + Memory};
}

void Guesses::takeBack(const std::string& key) {
  const auto count = counts.find(key);
  if (count != counts.end() && --count->second.Tries <= 0) counts.erase(count);
}

}  // namespace game::online
