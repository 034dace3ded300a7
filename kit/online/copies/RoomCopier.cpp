#include "kit/online/copies/RoomCopier.h"

#include "game/online/protocol/Packing.h"

namespace game {

using online::systems::Task;

namespace {

void replaceAll(std::string& text, const std::string& from, const std::string& to) {
  for (auto at = text.find(from); at != text.npos; at = text.find(from, at + to.size())) {
    text.replace(at, from.size(), to);
  }
}

}  // namespace

Task<std::vector<std::string>> ServerConnectionData_core::FindLastUsers() {
  const auto completion = std::make_shared<online::systems::Completion<std::vector<std::string>>>();
  connection.Ask(online::WebCall{"GetLastUsers", {}}, [completion](const auto& error, const online::WebAnswer& answer) {
    if (error) return completion->Fail(std::make_exception_ptr(online::systems::ServerError(error.Message)));
    std::vector<std::string> users;
    for (const auto& [id, user] : answer.Values.value_or(online::Dictionary())) users.push_back(id);
    completion->Answer(users);
  });
  return Task<std::vector<std::string>>(*completion);
}

Task<std::vector<std::string>> RoomCopier::FindUsers() {
  co_await main.SignIn();
  co_return co_await main.FindLastUsers();
}

Task<std::vector<RoomInfo_core>> RoomCopier::FindRooms(std::vector<std::string> users) {
  co_await main.SignIn();
  std::vector<RoomInfo_core> found;
  const std::string procedure(calls.GamesOfUser);
  for (const auto& user : users) {
    const auto answer = co_await main.Client.Rpc(procedure, user);
    for (const auto& game : online::Unpack<std::vector<online::PlayedGame>>(answer)) {
      found.push_back({.UserID = user, .RoomID = game.Room, .LastMadeMoveTime = game.LastMove});
    }
  }
  co_return found;
}

Task<std::string> RoomCopier::Copy(std::string userId, std::string roomId) {
  co_await main.SignIn();
  const std::string read(calls.Read);
  auto room = co_await main.Client.Rpc(read, roomId);
  const auto tester = co_await test.SignIn();
  // The id is replaced within packed data, so the new one must have the same length.
  if (userId.size() != tester.UserId.size()) throw online::systems::ServerError("No such player");
  replaceAll(room, userId, tester.UserId);
  const std::string create(calls.Create);
  co_return co_await test.Client.Rpc(create, room);
}

Task<> RoomCopier::Delete(std::string copy) {
  co_await test.SignIn();
  const std::string procedure(calls.Delete);
  co_await test.Client.Rpc(procedure, copy);
}

}  // namespace game
