#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace game {

/// A text in the settings whose name and value only this installation can read.
class EncryptedSetting {
public:
  explicit EncryptedSetting(std::string_view key) : key(key) {}

  /// Empty where nothing was stored, or nothing that can be read.
  std::string Get() const;
  void Set(std::string_view value);

private:
  const std::string_view key;
};

enum class AppleUserDetectionStatus : int32_t { LikelyReal, Unknown, Unsupported };

/// Who signed in with the account of the platform.
struct AppleUserInfo {
  std::string userId;
  std::string email;
  std::string displayName;
  std::string idToken;
  std::string error;
  AppleUserDetectionStatus userDetectionStatus = AppleUserDetectionStatus::LikelyReal;

  friend bool operator==(const AppleUserInfo&, const AppleUserInfo&) = default;
};

/// The account that signed in last.
struct AppleUserSetting {
  AppleUserInfo Get() const;
  void Set(const AppleUserInfo& info);
};

}  // namespace game
