#include "game/foundation/GlobalConsts_core.h"
#include "game/online/menus/OnlineStandIn.h"
#include "game/online/menus/OnlineWindows.h"
#include "game/online/menus/people/SearchPlayerPopupWindow.h"
#include "game/online/menus/people/UserDetailsPanel.h"
#include "game/online/menus/talk/ChatAndNotificationsController.h"
#include "game/shell/menu/MainMenuWindowTemplate_core.h"
#include "game/windows/controls/buttons/CustomInteractabilityControls.h"
#include "game/windows/samples/Samples.h"

namespace game {

namespace {

using State = ChatAndNotificationsWindowState;

// Contains a long name, one with markup and some in other scripts, which are hard on layout and
// text output.
constexpr std::string_view Names[] = {
    "Titus", "Drusilla", "Marcus Aurelius Antoninus", "Livia", "<b>Sextus</b>", "ユリア", "Gaius", "Оливия"};

std::string nameOf(size_t index) {
  // Names repeat after eight, with the index added to keep them distinct: 7 gives the last name, 8
  // gives "Titus 8".
  std::string name(Names[index % std::size(Names)]);
  return index < std::size(Names) ? name : name + " " + std::to_string(index);
}

int64_t minutesAgo(size_t minutes) {
  // The cast comes before the multiplication, so the product is a signed 64-bit number of
  // milliseconds.
  return GlobalConsts_core::NowTimeInMilliseconds() - static_cast<int64_t>(minutes) * 60'000;
}

RoomEntry someRoom(int32_t mostPlayers) {
  return {.RoomName = "Ostia",
          .DisplayRoomName = "Saturday evening",
          .Password = "salt",
          .PlayersCount = 1,
          .MaxPlayers = mostPlayers,
          .Options = {.TimeLimit = TimeLimitForMove::TwoDays, .MapName = MapName::Italy}};
}

Seat human(int32_t actor, PlayerColor color, bool isReady) {
  // Actor 1 is the user himself. His name and id match the default Account of OnlineStandIn, and
  // he owns the room. Actor 2 gets the third name and the id "2".
  return {.Nickname = actor == 1 ? "Aurelia" : nameOf(actor),
          .ActorID = actor,
          .PlayerType = PlayerType::Human,
          .PlayerColor = color,
          .UserId = actor == 1 ? "A1" : std::to_string(actor),
          .IsLocal = actor == 1,
          .IsActive = true,
          .Ready = isReady,
          .RoomOwner = actor == 1};
}

/// An AI player without a colour, which he gets when the game starts.
Seat ai(int32_t actor, PlayerType type, std::string name) {
  return {.Nickname = std::move(name), .ActorID = actor, .PlayerType = type, .IsActive = true, .Ready = true};
}

void enterRoom(OnlineStandIn& server, std::vector<Seat> seats, int32_t mostPlayers = 6) {
  server.Room = someRoom(mostPlayers);
  // Counts the seats before they are moved away in the next step.
  server.Room->PlayersCount = static_cast<int32_t>(seats.size());
  server.SeatList = std::move(seats);
}

std::vector<Seat> sixSeats() {
  // The third player has no colour and isn't ready, so CanGameBeStarted is false with these seats.
  return {human(1, PlayerColor::Red, true),        human(2, PlayerColor::Green, true),
          human(3, PlayerColor::Invalid, false),   human(4, PlayerColor::Blue, true),
          ai(1001, PlayerType::AIHard, "Cassius"), ai(1002, PlayerType::AIEasy, "Fabius")};
}

void fill(OnlineStandIn& server, size_t count) {
  for (size_t index = 0; index < count; ++index) {
    // Ids start at 10, so they don't clash with the small ids of the seated players. People with
    // an even index become friends, the others were last seen: of eight people, 10, 12, 14 and 16
    // are friends.
    Person person{.Id = std::to_string(index + 10),
                  .DisplayName = nameOf(index),
                  .IsOnline = index % 3 == 0,
                  .LastLogin = minutesAgo(90 * index)};
    (index % 2 == 0 ? server.FriendList : server.LastSeenList).push_back(person);
    const bool isLong = index % 4 == 2;
    // Times run up to the present. Of eight lines, the first is 49 minutes old and the last is
    // from now. The lines with index 3 and 8 are the user's own.
    const ChatLine line{.Message = isLong ? "Shall we play again on Saturday? I would like to try the fish market, and "
                                            "perhaps a larger map."
                                          : "Ave! <icon=ic_coin> 😀 🎉 👍🏻 ❤️",
                        .SenderName = index % 5 == 3 ? server.Account.DisplayName : nameOf(index),
                        .SenderId = std::to_string(index + 10),
                        .SenderColor = static_cast<PlayerColor>(1 + index % 6),
                        .Time = minutesAgo(7 * (count - index - 1)),
                        .IsSenderLocal = index % 5 == 3,
                        .IsSenderOnline = index % 3 == 0};
    server.ChatLines[Chat::Room].push_back(line);
    server.ChatLines[Chat::Global].push_back(line);
    // The same line without a player's colour, because the global chat belongs to no room.
    server.ChatLines[Chat::Global].back().SenderColor = PlayerColor::Invalid;
    constexpr PushNotificationType Kinds[] = {PushNotificationType::Turn, PushNotificationType::InviteToRoom,
                                              PushNotificationType::EndGame, PushNotificationType::Sale};
    // The four types take turns, so index 1 is an invitation. The oldest entry comes first.
    server.NotificationList.push_back({.Type = Kinds[index % std::size(Kinds)],
                                       .Title = index % 4 == 0 ? "Saturday evening" : "An invitation",
                                       .Message = "It's your turn in Saturday evening",
                                       .RoomId = std::to_string(index),
                                       .Link = "https://example.com",
                                       .OriginTime = minutesAgo(31 * (count - index))});
  }
}

ChatAndNotificationsController& chatOf(engine::Node& menu) {
  return *menu.FindBelow<ChatAndNotificationsController>();
}

void waitForWindow(engine::Node& menu) {
  // Lets the menu run for 20 frames, so that replies due in the next frame have arrived and the
  // window has had time to open.
  for (int frame = 0; frame < 20; ++frame) menu.GetScene().RunFrame(0.1);
}

}  // namespace

void AddRoomSamples(Samples& samples) {
  const auto add = [&](std::string name, std::function<void(OnlineStandIn&)> prepare,
                       std::function<void(engine::Node&)> show = {}) {
    samples.Add("Scenes/Menu", std::move(name), [=](engine::Node& menu) {
      auto& server = menu.GetScene().Service<OnlineStandIn>();
      prepare(server);
      // The room was set directly, without a request, so the event that JoinToRoom would raise is
      // raised here.
      if (server.Room) server.OnJoined(server.Room->RoomName);
      auto& navigator = *menu.Find<MainMenuNavigator_core>();
      // A sample chooses its window by whether it has set a room.
      navigator.SwitchToWindow(server.Room ? WindowToLoad::OnlineRoomWindow : WindowToLoad::Lobby);
      // Calling an empty std::function would throw, and many samples pass none.
      if (show) show(menu);
    });
  };
  add("Online, room of one", [](OnlineStandIn& server) { enterRoom(server, {human(1, PlayerColor::Red, true)}, 4); });
  add("Online, full room", [](OnlineStandIn& server) {
    enterRoom(server, sixSeats());
    fill(server, 8);
  });
  add("Online, another's room", [](OnlineStandIn& server) {
    auto seats = sixSeats();
    seats.pop_back();
    // Makes the second player the owner, so the user sees the room as a guest who isn't ready yet.
    std::swap(seats[0].RoomOwner, seats[1].RoomOwner);
    seats[0].Ready = false;
    enterRoom(server, seats);
  });
  add("Online, teams", [](OnlineStandIn& server) {
    auto seats = sixSeats();
    seats.pop_back();
    for (size_t index = 0; index < seats.size(); ++index) {
      // Only ready players get a slot. The third player, at index 2, keeps the default.
      if (seats[index].Ready) seats[index].SlotId = static_cast<int32_t>(index);
    }
    enterRoom(server, seats);
    // Has to follow enterRoom, which replaces the whole room with its options.
    server.Room->Options.Rules =
        RulesWith([](RulesDataContainer& rules) { rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled; });
  });
  add(
      "Online, start refused", [](OnlineStandIn& server) { enterRoom(server, sixSeats()); },
      [](engine::Node& menu) {
        waitForWindow(menu);
        menu.FindChild("OnlineRoom")->Find<MainMenuWindowTemplate_core>()->ConfirmButton->Clicked();
      });
  add("Online, room for 200 friends", [](OnlineStandIn& server) {
    enterRoom(server, {human(1, PlayerColor::Red, true), human(2, PlayerColor::Green, true)});
    // Puts 100 people into FriendList and 100 into LastSeenList.
    fill(server, 200);
  });

  const auto addChat = [&](std::string name, State state, size_t count) {
    add(
        std::move(name),
        [count](OnlineStandIn& server) {
          // The room is entered for global chat and notifications too. With a count of 0, the
          // chats and notifications stay empty.
          enterRoom(server, sixSeats());
          fill(server, count);
        },
        [state](engine::Node& menu) { chatOf(menu).ChatAndNotificationsWindow->SwitchToState(state); });
  };
  addChat("Chat, nothing said", State::ROOM_CHAT, 0);
  addChat("Chat, one line", State::ROOM_CHAT, 1);
  addChat("Chat, 200 lines", State::ROOM_CHAT, 200);
  addChat("Chat, with everybody", State::GLOBAL_CHAT, 12);
  addChat("Chat, no news", State::NOTIFICATIONS, 0);
  addChat("Chat, news", State::NOTIFICATIONS, 8);
  // Sets no room, so `add` opens the lobby.
  const auto inLobby = [](OnlineStandIn& server) { fill(server, 8); };
  add("Chat, pop-ups", inLobby, [](engine::Node& menu) {
    auto& server = menu.GetScene().Service<OnlineStandIn>();
    // Index 2 is one of the long messages. The three events are raised directly, as if the server
    // had sent them, and rely on the eight entries from inLobby.
    server.OnLines(Chat::Room, {server.ChatLines[Chat::Room].at(2)});
    server.OnOtherPlayerJoined(human(2, PlayerColor::Green, true));
    server.OnNotification(server.NotificationList.at(1));
  });
  // The connection stays, but IsServerSilent becomes true.
  add("Chat, silent server", inLobby,
      [](engine::Node& menu) { menu.GetScene().Service<OnlineStandIn>().Interrupted = true; });
  add("People, details of a friend", inLobby, [](engine::Node& menu) {
    // The second friend has index 2 in `fill`: he has the long name, is offline and was last there
    // three hours ago.
    auto friendOfMine = menu.GetScene().Service<OnlineStandIn>().FriendList.at(1);
    UserDetailsPanel::Instance().Show(friendOfMine);
  });
  add("People, search", inLobby, [](engine::Node&) { SearchPlayerPopupWindow::Instance().Show({}); });
  add("People, nobody found", inLobby, [](engine::Node& menu) {
    auto& search = SearchPlayerPopupWindow::Instance();
    search.Show({});
    menu.GetScene().RunFrame(1);
    // Nobody in `fill` has this name, so Find answers with std::nullopt.
    search.InputField->SetText("Nemo");
    search.FindUserButton->Clicked();
  });
  add("People, search waits", inLobby, [](engine::Node& menu) {
    auto& search = SearchPlayerPopupWindow::Instance();
    search.Show({});
    waitForWindow(menu);
    // Set before the click, so the search is accepted but gets no reply, and the pop-up keeps
    // waiting.
    menu.GetScene().Service<OnlineStandIn>().Silent = true;
    search.InputField->SetText("Nemo");
    search.FindUserButton->Clicked();
  });
}

}  // namespace game
