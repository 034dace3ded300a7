/*
 * Keeps a permission state for each online feature and runs the checks that change it, and has
 * texts checked for profanity in the background. VerifyOnlineFeaturePermissionIfNeeded reconnects
 * if necessary, then starts a verification or joins the one under way. Callers read the outcome
 * with GetPermissionStateForOnlineFeature. Text checks run on another thread, and their results
 * are handed over by a routine of the requester.
 */
#include "game/services/platform/PlatformHelper_core.h"

#include <future>

#include "engine/scene/Component.h"
#include "engine/scene/Scene.h"
#include "game/foundation/DebugLogger_core.h"

namespace game {

namespace {

using State = OnlineFeaturePermissionState;

/// A store without services of its own: everything is permitted and nothing is filtered.
class DefaultPlatformHelper : public PlatformHelperBase_core {
public:
  bool IsParentalControlEnabled() override { return false; }

protected:
  std::optional<bool> isWordLegalProfanityWise(const std::string&, Language) override { return true; }
  std::optional<MaskedText> replaceProfanity(const std::string& text, Language) override { return MaskedText{text}; }
};

}  // namespace

PlatformHelperBase_core& PlatformHelper_core::CurrentPlatform() {
  static DefaultPlatformHelper platform;
  return platform;
}

OnlineFeaturePermissionState PlatformHelperBase_core::GetPermissionStateForOnlineFeature(
    OnlineFeatureType featureType) {
  // A lost network hides the stored state but doesn't erase it.
  if (!isConnectedToNetwork()) return State::NetworkNotAvaible;
  if (featureType != OnlineFeatureType::None) return features[static_cast<size_t>(featureType)].State;
  DebugLogger_core::LogError("Unkown Feature Type");
  return State::Forbidden;
}

void PlatformHelperBase_core::setPermissions(OnlineFeaturePermissionState state) {
  for (auto& feature : features) feature.State = state;
}

engine::Routine PlatformHelperBase_core::VerifyOnlineFeaturePermissionIfNeeded(OnlineFeatureType featureType,
                                                                               bool backgroundCall) {
  auto& [state, verification] = features[static_cast<size_t>(featureType)];
  // The routine that asks the platform belongs to the scene, since the component that waits for the answer may be
  // destroyed.
  auto& scene = engine::Scene::Current();
  if (!isConnectedToNetwork()) {
    // Background calls never start a reconnection, and a second caller doesn't wait for the one
    // under way.
    if (backgroundCall || state == State::Reconnecting) co_return;
    setPermissions(State::Reconnecting);
    auto reconnection = scene.StartRoutine(tryToReconnect());
    co_await reconnection;
    // Only None leads on to a verification. tryToReconnect in this class sets NetworkNotAvaible,
    // so the routine ends here after it.
    if (state != State::None) co_return;
  }
  if (state == State::Allowed) co_return;
  if (!verification.IsRunning()) {
    // Set before the start: if the routine ended at once, a later assignment would overwrite its
    // result.
    state = State::Veryfing;
    verification = scene.StartRoutine(validateUserOnlinePermissons(featureType, backgroundCall));
  }
  // A handle of its own, as the member may be given a new verification while this routine waits.
  auto running = verification;
  co_await running;
}

engine::Routine PlatformHelperBase_core::validateUserOnlinePermissons(OnlineFeatureType, bool) {
  // Permits all features, not just the one asked about.
  setPermissions(State::Allowed);
  co_return;
}

engine::Routine PlatformHelperBase_core::tryToReconnect() {
  setPermissions(State::NetworkNotAvaible);
  co_await engine::EndOfFrame();
}

// Runs `work` on another thread and polls for its end, so the scene goes on meanwhile. The lock
// lets one check run at a time. If `work` throws, get() throws it again here and onResult isn't
// called. A future from std::async blocks in its destructor, so dropping this routine early waits
// for `work` to finish.
template <typename Result>
engine::Routine PlatformHelperBase_core::answer(std::function<Result()> work, std::function<void(Result)> onResult) {
  auto result = std::async(std::launch::async, [this, work] {
    const std::lock_guard lock(oneCheckAtATime);
    return work();
  });
  auto wait =
      engine::Until([&result] { return result.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
  co_await wait;
  onResult(result.get());
}

void PlatformHelperBase_core::IsWordLegalProfanityWise(Language language, std::string word,
                                                       engine::Component& requester,
                                                       std::function<void(std::optional<bool>)> onResult) {
  // The word is moved into the function object because the check outlives this call.
  requester.StartRoutine(answer<std::optional<bool>>(
      [this, language, word = std::move(word)] { return isWordLegalProfanityWise(word, language); },
      std::move(onResult)));
}

void PlatformHelperBase_core::ReplaceProfanity(Language language, std::string text, engine::Component& requester,
                                               std::function<void(std::optional<MaskedText>)> onResult) {
  requester.StartRoutine(answer<std::optional<MaskedText>>(
      [this, language, text = std::move(text)] { return replaceProfanity(text, language); }, std::move(onResult)));
}

}  // namespace game
