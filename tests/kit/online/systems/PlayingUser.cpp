#include "tests/kit/online/systems/PlayingUser.h"

#include "game/rules/model/GameModel.h"
#include "kit/online/systems/tolvarine/GameRecords.h"
#include "kit/online/systems/tolvarine/RoomSeats.h"

namespace game::online::systems {

PlayingUser::PlayingUser(LocalServer& server, std::string name, uint32_t seed)
    : Name(std::move(name)),
      Online([this, &server] { return std::make_unique<FragileLine>(server.Dial(), line); },
             [&server] { return server.Now(); }, {}),
      Screen({.GetCopy = [this] { return loadGame(); },
              .Send = [this](const MoveInfo& move) { return Online.Gameplay.SendMoveInfo(move); },
              .IsMaster = [this] { return Online.Room.IsLocalPlayerMasterClient(); },
              .Seats = [this] { return SeatsOf(*Online.Server.CurrentMatch(), Online.Authorization.UserID()); }},
             seed) {
  listen(Online.Lobby.OnRoomCreated, [this](const std::string& room) { Enter(room); });
  listen(Online.Room.OnGameHasStarted, [this] { Screen.Open(); });
  listen(Online.Room.OnJoinedToRoom, [this](const std::string&) { Screen.Open(); });
  listen(Online.Lobby.OnRoomLeft, [this](const std::string&) { Screen.Close(); });
  listen(Online.RenewSession.OnDisconnected, [this] { Screen.Close(); });
  listen(Online.Gameplay.OnOtherPlayerMadeMove,
         [this](int32_t, const std::any& move) { Screen.Show(std::any_cast<MoveInfo>(move)); });
  listen(Online.Gameplay.OnErrorDuringProceedingMoves, [this](const std::string&) {
    ++Screen.Reloads;
    Screen.Open();
  });
  const auto note = [this](const std::string& error) { Errors.push_back(error); };
  listen(Online.Authorization.OnSignInFailed, note);
  listen(Online.Authorization.OnCreateAccountFailed, note);
  listen(Online.Lobby.OnJoinedError, note);
  listen(Online.Lobby.OnRoomCreationFailed, note);
}

std::unique_ptr<GameModel> PlayingUser::loadGame() {
  if (!IsThere() || !Online.Room.IsGameStartedInRoomProps()) return nullptr;
  Online.Gameplay.LoadGameModelFromServer();
  const auto* game = Online.Gameplay.Models().Game();
  return game ? std::unique_ptr<GameModel>(static_cast<GameModel*>(game->GetCopy().release())) : nullptr;
}

void PlayingUser::SignIn(bool isNew) {
  const auto email = Name + "@example.com";
  if (isNew) {
    Online.Authorization.CreateAccount(email, "caduceus", Name, Name);
  } else {
    Online.Authorization.SignIn(email, "caduceus", "");
  }
}

void PlayingUser::Enter(const std::string& room) {
  Online.Lobby.JoinToRoom(room, "", RoomCreationType::CreatedByUser);
}

void PlayingUser::Sit(PlayerColor color) {
  EXPECT_TRUE(Online.Room.JoinGame(Name, ToCustomData(SeatData{color})));
}

void PlayingUser::Cut() {
  if (line) line->Break();
}

}  // namespace game::online::systems
