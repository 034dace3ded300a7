#include "game/online/server/accounts/Guesses.h"

#include <arpa/inet.h>

#include <algorithm>

namespace game::online {

namespace {

constexpr int64_t Memory = int64_t{15} * 60 * 1000;

/// Tries of one account from one address. Those after the free ones wait longer and longer.
constexpr int FreeTries = 4;
constexpr int MostTries = 10;
constexpr int64_t FirstWait = 1'000;
constexpr int64_t LongestWait = 8'000;
/// Wrong passwords from one address, and for one account from everywhere.
constexpr int MostOfAddress = 100;
constexpr int MostOfAccount = 60;

/// Whoever has one address of the sixth version has all that begin alike.
std::string NetworkOf(const std::string& address) {
  in6_addr parsed{};
  if (inet_pton(AF_INET6, address.c_str(), &parsed) != 1) return address;
  const auto* bytes = reinterpret_cast<const char*>(parsed.s6_addr);
  return IN6_IS_ADDR_V4MAPPED(&parsed) ? std::string(bytes + 12, 4) : std::string(bytes, 8);
}

std::string OfAddress(const std::string& address) {
  return "from " + NetworkOf(address);
}
std::string OfAccount(const std::string& account) {
  return "for " + account;
}
std::string OfBoth(const std::string& address, const std::string& account) {
  return OfAddress(address) + OfAccount(account);
}

}  // namespace

std::optional<int64_t> Guesses::Try(const std::string& address, const std::string& account, int64_t now) {
  const auto both = OfBoth(address, account);
  const int tries = countOf(both, now);
  if (tries >= MostTries || countOf(OfAddress(address), now) >= MostOfAddress ||
      countOf(OfAccount(account), now) >= MostOfAccount) {
    return {};
  }
  // Counted before it is known to be wrong: else many tries at once would count as none.
  add(both, now);
  return tries < FreeTries ? 0 : std::min(FirstWait << (tries - FreeTries), LongestWait);
}

void Guesses::WasRight(const std::string& address, const std::string& account) {
  counts.erase(OfBoth(address, account));
}

void Guesses::WasWrong(const std::string& address, const std::string& account, int64_t now) {
  add(OfAddress(address), now);
  add(OfAccount(account), now);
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

}  // namespace game::online
