#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace game {

enum class TestState_core : int32_t { NotTested, InProgress, Tested_OK, Tested_ERROR, CantJoin };

struct RoomInfo_core {
  /// In whose list of games the room stands.
  std::string UserID = {};
  std::string RoomID = {};
  /// Milliseconds since 1970.
  int64_t LastMadeMoveTime = 0;
  TestState_core TestState = TestState_core::NotTested;
  /// What was said while it was tested.
  std::vector<std::string> Messages = {};
  /// How often it was tried again after the connection was lost.
  int32_t JoinAttempts = 0;
};

/// The rooms of a search and what became of them. They stand in a file, so that a search goes on after a crash.
struct RoomTesterRoomsData_core {
  std::vector<RoomInfo_core> LastActiveRooms = {};

  /// Empty without a file.
  static RoomTesterRoomsData_core LoadSavedDataIfExisting();
  void SaveDataToFile() const;

  /// Null where there is none.
  RoomInfo_core* FindFirst(TestState_core state);
  /// Each room once, and no more than so many, the newest first.
  void KeepNewest(size_t most);
};

}  // namespace game
