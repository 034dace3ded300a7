#include "game/online/host/Passwords.h"

#include <argon2.h>
#include <fmt/format.h>
#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <array>
#include <cstdio>
#include <span>
#include <stdexcept>
#include <utility>
#include <vector>

namespace game::online {

namespace {

/// The cost parameters of a hash. Each hash contains its own parameters, so old hashes stay valid when these values
/// change.
struct Cost {
  uint32_t Rounds = 2;
  uint32_t Kibibytes = 19 * 1024;
};

constexpr size_t HashSize = 32;
constexpr size_t SaltSize = 16;
/// The length of the salt in Base64, without the two padding characters.
constexpr size_t SaltSigns = 22;

/// Returns the beginning of a hash, before the salt and the digest. Its form is the usual text form of argon2, so that
/// other programs can check the hash, too.
std::string headOf(const Cost& cost) {
  return fmt::format("$argon2id$v={}$m={},t={},p=1$", int{ARGON2_VERSION_13}, cost.Kibibytes, cost.Rounds);
}

/// Gives argon2 its memory, which the thread keeps for the next hash. Allocating the memory each time can take longer
/// than the hashing.
int takeMemory(uint8_t** memory, size_t size) {
  thread_local std::vector<uint8_t> kept;
  kept.resize(size);
  *memory = kept.data();
  return ARGON2_OK;
}

void keepMemory(uint8_t*, size_t) {}

std::string base64(std::span<const uint8_t> bytes) {
  std::string signs(4 * ((bytes.size() + 2) / 3), '\0');
  EVP_EncodeBlock(reinterpret_cast<uint8_t*>(signs.data()), bytes.data(), static_cast<int>(bytes.size()));
  signs.resize(signs.find_last_not_of('=') + 1);
  return signs;
}

std::string hashWith(std::string password, std::span<uint8_t> salt, const Cost& cost) {
  std::array<uint8_t, HashSize> hash{};
  argon2_context wanted{};
  wanted.out = hash.data();
  wanted.outlen = hash.size();
  wanted.pwd = reinterpret_cast<uint8_t*>(password.data());
  wanted.pwdlen = static_cast<uint32_t>(password.size());
  wanted.salt = salt.data();
  wanted.saltlen = SaltSize;
  wanted.t_cost = cost.Rounds;
  wanted.m_cost = cost.Kibibytes;
  wanted.lanes = wanted.threads = 1;
  wanted.version = ARGON2_VERSION_13;
  wanted.allocate_cbk = takeMemory;
  wanted.free_cbk = keepMemory;
  if (argon2_ctx(&wanted, Argon2_id) != ARGON2_OK) throw std::runtime_error("No password can be hashed");
  return fmt::format("{}{}${}", headOf(cost), base64(salt.first(SaltSize)), base64(hash));
}

}  // namespace

std::string Passwords::Hash(std::string password) {
  std::array<uint8_t, SaltSize> salt{};
  if (RAND_bytes(salt.data(), SaltSize) != 1) throw std::runtime_error("This machine has no chance to offer");
  return hashWith(std::move(password), salt, {});
}

bool Passwords::Fits(const std::string& password, const std::string& hash) {
  if (hash.empty()) {
    static const std::string nobodys = Hash("");
    Fits(password, nobodys);
    return false;
  }
  std::array<uint8_t, SaltSize + 2> salt{};
  Cost cost;
  if (std::sscanf(hash.c_str(), "$argon2id$v=19$m=%u,t=%u,", &cost.Kibibytes, &cost.Rounds) != 2) return false;
  const auto head = headOf(cost);
  if (!hash.starts_with(head) || hash.size() < head.size() + SaltSigns) return false;
  const auto signs = hash.substr(head.size(), SaltSigns) + "==";
  if (EVP_DecodeBlock(salt.data(), reinterpret_cast<const uint8_t*>(signs.data()), SaltSigns + 2) < 0) return false;
  const auto own = hashWith(password, salt, cost);
  return own.size() == hash.size() && CRYPTO_memcmp(own.data(), hash.data(), own.size()) == 0;
}

}  // namespace game::online
