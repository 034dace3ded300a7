#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <mutex>
#include <optional>
#include <string>

#include "engine/scene/Routine.h"

namespace engine {
class Component;
}

namespace game {

enum class Language : int32_t;

enum class OnlineFeatureType : int32_t { None, Basic, Multiplayer };

enum class OnlineFeaturePermissionState : int32_t {
  None,
  Forbidden,
  Veryfing,  // Misspelt: Verifying.
  Allowed,
  NetworkNotAvaible,  // Misspelt: NetworkNotAvailable.
  Reconnecting,
};

/// The platform's services for its user: whether he may play online and chat, and which words are allowed.
class PlatformHelperBase_core {
public:
  virtual ~PlatformHelperBase_core() = default;

  virtual bool IsParentalControlEnabled() = 0;

  OnlineFeaturePermissionState GetPermissionStateForOnlineFeature(OnlineFeatureType featureType);
  /// A routine that finds out whether the user may use an online feature, and stores the result as the state of the
  /// feature. With `backgroundCall`, the routine doesn't try to reconnect.
  engine::Routine VerifyOnlineFeaturePermissionIfNeeded(OnlineFeatureType featureType, bool backgroundCall);

  struct MaskedText {
    std::string Text;
    int MaskedWordsCount = 0;
  };
  /// IsWordLegalProfanityWise and ReplaceProfanity check a text on another thread. They call `onResult` on the main
  /// thread, unless the requester was destroyed meanwhile. Nullopt means that the platform couldn't tell.
  void IsWordLegalProfanityWise(Language language, std::string word, engine::Component& requester,
                                std::function<void(std::optional<bool>)> onResult);
  void ReplaceProfanity(Language language, std::string text, engine::Component& requester,
                        std::function<void(std::optional<MaskedText>)> onResult);

protected:
  virtual std::optional<bool> isWordLegalProfanityWise(const std::string& word, Language language) = 0;
  virtual std::optional<MaskedText> replaceProfanity(const std::string& text, Language language) = 0;
  virtual bool isConnectedToNetwork() { return true; }
  /// Asks the platform and sets the states of the features.
  virtual engine::Routine validateUserOnlinePermissons(OnlineFeatureType featureType, bool backgroundCall);
  /// Waits for the network. When it is back, the states of the features are None again.
  virtual engine::Routine tryToReconnect();

  void setPermissions(OnlineFeaturePermissionState state);

private:
  struct Feature {
    OnlineFeaturePermissionState State = OnlineFeaturePermissionState::None;
    engine::RoutineHandle Verification;
  };

  template <typename Result>
  engine::Routine answer(std::function<Result()> work, std::function<void(Result)> onResult);

  /// Indexed by OnlineFeatureType. The entry of None isn't used.
  std::array<Feature, 3> features;
  std::mutex oneCheckAtATime;
};

struct PlatformHelper_core {
  static constexpr bool WebReferersOn = true;
  static constexpr bool CrossPromotionAllowed = true;
  static constexpr bool ExitButtonRequired = true;

  /// The services of the platform for which this program was built.
  static PlatformHelperBase_core& CurrentPlatform();
};

}  // namespace game
