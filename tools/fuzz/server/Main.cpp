// Tests a server with hostile clients. Two guests send random messages: valid requests with odd values, requests with
// changed bytes, and slightly wrong moves. In between all players play the room's game, and the server is killed and
// restarted. The server must neither crash nor hang. Two honest players in the same room must not be affected: their
// game goes on, and they have the same room as the server.
#include <cstdlib>

#include "engine/storage/Log.h"
#include "game/online/server/rooms/Turns.h"
#include "kit/online/server/SecondLayer.h"
#include "tests/game/online/server/PlayedRoom.h"
#include "tools/fuzz/server/RandomRequest.h"

extern "C" size_t LLVMFuzzerMutate(uint8_t* data, size_t size, size_t maxSize);

namespace {

using namespace game::online;

/// One step of a test: the message that a guest sends, and what happens after it.
struct Deed {
  uint8_t Guest = 0;
  std::string Message = {};
  /// The fault of the wrong move that the guest sends before his next right one; 0 for no wrong move. WithFault makes
  /// the wrong move.
  int32_t Fault = 0;
  uint8_t Turns = 0;
  bool Restarts = false;
};

constexpr int32_t HonestPeople = 2;
constexpr int32_t Guests = 2;

void expect(bool holds, const std::string& what) {
  if (holds) return;
  fmt::print(stderr, "{}\n", what);
  std::abort();
}

std::vector<Deed> readInput(const uint8_t* data, size_t size) {
  try {
    return Unpack<std::vector<Deed>>({reinterpret_cast<const char*>(data), size});
  } catch (const BytesError&) {
    return {};
  }
}

class Table : public PlayedRoom {
public:
  Table() : PlayedRoom(HonestPeople + Guests, Ostia(4, game::TimeLimitForMove::OneDay), {systems::SecondLayer::Make}) {
    auto& owner = (*this)[0].Line;
    owner.Ask(CallProcedure{"create_match", R"({"name":"Ostia","passwordProtected":"False"})"},
              [this](const Error&, const std::string& created) { match = created; });
    Settle();
    owner.Ask(JoinMatch{match, ""}, [](const Error&, const systems::Match&) {});
    Settle();
    for (int32_t guest = 0; guest < Guests; ++guest) takeSeat(guest);
    auto& witness = (*this)[0].Rooms;
    const auto load = [this, &witness] {
      const auto* room = witness.Room();
      witnessed = room && IsGameRunning(*room) ? game::LoadRoomGame(*room) : nullptr;
    };
    returning = witness.OnStateChanged.Subscribe([load](ClientState, ClientState) { load(); });
    listening = witness.OnEvent.Subscribe([this, load, &witness](const RoomStep& step, const RoomEvent& event) {
      if (event.Code == static_cast<uint8_t>(RoomEventCode::GameStarts)) load();
      if (event.Code != static_cast<uint8_t>(RoomEventCode::MadeActions)) return;
      const RoomMove made{step.Number, step.Author, step.AuthorWasMaster, event.Content};
      const auto move = game::ReadMove(made);
      const bool isMade = move && MakeRoomMove(*witnessed, *witness.Room(), made, *move) == game::ActionStatus::OK;
      expect(isMade, "The server told of a move that the rules refuse.");
    });
  }

  void Do(const Deed& deed) {
    const int32_t guest = deed.Guest % Guests;
    if (lines[guest]->GetState() == engine::Line::State::Closed) takeSeat(guest);
    if (!deed.Message.empty()) send(guest, withRooms(deed.Message));
    Settle();
    faults[guest] = deed.Fault;
    for (int i = 0; i < deed.Turns && AreHonestPeopleThere(); ++i) playTurn();
    if (deed.Turns > 0 && AreHonestPeopleThere() && witnessed) {
      expect(PackGame(*witnessed) == PackGame(*game::LoadRoomGame(Room())), "Whoever comes later holds another game.");
    }
    if (deed.Restarts) Restart();
  }

  /// Whether both honest players are in the room. They lose their places if a guest signs in with their accounts.
  bool AreHonestPeopleThere() { return (*this)[0].Rooms.Room() && (*this)[1].Rooms.Room(); }

