#include "game/foundation/InstallationSecrets.h"

#include <fmt/core.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

#include "game/foundation/Base64.h"

namespace game {

namespace {

/// The number of stored texts: the password, its salt, the initial vector and the three words around a hashed text.
/// Each has a line.
constexpr size_t Texts = 6;
constexpr size_t TextSize = 16;
constexpr std::string_view Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+-";
constexpr int KeyRounds = 1000;

const unsigned char* unsignedBytesOf(std::string_view text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}

/// Encrypts or decrypts a whole text by AES, depending on the three functions of OpenSSL that it gets.
template <typename Init, typename Update, typename Final>
std::string runCipher(Init init, Update update, Final final, std::string_view text, const unsigned char* key,
                      std::string_view vector) {
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                &EVP_CIPHER_CTX_free);
  std::string result(text.size() + EVP_MAX_BLOCK_LENGTH, '\0');
  auto* output = reinterpret_cast<unsigned char*>(result.data());
  int size = 0;
  int rest = 0;
  if (!context || !init(context.get(), EVP_aes_256_cbc(), nullptr, key, unsignedBytesOf(vector)) ||
      !update(context.get(), output, &size, unsignedBytesOf(text), static_cast<int>(text.size())) ||
      !final(context.get(), output + size, &rest)) {
    throw std::runtime_error("a protected text cannot be read or written");
  }
  result.resize(static_cast<size_t>(size + rest));
  return result;
}

}  // namespace

std::string InstallationSecrets::Draw() {
  std::array<unsigned char, Texts * TextSize> random;
  if (RAND_bytes(random.data(), random.size()) != 1) throw std::runtime_error("this system has no random numbers");
  std::string stored;
  for (size_t i = 0; i < random.size(); ++i) {
    stored += Letters[random[i] % Letters.size()];
    if (i % TextSize == TextSize - 1) stored += '\n';
  }
  return stored;
}

InstallationSecrets::InstallationSecrets(std::string_view stored) {
  std::array<std::string, Texts> texts;
  if (stored.size() != Texts * (TextSize + 1)) throw std::runtime_error("it holds no secrets of an installation");
  for (size_t i = 0; i < Texts; ++i) texts[i] = stored.substr(i * (TextSize + 1), TextSize);
  const auto& [password, salt, initialVector, first, second, third] = texts;
  PKCS5_PBKDF2_HMAC_SHA1(password.data(), TextSize, unsignedBytesOf(salt), TextSize, KeyRounds, key.size(), key.data());
  vector = initialVector;
  words = {first, second, third};
}

std::string InstallationSecrets::Encrypt(std::string_view text) const {
  return ToBase64(runCipher(EVP_EncryptInit_ex, EVP_EncryptUpdate, EVP_EncryptFinal_ex, text, key.data(), vector));
}

std::string InstallationSecrets::Decrypt(std::string text) const {
  // Texts that went through a web address come with spaces in place of plus signs.
  std::ranges::replace(text, ' ', '+');
  return runCipher(EVP_DecryptInit_ex, EVP_DecryptUpdate, EVP_DecryptFinal_ex, FromBase64(text), key.data(), vector);
}

std::string InstallationSecrets::GetHash(std::string_view text) const {
  const auto salted = fmt::format("{}{}{}{}", words[0], text, words[1], words[2]);
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned int size = 0;
  if (!EVP_Digest(salted.data(), salted.size(), digest, &size, EVP_md5(), nullptr)) {
    throw std::runtime_error("a text cannot be hashed");
  }
  std::string digits;
  for (unsigned int i = 0; i < size; ++i) digits += fmt::format("{:02x}", digest[i]);
  return digits;
}

}  // namespace game
