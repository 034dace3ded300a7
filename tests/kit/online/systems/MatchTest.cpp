/*
 * Follows operations from a client through the server into the copies of the match that the
 * clients hold. The fixture has four signed-in users and a room created by user 0, which some
 * tests replace by a room with other settings. Users enter, sit and start through helpers that
 * expect success, while Send and Refusal return an error message that is empty on success. Most
 * checks read the copy of user 0, so he has to be in the room for them. For deadlines, the tests
 * move the server's clock with Wait and then call Settle, which delivers what has become due.
 */
#include "engine/storage/Log.h"
#include "game/foundation/Base64.h"
#include "game/foundation/StringZipper_core.h"
#include "game/online/server/removals/Removals.h"
#include "kit/online/records/ServerConsts.h"
#include "tests/kit/online/systems/GameServerUsers.h"

namespace game::online::systems {

namespace {

// Packs a game in the form that START_GAME and SAVE_GAME accept: zipped, then written as Base64.
// Its content can be as short as "0", while plain text such as "no game" is refused.
std::string saved(const std::string& game) {
  return ToBase64(StringZipper_core::Zip(game));
}

/// A room in which some of the users have seats.
class MatchTest : public testing::Test {
protected:
  std::string create(std::map<std::string, std::string> room = {{"name", "Ostia"}, {"maxPlayers", "4"}}) {
    // emplace adds a key where it is missing, so a test that passes its own "passwordProtected" or
    // "timeLimit" keeps its value. Numbers and truth values are sent as text.
    room.emplace("passwordProtected", "False");
    room.emplace("timeLimit", "0");
    return users.Get(users[0].Server.Rpc(std::string(ServerMethodsNames::CreateMatchMethodName), ToJson(room)));
  }

  void enter(size_t user) { EXPECT_EQ(users.Refusal(users[user].Server.JoinMatch(match, "")), ""); }

  void sit(size_t user) {
    // Each user asks for the name "Caesar", but the server puts in the name of his account, such
    // as "B" for user 1.
    EXPECT_EQ(users.Send(user, match, RoomOpCode::JOIN_GAME, JoinGameOpData{"Caesar", {}, {}}), "");
    EXPECT_EQ(users[user].Server.CurrentMatch()->FindActorOf(users[user].Session.UserId)->actorName,
              std::string(1, static_cast<char>('A' + user)))
        << "the name is that of his account";
  }

  void start() {
    StartGameOpData data{saved("0"), {}};
    for (const auto& [id, actor] : room().actorsData.actors) {
      // The size is read before the new entry is inserted, since the right side of an assignment
      // is evaluated first. Actors 1 and 2 therefore get the numbers 0 and 1 in the game.
      data.actorsInGameId[id] = static_cast<int32_t>(data.actorsInGameId.size());
    }
    EXPECT_EQ(users.Send(0, match, RoomOpCode::START_GAME, data), "");
  }

  // Returns the state in the copy of user 0. He must be in the match, and the tests in which he
  // leaves read another user's copy afterwards.
  const RoomState& room() { return users[0].Server.CurrentMatch()->State; }

  // Compares whole matches, including their moves, with the copy of user 0. The first count users
  // must all be in the match.
  void expectAllAlike(size_t count) {
    for (size_t i = 1; i < count; ++i) EXPECT_EQ(*users[i].Server.CurrentMatch(), *users[0].Server.CurrentMatch());
  }