  void Restart() {
    Server.Restart();
    for (int i = 0; i < 3; ++i) {
      Server.Wait(1'000);
      Settle();
    }
  }

  bool Say(int32_t actor, RoomChange change) override {
    const auto* member = Room().FindActor(actor);
    for (int32_t guest = 0; guest < Guests; ++guest) {
      if (!member || member->UserId != (*this)[HonestPeople + guest].Account.UserId) continue;
      const auto* move = std::get_if<RoomEvent>(&change);
      if (move && faults[guest] != 0) {
        const auto wrong = WithFault(move->Content.As<std::string>(), std::exchange(faults[guest], 0));
        send(guest, Pack(Request{1, ChangeRoom{{{Event(RoomEventCode::MadeActions, wrong)}, {}}}}));
      }
      send(guest, Pack(Request{1, ChangeRoom{{{std::move(change)}, {}}}}));
      return true;
    }
    return PlayedRoom::Say(actor, std::move(change));
  }

private:
  /// Signs a guest in over a connection without a client, so that he can send any message.
  void takeSeat(int32_t guest) {
    lines[guest] = Server.Dial();
    const auto ask = [&](AnyRequest what) {
      send(guest, Pack(Request{1, std::move(what)}));
      Settle();
      std::string content;
      while (const auto message = lines[guest]->Receive()) {
        const auto got = Unpack<ServerMessage>(*message);
        if (const auto* answer = std::get_if<Answer>(&got)) content = answer->Content;
      }
      return content;
    };
    // The guest may have changed his name.
    const auto& name = (*this)[HonestPeople + guest].Name;
    ask(game::online::SignIn{name + "@example.com", "caduceus"});
    ask(EnterRooms{"1.0.0", name, Unpack<std::string>(ask(GetServiceToken{Service::Rooms}))});
    ask(JoinRoom{Name, true});
  }

  void send(int32_t guest, std::string message) { lines[guest]->Send(std::move(message)); }

  /// Replaces the placeholders RoomId and MatchId by the ids that the server has given to both rooms.
  std::string withRooms(std::string message) const {
    for (const auto& [placeholder, id] : {std::pair(RoomId, Name), {MatchId, match}}) {
      for (size_t at = 0; (at = message.find(placeholder, at)) != message.npos; at += id.size()) {
        message.replace(at, id.size(), id);
      }
    }
    return message;
  }

  void beginGame() {
    if (Read<bool>(Room().Properties, "gs")) {
      for (const auto& [actor, member] : std::map(Room().Actors)) {
        Say(actor, SetProperties{{{IndexedKey("hsr", actor), true}}});
      }
      Settle();
      Say(1, SetProperties{{{"gs", false}, {"rg", true}}});
    }
    Settle();
    for (const auto& [actor, member] : std::map(Room().Actors)) {
      Say(actor, SetProperties{{{IndexedKey("r", actor), true}}});
    }
    Settle();
    Say(1, Event(RoomEventCode::GameStarts));
    Settle();
  }

  /// Lets all players act for whom the game waits.
  void playTurn() {
    if (!IsGameRunning(Room())) beginGame();
    // The game doesn't begin if a player isn't ready.
    if (!IsGameRunning(Room())) return;
    const auto before = Room().Step;
    const auto isExpected = [this](const char* key) { return Read<bool>(Room().Properties, key); };
    if (isExpected("aae") || isExpected("cae")) PlayAIPlayers();
    for (const int32_t actor : AwaitedIn(Room())) {
      Play(actor);
      Settle();
      if (!AreHonestPeopleThere()) return;
    }
    // If a guest doesn't play, time passes until he exceeds his time limit.
    idleTurns = Room().Step == before ? idleTurns + 1 : 0;
    if (idleTurns == 0) return;
    Pass(25);
    expect(AreHonestPeopleThere(), "Somebody has lost his seat who had moved.");
    expect(idleTurns < 3, "The game stands still.");
  }

  /// The game as seen by a client that is connected all the time.
  std::unique_ptr<game::GameModel> witnessed;
  engine::Subscription returning;
  engine::Subscription listening;
  std::unique_ptr<engine::Line> lines[Guests];
  int32_t faults[Guests] = {};
  std::string match;
  int idleTurns = 0;
};

}  // namespace

extern "C" size_t LLVMFuzzerCustomMutator(uint8_t* data, size_t size, size_t maxSize, unsigned int seed) {
  constexpr size_t MostDeeds = 60;
  std::mt19937 random(seed);
  auto deeds = readInput(data, size);
  const auto any = [&] { return deeds.begin() + static_cast<ptrdiff_t>(random() % deeds.size()); };
  if (deeds.empty() || (deeds.size() < MostDeeds && random() % 3 != 0)) {
    Deed added{static_cast<uint8_t>(random() % Guests)};
    if (random() % 4 != 0) {
      added.Message = RandomRequest(random);
    } else {
      added.Fault = static_cast<int32_t>(random());
      // A whole game has some hundreds of turns.
      added.Turns = static_cast<uint8_t>(1 + random() % (random() % 20 == 0 ? 255 : 5));
      added.Restarts = random() % 8 == 0;
    }
    deeds.insert(deeds.empty() ? deeds.end() : any(), added);
  } else if (random() % 3 == 0) {
    deeds.erase(any());
  } else if (auto& bytes = any()->Message; !bytes.empty()) {
    const size_t length = bytes.size();
    bytes.resize(length + 64);
    bytes.resize(LLVMFuzzerMutate(reinterpret_cast<uint8_t*>(bytes.data()), length, bytes.size()));
  }
  const auto packed = Pack(deeds);
  if (packed.size() > maxSize) return size;
  std::copy(packed.begin(), packed.end(), data);
  return packed.size();
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  const engine::LogCapture log;
  Table table;
  for (const auto& deed : readInput(data, size)) table.Do(deed);
  table.Server.Wait(3'000);
  table.Settle();
  if (table.AreHonestPeopleThere()) {
    const auto before = table.Room();
    expect(*table[1].Rooms.Room() == before, "Two members hold different rooms.");
    table.Restart();
    expect(table.AreHonestPeopleThere() && table.Room().Properties == before.Properties,
           "The server had stored another room than it told of.");
  }
  expect(log.Errors().empty(), log.Errors().empty() ? "" : log.Errors()[0]);
  return 0;
}
