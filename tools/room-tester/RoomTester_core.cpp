#include "tools/room-tester/RoomTester_core.h"

#include <fmt/format.h>

#include "engine/connection/WebSocketLine.h"
#include "engine/scene/Scene.h"
#include "game/foundation/DebugLogger_core.h"
#include "game/foundation/GlobalConsts_core.h"
#include "game/foundation/RoomTesterState_core.h"
#include "game/shell/loading/SceneLoader_core.h"

namespace game {

namespace {

using online::systems::Task;
using enum RoomTesterProcedure_core;

constexpr int32_t MaxRejoinAttempts = 1;
/// How many seconds it may take to enter a room.
constexpr double PatienceForEntry = 60;

std::unique_ptr<engine::Line> dial(const TesterAccount& account) {
  return engine::OpenWebSocket(engine::ServerAddress::Parse(account.server).value());
}

std::unique_ptr<ServerConnectionData_core> connectTo(const TesterAccount& account) {
  return std::make_unique<ServerConnectionData_core>([account] { return dial(account); },
                                                     GlobalConsts_core::NowTimeInMilliseconds, account);
}

template <typename T>
engine::Wait answerOf(const Task<T>& task) {
  return engine::Until([&task] { return task.await_ready(); });
}

/// Moves the result of a task to `answer`. Returns the error, or an empty text after a success.
template <typename T>
std::string take(Task<T>& task, T& answer) {
  try {
    answer = task.await_resume();
    return {};
  } catch (const std::exception& error) {
    return error.what();
  }
}

}  // namespace

void RoomTester_core::OnCreated() {
  RoomTesterState_core::CreateInstanceIfNeeded();
  main = connectTo(Settings.main);
  test = connectTo(Settings.test);
  copier = std::make_unique<RoomCopier>(*main, *test, calls());
  data = RoomTesterRoomsData_core::LoadSavedDataIfExisting();
  while (auto* room = data.FindFirst(TestState_core::InProgress)) {
    room->TestState = TestState_core::Tested_ERROR;
    room->Messages.emplace_back("Prawdopodobnie crash podczas wczytywania. Albo nieobsłuzony nullref");
    data.SaveDataToFile();
  }
  tellLastSearch();
}

/// Says how far the last search came.
void RoomTester_core::tellLastSearch() {
  const auto& rooms = data.LastActiveRooms;
  if (rooms.empty()) return;
  const auto* next = data.FindFirst(TestState_core::NotTested);
  log("Wczytano ostatnio zapisane pokoje z pliku. " +
      (next ? fmt::format("Ostatnio przetestowano: {}/{}", next - rooms.data(), rooms.size())
            : "Prawdopodobnie ostatnim razem przetestowano wszystkie pokoje."));
}

void RoomTester_core::OnUpdate() {
  main->Serve();
  test->Serve();
}

std::unique_ptr<engine::Line> RoomTester_core::dialTestServer() const {
  return dial(Settings.test);
}

void RoomTester_core::log(const std::string& text) {
  message = text;
  DebugLogger_core::Log(text, DebugLogType::OnlineLogic);
}

void RoomTester_core::begin(engine::Routine routine) {
  if (!IsBusy()) StartLastingRoutine(std::move(routine), work);
}

void RoomTester_core::StartNewSearch() {
  begin(search());
}

void RoomTester_core::ContinueSearch() {
  begin(testRooms());
}

void RoomTester_core::TestSpecificRoom(const std::string& roomId, const std::string& userId) {
  if (IsBusy()) return;
  specificRoom = {.UserID = userId, .RoomID = roomId};
  begin(testRoom(specificRoom, false));
}

engine::Routine RoomTester_core::search() {
  RoomTesterRoomsData_core found;
  currentState = CreatingLastActiveUsersList;
  log("Listing the users who were active last...");
  auto findingUsers = copier->FindUsers();
  auto foundUsers = answerOf(findingUsers);
  co_await foundUsers;
  auto failure = take(findingUsers, found.LastActiveUsers);
  if (failure.empty()) {
    currentState = CreatingLastActiveRoomList;
    log("Listing their rooms...");
    auto findingRooms = copier->FindRooms(found.LastActiveUsers);
    auto foundRooms = answerOf(findingRooms);
    co_await foundRooms;
    failure = take(findingRooms, found.LastActiveRooms);
  }
  currentState = None;
  if (!failure.empty()) {
    log("The rooms that were active last cannot be listed. " + failure);
    co_return;
  }
  found.SortRooms();
  found.DeleteDuplicates();
  const int32_t most = Settings.rooms.value_or(usualRooms());
  if (most > 0) found.Trim(static_cast<size_t>(most));
  data = found;
  auto testing = testRooms();
  co_await testing;
}

engine::Routine RoomTester_core::testRooms() {
  while (auto* room = data.FindFirst(TestState_core::NotTested)) {
    room->TestState = TestState_core::InProgress;
    data.SaveDataToFile();
    auto testing = testRoom(*room, true);
    co_await testing;
    data.SaveDataToFile();
  }
  const auto broken = std::ranges::count_if(
      data.LastActiveRooms, [](const RoomInfo_core& room) { return room.TestState != TestState_core::Tested_OK; });
  log(fmt::format("All games are tested: {}, {} ERROR", data.LastActiveRooms.size(), broken));
}

engine::Routine RoomTester_core::testRoom(RoomInfo_core& room, bool isAutomatic) {
  room.TestState = TestState_core::InProgress;
  currentState = CopyingRoom;
  log("Testing room: " + room.RoomID);
  auto copying = copier->Copy(room.UserID, room.RoomID);
  auto copied = answerOf(copying);
  co_await copied;
  std::string copy;
  if (const auto failure = take(copying, copy); !failure.empty()) {
    room.TestState = TestState_core::Tested_ERROR;
    room.Messages.push_back("The room could not be copied: " + failure);
  } else {
    auto entering = enter(room, copy);
    co_await entering;
    if (entry == Entry::Joined) {
      auto playing = play(room, isAutomatic);
      co_await playing;
    }
    currentState = DeletingGame;
    leave();
    auto deleting = copier->Delete(copy);
    auto deleted = answerOf(deleting);
    co_await deleted;
  }
  currentState = None;
  if (!room.Messages.empty()) log(room.Messages.back());
}

engine::Routine RoomTester_core::enter(RoomInfo_core& room, const std::string& copy) {
  const auto& clock = GetScene().GetClock();
  for (room.JoinAttempts = 0;; ++room.JoinAttempts) {
    const double end = clock.Time() + PatienceForEntry;
    entry = Entry::Pending;
    currentState = LoggingIn;
    signIn(Settings.test);
    auto ready = engine::Until([&] { return entry != Entry::Pending || canJoin(copy) || clock.Time() > end; });
    co_await ready;
    currentState = JoiningGame;
    if (entry == Entry::Pending) join(copy);
    auto done = engine::Until([&] { return entry != Entry::Pending || clock.Time() > end; });
    co_await done;
    if (entry == Entry::Joined) co_return;
    if (entry == Entry::Refused) {
      room.TestState = TestState_core::Tested_ERROR;
      room.Messages.push_back("The room cannot be entered. " + whyRefused);
      co_return;
    }
    if (room.JoinAttempts == MaxRejoinAttempts) break;
  }
  room.TestState = TestState_core::CantJoin;
  room.Messages.emplace_back("The game cannot be joined");
}

engine::Routine RoomTester_core::play(RoomInfo_core& room, bool isAutomatic) {
  auto& state = *RoomTesterState_core::Instance();
  auto& loader = SceneLoader_core::Instance();
  state.Reset();
  state.SetAutomaticTestMode(isAutomatic);
  loader.LoadMultiplayerGame();
  // A game that can't be loaded ends in the main menu, and so does one that was played by hand.
  auto back = engine::Until(
      [&] { return !loader.IsSceneLoading() && (state.BackFromGameplay || !loader.IsInGameplayScene()); });
  co_await back;
  currentState = ContinueSearchBackFromGameplay;
  const bool isSound = !isAutomatic || (state.BackFromGameplay && !state.ErrorOccured);
  room.TestState = isSound ? TestState_core::Tested_OK : TestState_core::Tested_ERROR;
  if (auto messages = state.GetAllMessagesAsSingleString(); !messages.empty()) {
    messages.pop_back();  // Each message ends with a line break.
    room.Messages.push_back(std::move(messages));
  }
  if (!state.BackFromGameplay) loader.LoadRoomTesterScene();
  state.Reset();
}

void RoomTester_core::endEntry(Entry how, const std::string& why) {
  if (entry != Entry::Pending) return;
  entry = how;
  whyRefused = why;
}

}  // namespace game
