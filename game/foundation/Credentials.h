#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace game {

/// A setting whose key and value are stored encrypted. Only this installation can read them.
class EncryptedSetting {
public:
  explicit EncryptedSetting(std::string_view key) : key(key) {}

  /// The stored text. Empty if no text is stored, or if the stored one can't be decrypted.
  std::string Get() const;
  void Set(std::string_view value);

private:
  const std::string_view key;
};

enum class AppleUserDetectionStatus : int32_t { LikelyReal, Unknown, Unsupported };

/// The user of a platform account, as the platform reports him after signing in.
struct AppleUserInfo {
  std::string userId;
  std::string email;
  std::string displayName;
  std::string idToken;
  std::string error;
  AppleUserDetectionStatus userDetectionStatus = AppleUserDetectionStatus::LikelyReal;

  friend bool operator==(const AppleUserInfo&, const AppleUserInfo&) = default;
};

/// The platform account that signed in last, as an encrypted setting.
struct AppleUserSetting {
  AppleUserInfo Get() const;
  void Set(const AppleUserInfo& info);
};

}  // namespace game
