#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "game/services/web/WebServerSettings.h"

namespace game {

/// The store or device for which a build is made.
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

/// Tells on which platform the program runs. The store is an option of the build; answers about the device depend on
/// the operating system.
class PlatformVerifier {
public:
  static PlatformType CurrentPlatformType();
  static std::string_view PlatformName();
  /// The name of the operating system.
  static std::string SystemName();
  static bool IsCurrentPlatform(PlatformType type) { return CurrentPlatformType() == type; }
  static bool IsCurrentPlatformAnyAndroidPlatform();
  /// Every platform but Unknown and the given one.
  static std::vector<PlatformType> AllExceptOne(PlatformType exception);

  /// The query of a URL that tells the maker's pages where a visitor comes from.
  static std::string GetUTMLinkContent();
  /// The URL of the maker's home page; empty if this build has none.
  static std::string GetDozezHomeURL(const WebServerSettings& settings = WebServerSettings::Load());

  static std::string DeviceModel();
  static bool IsMobilePlatform();
  static bool IsStandalonePlatform();
  static bool IsCurrentPlatformAnyConsolePlatform();
  static bool AreTouchControllsViableOnCurrentPlatform() { return IsMobilePlatform(); }  // Misspelt: Controls.
  static bool CanResolutionBeChangedOnCurrentPlatform() { return IsStandalonePlatform(); }
};

}  // namespace game
