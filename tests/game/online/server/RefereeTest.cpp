/*
 * Runs a test server with client players in one process and lets members send changes and moves
 * that the server has to accept or refuse. A test usually builds a room, starts a game and sends
 * through Ask, which waits for the server's answer and returns it. It then looks at the room as a
 * member who is still there has it, or at the database. Actor numbers start at 1 and client
 * indices at 0, hence the frequent "actor - 1", and the players' numbers inside the game are
 * different again. Time passes only when a test lets the server wait, so time limits are checked
 * by adding up these waits.
 */
#include <gmock/gmock.h>

#include <limits>
#include <span>

#include "engine/storage/Log.h"
#include "game/online/server/rooms/RoomTable.h"
#include "game/online/server/rooms/Turns.h"
#include "game/rules/cards/PlayerCardsSystem.h"
#include "game/rules/cards/ScoredSide.h"
#include "game/rules/model/Answers.h"
#include "game/rules/model/CustomIDSystem.h"
#include "game/rules/model/Expected.h"
#include "game/rules/model/State.h"
#include "game/rules/timeline/PlayersSystem.h"
#include "game/rules/timeline/TimelineSystem.h"
#include "tests/FromEnvironment.h"
#include "tests/game/online/server/PlayedRoom.h"

// What a manipulated client with an ordinary account may try, in rooms with honest players.

namespace game::online {
namespace {

// Packs a move as a client does when it sends one: as text in the content of a MadeActions event.
// The server has to read this text, so tests can put moves into it that no honest client would
// make.
RoomEvent eventOf(const MoveInfo& move) {
  return Event(RoomEventCode::MadeActions, MoveInfoToString(move));
}

/// A room with three players. The one with the number 3 has a manipulated client, and is neither the creator nor the
/// master.
struct Cheat : PlayedRoom {
  explicit Cheat(TimeLimitForMove limit = TimeLimitForMove::NoLimit) : PlayedRoom(3, Ostia(3, limit)) {}

  std::string Game(int32_t reader = 1) { return GetFormattedString(*LoadRoomGame(*(*this)[reader - 1].Rooms.Room())); }
  static std::string GetFormattedString(const GameModel& game) { return game.GetWorldFormattedString(); }