  // Must stand before match, whose initializer already sends a request through these users.
  GameServerUsers users{4};
  std::string match = create();
};

TEST(Json, TakesRecordsOfThisShapeAlone) {
  // An unknown key, here "new", is ignored, and fields that are missing don't matter.
  const auto start = FromJson<StartGameOpData_Response>(R"({"actorsInGameId":{"3":1},"new":[]})");
  ASSERT_TRUE(start);
  EXPECT_EQ(start->actorsInGameId, (std::map<int32_t, int32_t>{{3, 1}}));
  // The last text holds 2 to the power of 32, which doesn't fit into int32_t. It must be refused
  // instead of being cut down to 0.
  for (const auto* wrong : {"", "null", "[]", R"({"actorsInGameId":[1]})", R"({"actorsInGameId":{"x":1}})",
                            R"({"actorsInGameId":{"3":1.5}})", R"({"actorsInGameId":{"3":4294967296}})"}) {
    EXPECT_FALSE(FromJson<StartGameOpData_Response>(wrong)) << wrong;
  }
  // Deeply nested JSON, which would overflow the stack of a careless parser.
  const std::string deep = std::string(1'000'000, '[') + std::string(1'000'000, ']');
  EXPECT_FALSE(FromJson<UpdateCustomRoomDataOpData>(R"({"customData":)" + deep + "}"));
}

TEST_F(MatchTest, WhoeverComesGetsTheRoomAndAllHoldTheSame) {
  enter(0);
  // Whoever enters receives the whole room and the saved game, and not the news of his own
  // arrival.
  EXPECT_EQ(users[0].TakeHeard(), (std::vector{RoomOpCode::GET_ROOM_STATE, RoomOpCode::GET_GAME_SAVE}));
  sit(0);
  enter(1);
  sit(1);
  // User 0 hears of his own seat, then of user 1's arrival, then of user 1's seat.
  EXPECT_EQ(users[0].TakeHeard(),
            (std::vector{RoomOpCode::JOIN_GAME, RoomOpCode::USER_JOINED_ROOM, RoomOpCode::JOIN_GAME}));
  start();
  users[0].TakeHeard();
  users[1].TakeHeard();
  // The move names no user and claims to come from the master. The server fills in the real sender
  // and corrects the claim, as the checks below show.
  EXPECT_EQ(users.Send(1, match, RoomOpCode::MOVE_INFO, MoveInfoOpData{"a", {}, true}), "");
  // The sender gets no copy of his own move. His match must still contain it, which expectAllAlike
  // checks.
  EXPECT_EQ(users[1].TakeHeard(), std::vector<RoomOpCode>());
  ASSERT_EQ(users[0].Heard.size(), 1u);
  const auto move = FromJson<MoveInfoOpData>(users[0].Heard[0].State);
  EXPECT_EQ(move->userId, users[1].Session.UserId);
  EXPECT_FALSE(move->userWasMaster);
  // User 1 is already in the room. Entering again gives him the whole room once more, and his copy
  // must not differ from the other one.
  enter(1);
  expectAllAlike(2);

  // After a restart of the server, members who come back get the whole room again.
  users.Server.Restart();
  users.Settle();
  // The restart has cut the connections, so both users must sign in, connect and enter again.
  EXPECT_FALSE(users[1].Server.IsConnected());
  for (size_t i = 0; i < 2; ++i) {
    const std::string name(1, static_cast<char>('A' + i));
    users.Server.Wait(2'000);
    const auto session = users.Get(users[i].Server.AuthenticateEmail(name + "@example.com", "caduceus", name, false));
    users.Get(users[i].Server.Connect(session));
    enter(i);
  }
  expectAllAlike(2);
  // The move was made before the restart and has outlived it.
  EXPECT_EQ(users[0].Server.CurrentMatch()->Moves.size(), 1u);
}

/// Tries each operation with members who may not do it, or not yet.
TEST_F(MatchTest, RefusesWhateverSomebodyMayNotDo) {
  // The values are the indexes of the users. The onlooker enters without taking a seat, and the
  // stranger stays outside.
  enum { Master, Player, Onlooker, Stranger };
  enter(Master);
  sit(Master);
  enter(Player);
  sit(Player);
  enter(Onlooker);

  const auto* actors = &room().actorsData.actors;
  // A valid start of the game. It is refused first because of who sends it, and later because the
  // game is already running.
  const StartGameOpData sound{saved("0"), {{1, 0}, {2, 1}}};
  const AddAIActorOpData ai{"AI", PlayerType::AIEasy, {}, {}};
  struct Try {
    size_t User;
    RoomOpCode Code;
    std::string State;
  };
  const auto expectRefused = [&](const std::vector<Try>& tries) {
    for (const auto& [user, code, state] : tries) {
      // This is a copy of the whole match, taken before the attempt. A refused operation must
      // leave no trace in it.
      const auto before = *users[0].Server.CurrentMatch();
      EXPECT_NE(users.Refusal(users[user].Server.SendMatchState(match, code, state)), "")
          << user << " " << static_cast<int64_t>(code) << " " << state;
      EXPECT_EQ(*users[0].Server.CurrentMatch(), before);
    }
  };

  // Before the start, some attempts fail because of the sender and others because of their
  // content. The third one gives two actors the same number in the game. Actor 2 is a person, so
  // even the master can't change or remove him as an AI player. Saves and moves need a running
  // game.
  expectRefused({
      {Player, RoomOpCode::START_GAME, ToJson(sound)},
      {Master, RoomOpCode::START_GAME, ToJson(StartGameOpData{"no game", {{1, 0}, {2, 1}}})},
      {Master, RoomOpCode::START_GAME, ToJson(StartGameOpData{saved("0"), {{1, 0}, {2, 0}}})},
      {Player, RoomOpCode::JOIN_GAME, ToJson(JoinGameOpData{"B", {}, {}})},
      {Stranger, RoomOpCode::JOIN_GAME, ToJson(JoinGameOpData{"D", {}, {}})},
      {Player, RoomOpCode::ADD_AI_ACTOR, ToJson(ai)},
      {Master, RoomOpCode::ADD_AI_ACTOR, ToJson(AddAIActorOpData{"AI", PlayerType::Human, {}, {}})},
      {Player, RoomOpCode::UPDATE_AI_ACTOR, ToJson(UpdateAIActorOpData{.actorId = 1, .actorName = "X"})},
      {Master, RoomOpCode::UPDATE_AI_ACTOR, ToJson(UpdateAIActorOpData{.actorId = 2, .actorName = "X"})},
      {Master, RoomOpCode::REMOVE_AI_ACTOR, ToJson(RemoveAIActorOpData{2})},
      {Stranger, RoomOpCode::INVITE_PLAYER, ToJson(SendInvitationOpData{users[3].Session.UserId})},
      {Master, RoomOpCode::SAVE_GAME, ToJson(SaveGameOpData{saved("1")})},
      {Master, RoomOpCode::MOVE_INFO, ToJson(MoveInfoOpData{"a", {}, false})},
      {Onlooker, RoomOpCode::ABANDON_GAME, ""},
      {Player, RoomOpCode::UPDATE_ACTOR_PROPERTIES, ToJson(UpdateActorPropertiesOpData{1, "X", {}})},
      {Master, RoomOpCode::UPDATE_ACTOR_PROPERTIES, ToJson(UpdateActorPropertiesOpData{2, "X", {"1"}})},
      {Stranger, RoomOpCode::CHAT_MESSAGE, ToJson(ChatMessageOpData{"Salve", {}})},
      {Player, RoomOpCode::UPDATE_CUSTOM_PUBLIC_ROOM_DATA, ToJson(UpdateCustomPublicRoomDataOpData{{"1"}})},
      {Player, RoomOpCode::UPDATE_CUSTOM_ROOM_DATA, ToJson(UpdateCustomRoomDataOpData{{"1"}})},
      {Master, RoomOpCode::START_DECISION_PROCESS_WITH_TIMELIMIT, ToJson(StartDecisionProcessOpData{})},
      {Player, RoomOpCode::VOTE_ON_DECISION, ToJson(VoteOnDecisionOpData{1, {DecisionVoteType::Approve, {}}})},
      {Player, RoomOpCode::GAME_RESULT_ACKNOWLEDGMENT, ToJson(GameResultAcknowledgementOpData{0})},
  });
  EXPECT_EQ(actors->size(), 2u);

  start();
  // The game is running now, so seats can't be taken and it can't be started again. The master may
  // save, but not a text that isn't a packed game.
  expectRefused({
      {Master, RoomOpCode::START_GAME, ToJson(sound)},
      {Onlooker, RoomOpCode::JOIN_GAME, ToJson(JoinGameOpData{"C", {}, {}})},
      {Player, RoomOpCode::SAVE_GAME, ToJson(SaveGameOpData{saved("1")})},
      {Master, RoomOpCode::SAVE_GAME, ToJson(SaveGameOpData{"no game"})},
      {Player, RoomOpCode::END_GAME, ToJson(EndGameOpData{{{1, 1}}})},
      {Onlooker, RoomOpCode::MOVE_INFO, ToJson(MoveInfoOpData{"a", {}, false})},
      {Player, RoomOpCode::UPDATE_ACTORS_IN_GAME_ORDER, ToJson(UpdateActorsInGameOrderOpData{{}, true})},
      {Player, RoomOpCode::UPDATE_AI_ACTORS_LIST, ToJson(UpdateAIActorsListOpData{{1}})},
      {Player, RoomOpCode::SUBMIT_STATISTICS, ToJson(SubmitStatisticsOpData{})},
  });
  // Operations that only the server may send.
  for (const auto code :
       {RoomOpCode::CLOSE_MATCHMAKING, RoomOpCode::ACTOR_KICKED, RoomOpCode::TIME_LIMIT_WARNING,
        RoomOpCode::NEW_GAME_RESULT_ESTABLISHED, RoomOpCode::GET_ROOM_STATE, RoomOpCode::GET_GAME_SAVE,
        RoomOpCode::OP_FAILURE, RoomOpCode::ROOM_OWNER_CHANGED, RoomOpCode::ROOM_MASTER_CLIENT_CHANGED,
        RoomOpCode::USER_JOINED_ROOM, RoomOpCode::USER_LEFT_ROOM, RoomOpCode::END_DECISION_PROCESS_WITH_TIMELIMIT,
        RoomOpCode::DECISION_TIME_RUN_OUT, static_cast<RoomOpCode>(0)}) {
    // The master sends these, so that a lack of rights as a mere player isn't what gets them
    // refused.
    expectRefused({{Master, code, "{}"}});
  }
  // Player 2 is in the room, so his seat isn't given to an AI player.
  EXPECT_EQ(users.Send(Master, match, RoomOpCode::UPDATE_AI_ACTORS_LIST, UpdateAIActorsListOpData{{2}}), "");
  EXPECT_EQ(room().actorsData.actors.at(2).playerType, PlayerType::Human);
}

TEST_F(MatchTest, FreesTheSeatsOfThoseWhoStayAwayAndOfDeletedAccounts) {
  constexpr int64_t Day = 86'400'000;
  // Advances day by day and serves the messages after each day, instead of making one long jump.
  const auto pass = [this](int days) {
    for (int i = 0; i < days; ++i) {
      users.Server.Wait(Day);
      users.Settle();
    }
  };
  for (size_t i : {0, 1, 2, 3}) {
    enter(i);
    sit(i);
  }
  // Leaving the match keeps the seat: after 20 days all four are still taken.
  for (size_t i : {1, 2, 3}) users.Get(users[i].Server.LeaveMatch(match));
  pass(20);
  EXPECT_EQ(room().actorsData.actors.size(), 4u);
  // Users 1 and 3 drop in on day 20, so their absence starts anew. User 2 has been away since day
  // 0.
  for (size_t i : {1, 3}) {
    enter(i);
    users.Get(users[i].Server.LeaveMatch(match));
  }
  users.Server.Write(RemoveAccount(users[1].Session.UserId));
  pass(2);
  // On day 22, user 1 has lost his seat because his account is gone. User 2 still has his after 22
  // days.
  EXPECT_FALSE(users[0].Server.CurrentMatch()->FindActorOf(users[1].Session.UserId));
  EXPECT_TRUE(users[0].Server.CurrentMatch()->FindActorOf(users[2].Session.UserId));
  pass(5);
  // On day 27, user 2 has been away for 27 days and loses his seat, while user 3 has been away for
  // 7.
  EXPECT_FALSE(users[0].Server.CurrentMatch()->FindActorOf(users[2].Session.UserId));
  EXPECT_TRUE(users[0].Server.CurrentMatch()->FindActorOf(users[3].Session.UserId)) << "he was there a week ago";

  users.Get(users[0].Server.LeaveMatch(match));
  pass(27);
  // User 0 has now been away for 27 days and user 3 for longer. The room can't be entered any
  // more.
  EXPECT_NE(users.Refusal(users[0].Server.JoinMatch(match, "")), "");
}

TEST_F(MatchTest, WhoeverLeftWhileNothingCouldBeWrittenComesBack) {
  const engine::LogCapture log;
  enter(0);
  users.Server.DiskIsFull = true;
  // The server can't record the departure, so it reports an error to the user.
  EXPECT_NE(users.Refusal(users[0].Server.LeaveMatch(match)), "");
  users.Server.DiskIsFull = false;
  // The failed departure must not leave him half inside: he can enter again and take a seat.
  enter(0);
  sit(0);
}

TEST_F(MatchTest, WhoeverLeavesForGoodIsReplacedByTheMaster) {
  for (size_t i = 0; i < 3; ++i) {
    enter(i);
    sit(i);
  }
  start();
  // The master leaves for good. The next master is told whom to replace with an AI player.
  EXPECT_EQ(users.Refusal(users[0].Server.SendMatchState(match, RoomOpCode::ABANDON_GAME, "")), "");
  users.Get(users[0].Server.LeaveMatch(match));
  // User 0 has left, so the copy of user 1 is read. The reference is used again after the next
  // operation and then shows the new state, because the match is updated in place.
  const auto& state = users[1].Server.CurrentMatch()->State;
  EXPECT_EQ(state.masterClient, users[1].Session.UserId);
  EXPECT_EQ(users[1].TakeHeard().back(), RoomOpCode::USER_LEFT_ROOM);
  // The server doesn't replace the actor by itself. The others hear nothing of a replacement until
  // the new master sends it.
  EXPECT_EQ(std::ranges::count(users[2].TakeHeard(), RoomOpCode::UPDATE_AI_ACTORS_LIST), 0);
  EXPECT_EQ(users.Send(1, match, RoomOpCode::UPDATE_AI_ACTORS_LIST, UpdateAIActorsListOpData{{1}}), "");
  EXPECT_EQ(state.actorsData.actors.at(1).playerType, PlayerType::AIHard);
  // The seat remembers whom the AI player has replaced.
  EXPECT_EQ(state.actorsData.actors.at(1).kickedUserId, users[0].Session.UserId);
  EXPECT_TRUE(users[1].Server.CurrentMatch()->ActorsToConvert.empty());
  // Giving up the game is final, unlike merely leaving the room.
  EXPECT_EQ(users.Refusal(users[0].Server.JoinMatch(match, "")), "LKey_GameClosedKey");
}

TEST_F(MatchTest, TakesASeatFromWhomeverLetsHisTimeRunOut) {
  // The limit is 300,000 milliseconds, which is five minutes for a turn.
  match = create({{"name", "Ostia"}, {"timeLimit", "300000"}});
  for (size_t i = 0; i < 2; ++i) {
    enter(i);
    sit(i);
  }
  start();
  // Actor 2 has position 0 and so is the one to move. His time runs from here.
  EXPECT_EQ(users.Send(0, match, RoomOpCode::UPDATE_ACTORS_IN_GAME_ORDER,
                       UpdateActorsInGameOrderOpData{{{2, 0}, {1, 1}}, true}),
            "");
  users[0].TakeHeard();
  // After 250 of the 300 seconds, the player is warned.
  users.Server.Wait(250'000);
  users.Settle();
  EXPECT_EQ(users[0].TakeHeard(), std::vector{RoomOpCode::TIME_LIMIT_WARNING});
  // At 299 seconds there is still time, and the warning isn't repeated.
  users.Server.Wait(49'000);
  users.Settle();
  EXPECT_EQ(users[0].TakeHeard(), std::vector<RoomOpCode>());
  // At 301 seconds the time has run out, and the server takes the seat without being asked.
  users.Server.Wait(2'000);
  users.Settle();
  EXPECT_EQ(users[0].TakeHeard(), (std::vector{RoomOpCode::ACTOR_KICKED, RoomOpCode::NEW_GAME_RESULT_ESTABLISHED,
                                               RoomOpCode::GET_ROOM_STATE, RoomOpCode::UPDATE_AI_ACTORS_LIST}));
  // Whoever loses his seat this way comes last, which is place 2 of two.
  EXPECT_EQ(room().gameResults.at(0)->actorsResults.at(2).place, 2);
}

TEST_F(MatchTest, KeepsAMoveThatComesWhileTheMasterSaves) {
  match = create({{"name", "Ostia"}, {"timeLimit", "300000"}});
  for (size_t i = 0; i < 3; ++i) {
    enter(i);
    sit(i);
  }
  start();
  // Actors 2 and 3 share position 0, so both have to move and the time runs for both.
  EXPECT_EQ(users.Send(0, match, RoomOpCode::UPDATE_ACTORS_IN_GAME_ORDER,
                       UpdateActorsInGameOrderOpData{{{2, 0}, {3, 0}, {1, 1}}, true}),
            "");
  auto move = users[1].Server.SendMatchState(match, RoomOpCode::MOVE_INFO, ToJson(MoveInfoOpData{"a", {}, false}));
  // The server takes the move now, but user 0 isn't served before he saves. His save therefore
  // knows nothing of the move.
  users.Server.Serve();
  auto save = users[0].Server.SendMatchState(match, RoomOpCode::SAVE_GAME, ToJson(SaveGameOpData{saved("1")}));
  users.Settle();
  // A save that lacks the move must not remove it from the match.
  ASSERT_EQ(users[0].Server.CurrentMatch()->Moves.size(), 1u);
  // Player 2 has moved in time, even though the master hasn't sent the new order yet.
  for (int i = 0; i < 2; ++i) {
    // Twice 150 seconds make up the whole limit of 300 seconds.
    users.Server.Wait(150'000);
    users.Settle();
  }
  EXPECT_FALSE(room().actorsData.actors.at(2).userId.empty());
  // Actor 3 hasn't moved, so he alone of the two loses his seat.
  EXPECT_TRUE(room().actorsData.actors.at(3).userId.empty());
}

TEST_F(MatchTest, KeepsOutWhoDoesNotKnowThePassword) {
  // The password arrives with the request that creates the room, and JoinMatch must repeat it.
  match = create({{"name", "Ostia"}, {"passwordProtected", "True"}, {"password", "sesterce"}});
  EXPECT_EQ(users.Refusal(users[1].Server.JoinMatch(match, "denarius")), "LKey_Incorrect password");
  EXPECT_EQ(users.Refusal(users[1].Server.JoinMatch(match, "sesterce")), "");
  // An unknown match has a message of its own, different from that of a wrong password.
  EXPECT_EQ(users.Refusal(users[2].Server.JoinMatch("nowhere", "")), "LKey_GameDoesNotExistKey");
  // An invited user needs no password.
  EXPECT_EQ(users.Send(1, match, RoomOpCode::INVITE_PLAYER, SendInvitationOpData{users[3].Session.UserId}), "");
  EXPECT_EQ(users.Refusal(users[3].Server.JoinMatch(match, "")), "");
}

TEST_F(MatchTest, GoesWhenNobodyComes) {
  // Asks for the list of open matches as user 1, who isn't in the room, and returns its length.
  const auto lobby = [this] {
    return FromJson<std::map<std::string, std::string>>(
               users.Get(users[1].Server.Rpc(std::string(ServerMethodsNames::GetLobbyMatchesMethodName), "{}")))
        ->size();
  };
  EXPECT_EQ(lobby(), 1u);
  // Nobody has entered the room since the fixture created it. After 61 seconds it is gone from the
  // list.
  users.Server.Wait(61'000);
  users.Settle();
  EXPECT_EQ(lobby(), 0u);
}

}  // namespace

}  // namespace game::online::systems
