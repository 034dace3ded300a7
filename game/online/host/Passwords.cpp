#include "game/online/host/Passwords.h"

#include <argon2.h>
#include <openssl/rand.h>

#include <array>
#include <stdexcept>

namespace game::online {

namespace {

constexpr uint32_t Rounds = 2;
constexpr uint32_t Kibibytes = 19 * 1024;
constexpr uint32_t HashSize = 32;
constexpr size_t SaltSize = 16;

}  // namespace

std::string Passwords::HashNow(const std::string& password) {
  std::array<unsigned char, SaltSize> salt{};
  std::string hash(argon2_encodedlen(Rounds, Kibibytes, 1, SaltSize, HashSize, Argon2_id), '\0');
  if (RAND_bytes(salt.data(), SaltSize) != 1 ||
      argon2id_hash_encoded(Rounds, Kibibytes, 1, password.data(), password.size(), salt.data(), SaltSize, HashSize,
                            hash.data(), hash.size()) != ARGON2_OK) {
    throw std::runtime_error("No password can be hashed");
  }
  hash.pop_back();  // the end of the text
  return hash;
}

Passwords::Passwords(int count) {
  for (int i = 0; i < count; ++i) threads.emplace_back([this] { work(); });
}

Passwords::~Passwords() {
  {
    const std::lock_guard lock(mutex);
    isStopping = true;
  }
  added.notify_all();
  for (auto& thread : threads) thread.join();
}

void Passwords::Hash(std::string password, std::function<void(std::string)> handler) {
  add([password = std::move(password), handler = std::move(handler)] { handler(HashNow(password)); });
}

void Passwords::Check(std::string password, std::string hash, std::function<void(bool)> handler) {
  add([password = std::move(password), hash = std::move(hash), handler = std::move(handler)] {
    static const std::string nobodys = HashNow("");
    const auto& wanted = hash.empty() ? nobodys : hash;
    const bool fits = argon2id_verify(wanted.c_str(), password.data(), password.size()) == ARGON2_OK;
    handler(fits && !hash.empty());
  });
}

void Passwords::add(std::function<void()> job) {
  {
    const std::lock_guard lock(mutex);
    jobs.push_back(std::move(job));
  }
  added.notify_one();
}

void Passwords::work() {
  while (true) {
    std::unique_lock lock(mutex);
    added.wait(lock, [this] { return isStopping || !jobs.empty(); });
    if (isStopping) return;
    const auto job = std::move(jobs.front());
    jobs.pop_front();
    lock.unlock();
    job();
  }
}

}  // namespace game::online
