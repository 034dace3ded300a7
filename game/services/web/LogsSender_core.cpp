#include "game/services/web/LogsSender_core.h"

#include <fmt/format.h>

#include "engine/network/CurlHttpClient.h"
#include "game/foundation/ClientAppVersion.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/EnumNames.h"
#include "game/foundation/GameModelBase_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/services/platform/PlatformVerifier.h"
#include "game/services/statistics/AnalyticsHelper_core.h"
#include "game/services/web/WebServerSettings.h"

namespace game {

namespace {

constexpr std::string_view Page = "/feedback/ci/index.php/report/send";

}  // namespace

void LogsSender_core::SendLogToServer(const LogData_core& log, Answer onLogSendOperationEnd) {
  send(log, std::move(onLogSendOperationEnd), log.Type == FeedbackType::AutoLog);
}

void LogsSender_core::SendReportToServer(const ReportData_core& report, Answer onReportSendOperationEnd) {
  send(report, std::move(onReportSendOperationEnd), true);
}

template <typename Data>
void LogsSender_core::send(const Data& data, Answer newAnswer, bool backgroundCall) {
  if (!newAnswer) newAnswer = [](SendLogStatus_core, const std::string&) {};
  if (InConnection()) return newAnswer(SendLogStatus_core::ANOTHER_ONGOING_CONNECTION, "");
  if (!IsAvailable()) return newAnswer(SendLogStatus_core::FAILED, "no server is set up for feedback");
  form = formOf(data);
  answer = std::move(newAnswer);
  DebugLogger_core::Log("Starting sending a feedback to the server:");
  SendRequestToServer(backgroundCall);
}

LogsSender_core::Form LogsSender_core::formOf(const LogData_core& log) const {
  const auto& games = SavedGamesManager::Instance();
  const auto* model = GameModelBase_core::Instance();
  std::unique_ptr<GameModelBase_core> saved;
  std::string game;
  if (log.SlotId) {
    game = games.GetLocalSavedGameModelStringFromFile(*log.SlotId);
    saved = games.GetGameModelFromString(game);
    model = saved.get();
  } else {
    if (!model) saved = games.GetLastLocalOrMultiSavedGameModel();
    if (saved) model = saved.get();
    if (log.SendsLastSave && model) game = SavedGamesManager::GetStringFromGameModel(*model);
  }

  const auto& analytics = AnalyticsHelper_core::Instance();
  const SenderIdentity user = Identity();
  return {
      {"desc", log.Message},
      {"log", game},
      {"game", WebServerSettings::Load().GameName},
      {"title", log.SlotId || log.Type == FeedbackType::INVALID ? "" : fmt::format("[{}]", NameOf(log.Type))},
      {"platform", PlatformVerifier::SystemName()},
      {"clientVersion", std::string(ClientAppVersion())},
      {"device", PlatformVerifier::DeviceModel()},
      {"networkMode", std::string(NameOf(model ? model->GameNetworkMode() : GameNetworkMode::Invalid))},
      {"userID", user.UserId},
      {"userEmail", log.UserEmail.empty() ? user.UserEmail + user.EmailMark : log.UserEmail},
      {"roomID", user.RoomId},
      {"consoleLogs", log.IncludesDiagnosticData ? analytics.GetLogsForFeedback() : ""},
      {"additionalInfo", log.IncludesDiagnosticData ? analytics.GetInfoForFeedback() : ""},
      {"feedbackType", fmt::format("{}", static_cast<int32_t>(log.Type))},
  };
}

LogsSender_core::Form LogsSender_core::formOf(const ReportData_core& report) {
  return {
      {"desc", report.UserMessage},
      {"log", "-"},
      {"game", WebServerSettings::Load().GameName},
      {"title", "-"},
      {"platform", PlatformVerifier::SystemName()},
      {"clientVersion", std::string(ClientAppVersion())},
      {"device", PlatformVerifier::DeviceModel()},
      {"networkMode", "Zgłoszenie gracza"},
      {"userID", report.UserId},
      {"userEmail", report.UserEmail},
      {"roomID", "-"},
      {"consoleLogs", "-"},
      {"additionalInfo",
       fmt::format("{}\nID Zgłoszonego gracza: {}\nNickname: {}", NamesOfBits(report.AbusiveBehaviour),
                   report.ReportedPlayerId, report.ReportedPlayerNickname)},
      {"feedbackType", fmt::format("{}", static_cast<int32_t>(FeedbackType::ReportPlayer))},
  };
}

engine::Routine LogsSender_core::WWWRequest() {
  if (!Http) Http = &GetScene().Service<engine::CurlHttpClient>();
  auto response = Http->Send({ServerAddress + std::string(Page), std::move(form)});
  auto wait = engine::Until([&response] { return engine::IsDone(response); });
  co_await wait;
  const auto [httpStatus, body, error] = response.get();
  const auto status = error.empty() ? SendLogStatus_core::SUCCESS : SendLogStatus_core::FAILED;
  const auto& message = error.empty() ? body : error;
  if (!error.empty()) DebugLogger_core::LogWarning(fmt::format("Feedback send error: {}", error));
  DebugLogger_core::Log(fmt::format("Feedback server response: {} Status: {}", message, NameOf(status)));
  answer(status, message);
}

void LogsSender_core::OnConnectionNotAllowed(OnlineFeaturePermissionState /*state*/) {
  DebugLogger_core::LogError("Cannot connect due to permissions.");
  answer(SendLogStatus_core::CONNECTION_NOT_ALLOWED, "");
}

}  // namespace game
