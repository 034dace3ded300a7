#pragma once

#include <mutex>
#include <string>
#include <vector>

namespace game {

/// What the room tester of the developers carries from one scene to the next. Errors of any thread may reach it.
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
