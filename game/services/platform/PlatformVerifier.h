#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "game/services/web/WebServerSettings.h"

namespace game {

/// The store or device that a build is made for.
enum class PlatformType : int32_t {
  Unknown,
  iOS,
  GooglePlay,
  Amazon,
  WindowsStore,
  Steam,
  MacAppStore,
  SamsungApps,
  NintendoSwitch,
  Xbox,
  PlayTable,
  GOG,
};

/// Everything that differs between platforms asks here. The store is an option of the build; what is about the device
/// follows the system that the program runs on.
class PlatformVerifier {
public:
  static PlatformType CurrentPlatformType();
  static std::string_view PlatformName();
  /// What the program runs on, whatever store it was built for.
  static std::string SystemName();
  static bool IsCurrentPlatform(PlatformType type) { return CurrentPlatformType() == type; }
  static bool IsCurrentPlatformAnyAndroidPlatform();
  /// Every platform but Unknown and the given one.
  static std::vector<PlatformType> AllExceptOne(PlatformType exception);

  /// Tells the maker's pages, as the query of an address, where a visitor comes from.
  static std::string GetUTMLinkContent();
  /// Empty where this build has none.
  static std::string GetDozezHomeURL(const WebServerSettings& settings = WebServerSettings::Load());

  static std::string DeviceModel();
  static bool IsMobilePlatform();
  static bool IsStandalonePlatform();
  static bool IsCurrentPlatformAnyConsolePlatform();
  static bool AreTouchControllsViableOnCurrentPlatform() { return IsMobilePlatform(); }
  static bool CanResolutionBeChangedOnCurrentPlatform() { return IsStandalonePlatform(); }
};

}  // namespace game
