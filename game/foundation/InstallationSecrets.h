#pragma once

#include <array>
#include <string>
#include <string_view>

namespace game {

/// Protects passwords and achievements in the settings of one installation. Everything is drawn at random on its first
/// start: nothing that comes with the program opens them.
class InstallationSecrets {
public:
  /// New secrets, in the form in which they are stored.
  static std::string Draw();
  /// Throws for a text that Draw cannot have made.
  explicit InstallationSecrets(std::string_view stored);

  /// Base64. The same text always gives the same result, so that also names of settings can be encrypted.
  std::string Encrypt(std::string_view text) const;
  /// Throws for a text that was not encrypted here.
  std::string Decrypt(std::string text) const;

  /// 32 hexadecimal digits that only this installation can give to a text.
  std::string GetHash(std::string_view text) const;

private:
  std::array<unsigned char, 32> key;
  std::string vector;
  std::array<std::string, 3> words;
};

}  // namespace game
