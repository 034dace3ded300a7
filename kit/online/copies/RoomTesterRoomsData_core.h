#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace game {

enum class TestState_core : int32_t { NotTested, InProgress, Tested_OK, Tested_ERROR, CantJoin };

struct RoomInfo_core {
  /// The user in whose list of games the room was found.
  std::string UserID = {};
  std::string RoomID = {};
  /// Milliseconds since 1970.
  int64_t LastMadeMoveTime = 0;
  TestState_core TestState = TestState_core::NotTested;
  /// The messages that were logged during the test.
  std::vector<std::string> Messages = {};
  /// How often the test was repeated after a lost connection.
  int32_t JoinAttempts = 0;
};

/// The rooms that were found for a test, and their results. The data are kept in a file, so that the test can go on
/// after a crash.
struct RoomTesterRoomsData_core {
  std::vector<RoomInfo_core> LastActiveRooms = {};
  /// The ids of the users whose rooms were listed.
  std::vector<std::string> LastActiveUsers = {};

  /// Loads the data from their file; empty if there is no file.
  static RoomTesterRoomsData_core LoadSavedDataIfExisting();
  void SaveDataToFile() const;

  /// The first room in this state; null if there is none.
  RoomInfo_core* FindFirst(TestState_core state);
  /// Sorts the rooms from the newest move to the oldest.
  void SortRooms();
  /// Keeps only the first entry of each room.
  void DeleteDuplicates();
  /// Keeps only the first `most` rooms.
  void Trim(size_t most);
};

}  // namespace game
