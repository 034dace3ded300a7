#include "game/services/web/DozezServerConnectionManager_core.h"

#include "engine/network/CurlHttpClient.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/SaveDataHandler_core.h"

namespace game {

engine::HttpClient& DozezServerConnectionManager_core::defaultHttpClient(engine::Scene& scene) {
  return scene.Service<engine::CurlHttpClient>();
}

engine::RoutineHandle DozezServerConnectionManager_core::SendRequestToServer(bool backgroundCall) {
  // Starts a routine that also goes on while the node is inactive.
  if (!InConnection()) StartLastingRoutine(connect(backgroundCall), connection);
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

engine::Routine DozezServerConnectionManager_core::fetch(Download download) {
  auto answer = Http->Send(download.From);
  auto wait = engine::Until([&answer] { return engine::IsDone(answer); });
  co_await wait;
  const auto response = answer.get();
  try {
    if (!response.Error.empty()) throw std::runtime_error(response.Error);
    download.Check(response.Body);
  } catch (const std::exception& error) {
    DebugLogger_core::LogWarning(download.Failure + error.what());
    co_return;
  }
  try {
    SaveDataHandler_core::Instance().SaveStringToFile(response.Body, download.To);
  } catch (const std::system_error& error) {
    DebugLogger_core::LogError(error.what());
    co_return;
  }
  download.OnKept();
}

}  // namespace game
