#include "game/online/server/Limits.h"

#include <openssl/sha.h>

#include <algorithm>
#include <cstring>

namespace game::online {

namespace {

/// The highest number of entries in Limits::forgottenAt. So many entries take some megabytes.
constexpr size_t MostEntries = 100'000;

}  // namespace

bool Limits::Take(const std::vector<Use>& uses) {
  if (std::ranges::any_of(uses, [this](const Use& use) { return CountOf(use) >= use.What.AtOnce; })) return false;
  const auto now = surroundings.SteadyNow();
  if (forgottenAt.size() >= MostEntries) makeRoom(now);
  for (const auto& use : uses) {
    auto& end = forgottenAt[keyOf(use)];
    end = std::max(end, now) + use.What.Each;
  }
  return true;
}

void Limits::GiveBack(const std::vector<Use>& uses) {
  for (const auto& use : uses) {
    if (const auto found = forgottenAt.find(keyOf(use)); found != forgottenAt.end()) found->second -= use.What.Each;
  }
}

int64_t Limits::CountOf(const Use& use) const {
  const auto found = forgottenAt.find(keyOf(use));
  const auto left = found == forgottenAt.end() ? 0 : found->second - surroundings.SteadyNow();
  return left <= 0 ? 0 : (left + use.What.Each - 1) / use.What.Each;
}

uint64_t Limits::keyOf(const Use& use) const {
  const auto text = secret + std::string(use.What.What) + '/' + use.Who;
  uint8_t digest[SHA256_DIGEST_LENGTH];
  SHA256(reinterpret_cast<const uint8_t*>(text.data()), text.size(), digest);
  uint64_t key = 0;
  std::memcpy(&key, digest, sizeof(key));
  return key;
}

void Limits::makeRoom(int64_t now) {
  std::vector<int64_t> ends;
  for (const auto& [who, end] : forgottenAt) ends.push_back(end);
  const auto middle = ends.begin() + static_cast<std::ptrdiff_t>(ends.size() / 2);
  std::ranges::nth_element(ends, middle);
  std::erase_if(forgottenAt, [until = std::max(now, *middle)](const auto& entry) { return entry.second <= until; });
}

}  // namespace game::online
