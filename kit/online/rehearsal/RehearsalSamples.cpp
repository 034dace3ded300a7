/*
 * Registers samples that open the windows for accounts, the lobby and rooms against a server in
 * the same process. Each one begins a rehearsal, lets an optional function bring the server and
 * the users into the wanted state, and opens the window last, so that it finds this state. The
 * functions act through desks as players would, and call Settle after a step whose result the next
 * one needs. The samples with other users are added at the end.
 */
#include "game/rules/model/NewGameData.h"
#include "game/shell/ShellTemplates.h"
#include "game/windows/samples/Samples.h"
#include "kit/online/desk/GameServerKinds.h"
#include "kit/online/rehearsal/OnlineRehearsal.h"

namespace game {

namespace {

using Rehearse = std::function<void(OnlineRehearsal&)>;

// The designated initializers have to keep the order in which NewRoom declares its fields.
NewRoom roomOf(std::string name, int32_t mostPlayers, std::string password = {}) {
  return {.DisplayName = std::move(name),
          .Password = std::move(password),
          .MaxPlayers = mostPlayers,
          .Options = {.TimeLimit = TimeLimitForMove::TwoDays, .MapName = MapName::Italy}};
}

/// Adds a user who makes a room and takes a seat there. With `isForUser`, he also invites the user at the screen.
void openRoom(OnlineRehearsal& online, const std::string& owner, const NewRoom& room, bool isForUser = false) {
  // The reference stays valid when more users are added, because the rehearsal holds them by
  // unique_ptr and a growing vector moves just the pointers.
  auto& desk = online.Add(owner).Desk;
  desk.Rooms.CreateRoom(room);
  online.Settle();
  desk.Rooms.TakeColor(PlayerColor::Green, -1);
  // Needs the user's own id, so he must have signed up before. The sample that finds rooms after
  // signing in has no account yet and therefore leaves `isForUser` false.
  if (isForUser) desk.Rooms.Invite(online.User().Desk.Account.Own().Id);
  online.Settle();
}

void signIn(OnlineRehearsal& online) {
  online.SignUp(online.User());
}

void openRooms(OnlineRehearsal& online) {
  signIn(online);
  openRoom(online, "Titus", roomOf("Saturday evening", 4));
  openRoom(online, "Drusilla", roomOf("Among friends", 3, "salt"));
  openRoom(online, "Marcus", roomOf("For Aurelia", 2), true);
  auto& rooms = online.User().Desk.Rooms;
  rooms.CreateRoom(roomOf("Aurelia's Room", 5));
  online.Settle();
  rooms.TakeColor(PlayerColor::Red, -1);
  online.Settle();
  rooms.LeaveRoom(false);
  // The user has left his own room again, so the lobby opens with him outside it and the three
  // rooms of the others on the server.
  online.Settle(15);
}

void enterOwnRoom(OnlineRehearsal& online) {
  signIn(online);
  auto& rooms = online.User().Desk.Rooms;
  rooms.CreateRoom(roomOf("Saturday evening", 4));
  online.Settle();
  rooms.TakeColor(PlayerColor::Red, -1);
  online.Settle();
  rooms.AddAIPlayer(PlayerType::AIMedium, "Claudia", -1);
  online.Settle();
  // Joining takes RoomName, not the display name. CurrentRoom can be used here because the room
  // was created and settled above.
  online.Add("Titus").Desk.Rooms.JoinToRoom(rooms.CurrentRoom()->RoomName, "");
  online.Settle();
}

void enterAnothersRoom(OnlineRehearsal& online) {
  signIn(online);
  openRoom(online, "Titus", roomOf("Saturday evening", 3));
  auto& rooms = online.User().Desk.Rooms;
  rooms.RefreshLists();
  online.Settle();
  // The server starts with an empty database, so the room of Titus is the only one and comes
  // first. Without the refresh and the Settle before, the list could still be empty, and front
  // must not be called then.
  rooms.JoinToRoom(rooms.Lists().Open.front().RoomName, "");
  online.Settle();
}

}  // namespace

void AddRehearsalSamples(Samples& samples) {
  const auto add = [&](std::string name, std::string window, const OnlineKind& kind, Rehearse rehearse = {}) {
    // `window` and `rehearse` are copied, but `kind` stays a reference to the caller's object. It
    // has to outlive the samples, so a temporary must not be passed.
    samples.Add("Scenes/Menu", std::move(name), [=, &kind](engine::Node& menu) {
      auto& online = OnlineRehearsal::Begin(menu, kind);
      if (rehearse) rehearse(online);
      OpenMenuWindow(menu, window);
    });
  };
  add("Game server, sign in", "SignIn", V2OnlineKind);
  add("Game server, sign in, first version", "SignIn", V1OnlineKind);
  add("Game server, sign in and find rooms", "SignIn", V2OnlineKind, [](OnlineRehearsal& online) {
    openRoom(online, "Titus", roomOf("Saturday evening", 4));
    openRoom(online, "Drusilla", roomOf("Among friends", 3, "salt"));
  });
  add("Game server, register", "Registration", V2OnlineKind);
  add("Game server, forgotten password", "ResetPassword", V2OnlineKind);
  add("Game server, forgotten password, first version", "ResetPassword", V1OnlineKind);
  add("Game server, account", "Account", V2OnlineKind, signIn);
  add("Game server, lobby", "Lobby", V2OnlineKind, openRooms);
  add("Game server, lobby without rooms", "Lobby", V2OnlineKind, signIn);
  add("Game server, room settings", "RoomSettings", V2OnlineKind, [](OnlineRehearsal& online) {
    signIn(online);
    auto& data = NewGameData::Instance();
    data.MapName = MapName::Hellas;
    // Replaces any rules left from before with a new container, and then fills it from the default
    // value.
    data.RulesDataContainer.emplace().SetupFromHashedValue(RulesDataContainer::DefaultHashedValue);
  });
  add("Game server, own room", "OnlineRoom", V2OnlineKind, enterOwnRoom);
  add("Game server, another's room", "OnlineRoom", V2OnlineKind, enterAnothersRoom);
  AddPeopleRehearsals(samples);
}

}  // namespace game
