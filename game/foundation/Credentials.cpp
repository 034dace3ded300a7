#include "game/foundation/Credentials.h"

#include <fmt/format.h>

#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/InstallationSecrets.h"
#include "game/foundation/SaveDataHandler_core.h"
#include "game/foundation/Setting.h"

namespace game {

namespace {

struct AppleText {
  const char* Key;
  std::string AppleUserInfo::*Field;
};

constexpr AppleText AppleTexts[] = {
    {"appleUserID", &AppleUserInfo::userId},
    {"appleEmail", &AppleUserInfo::email},
    {"appleDisplayName", &AppleUserInfo::displayName},
    {"appleIDToken", &AppleUserInfo::idToken},
    {"appleError", &AppleUserInfo::error},
};

Setting<AppleUserDetectionStatus> appleDetection() {
  return {"appleUserDetection", AppleUserDetectionStatus::LikelyReal};
}

}  // namespace

std::string EncryptedSetting::Get() const {
  auto& store = SaveDataHandler_core::Instance();
  const auto stored = store.GetString(store.Secrets().Encrypt(key), "");
  if (stored.empty()) return {};
  try {
    return store.Secrets().Decrypt(stored);
  } catch (const std::exception&) {
    DebugLogger_core::LogWarning(
        fmt::format("The stored sign-in data \"{}\" cannot be read and counts as empty.", key));
    return {};
  }
}

void EncryptedSetting::Set(std::string_view value) {
  auto& store = SaveDataHandler_core::Instance();
  store.SetString(store.Secrets().Encrypt(key), value.empty() ? "" : store.Secrets().Encrypt(value));
}

AppleUserInfo AppleUserSetting::Get() const {
  AppleUserInfo info;
  for (const auto& [key, field] : AppleTexts) info.*field = EncryptedSetting(key).Get();
  info.userDetectionStatus = appleDetection().Get();
  return info;
}

void AppleUserSetting::Set(const AppleUserInfo& info) {
  for (const auto& [key, field] : AppleTexts) EncryptedSetting(key).Set(info.*field);
  appleDetection().Set(info.userDetectionStatus);
}

}  // namespace game
