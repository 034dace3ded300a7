#pragma once

#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "game/foundation/AbusiveBehaviour.h"
#include "game/foundation/Enums.h"
#include "game/services/web/DozezServerConnectionManager_core.h"
#include "game/services/web/WebServerSettings.h"

namespace game {

enum class SendLogStatus_core : int32_t {
  NO_TYPE,
  SUCCESS,
  FAILED,
  CONNECTION_NOT_ALLOWED,
  /// Nothing was sent, because an earlier request is still running.
  ANOTHER_ONGOING_CONNECTION,
};

/// A player's report about another player.
struct ReportData_core {
  std::string UserEmail;
  std::string UserId;
  std::string ReportedPlayerNickname;
  std::string ReportedPlayerId;
  /// The reported kinds of misconduct, as bit flags.
  game::AbusiveBehaviour AbusiveBehaviour = AbusiveBehaviour::Invalid;
  std::string UserMessage;
};

/// A message to the makers, from the user or from the program itself.
struct LogData_core {
  std::string Message;
  FeedbackType Type = FeedbackType::INVALID;
  /// Whether to attach the open game, or else the one that was saved last.
  bool SendsLastSave = false;
  /// The slot of a saved game that is attached in place of the open one.
  std::optional<int> SlotId = {};
  std::string UserEmail = {};
  bool IncludesDiagnosticData = false;
};

/// The online identity of the sender.
struct SenderIdentity {
  std::string UserId = {};
  std::string UserEmail = {};
  std::string RoomId = {};
  /// A mark that is appended to UserEmail if the user hasn't typed an address himself.
  std::string EmailMark = {};
};

/// A service of the scene that tells who is signed in. Online play sets the function Identity. Until then, the function
/// returns an empty identity.
struct OnlineSender {
  std::function<SenderIdentity()> Identity = [] { return SenderIdentity(); };
};

/// Sends feedback, logs and reports about players to the maker's web server, one after the other.
class LogsSender_core : public DozezServerConnectionManager_core {
public:
  /// The address that receives feedback, logs and reports. If it is empty, nothing can be sent.
  std::string ServerAddress = WebServerSettings::Load().FeedbackAddress;
  bool IsAvailable() const { return !ServerAddress.empty(); }

  SenderIdentity Identity() const { return GetScene().Service<OnlineSender>().Identity(); }

  /// Receives the result of a message or report, exactly once. `message` is the server's answer, or the reason of the
  /// failure.
  using Answer = std::function<void(SendLogStatus_core status, const std::string& message)>;
  void SendLogToServer(const LogData_core& log, Answer onLogSendOperationEnd = {});
  void SendReportToServer(const ReportData_core& report, Answer onReportSendOperationEnd = {});

protected:
  using Form = std::vector<std::pair<std::string, std::string>>;
  virtual Form formOf(const LogData_core& log) const;

  engine::Routine WWWRequest() override;
  void OnConnectionNotAllowed(OnlineFeaturePermissionState state) override;

private:
  static Form formOf(const ReportData_core& report);
  template <typename Data>
  void send(const Data& data, Answer newAnswer, bool backgroundCall);

  Form form;
  Answer answer;
};

}  // namespace game
