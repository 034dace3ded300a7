#include "game/online/server/accounts/PasswordDesk.h"

#include <algorithm>
#include <utility>

#include "engine/connection/Network.h"

namespace game::online {

namespace {

/// The highest number of passwords that are being hashed or wait for a hashing thread. All others wait in
/// PasswordDesk's fair queue.
constexpr int MostAtOnce = 4;

/// How long a check of a password is delayed, in milliseconds. The first FreeTries tries aren't delayed. The next one
/// waits for FirstWait, and each later one twice as long as the one before, up to LongestWait.
constexpr int64_t FreeTries = 4;
constexpr int64_t FirstWait = 1'000;
constexpr int64_t LongestWait = 8'000;

std::vector<Limits::Use> usesOf(const Guess& guess) {
  if (!guess.KnownBy.empty()) return {{limits::Guesses, guess.KnownBy + " for " + guess.Account}};
  const auto network = engine::NetworkOf(guess.Address);
  std::vector<Limits::Use> uses = {{limits::Guesses, network + " for " + guess.Account},
                                   {limits::GuessesOfNetwork, network}};
  if (!guess.IsForMailed) uses.push_back({limits::GuessesOfAccount, guess.Account});
  return uses;
}

}  // namespace

void PasswordDesk::Hash(const std::string& address, std::string password, std::function<void(std::string)> handler) {
  const auto network = engine::NetworkOf(address);
  queue.Add(queue.PayerOf(network, network),
            [this, password = std::move(password),
             handler = storage.KeepPayer("a password", std::move(handler))](const Payer& place) {
              surroundings.HashPassword(password, [place, handler](std::string hash) { handler(std::move(hash)); });
            });
}

bool PasswordDesk::Check(const Guess& guess, const std::string& password, std::vector<std::string> hashes,
                         std::function<void(const std::string&)> handler) {
  const auto wait = count(guess);
  if (!wait) return false;
  const auto job = [=, this, hashes = std::move(hashes), handler = storage.KeepPayer("a password", std::move(handler))](
                       const Payer& place) { check(guess, password, hashes, 0, handler, place); };
  waiting.emplace(surroundings.SteadyNow() + *wait, [this, network = engine::NetworkOf(guess.Address), job] {
    queue.Add(queue.PayerOf(network, network), job);
  });
  return true;
}

std::optional<int64_t> PasswordDesk::count(const Guess& guess) {
  const auto uses = usesOf(guess);
  const auto tries = limits.CountOf(uses.front());
  // Each try is counted now, and taken back if the password turns out to be right. Otherwise, many tries at the same
  // time would all count as the first one.
  if (!limits.Take(uses)) return {};
  return tries < FreeTries ? 0 : std::min(FirstWait << (tries - FreeTries), LongestWait);
}

void PasswordDesk::check(const Guess& guess, const std::string& password, const std::vector<std::string>& hashes,
                         size_t next, const std::function<void(const std::string&)>& handler, const Payer& place) {
  surroundings.CheckPassword(password, hashes[next], [=, this](bool isRight) {
    if (!isRight && next + 1 < hashes.size()) return check(guess, password, hashes, next + 1, handler, place);
    if (isRight) limits.GiveBack(usesOf(guess));
    handler(isRight ? hashes[next] : "");
  });
}

bool PasswordDesk::Serve() {
  bool any = false;
  for (const auto due = surroundings.SteadyNow(); !waiting.empty() && waiting.begin()->first <= due; any = true) {
    waiting.extract(waiting.begin()).mapped()();
  }
  return queue.Serve(MostAtOnce) || any;
}

}  // namespace game::online
