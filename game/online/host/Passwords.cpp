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

void Passwords::Hash(std::string password, std::function<void(std::string)> handler) {
  workers.Do([password = std::move(password), handler = std::move(handler)] { handler(HashNow(password)); });
}

void Passwords::Check(std::string password, std::string hash, std::function<void(bool)> handler) {
  workers.Do([password = std::move(password), hash = std::move(hash), handler = std::move(handler)] {
    static const std::string nobodys = HashNow("");
    const auto& wanted = hash.empty() ? nobodys : hash;
    const bool fits = argon2id_verify(wanted.c_str(), password.data(), password.size()) == ARGON2_OK;
    handler(fits && !hash.empty());
  });
}

}  // namespace game::online
