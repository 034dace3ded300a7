#include "game/services/web/DozezServerConnectionManager_core.h"

#include "engine/network/CurlHttpClient.h"

namespace game {

engine::HttpClient& DozezServerConnectionManager_core::defaultHttpClient(engine::Scene& scene) {
  return scene.Service<engine::CurlHttpClient>();
}

engine::RoutineHandle DozezServerConnectionManager_core::SendRequestToServer(bool backgroundCall) {
  if (!InConnection()) StartRoutine(connect(backgroundCall), connection);
  return connection;
}

engine::Routine DozezServerConnectionManager_core::connect(bool backgroundCall) {
  auto& platform = PlatformHelper_core::CurrentPlatform();
  auto verification = platform.VerifyOnlineFeaturePermissionIfNeeded(OnlineFeatureType::Basic, backgroundCall);
  co_await verification;
  const auto state = platform.GetPermissionStateForOnlineFeature(OnlineFeatureType::Basic);
  if (state != OnlineFeaturePermissionState::Allowed) {
    OnConnectionNotAllowed(state);
    co_return;
  }
  auto request = WWWRequest();
  co_await request;
}

}  // namespace game
