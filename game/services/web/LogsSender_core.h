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
  /// Nothing was sent: this sender is still busy.
  ANOTHER_ONGOING_CONNECTION,
};

/// One player's report about another one.
struct ReportData_core {
  std::string UserEmail;
  std::string UserId;
  std::string ReportedPlayerNickname;
  std::string ReportedPlayerId;
  /// Several of them at once.
  game::AbusiveBehaviour AbusiveBehaviour = AbusiveBehaviour::Invalid;
  std::string UserMessage;
};

/// A message to the makers, written by the user or by the program itself.
struct LogData_core {
  std::string Message;
  FeedbackType Type = FeedbackType::INVALID;
  /// With the open game, or the one that was saved last.
  bool SendsLastSave = false;
  /// With the game of that slot instead.
  std::optional<int> SlotId = {};
  std::string UserEmail = {};
  bool IncludesDiagnosticData = false;
};

/// Who sends, as the online service knows him, and where he plays.
struct SenderIdentity {
  std::string UserId = {};
  std::string UserEmail = {};
  std::string RoomId = {};
  /// Stands behind that address where the user has written none himself.
  std::string EmailMark = {};
};

/// A service of the scene. Whoever answers for online play tells who the user is; before that, he is nobody.
struct OnlineSender {
  std::function<SenderIdentity()> Identity = [] { return SenderIdentity(); };
};

/// Sends feedback, logs and reports about players to the maker's web server, one at a time.
class LogsSender_core : public DozezServerConnectionManager_core {
public:
  /// Without one, nothing can be sent.
  std::string ServerAddress = WebServerSettings::Load().FeedbackAddress;
  bool IsAvailable() const { return !ServerAddress.empty(); }

  SenderIdentity Identity() const { return GetScene().Service<OnlineSender>().Identity(); }

  /// Comes once for each call, and to nobody else. The message is what the server says, or why the request failed.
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
