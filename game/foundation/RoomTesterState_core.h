#pragma once

#include <mutex>
#include <string>
#include <vector>

namespace game {

/// The state that the developers' room tester keeps between scenes. Any thread may add messages.
class RoomTesterState_core {
public:
  static void CreateInstanceIfNeeded();
  static RoomTesterState_core* Instance();
  static bool IsAutomaticTestModeOn();

  bool ErrorOccured = false;
  bool BackFromGameplay = false;

  /// Begins a new series of tests.
  void Reset();
  void SetAutomaticTestMode(bool isOn);
  void AddMessage(std::string_view message);
  std::string GetAllMessagesAsSingleString() const;

private:
  mutable std::mutex mutex;
  std::vector<std::string> messages;
  bool isAutomaticTestModeOn = false;
};

}  // namespace game