  // Members are numbered in the order in which they join, which PlayedRoom checks, so this is the
  // one who joined last. Number 1 has created the room.
  static constexpr int32_t Number = 3;
};

TEST(Referee, AGameBeginsAsTheServerMakesItAndWhenAllWantIt) {
  Cheat table;
  // These are properties that a running game has, among them the game itself under "l" and the
  // players' numbers in the game under "i1" to "i3". A member who could write them would hand out
  // the start of the game himself.
  const Dictionary made = {{"gs", true}, {"l", Bytes{"999 coins for him"}}, {"i1", 0}, {"i2", 1}, {"i3", 2}};
  EXPECT_FALSE(table.Ask(Cheat::Number, {SetProperties{made}, Event(RoomEventCode::GameStarts)}, {{"gs", Value()}}));
  EXPECT_FALSE(table.Ask(Cheat::Number, {Event(RoomEventCode::GameStarts)})) << "he isn't the owner";
  EXPECT_FALSE(table.Ask(Cheat::Number, {Event(RoomEventCode::LastPlayerReady)}));
  // This must come before Start, which declares everybody ready. Afterwards the same request would
  // be refused for another reason, namely that a game is running.
  EXPECT_FALSE(table.Ask(1, {Event(RoomEventCode::GameStarts)})) << "nobody is ready";
  EXPECT_FALSE(IsGameRunning(*table[0].Rooms.Room()));

  table.Start();
  const auto game = LoadRoomGame(*table[0].Rooms.Room());
  EXPECT_EQ(game->GetSystem<PlayersSystem>().GetPlayersCount(), 3);
  EXPECT_FALSE(table.Ask(1, {Event(RoomEventCode::GameStarts)})) << "there is one already";
  table.ExpectAllAlike();
}

// Checks that two requests to start the game, both sent before the server has answered either,
// lead to one game that all members see alike.
TEST(Referee, OfTwoWishesOneStartsTheGame) {
  PlayedRoom table(2);
  for (int32_t actor : {1, 2}) table.Ask(actor, {SetProperties{{{IndexedKey("r", actor), true}}}});
  std::vector<bool> started;
  for (int i = 0; i < 2; ++i) {
    // Nothing is settled between the two requests, so the second one is already under way when the
    // first is answered. With Ask, which settles each time, the second would simply come too late.
    table[0].Rooms.Change({Event(RoomEventCode::GameStarts)}, {}, [&started](bool done) { started.push_back(done); });
  }
  table.Settle();
  // Either request may win, but there must be exactly two answers, one of each kind.
  EXPECT_THAT(started, testing::UnorderedElementsAre(true, false));
  table.ExpectAllAlike();
}

TEST(Referee, NobodyChangesTheGameButByItsRules) {
  Cheat table;
  table.Start();
  const int32_t awaited = table.Order().front();
  // Whoever moves last is surely not the awaited player, so a move in the awaited player's name is
  // not his to make.
  const int32_t cheat = table.Order().back();
  const int32_t player = PlayerInGameIdOf(*table[0].Rooms.Room(), awaited);
  // This is a copy, not a reference, so that the room can be compared with it after all attempts.
  const auto before = *table[0].Rooms.Room();
  // The action names the player whose turn it is, whoever sends it. This player number belongs to
  // the game and is not the actor number.
  ActionInfo stolen(player);
  stolen.ComponentDataList = {engine::Record::Of(SelectCardFromHandA())};
  const std::vector<RoomChange> attempts[] = {
      {eventOf({{stolen}, {}})},
      {eventOf(GetMoveInfoForConvertingPlayerType(player))},
      {eventOf({})},
      {Event(RoomEventCode::MadeActions, "rubbish")},
      {Event(RoomEventCode::MadeActions, "rubbish"), SetProperties{{{"ge", true}}}},
      {SetProperties{{{"l", Bytes{"-100,000 coins"}}}}},
      {SetProperties{{{IndexedKey("i", cheat), -1}, {IndexedKey("i", awaited), -1}}}},
      {SetProperties{{{"gs", false}, {"rg", true}}}},
      {SetProperties{{{"t0", cheat}}}},
      {SetAccess{.Open = true}},
      {SetMaster{cheat}},
  };
  // The creator and the master of the room have no further rights.
  for (const int32_t actor : {cheat, 1}) {
    for (const auto& attempt : attempts) {
      // Actor 1 may happen to be the awaited player. Then the first attempt isn't stolen but his
      // own move, so it is left out for him; the other attempts must fail for him as well.
      if (actor == awaited && &attempt == &attempts[0]) continue;
      EXPECT_FALSE(table.Ask(actor, attempt)) << actor << ", attempt " << &attempt - attempts;
    }
  }
  EXPECT_FALSE(table.Ask(cheat, {})) << "an answer comes also where nothing is asked for";
  // The comparison covers the whole room state, so an attempt that was refused but still left
  // something behind would show here.
  EXPECT_EQ(*table[0].Rooms.Room(), before);
  table.ExpectAllAlike();
}

TEST(Referee, WhoeverGivesUpHisSeatGivesUpNoOtherOne) {
  Cheat table;
  table.Start();
  // The first in the order is chosen because the game waits for him, which is why an AI player has
  // to take over his seat at once.
  const int32_t cheat = table.Order().front();
  table[cheat - 1].Rooms.LeaveRoom(false);
  table.Settle();
  // The room must be read by somebody who is still in it: if actor 1 has left, by actor 2, and
  // otherwise by actor 1.
  const int32_t witness = cheat == 1 ? 2 : 1;
  const auto seats = SeatsOf(*table[witness - 1].Rooms.Room());
  ASSERT_EQ(seats.size(), 3u);
  EXPECT_EQ(std::ranges::count_if(seats, &Seat::IsAI), 1) << "an AI player has his, as it was his turn";
  EXPECT_EQ(seats[2].ActorIDBeforeKick, cheat);
  EXPECT_FALSE(table[witness - 1].Rooms.Room()->FindActor(cheat));
}

/// Checks that an AI player who takes over a seat gets a free number, whatever numbers the owner has given to the other
/// AI players. Without a free number, the room would wait for ever, or another AI player would lose his seat.
TEST(Referee, AnAIPlayerTakesOverWhateverNumbersTheOthersHave) {
  // The first case has one AI player with a very high number, the second has two whose numbers run
  // against the order of their places in the list.
  for (const std::vector<int32_t>& numbers : {std::vector{999'999}, std::vector{2, 1}}) {
    PlayedRoom table(2, Ostia(4));
    Dictionary seats = {{"aic", static_cast<int32_t>(numbers.size())}};
    for (size_t i = 0; i < numbers.size(); ++i) {
      // An AI player is entered in two steps: "aiai" with the index in the list gives his number,
      // and "aipt" with that number gives his type. For the numbers 2 and 1 this makes aiai0 = 2,
      // aiai1 = 1, and types under aipt2 and aipt1.
      seats[IndexedKey("aiai", static_cast<int32_t>(i))] = numbers[i];
      seats[IndexedKey("aipt", numbers[i])] = PlayerType::AIEasy;
    }
    ASSERT_TRUE(table.Ask(1, {SetProperties{seats}}));
    table.Start();
    const int32_t leaver = table.Order().front();
    // The loop ends when the game has one more AI player than the owner had entered, which means
    // that the leaver's seat has been taken over. Until then the others keep moving.
    while (LoadRoomGame(table.Room())->GetSystem<PlayersSystem>().GetAIPlayersCount() == std::ssize(numbers)) {
      if (table[leaver - 1].Rooms.IsInRoom()) table[leaver - 1].Rooms.LeaveRoom(false);
      table.Settle();
      // With the actors 1 and 2, "3 - leaver" is the one who stays. If neither he nor the AI
      // players can move, the takeover will never come, and the test stops here instead of looping
      // for ever.
      ASSERT_GT(table.PlayAIPlayers() + table.Play(3 - leaver), 0) << "the game stands still";
      table.Settle();
    }
    std::set<int32_t> players;
    for (const Seat& seat : SeatsOf(table.Room())) players.insert(seat.PlayerInGameID);
    // A set drops duplicates, so two seats with the same player number would make it too small.
    // Expected are 3 players in the first case (one AI player and two seats of people) and 4 in
    // the second.
    EXPECT_EQ(players.size(), numbers.size() + 2);
  }
}

/// Checks that the master can't undo the moves of other people, although he also sends moves for the AI players.
TEST(Referee, TheMasterTakesBackNothingOfOthers) {
  PlayedRoom table(2, Ostia(4));
  table.AddAIPlayers(2);
  table.Start();
  auto& master = table[0].Rooms;
  // The moment to check is when people have just played and an AI player is awaited. Random play
  // decides when this happens, so the loop goes on until it has come up twice, with a limit of 100
  // rounds.
  for (int turn = 0, isExpected = 0; isExpected < 2; ++turn) {
    ASSERT_LT(turn, 100);
    for (const int32_t actor : {1, 2}) {
      table.Play(actor);
      table.Settle();
    }
    const auto game = LoadRoomGame(*master.Room());
    if (game->GetSystem<PlayersSystem>().IsPlayerAI(game->GetExpectedPlayerId())) {
      ++isExpected;
      // The move contains no actions at all. It must be sent before PlayAIPlayers below, as
      // afterwards the game would no longer be in the state that is to be checked.
      EXPECT_FALSE(table.Ask(1, {eventOf({})})) << "somebody has ended his turn, and an AI player comes next";
    }
    table.PlayAIPlayers();
  }
}

/// Checks that a refused move leaves nothing in the next saved game. The referee makes each move on its own game before
/// it can refuse it.
TEST(Referee, WhatItRefusesLeavesNoTrace) {
  PlayedRoom table(2);
  table.Start();
  auto& rooms = table[0].Rooms;
  // This second game gets only the moves that the server has accepted, through the listener below.
  // It therefore shows what the server's own game should look like.
  const auto game = LoadRoomGame(*rooms.Room());
  const auto listening = rooms.OnEvent.Subscribe([&](const RoomStep& step, const RoomEvent& event) {
    const RoomMove made{step.Number, step.Author, step.AuthorWasMaster, event.Content};
    EXPECT_EQ(MakeRoomMove(*game, *rooms.Room(), made, ReadMove(made).value()), ActionStatus::OK);
  });
  const int32_t first = table.Order().front();
  ActionInfo once(PlayerInGameIdOf(*rooms.Room(), first));
  once.ComponentDataList = {engine::Record::Of(SelectCardFromHandA())};
  // The same action stands twice in one move, and the move must be refused as a whole. Whatever
  // the server has already carried out of it must be gone afterwards.
  EXPECT_FALSE(table.Ask(first, {eventOf({{once, once}, {}})}));
  const auto saved = rooms.Room()->SavedGame;
  // The server saves the game only now and then, so people play on until the saved bytes differ
  // from those noted before.
  while (rooms.Room()->SavedGame == saved) {
    table.Play(table.Order().front());
    table.Settle();
  }
  // The packed bytes are compared, which also reveals differences that nobody would see while
  // playing.
  EXPECT_EQ(rooms.Room()->SavedGame, SharedBytes(PackGame(*game)));
}

/// Checks that the game is saved often enough, even if a few moves contain very many actions. The master can send as
/// many actions of AI players in one move as people do in twenty.
TEST(Referee, ARoomIsSavedBeforeItTakesLongToOpen) {
  PlayedRoom table(1, Ostia(4));
  table.AddAIPlayers(3);
  table.Start();
  RandomPlayer chance(1);
  auto game = LoadRoomGame(table.Room());
  size_t most = 0;
  for (int moves = 0; moves < 6;) {
    // The system belongs to the game object, which is replaced when a move is refused. So it is
    // fetched again in each round.
    const auto& timeline = game->GetSystem<TimelineSystem>();
    const int32_t begin = timeline.GetDoneCount();
    chance.PlayUntil(*game, [&](const ReadableGame&) {
      // At least 90 actions must be done, and play must have reached a point where a card is to be
      // chosen from the hand. Stopping at an arbitrary action could leave the last AI player's
      // turn incomplete, and such a move is refused.
      return timeline.GetDoneCount() >= begin + 90 && game->Expects<SelectCardFromHandE>(-1);
    });
    const auto done = timeline.GetDoneList();
    MoveInfo turns;
    // The done list reaches back to the beginning of the game, so only its end is taken. With 40
    // actions done before and 131 now, these are the last 91.
    for (const Entity action : std::span(done).last(timeline.GetDoneCount() - begin)) {
      turns.Actions.push_back(*game->GetMoveInfoFromMoveEntity(action));
    }
    turns.Map = game->GetSystem<CustomIDSystem>().GetMap(turns);
    // The random moves may have undone what the other players had seen: then the server refuses them.
    if (table.Ask(1, {eventOf(turns)})) {
      ++moves;
    } else {
      // The local game has run ahead with actions that the server didn't accept, so it starts
      // again from the server's state. After an accepted move both are equal, and no loading is
      // needed.
      game = LoadRoomGame(table.Room());
    }
    most = std::max(most, table.Room().Moves.size());
  }
  // Six large moves have been accepted, but the list of moves after the saved game has never held
  // more than five. So the server must have saved the game in between.
  EXPECT_EQ(most, 5U);
}

/// A room whose master first tries to make only the beginning of each AI player's turn: alone, or in one move with the
/// turn before.
struct TurnsInParts : PlayedRoom {
  using PlayedRoom::PlayedRoom;

  // All moves of Play and PlayAIPlayers pass through here. The forbidden variants are tried first,
  // while the room is still in the state before the move; then the whole move is sent. Unlike the
  // base class, this waits for the answer. The change must be an event with a readable move.
  bool Say(int32_t actor, RoomChange change) override {
    const auto whole = StringToMoveInfo(std::get<RoomEvent>(change).Content.As<std::string>()).value();
    if (whole.Actions.size() > 1) tryBeginning(actor, whole);
    tryBeginningOfNext(actor, whole);
    return Ask(actor, {std::move(change)});
  }

  int Refused = 0;
  int RefusedBehindOthers = 0;

private:
  void tryBeginning(int32_t actor, MoveInfo move) {
    // Keeps at least one action and drops at least one: of 4 actions, 1 to 3 remain. The move must
    // have more than one action, or this would divide by zero.
    move.Actions.resize(1 + chance() % (move.Actions.size() - 1));
    const auto before = Room();
    const auto game = LoadRoomGame(before);
    const int32_t player = game->GetCurrentPlayerId();
    MakeRoomMove(*game, before, {0, actor, true, {}}, move);
    // The beginning is first made on a private copy of the game. Only if the same AI player is
    // still awaited after it is his turn really cut off; otherwise the server might rightly accept
    // it.
    if (!isAwaitedAI(*game, player)) return;
    expectRefused(actor, move);
    ++Refused;
  }

  void tryBeginningOfNext(int32_t actor, const MoveInfo& whole) {
    const auto before = Room();
    const auto game = LoadRoomGame(before);
    const auto& timeline = game->GetSystem<TimelineSystem>();
    const int32_t begin = timeline.GetDoneCount();
    MakeRoomMove(*game, before, {0, actor, true, {}}, whole);
    const int32_t next = game->GetCurrentPlayerId();
    if (!isAwaitedAI(*game, next)) return;
    const int32_t end = timeline.GetDoneCount();
    // Goes a little into the next AI player's turn. If 20 actions were done before and the whole
    // move brings 6, play stops once more than 26 are done, and the move below has at least 7
    // actions: the complete turn and a beginning.
    RandomPlayer(chance()).PlayUntil(*game, [&](const ReadableGame&) { return timeline.GetDoneCount() > end; });
    // The next player's turn may already be over, or the game may wait for somebody else. Then the
    // move proves nothing and isn't sent.
    if (!isAwaitedAI(*game, next)) return;
    const auto done = timeline.GetDoneList();
    MoveInfo move;
    for (const Entity action : std::span(done).last(timeline.GetDoneCount() - begin)) {
      move.Actions.push_back(*game->GetMoveInfoFromMoveEntity(action));
    }
    move.Map = game->GetSystem<CustomIDSystem>().GetMap(move);
    expectRefused(actor, move);
    ++RefusedBehindOthers;
  }

  /// Whether it is this AI player's turn and the game waits for him. In the middle of his turn, the game may wait for
  /// others.
  static bool isAwaitedAI(const GameModel& game, int32_t player) {
    return game.GetCurrentPlayerId() == player && game.GetExpectedPlayerId() == player &&
           game.GetSystem<PlayersSystem>().IsPlayerAI(player);
  }

  void expectRefused(int32_t actor, const MoveInfo& move) {
    const auto before = Room();
    EXPECT_FALSE(Ask(actor, {eventOf(move)})) << move.ToDebugString();
    EXPECT_EQ(Room(), before);
  }

  // Without a seed of its own, the generator gives the same sequence in each run, so a failure can
  // be repeated.
  std::mt19937 chance;
};

/// Checks that the server only accepts an AI player's turn as one whole move. Otherwise, the master could stop in the
/// middle of the turn for hours.
TEST(Referee, AnAIPlayersTurnIsOneMove) {
  TurnsInParts table(1, Ostia(3));
  table.AddAIPlayers(2);
  table.Start();
  // Random play decides which kind of attempt is possible, so the game goes on until both kinds
  // have been tried often enough.
  while (table.Refused < 8 || table.RefusedBehindOthers < 8) {
    ASSERT_GT(table.PlayAIPlayers() + table.Play(1), 0);
    table.Settle();
  }
}

/// Checks that the server refuses a turn that goes on without end: a Magister repeats the player's Diplomat, which
/// copies the other player's Magister, and so on. Nobody could load the game any more after such a turn.
TEST(Referee, NobodyProlongsATurnWithoutEnd) {
  RulesDataContainer rules{};
  rules.SetupFromHashedValue(RulesDataContainer::DefaultHashedValue);
  rules.ruleVariantVenusDeck = RuleVariantVenusDeck::Enabled;  // Everybody begins with a Magister.
  auto room = Ostia(2);
  room.Properties["sgd"] = rules.GetHashedValue();
  PlayedRoom table(2, room);
  table.Start();

  std::unique_ptr<GameModel> game;
  MoveInfo move;
  // Makes an action on the local game and also notes it in the move, so that the move sent later
  // is exactly what was played here.
  const auto act = [&](const auto& answer, bool isSkipped = false) {
    ActionInfo action(game->GetCurrentPlayerId());
    action.Skipped = isSkipped;
    action.ComponentDataList = {engine::Record::Of(answer)};
    ASSERT_EQ(game->MakeMove(action), ActionStatus::OK);
    move.Actions.push_back(action);
  };
  // Loads the server's current state first, so it must be called at the beginning of a turn, when
  // no unsent actions are left in the move.
  const auto playCard = [&](PersonalityType type) {
    game = LoadRoomGame(table.Room());
    while (game->Expects<ShowHintRuleE>(-1)) act(ShowHintRuleA());
    act(SelectCardFromHandA());
    for (const Entity card : game->GetSystem<PlayerCardsSystem>().GetPlayersCardsInHand(game->GetCurrentPlayerId())) {
      if (game->GetBetterList<Personality>(card).front().PersonalityType == type) return act(SelectCardFromListA{card});
    }
  };
  const int32_t cheat = table.Order().front();
  const auto send = [&](int32_t actor) {
    move.Map = game->GetSystem<CustomIDSystem>().GetMap(move);
    // The exchange empties the move while sending it, so the next one contains only new actions.
    // The map must be set before that, because it is made from the move's actions.
    return table.Ask(actor, {eventOf(std::exchange(move, {}))});
  };
  const auto endTurn = [&] {
    act(SelectPersonalityA(), true);
    act(ConfirmEndTurnA());
  };
  playCard(PersonalityType::Diplomat);
  endTurn();
  ASSERT_TRUE(send(cheat));
  playCard(PersonalityType::Magister);
  // Remembers the Magister that the other player has just played. The first player's Diplomat
  // copies this very card in each round below.
  const Entity copied = game->GetLastPlayedCard(game->GetCurrentPlayerId());
  endTurn();
  ASSERT_TRUE(send(3 - cheat));

  playCard(PersonalityType::Magister);
  int rounds = 0;
  // Each pass adds 10 rounds of 5 actions, thus 50 actions, to the same turn and sends them. The
  // loop ends when the server refuses, or after 1,000 rounds, in which case the check below fails.
  do {
    for (int i = 0; i < 10; ++i, ++rounds) {
      act(SelectPersonalityA{PersonalityType::Magister});
      act(PlayOwnLastPlayedCardA());
      act(SelectPersonalityA{PersonalityType::Diplomat});
      act(PlayOtherPlayerDiscardedCardA());
      act(SelectCardFromListA{copied});
    }
  } while (rounds < 1'000 && send(cheat));
  EXPECT_LT(rounds, 1'000);
  // The local game still contains the refused rounds, so the server's state is loaded again. The
  // player must then be able to end his turn normally: the refusal hasn't blocked the game.
  game = LoadRoomGame(table.Room());
  endTurn();
  EXPECT_TRUE(send(cheat));
}

TEST(Referee, WhoeverIsLateGetsNoMoreTime) {
  const std::pair<const char*, std::function<void(Cheat&, int32_t)>> tricks[] = {
      {"moves that are none",
       [](Cheat& table, int32_t late) { table.Ask(late, {Event(RoomEventCode::MadeActions, "rubbish")}); }},
      {"a turn bit by bit",
       [](Cheat& table, int32_t late) {
         ActionInfo bit(PlayerInGameIdOf(*table[late - 1].Rooms.Room(), late));
         bit.ComponentDataList = {engine::Record::Of(SelectCardFromHandA())};
         table.Ask(late, {eventOf({{bit}, {}})});
       }},
  };
  // Each trick gets a new room. The late player uses it after 24 hours, when his day is up, and
  // one hour later he must be gone. The next player is asked, since the late one is no longer in
  // the room.
  for (const auto& [what, trick] : tricks) {
    Cheat table(TimeLimitForMove::OneDay);
    table.Start();
    const auto order = table.Order();
    table.Pass(24);
    trick(table, order[0]);
    table.Pass(1);
    EXPECT_FALSE(table[order[1] - 1].Rooms.Room()->FindActor(order[0])) << what;
  }
}

/// Checks that the server finds a late player even if the time has run out earlier in many damaged rooms.
TEST(Referee, WhoeverIsLateIsFoundAmongDamagedRooms) {
  Cheat table(TimeLimitForMove::OneDay);
  table.Start();
  const auto order = table.Order();
  for (int i = 0; i < 100; ++i) {
    // The deadline 1 lies long before that of the real room, so these rooms come first wherever
    // rooms are taken by deadline. Neither their state nor their summary can be read.
    table.Server.Write(
        {"INSERT INTO rooms (name, step, joinable, summary, state, move_until) VALUES ($1, 1, 0, $2, $2, 1)",
         {"Damaged " + std::to_string(i), Blob{"rubbish"}}});
  }
  table.Pass(25);
  EXPECT_FALSE(table[order[1] - 1].Rooms.Room()->FindActor(order[0]));
}

TEST(Referee, ADamagedGameWaitsForTheOperatorAndItsPlayersKeepTheirSeats) {
  Cheat table(TimeLimitForMove::OneDay);
  table.Start();
  auto room = table.Room();
  room.SavedGame = SharedBytes("no game");
  table.Server.Write({"UPDATE rooms SET state = $1", {Blob{Pack(room)}}});
  // The steps are deleted and the server is restarted so that it has to take the room from the
  // changed row.
  table.Server.Write({"DELETE FROM room_steps", {}});
  table.Server.Restart();
  // 80 hours are more than three time limits of 24 hours. Nevertheless, only one player may have
  // been removed, as the check below shows.
  table.Pass(80);
  EXPECT_EQ(table.Server.Look(DamagedStatement()).size(), 1U);
  EXPECT_EQ(LoadRoom(table.Server.Look(LoadStatement(table.Name))).Removed.size(), 1U) << "the first who was late";
  EXPECT_TRUE(table.Ask(table.Room().Actors.begin()->first, {Event(RoomEventCode::ChatMsg, "Nothing works here")}));
  EXPECT_EQ(table.Server.Look(DamagedStatement()).size(), 1U) << "also after a step without a move";
}

TEST(Referee, WhoeverIsLateKeepsNoSeatByWritingSomethingAllTheTime) {
  Cheat table(TimeLimitForMove::OneDay);
  table.Start();
  const auto order = table.Order();
  auto& late = table[order[0] - 1];
  table.Pass(24);
  for (int i = 0; i < 20; ++i) {
    table.Server.Wait(500);
    // The value changes each time, so that each message really writes something. He may lose his
    // seat during the loop, after which he can't send any more.
    if (late.Rooms.IsInRoom()) late.Rooms.Change({SetProperties{{{IndexedKey("arr", order[0]), i % 2 == 0}}}});
    table.Server.Serve();
    for (const int32_t actor : order) table[actor - 1].Line.Serve();
  }
  EXPECT_FALSE(table[order[1] - 1].Rooms.Room()->FindActor(order[0]));
}

/// A request for a room in which all players choose forum tiles at the same time before the first turn.
CreateRoom ostiaWithForum(TimeLimitForMove limit) {
  RulesDataContainer rules{};
  rules.SetupFromHashedValue(RulesDataContainer::DefaultHashedValue);
  // All other rules keep their default values; the room gets the whole set as one number under
  // "sgd".
  rules.ruleVariantForumTabelum = RuleVariantForumTabelum::Enabled;
  auto room = Ostia(3, limit);
  room.Properties["sgd"] = rules.GetHashedValue();
  return room;
}

TEST(Referee, WhoeverBeginsHisTurnHasAllHisTimeForIt) {
  PlayedRoom table(3, ostiaWithForum(TimeLimitForMove::OneDay));
  table.Start();
  table.PlayAIPlayers();
  // The player who chooses last is also the first to play.
  const int32_t player = LoadRoomGame(table.Room())->GetCurrentPlayerId();
  const auto seats = SeatsOf(table.Room());
  const int32_t first = std::ranges::find(seats, player, &Seat::PlayerInGameID)->ActorID;
  for (const int32_t other : {1, 2, 3}) {
    if (other != first) table.Play(other);
    table.Settle();
  }
  table.Pass(23);
  table.Play(first);
  table.Settle();
  table.PlayAIPlayers();
  EXPECT_EQ(table.Order().front(), first);
  // He has used 23 of his 24 hours for choosing the tile. If the old limit still applied, 1 hour
  // would remain (3,600,000 ms), but for his turn he must have the full 86,400,000 ms.
  EXPECT_EQ(Read<int64_t>(table.Room().Properties, "mu") - table.Server.Now(), 24 * 3'600'000);
}

TEST(Referee, ATurnHasOneTimeLimitWhateverHappensInIt) {
  RulesDataContainer rules{};
  rules.SetupFromHashedValue(RulesDataContainer::DefaultHashedValue);
  rules.ruleVariantForumTabelum = RuleVariantForumTabelum::Enabled;
  auto room = Ostia(3, TimeLimitForMove::OneDay);
  room.Properties["sgd"] = rules.GetHashedValue();
  PlayedRoom table(3, room);
  table.Start();
  for (const int32_t actor : {1, 2, 3}) {
    table.PlayAIPlayers();
    table.Play(actor);
    table.Settle();
  }
  table.PlayAIPlayers();
  int32_t last = LoadRoomGame(table.Room())->GetCurrentPlayerId();
  int turns = 0;
  const auto listening = table[0].Rooms.OnPropertiesChanged.Subscribe([&](const Dictionary& values) {
    if (Read<int64_t>(values, "mu") == 0) return;
    const int32_t player = LoadRoomGame(table.Room())->GetCurrentPlayerId();
    // A new time limit may only come with a new player. If it were set again within a turn, the
    // current player would still be the last one noted here.
    EXPECT_NE(player, last);
    last = player;
    ++turns;
  });
  for (int i = 0; i < 25; ++i) {
    // A second passes before each round, so a limit that was set again would have a different
    // value and be noticed as a change.
    table.Server.Wait(1'000);
    table.PlayAIPlayers();
    table.Play(table.Order().front());
    table.Settle();
  }
  EXPECT_GT(turns, 5);
}

TEST(Referee, InAFullRoomEverybodyCanMoveAndListsStayShort) {
  PlayedRoom table(2);
  EXPECT_FALSE(table.Ask(1, {SetProperties{{{"hsr77", false}}}})) << "nobody has that number";
  // Both declare themselves ready before the room is filled, because afterwards there might be no
  // place left for these properties.
  for (const int32_t actor : {1, 2}) table.Ask(actor, {SetProperties{{{IndexedKey("r", actor), true}}}});
  int32_t names = 0;
  // Names are first added 50 at a time until the server refuses, then one at a time to use up the
  // rest. The count grows only after success: if the third fifty is refused, the single ones go on
  // from 100.
  for (const int32_t count : {50, 1}) {
    const auto fill = [&] {
      Dictionary more;
      for (int32_t i = 0; i < count; ++i) more[IndexedKey("aipn", names + i)] = "x";
      return table.Ask(1, {SetProperties{more}});
    };
    while (fill()) ASSERT_LT(names += count, 1000) << "short ones need their place, too";
  }
  EXPECT_LT(std::get<Blob>(table.Server.Look(SummaryStatement(table.Name)).at(0)[0]).Data.size(), 1000U);
  table.Start();
  table.Play(table.Order().front());
  table.Settle();
  EXPECT_FALSE(table.Room().Moves.empty());
}

TEST(Referee, ALiveGameGoesOnWithoutWhoeverIsAwayForThreeMinutes) {
  Cheat table(TimeLimitForMove::LiveGame);
  table.Start();
  const auto order = table.Order();
  const int32_t witness = order[1];
  const auto wait = [&table](int seconds) {
    for (int i = 0; i < seconds; i += 2) {
      table.Server.Wait(2'000);
      table.Settle();
    }
  };
  // Players who are connected may take their time, and the master can't remove them.
  wait(300);
  EXPECT_EQ(table.Order(), order);
  table.Close(order[0]);
  table[witness - 1].Rooms.Call("RemovePlayerFromGame", {{"PlayfabId", table[order[0] - 1].Account.UserId}});
  wait(100);
  // While the database fails, nobody can come back, so this time doesn't count.
  const engine::LogCapture log;
  table.Server.DatabaseFails = true;
  wait(600);
  table.Server.DatabaseFails = false;
  // The player has now been away for 100 + 70 = 170 seconds that count, just under three minutes.
  // The 600 seconds of the database failure are left out. The next 14 seconds make it 184, and he
  // loses his seat.
  wait(70);
  EXPECT_EQ(table.Order(), order);
  wait(14);
  EXPECT_EQ(table.Order().front(), order[1]);
}

TEST(Referee, WhoeverIsThereKeepsHisSeatWhereALiveGameWaitsForSeveral) {
  // The game waits for all three, who choose forum tiles.
  PlayedRoom table(3, ostiaWithForum(TimeLimitForMove::LiveGame));
  table.Start();
  table.PlayAIPlayers();
  ASSERT_EQ(AwaitedIn(table.Room()).size(), 3U);
  const auto wait = [&table](int seconds) {
    for (; seconds > 0; seconds -= 2) {
      table.Server.Wait(2'000);
      table.Settle();
    }
  };
  const auto hasSeat = [&table](int32_t actor) {
    return table.Room().FindActor(actor) && !table.Room().IsRemoved(actor);
  };
  table.Close(3);
  wait(170);
  table.Close(2);
  // Player 3 has now been away for 190 seconds and player 2 for 20, so only the former is past the
  // three minutes.
  wait(20);
  EXPECT_FALSE(hasSeat(3));
  EXPECT_TRUE(hasSeat(2)) << "he has only just left";
  const auto shown = Read<int64_t>(table.Room().Properties, "mu") - table.Server.Now();
  EXPECT_NEAR(static_cast<double>(shown), 170'000, 4'000) << "and all see how long he has";
  // Of the roughly 170 seconds shown, about 10 remain after this wait, so player 2 still has his
  // seat. The 20 seconds after that go beyond the limit.
  wait(160);
  EXPECT_TRUE(hasSeat(2));
  wait(20);
  EXPECT_FALSE(hasSeat(2));
  EXPECT_TRUE(hasSeat(1));
}

/// Checks that a master who doesn't play for the AI players is replaced. The first two masters only send nonsense. In
/// the second case, the second master also leaves for a moment, which makes the first one the master again. In the end,
/// the third member becomes the master.
TEST(Referee, AIPlayersWaitForNoMasterWhoLetsThemWait) {
  for (const bool isGivenBack : {false, true}) {
    PlayedRoom table(3, Ostia(4));
    table.AddAIPlayers(1);
    table.Start();
    const auto isAwaited = [&table] { return Read<bool>(table.Room().Properties, "aae"); };
    while (!isAwaited()) {
      table.Play(table.Order().front());
      table.Settle();
    }
    const int32_t honest = 3;
    ASSERT_EQ(table.Room().Master, 1);
    int seconds = 0;
    for (; seconds < 140 && table.Room().Master != honest; seconds += 2) {
      table.Server.Wait(2'000);
      // By leaving and returning, the second master makes the first one the master again. This
      // must not give the two of them more time in total.
      if (isGivenBack && table.Room().Master == 2) {
        table.Close(2);
        table.Return(2);
      }
      for (int i = 0; i < 9; ++i) {
        table[table.Room().Master - 1].Rooms.Change({Event(RoomEventCode::MadeActions, "rubbish")});
        table.Server.Serve();
        for (int player = 0; player < 3; ++player) table[player].Line.Serve();
      }
    }
    // The two masters together are given at least 120 seconds before the third takes over. The
    // loop stops at 140, so a later change would fail the next check.
    EXPECT_GE(seconds, 120);
    EXPECT_EQ(table.Room().Master, honest);
    table.PlayAIPlayers();
    EXPECT_FALSE(isAwaited());
  }
}

/// Checks that a master who doesn't play for the AI players is also replaced if the server often has to load the room
/// again. The master causes this: he returns on a new connection and writes on the old one at the same moment.
TEST(Referee, AMasterIsReplacedHoweverOftenTheRoomIsLoaded) {
  PlayedRoom table(2, Ostia(3));
  table.AddAIPlayers(1);
  table.Start();
  while (!Read<bool>(table.Room().Properties, "aae")) {
    table.Play(table.Order().front());
    table.Settle();
  }
  // The connections are kept on the heap, because the pointer to the master must stay valid when
  // the list grows.
  std::vector<std::unique_ptr<LocalPlayer>> lines;
  const auto settle = [&] {
    for (int i = 0; i < 20; ++i) {
      table.Settle();
      for (const auto& line : lines) line->Line.Serve();
    }
  };
  LocalPlayer* master = &table[0];
  int seconds = 0;
  for (; seconds < 200 && table[1].Rooms.Room()->Master == 1; seconds += 2) {
    table.Server.Wait(2'000);
    settle();
    // Happens after 28 seconds, after 58 seconds and so on, thus twice within the first minute.
    if (seconds % 30 != 28) continue;
    auto& again = *lines.emplace_back(std::make_unique<LocalPlayer>(table.Server, "A"));
    table.SignIn(again);
    settle();
    again.Rooms.JoinRoom(table.Name, true);
    // The server is served only once between joining and writing, without settling. So the old
    // connection writes while the return is still being handled.
    table.Server.Serve();
    master->Rooms.Change({SetProperties{{{"arr1", true}}}});
    settle();
    EXPECT_FALSE(Read<bool>(table[1].Rooms.Room()->Properties, "arr1"));
    master = &again;
  }
  // The loop must have gone past the second return at 58 seconds, and the master must be replaced
  // soon after. If loading the room started his time again, it would take longer than 70 seconds.
  EXPECT_GT(seconds, 58);
  EXPECT_LT(seconds, 70);
}

TEST(Referee, RoomsThatNobodyCanPlayInAreNotMade) {
  const std::pair<const char*, std::function<void(CreateRoom&)>> cases[] = {
      {"as it is", [](CreateRoom&) {}},
      {"no such board", [](CreateRoom& room) { room.Properties["mn"] = 99; }},
      {"20 million places", [](CreateRoom& room) { room.MaxPlayers = 20'000'000; }},
      {"less than nobody", [](CreateRoom& room) { room.MaxPlayers = -1; }},
      {"such a limit", [](CreateRoom& room) { room.Properties["tlm"] = 5; }},
      {"such rules", [](CreateRoom& room) { room.Properties["sgd"] = int64_t{1} << 62; }},
      {"a game", [](CreateRoom& room) { room.Properties["l"] = Bytes{"game"}; }},
      {"AI players", [](CreateRoom& room) { room.Properties["aic"] = 3; }},
  };
  LocalPlayers players(1);
  for (const auto& [what, change] : cases) {
    auto room = Ostia();
    change(room);
    players[0].Rooms.CreateRoom(room);
    players.Settle();
    // Compares addresses: only the first case, which changes nothing, may lead to a room. This
    // works because the loop refers to the elements of the array and doesn't copy them.
    EXPECT_EQ(players[0].Rooms.IsInRoom(), &change == &cases[0].second) << what;
    players[0].Rooms.LeaveRoom(false);
    players.Settle();
  }
}

/// Lets members set random colours, places and AI players, until a game starts or the tries are used up.
void writeSeatsByChance(PlayedRoom& table, int people, std::mt19937& chance) {
  const auto draw = [&chance](int32_t count) { return static_cast<int32_t>(chance() % static_cast<uint32_t>(count)); };
  for (int i = 0; i < 60 && !IsGameRunning(table.Room()); ++i) {
    const int32_t actor = 1 + draw(people);
    const auto& room = table.Room();
    Dictionary values;
    if (const int what = draw(10); what < 5) {
      const auto seats = SeatsOf(room);
      // Actor 1 writes for a random seat, including those of AI players; the others write only for
      // their own.
      const int32_t seat = actor == 1 ? seats[draw(static_cast<int32_t>(seats.size()))].ActorID : actor;
      if (draw(4)) values[IndexedKey("pc", draw(6))] = seat;
      if (draw(4)) values[IndexedKey("ps", draw(6))] = seat;
      if (draw(2)) values[IndexedKey("pc", draw(6))] = 0;
      if (draw(2)) values[IndexedKey("ps", draw(6))] = 0;
    } else if (what < 7) {
      const Seat seat = {.Nickname = "AI",
                         .ActorID = NextAIActorID(room),
                         .PlayerType = static_cast<PlayerType>(draw(2) ? 1 << draw(5) : draw(20)),
                         .PlayerColor = static_cast<PlayerColor>(draw(7)),
                         .SlotId = draw(7) - 1};
      values = PropertiesOfNewAISeat(room, seat);
    } else {
      values[IndexedKey("r", actor)] = draw(8) != 0;
    }
    // The answer is ignored on purpose. Many of these random changes may be refused; what counts
    // is only which games can start after them.
    table.Ask(actor, {SetProperties{values}});
    if (draw(4) == 0) table.Ask(1, {Event(RoomEventCode::GameStarts)});
  }
}

/// Checks the games that start after members have set random seats. For a longer run: TRIAL_ROOMS=5000
/// game_online_server_tests --gtest_filter=Referee.AGameThatStarts*
TEST(Referee, AGameThatStartsCanBeOpenedAndHasTheTeamsAndAIPlayersOfItsSeats) {
  std::mt19937 chance(1);
  RulesDataContainer rules{};
  rules.SetupFromHashedValue(RulesDataContainer::DefaultHashedValue);
  rules.ruleVariantTeamPlay = RuleVariantTeamPlay::Enabled;
  uint32_t started = 0;
  const uint32_t rooms = FromEnvironment("TRIAL_ROOMS", 30);
  for (uint32_t number = 0; number < rooms; ++number) {
    SCOPED_TRACE(number);
    // Every fourth room plays without teams, and every third has 6 places instead of 4. Room 3,
    // for example, has teams and 6 places, and room 4 has no teams and 4 places.
    const bool isTeamPlay = number % 4 != 0;
    auto room = Ostia(number % 3 == 0 ? 6 : 4);
    room.Properties["css"] = static_cast<int32_t>(1 + chance() % 2);
    if (isTeamPlay) room.Properties["sgd"] = rules.GetHashedValue();
    const int people = 2 + static_cast<int>(chance() % 3);
    PlayedRoom table(people, room);
    writeSeatsByChance(table, people, chance);
    if (!IsGameRunning(table.Room())) continue;
    ++started;
    const auto game = LoadRoomGame(table.Room());
    const auto& players = game->GetSystem<PlayersSystem>();
    const auto seats = SeatsOf(table.Room());
    std::set<PlayerColor> colors;
    std::map<int32_t, int32_t> teams;
    for (const Seat& seat : seats) {
      EXPECT_EQ(players.GetPlayerType(seat.PlayerInGameID), seat.PlayerType);
      colors.insert(players.GetPlayerColor(seat.PlayerInGameID));
      // Two neighbouring places form a team: places 0 and 1 give team 0, 2 and 3 team 1, 4 and 5
      // team 2.
      teams[seat.PlayerInGameID] = seat.SlotId / 2;
    }
    EXPECT_EQ(colors.size(), seats.size());
    for (const auto& side : RankSides(*game)) {
      EXPECT_EQ(side.Players.size(), isTeamPlay ? 2U : 1U);
      // In a team game, the first and the last player of a side are its two members. Without teams
      // they are the same player, and the check holds by itself.
      EXPECT_EQ(teams[side.Players.front().PlayerID], teams[side.Players.back().PlayerID]);
    }
  }
  // Rooms in which no game has started are skipped above, so without this line the test could pass
  // without having checked a single game.
  EXPECT_GT(started, 0U);
}

TEST(Referee, SeatsStayInOrder) {
  PlayedRoom table(2, Ostia(4));
  const auto ai = [](int32_t number, PlayerType type) {
    return Dictionary{{"aic", 1}, {"aiai0", number}, {IndexedKey("aipt", number), type}};
  };
  EXPECT_FALSE(table.Ask(1, {SetProperties{ai(1, PlayerType::Human)}}));
  EXPECT_FALSE(table.Ask(1, {SetProperties{{{"aic", 900}}}}));
  EXPECT_FALSE(table.Ask(1, {SetProperties{ai(std::numeric_limits<int32_t>::max(), PlayerType::AIEasy)}}));
  EXPECT_FALSE(table.Ask(2, {SetProperties{{{"pc0", 2}, {"pc1", 2}}}})) << "two colours";
  EXPECT_FALSE(table.Ask(1, {SetProperties{{{"pc0", 1'000'007}}}})) << "for nobody";
  EXPECT_TRUE(table.Ask(1, {SetProperties{ai(1, PlayerType::AIEasy)}}));
  // The same AI player stands in the list twice, under one number. If this were accepted, two
  // seats would share it.
  auto twice = ai(1, PlayerType::AIEasy);
  twice["aic"] = 2;
  twice["aiai1"] = 1;
  EXPECT_FALSE(table.Ask(1, {SetProperties{twice}}));
  // Two people and the one accepted AI player make 3 seats. The other member's copy is read, so
  // the refused changes haven't reached him either.
  EXPECT_EQ(SeatsOf(*table[1].Rooms.Room()).size(), 3u);
}

}  // namespace
}  // namespace game::online
