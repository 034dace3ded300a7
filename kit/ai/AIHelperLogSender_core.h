#pragma once

#include <exception>
#include <mutex>
#include <string>
#include <vector>

namespace game {

/// Collects the errors of AI players for the next report. Each error is reported once. Any thread may call it.
class AIHelperLogSender_core {
public:
  void LogAIError(const std::exception& exception);
  bool ShouldAutologBeSent() const { return !UnsentErrors().empty(); }
  std::vector<std::string> UnsentErrors() const;
  void OnAutologSent();

private:
  mutable std::mutex mutex;
  std::vector<std::string> catchedUnsentErrors;
  std::vector<std::string> catchedSentErrors;
};

}  // namespace game
