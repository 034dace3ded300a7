#include "game/online/server/accounts/PasswordDesk.h"

#include <utility>

namespace game::online {

namespace {

/// Enough for the threads that hash, and few enough for whoever comes next.
constexpr int MostAtOnce = 4;

}  // namespace

void PasswordDesk::Hash(const std::string& address, std::string password, std::function<void(std::string)> handler) {
  enqueue(address, [this, password = std::move(password), handler = std::move(handler)] {
    surroundings.HashPassword(password, [this, handler](std::string hash) {
      finish();
      handler(std::move(hash));
    });
  });
}

bool PasswordDesk::Check(const Guess& guess, const std::string& password, std::vector<std::string> hashes,
                         std::function<void(int)> handler) {
  const auto now = surroundings.Now();
  const auto wait = guesses.Try(guess, now);
  if (!wait) return false;
  waiting.emplace(now + *wait, [=, this, hashes = std::move(hashes), handler = std::move(handler)] {
    enqueue(guess.Address, [=, this] { check(guess, password, hashes, 0, handler); });
  });
  return true;
}

void PasswordDesk::check(const Guess& guess, const std::string& password, const std::vector<std::string>& hashes,
                         size_t next, const std::function<void(int)>& handler) {
  surroundings.CheckPassword(password, hashes[next], [=, this](bool isRight) {
    if (!isRight && next + 1 < hashes.size()) return check(guess, password, hashes, next + 1, handler);
    finish();
    if (isRight) guesses.WasRight(guess);
    handler(isRight ? static_cast<int>(next) : -1);
  });
}

bool PasswordDesk::Serve() {
  const auto due = waiting.upper_bound(surroundings.Now());
  std::vector<std::function<void()>> ready;
  for (auto next = waiting.begin(); next != due; ++next) ready.push_back(std::move(next->second));
  waiting.erase(waiting.begin(), due);
  for (const auto& go : ready) go();
  return !ready.empty();
}

void PasswordDesk::enqueue(const std::string& address, std::function<void()> job) {
  lines.Add(address, std::move(job));
  startNext();
}

void PasswordDesk::startNext() {
  if (underWay >= MostAtOnce || lines.IsEmpty()) return;
  ++underWay;
  lines.Take()();
}

void PasswordDesk::finish() {
  --underWay;
  startNext();
}

}  // namespace game::online
