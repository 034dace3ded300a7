#pragma once

#include <array>
#include <string>
#include <string_view>

namespace game {

/// The encryption keys of one installation, which protect passwords and achievements in its settings. They are random
/// and made on the first start, so nothing that comes with the program can decrypt them.
class InstallationSecrets {
public:
  /// Makes new random secrets, as a text to be stored.
  static std::string Draw();
  /// Reads the secrets from a text that Draw has returned. Throws for any other text.
  explicit InstallationSecrets(std::string_view stored);

  /// Encrypts to Base64. The same text always gives the same result, so that keys of settings can be encrypted, too.
  std::string Encrypt(std::string_view text) const;
  /// Decrypts a result of Encrypt. Throws for any other text.
  std::string Decrypt(std::string text) const;

  /// A hash of the text as 32 hexadecimal digits. Without this installation's secrets it can't be computed.
  std::string GetHash(std::string_view text) const;

private:
  std::array<unsigned char, 32> key;
  std::string vector;
  std::array<std::string, 3> words;
};

}  // namespace game
