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
  Veryfing,
  Allowed,
  NetworkNotAvaible,
  Reconnecting,
};

/// What a platform's own services say about its user: whether he may go online and talk to others, and which words he
/// may use.
class PlatformHelperBase_core {
public:
  virtual ~PlatformHelperBase_core() = default;

  virtual bool IsParentalControlEnabled() = 0;

  OnlineFeaturePermissionState GetPermissionStateForOnlineFeature(OnlineFeatureType featureType);
  /// Ends when the state says whether the feature may be used. A background call does not try to reconnect.
  engine::Routine VerifyOnlineFeaturePermissionIfNeeded(OnlineFeatureType featureType, bool backgroundCall);

  struct MaskedText {
    std::string Text;
    int MaskedWordsCount = 0;
  };
  /// Both work on another thread and answer on the requester, unless it is gone by then. No value says that the
  /// platform could not tell.
  void IsWordLegalProfanityWise(Language language, std::string word, engine::Component& requester,
                                std::function<void(std::optional<bool>)> onResult);
  void ReplaceProfanity(Language language, std::string text, engine::Component& requester,
                        std::function<void(std::optional<MaskedText>)> onResult);

protected:
  virtual std::optional<bool> isWordLegalProfanityWise(const std::string& word, Language language) = 0;
  virtual std::optional<MaskedText> replaceProfanity(const std::string& text, Language language) = 0;
  virtual bool isConnectedToNetwork() { return true; }
  /// Asks the platform, and sets the states of the features that it spoke of.
  virtual engine::Routine validateUserOnlinePermissons(OnlineFeatureType featureType, bool backgroundCall);
  /// Leaves the states at None when the network is back.
  virtual engine::Routine tryToReconnect();

  void setPermissions(OnlineFeaturePermissionState state);

private:
  struct Feature {
    OnlineFeaturePermissionState State = OnlineFeaturePermissionState::None;
    engine::RoutineHandle Verification;
  };

  template <typename Result>
  engine::Routine answer(std::function<Result()> work, std::function<void(Result)> onResult);

  /// By OnlineFeatureType; None is not used.
  std::array<Feature, 3> features;
  std::mutex oneCheckAtATime;
};

struct PlatformHelper_core {
  static constexpr bool WebReferersOn = true;
  static constexpr bool CrossPromotionAllowed = true;
  static constexpr bool ExitButtonRequired = true;

  /// The services of the platform that this build is for.
  static PlatformHelperBase_core& CurrentPlatform();
};

}  // namespace game
