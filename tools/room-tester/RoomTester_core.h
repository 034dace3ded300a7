#pragma once

#include <optional>

#include "engine/scene/Component.h"
#include "kit/online/copies/RoomCopier.h"

namespace game {

/// The settings of the room tester, from a private JSON file. The fields are named as in the file.
struct RoomTesterSettings {
  /// The account on the server on which people play. Nothing is changed there.
  TesterAccount main = {};
  /// The account on the test server, on which copies of their games are opened.
  TesterAccount test = {};
  /// How many rooms a search tests at most; 0 for all. If it isn't set, the tester has a number of its own.
  std::optional<int32_t> rooms = {};
};

enum class RoomTesterProcedure_core : int32_t {
  None,
  CreatingLastActiveUsersList,
  CreatingLastActiveRoomList,
  CopyingRoom,
  DeletingGame,
  JoiningGame,
  LoggingIn,
  ContinueSearchBackFromGameplay,
};

/// Finds saved online games that no longer load: opens a copy of each on a test server, in the real scene, and repeats
/// the last moves there. The object stays when the scene changes. The game and the code in kit/ each have online play
/// of their own: for both, a derived class knows how to enter a room.
class RoomTester_core : public engine::Component {
public:
  /// The settings of the tests. The builder of the object has to set them.
  RoomTesterSettings Settings;

  RoomTesterProcedure_core CurrentState() const { return currentState; }
  const std::string& Message() const { return message; }
  bool IsBusy() const { return work.IsRunning(); }
  bool CanContinue() { return !IsBusy() && data.FindFirst(TestState_core::NotTested); }

  // The next three functions do nothing while the tester is busy.
  /// Finds the rooms of the users who were active last, and tests them.
  void StartNewSearch();
  /// Tests the rooms of the last search that aren't tested yet.
  void ContinueSearch();
  /// Tests one room. Its game stays open, and can be played by hand.
  void TestSpecificRoom(const std::string& roomId, const std::string& userId);

protected:
  void OnCreated() override;
  void OnUpdate() override;

  // What a derived class does on the test server.
  virtual const online::RoomCopyCalls& calls() const = 0;
  /// How many rooms a search tests at most if the settings don't say so.
  virtual int32_t usualRooms() const = 0;
  /// Signs in. Does nothing if a user is already signed in.
  virtual void signIn(const TesterAccount& account) = 0;
  virtual bool canJoin(const std::string& room) = 0;
  /// Starts to enter a room. One of the next three functions must then be called with the result.
  virtual void join(const std::string& room) = 0;
  virtual void leave() = 0;

  void onJoined() { endEntry(Entry::Joined, {}); }
  void onRefused(const std::string& why) { endEntry(Entry::Refused, why); }
  void onDisconnected() { endEntry(Entry::Lost, {}); }

  std::unique_ptr<engine::Line> dialTestServer() const;

private:
  enum class Entry { None, Pending, Joined, Refused, Lost };

  void tellLastSearch();
  void begin(engine::Routine routine);
  engine::Routine search();
  engine::Routine testRooms();
  engine::Routine testRoom(RoomInfo_core& room, bool isAutomatic);
  /// Enters the copy of a room. Tries once more if the connection is lost.
  engine::Routine enter(RoomInfo_core& room, const std::string& copy);
  engine::Routine play(RoomInfo_core& room, bool isAutomatic);
  void endEntry(Entry how, const std::string& why);
  void log(const std::string& text);

  RoomTesterProcedure_core currentState = RoomTesterProcedure_core::None;
  std::string message;
  RoomTesterRoomsData_core data;
  /// The room that TestSpecificRoom tests.
  RoomInfo_core specificRoom;
  Entry entry = Entry::None;
  std::string whyRefused;
  std::unique_ptr<ServerConnectionData_core> main;
  std::unique_ptr<ServerConnectionData_core> test;
  std::unique_ptr<RoomCopier> copier;
  engine::RoutineHandle work;
};

}  // namespace game
