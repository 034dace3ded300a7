/*
 * Sends two kinds of message to the feedback page of the web server: logs, and reports about
 * another player. formOf() turns either kind into a form with the same field names, and send()
 * stores it together with the event that awaits the result. WWWRequest and OnConnectionNotAllowed
 * later answer through that stored event. One message is carried at a time: a second one is
 * answered at once with ANOTHER_ONGOING_CONNECTION.
 */
#include "game/services/LogsSender_core.h"

#include <fmt/format.h>
#include <sys/utsname.h>

#include "engine/network/CurlHttpClient.h"
#include "engine/storage/Log.h"
#include "game/foundation/ClientAppVersion.h"
#include "game/foundation/EnumNames.h"
#include "game/foundation/GameModelBase_core.h"
#include "game/foundation/SavedGamesManager.h"
#include "game/services/AnalyticsHelper_core.h"
#include "game/services/PlatformVerifier.h"
#include "game/services/WebServerSettings.h"

namespace game {

namespace {

// Appended to FeedbackAddress as it is. It begins with a slash, so the address in the settings
// needs none at its end.
constexpr std::string_view Page = "/feedback/ci/index.php/report/send";

constexpr AbusiveBehaviour Behaviours[] = {
    AbusiveBehaviour::Other,
    AbusiveBehaviour::Harrasment,
    AbusiveBehaviour::HateSpeech,
    AbusiveBehaviour::OffensiveLanguage,
    AbusiveBehaviour::OffensiveOrInappropriateName,
};

std::string deviceModel() {
  utsname system{};
  return uname(&system) == 0 ? fmt::format("{} {} {}", system.sysname, system.release, system.machine) : "";
}

// The behaviours are bit flags, and one is named if all its bits are set in the report. With flags
// of 2 and 4, a report of 6 would name both. Each name is followed by " | ", the last one too.
std::string reasonsOf(const ReportData_core& report) {
  std::string reasons;
  for (const auto behaviour : Behaviours) {
    const auto bits = static_cast<int32_t>(behaviour);
    if ((static_cast<int32_t>(report.AbusiveBehaviour) & bits) == bits)
      reasons += fmt::format("{} | ", NameOf(behaviour));
  }
  return reasons;
}

}  // namespace

bool LogsSender_core::IsAvailable() {
  return !WebServerSettings::Load().FeedbackAddress.empty();
}

void LogsSender_core::SendLogToServer(const LogData_core& log) {
  if (InConnection()) return OnLogSendOperationEnd(SendLogStatus_core::ANOTHER_ONGOING_CONNECTION, "");
  // Only an automatic log counts as a background call; a log of another type is sent as the user's
  // own action.
  send(formOf(log), OnLogSendOperationEnd, log.Type == FeedbackType::AutoLog);
}

void LogsSender_core::SendReportToServer(const ReportData_core& report) {
  if (InConnection()) return OnReportSendOperationEnd(SendLogStatus_core::ANOTHER_ONGOING_CONNECTION, "");
  send(formOf(report), OnReportSendOperationEnd, true);
}

LogsSender_core::Form LogsSender_core::formOf(const LogData_core& log) const {
  const auto& games = SavedGamesManager::Instance();
  const auto* model = GameModelBase_core::Instance();
  // Owns the loaded game until the form is built, because `model` is then only a plain pointer
  // into it.
  std::unique_ptr<GameModelBase_core> saved;
  if (!model && log.SendsLastSave) {
    saved = games.GetLastLocalOrMultiSavedGameModel();
    model = saved.get();
  }
  std::string game;
  if (log.SlotId && *log.SlotId >= 0) game = games.GetLocalSavedGameModelStringFromFile(*log.SlotId);
  // Comes after the slot on purpose: if both are asked for, the last or running game replaces the
  // text read from the slot. A running game wins over a stored one, since the latter is loaded
  // only without a model.
  if (log.SendsLastSave && model) game = SavedGamesManager::GetStringFromGameModel(*model);

  const auto& analytics = AnalyticsHelper_core::Instance();
  const Identity user = identity();
  return {
      {"desc", log.Message},
      {"log", game},
      {"game", WebServerSettings::Load().GameName},
      {"title", log.Type == FeedbackType::INVALID ? "" : fmt::format("[{}]", NameOf(log.Type))},
      {"platform", std::string(PlatformVerifier::PlatformName())},
      {"clientVersion", std::string(ClientAppVersion())},
      {"device", deviceModel()},
      {"networkMode", std::string(NameOf(model ? model->GameNetworkMode() : GameNetworkMode::Invalid))},
      {"userID", user.UserId},
      {"userEmail", log.UserEmail.empty() ? user.UserEmail : log.UserEmail},
      {"roomID", user.RoomId},
      {"consoleLogs", log.IncludesDiagnosticData ? analytics.GetLogsForFeedback() : ""},
      {"additionalInfo", log.IncludesDiagnosticData ? analytics.GetInfoForFeedback() : ""},
      {"feedbackType", fmt::format("{}", static_cast<int32_t>(log.Type))},
  };
}

// Fills the same fields as a log, with "-" where a report has nothing to say. The server gets the
// reasons and the reported player as lines of additionalInfo, while userID and userEmail are those
// of the sender.
LogsSender_core::Form LogsSender_core::formOf(const ReportData_core& report) {
  return {
      {"desc", report.UserMessage},
      {"log", "-"},
      {"game", WebServerSettings::Load().GameName},
      {"title", "-"},
      {"platform", std::string(PlatformVerifier::PlatformName())},
      {"clientVersion", std::string(ClientAppVersion())},
      {"device", deviceModel()},
      {"networkMode", "Zgłoszenie gracza"},
      {"userID", report.UserId},
      {"userEmail", report.UserEmail},
      {"roomID", "-"},
      {"consoleLogs", "-"},
      {"additionalInfo", fmt::format("{}\nID Zgłoszonego gracza: {}\nNickname: {}", reasonsOf(report),
                                     report.ReportedPlayerId, report.ReportedPlayerNickname)},
      {"feedbackType", fmt::format("{}", static_cast<int32_t>(FeedbackType::ReportPlayer))},
  };
}

// Both callers check InConnection first, so the form and the answer of a message under way are not
// replaced here. They must be stored before SendRequestToServer, because WWWRequest reads both.
// `newAnswer` is kept as a pointer, so it has to be a member that outlives the request, not a
// temporary.
void LogsSender_core::send(Form newForm, Answer& newAnswer, bool backgroundCall) {
  if (!IsAvailable()) return newAnswer(SendLogStatus_core::FAILED, "no server is set up for feedback");
  form = std::move(newForm);
  answer = &newAnswer;
  SendRequestToServer(backgroundCall);
}

engine::Routine LogsSender_core::WWWRequest() {
  // A client that is already set is kept; the one of the scene is only the default.
  if (!Http) Http = &GetScene().Service<engine::CurlHttpClient>();
  auto response = Http->Send({WebServerSettings::Load().FeedbackAddress + std::string(Page), std::move(form)});
  auto wait = engine::Until([&response] { return engine::IsDone(response); });
  co_await wait;
  // The future is ready by now, so get() doesn't block. An empty error text decides on success;
  // listeners then get the body, otherwise the error.
  const auto [status, body, error] = response.get();
  if (error.empty()) {
    (*answer)(SendLogStatus_core::SUCCESS, body);
  } else {
    engine::LogWarning("Feedback send error: {}", error);
    (*answer)(SendLogStatus_core::FAILED, error);
  }
}

void LogsSender_core::OnConnectionNotAllowed(OnlineFeaturePermissionState /*state*/) {
  engine::LogWarning("Feedback is not sent: the platform lets nobody online now.");
  (*answer)(SendLogStatus_core::CONNECTION_NOT_ALLOWED, "");
}

}  // namespace game
