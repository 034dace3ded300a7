#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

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

/// What a player is accused of. The values are bits.
enum class AbusiveBehaviour : int32_t {
  Invalid,
  Other = 1,
  Harrasment = 2,
  HateSpeech = 4,
  OffensiveLanguage = 8,
  OffensiveOrInappropriateName = 16,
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

/// Sends feedback, logs and reports about players to the maker's web server, one at a time.
class LogsSender_core : public DozezServerConnectionManager_core {
public:
  /// Without one, nothing can be sent.
  std::string ServerAddress = WebServerSettings::Load().FeedbackAddress;
  bool IsAvailable() const { return !ServerAddress.empty(); }

  // The answer comes once for each call. The message is what the server says, or why the request failed.
  engine::Event<void(SendLogStatus_core, const std::string& message)> OnLogSendOperationEnd;
  engine::Event<void(SendLogStatus_core, const std::string& message)> OnReportSendOperationEnd;

  void SendLogToServer(const LogData_core& log);
  void SendReportToServer(const ReportData_core& report);

protected:
  /// Who the user is for the online service, and where he plays. The online service fills it in.
  struct Identity {
    std::string UserId;
    std::string UserEmail;
    std::string RoomId;
  };
  virtual Identity identity() const { return {}; }

  using Form = std::vector<std::pair<std::string, std::string>>;
  virtual Form formOf(const LogData_core& log) const;

  engine::Routine WWWRequest() override;
  void OnConnectionNotAllowed(OnlineFeaturePermissionState state) override;

private:
  using Answer = engine::Event<void(SendLogStatus_core, const std::string&)>;

  static Form formOf(const ReportData_core& report);
  template <typename Data>
  void send(const Data& data, Answer& newAnswer, bool backgroundCall);

  Form form;
  Answer* answer = nullptr;
};

}  // namespace game
