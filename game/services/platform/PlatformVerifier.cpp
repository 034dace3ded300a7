/*
 * Answers questions about the platform, mostly from facts fixed when the program is compiled. The
 * store comes from the BUILD_PLATFORM macro, while __ANDROID__ decides between mobile and
 * standalone, so the two answers are independent of each other. The links to web pages are built
 * from the store's name and the game's title.
 */
#include "game/services/platform/PlatformVerifier.h"

#include <fmt/format.h>
#ifdef __ANDROID__
#include <sys/system_properties.h>
#else
#include <sys/utsname.h>
#endif

#include <algorithm>

#include "game/foundation/EnumNames.h"
#include "game/foundation/MetaDataLoader_core.h"

namespace game {

namespace {

// BUILD_PLATFORM must be the bare name of an enumerator: defined as Steam, it gives
// PlatformType::Steam.
constexpr PlatformType BuildPlatform = PlatformType::BUILD_PLATFORM;
static_assert(BuildPlatform != PlatformType::Unknown);

constexpr PlatformType AndroidStores[] = {PlatformType::GooglePlay, PlatformType::Amazon, PlatformType::SamsungApps};

}  // namespace

PlatformType PlatformVerifier::CurrentPlatformType() {
  return BuildPlatform;
}

std::string_view PlatformVerifier::PlatformName() {
  return NameOf(BuildPlatform);
}

bool PlatformVerifier::IsCurrentPlatformAnyAndroidPlatform() {
  return std::ranges::find(AndroidStores, BuildPlatform) != std::end(AndroidStores);
}

std::vector<PlatformType> PlatformVerifier::AllExceptOne(PlatformType exception) {
  std::vector<PlatformType> types;
  // Counts through the numbers of the enumerators, so they must stay consecutive, with iOS first
  // and GOG last. Without Steam, 10 of the 11 platforms remain; with Unknown as the exception, all
  // 11 do.
  for (auto number = static_cast<int>(PlatformType::iOS); number <= static_cast<int>(PlatformType::GOG); ++number) {
    if (static_cast<PlatformType>(number) != exception) types.push_back(static_cast<PlatformType>(number));
  }
  return types;
}

std::string PlatformVerifier::GetUTMLinkContent() {
  auto title = GameTitle();
  // Takes unsigned char because std::isspace is undefined for negative values, which bytes of
  // UTF-8 can have as plain char.
  std::erase_if(title, [](unsigned char c) { return std::isspace(c); });
  return fmt::format("utm_source=Crosspromo&utm_medium=app&utm_campaign={}&utm_content={}", PlatformName(), title);
}

// The home page must not have a query of its own, since the question mark is added here.
std::string PlatformVerifier::GetDozezHomeURL(const WebServerSettings& settings) {
  return settings.HomePage.empty() ? "" : settings.HomePage + "?" + GetUTMLinkContent();
}

std::string PlatformVerifier::SystemName() {
#ifdef __ANDROID__
  return "Android";
#else
  utsname system{};
  return uname(&system) == 0 ? system.sysname : "";
#endif
}

std::string PlatformVerifier::DeviceModel() {
#ifdef __ANDROID__
  // Starts as an empty text, which is returned if the system has no such property.
  char model[PROP_VALUE_MAX] = "";
  __system_property_get("ro.product.model", model);
  return model;
#else
  utsname system{};
  return uname(&system) == 0 ? fmt::format("{} {} {}", system.sysname, system.release, system.machine) : "";
#endif
}

bool PlatformVerifier::IsMobilePlatform() {
#ifdef __ANDROID__
  return true;
#else
  return false;
#endif
}

bool PlatformVerifier::IsStandalonePlatform() {
  return !IsMobilePlatform();
}

bool PlatformVerifier::IsCurrentPlatformAnyConsolePlatform() {
  return false;
}

}  // namespace game
