#pragma once

#include "engine/scene/Component.h"
#include "kit/online/copies/RoomCopier.h"

namespace game {

/// The private file of whoever tests rooms. The names of the fields are those in it.
struct RoomTesterSettings {
  /// Where people play. Nothing changes there.
  TesterAccount main = {};
  /// Where copies of their games are opened.
  TesterAccount test = {};
  /// The most rooms of one search.
  int32_t rooms = 10;
};

enum class RoomTesterProcedure_core : int32_t {
  None,
  CreatingLastActiveRoomList,
  CopyingRoom,
  LoggingIn,
  JoiningGame,
  DeletingGame,
};

/// Finds saved online games that no longer load: opens a copy of each at a test server, in the real scene, and repeats
/// the last moves there. It outlives the scenes that it opens. Each layer of online play has a tester of its own, which
/// knows how to enter a room.
class RoomTester_core : public engine::Component {
public:
  /// Given by whoever builds the object.
  RoomTesterSettings Settings;

  RoomTesterProcedure_core CurrentState() const { return currentState; }
  const std::string& Message() const { return message; }
  bool IsBusy() const { return work.IsRunning(); }
  bool CanContinue() { return !IsBusy() && data.FindFirst(TestState_core::NotTested); }

  // Nothing happens while it is busy.
  /// For rooms of those who were there last.
  void StartNewSearch();
  /// With the rooms of the last search that are not tested yet.
  void ContinueSearch();
  /// The game stays open, and can be played by hand.
  void TestSpecificRoom(const std::string& roomId, const std::string& userId);

protected:
  void OnCreated() override;
  void OnUpdate() override;

  // What the layer does at the test server.
  virtual const online::RoomCopyCalls& calls() const = 0;
  /// Nothing where somebody is signed in already.
  virtual void signIn(const TesterAccount& account) = 0;
  virtual bool canJoin(const std::string& room) = 0;
  /// Ends in one of the next three.
  virtual void join(const std::string& room) = 0;
  virtual void leave() = 0;

  void onJoined() { endEntry(Entry::Joined, {}); }
  void onRefused(const std::string& why) { endEntry(Entry::Refused, why); }
  void onDisconnected() { endEntry(Entry::Lost, {}); }

  std::unique_ptr<engine::Line> dialTestServer() const;

private:
  enum class Entry { None, Pending, Joined, Refused, Lost };

  void begin(engine::Routine routine);
  engine::Routine search();
  engine::Routine testRooms();
  engine::Routine testRoom(RoomInfo_core& room, bool isAutomatic);
  /// Tries once more where the connection is lost.
  engine::Routine enter(RoomInfo_core& room, const std::string& copy);
  engine::Routine play(RoomInfo_core& room, bool isAutomatic);
  void endEntry(Entry how, const std::string& why);
  void log(const std::string& text);

  RoomTesterProcedure_core currentState = RoomTesterProcedure_core::None;
  std::string message;
  RoomTesterRoomsData_core data;
  /// One that was chosen by hand.
  RoomInfo_core specificRoom;
  Entry entry = Entry::None;
  std::string whyRefused;
  std::unique_ptr<ServerConnectionData_core> main;
  std::unique_ptr<ServerConnectionData_core> test;
  std::unique_ptr<RoomCopier> copier;
  engine::RoutineHandle work;
};

}  // namespace game
