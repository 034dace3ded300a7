// Two guests of a server send whatever comes to them: sound requests with odd values, and such requests with changed
// bytes. Nothing may end the server or take for ever, and two honest people who play in the same room notice nothing:
// they hold the same room as the server.
#include <cstdlib>

#include "engine/storage/Log.h"
#include "kit/online/server/SecondLayer.h"
#include "tests/game/online/server/LocalPlayers.h"
#include "tools/fuzz/server/RandomRequest.h"

extern "C" size_t LLVMFuzzerMutate(uint8_t* data, size_t size, size_t maxSize);

namespace {

using namespace game::online;

/// A message, and which of the guests sends it.
struct Sent {
  uint8_t Guest = 0;
  std::string Message;
};

constexpr size_t Guests = 2;

std::vector<Sent> ReadInput(const uint8_t* data, size_t size) {
  try {
    return Unpack<std::vector<Sent>>({reinterpret_cast<const char*>(data), size});
  } catch (const BytesError&) {
    return {};
  }
}

/// A line without a client: its owner may say what he likes.
std::unique_ptr<engine::Line> TakeSeat(LocalPlayers& players, const std::string& name) {
  auto line = players.Server.Dial();
  const auto ask = [&](AnyRequest what) {
    line->Send(Pack(Request{1, std::move(what)}));
    players.Settle();
    std::string content;
    while (const auto message = line->Receive()) {
      const auto got = Unpack<ServerMessage>(*message);
      if (const auto* answer = std::get_if<Answer>(&got)) content = answer->Content;
    }
    return content;
  };
  // He may have renamed himself.
  ask(SignIn{name + "@example.com", "password"});
  ask(EnterRooms{"1.0.0", name, Unpack<std::string>(ask(GetServiceToken{Service::Rooms}))});
  ask(JoinRoom{"Ostia", true});
  return line;
}

/// A room of the second layer, in which an honest player sits.
std::string CreateMatch(LocalPlayers& players) {
  std::string id;
  players[0].Line.Ask(CallProcedure{"create_match", R"({"name":"Ostia","passwordProtected":"False"})"},
                      [&id](const Error&, const std::string& created) { id = created; });
  players.Settle();
  players[0].Line.Ask(JoinMatch{id, ""}, [](const Error&, const systems::Match&) {});
  players.Settle();
  return id;
}

/// Its id is another one in each run.
std::string WithMatch(std::string message, const std::string& id) {
  for (size_t at = 0; (at = message.find(MatchId, at)) != message.npos; at += id.size()) {
    message.replace(at, id.size(), id);
  }
  return message;
}

void Expect(bool holds, const char* what) {
  if (holds) return;
  fmt::print(stderr, "{}\n", what);
  std::abort();
}

}  // namespace

extern "C" size_t LLVMFuzzerCustomMutator(uint8_t* data, size_t size, size_t maxSize, unsigned int seed) {
  constexpr size_t MostMessages = 60;
  std::mt19937 random(seed);
  auto messages = ReadInput(data, size);
  const auto any = [&] { return messages.begin() + static_cast<ptrdiff_t>(random() % messages.size()); };
  if (messages.empty() || (messages.size() < MostMessages && random() % 3 != 0)) {
    const Sent added{static_cast<uint8_t>(random() % Guests), RandomRequest(random)};
    messages.insert(messages.empty() ? messages.end() : any(), added);
  } else if (random() % 3 == 0) {
    messages.erase(any());
  } else {
    auto& bytes = any()->Message;
    const size_t length = bytes.size();
    bytes.resize(length + 64);
    bytes.resize(LLVMFuzzerMutate(reinterpret_cast<uint8_t*>(bytes.data()), length, bytes.size()));
  }
  const auto packed = Pack(messages);
  if (packed.size() > maxSize) return size;
  std::copy(packed.begin(), packed.end(), data);
  return packed.size();
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  const engine::LogCapture log;
  LocalPlayers players(2 + Guests, {systems::SecondLayer::Make});
  players[0].Rooms.CreateRoom({"Ostia", 4, {{"n", "Harbour"}, {"tlm", 0}, {"aic", 0}}, {"n"}});
  players.Settle();
  for (size_t i = 1; i < 2 + Guests; ++i) players[i].Rooms.JoinRoom("Ostia", false);
  players.Settle();

  const auto match = CreateMatch(players);
  std::vector<std::unique_ptr<engine::Line>> lines;
  for (size_t i = 0; i < Guests; ++i) lines.push_back(TakeSeat(players, players[2 + i].Name));
  for (const auto& sent : ReadInput(data, size)) {
    auto& line = lines[sent.Guest % Guests];
    if (line->GetState() == engine::Line::State::Closed)
      line = TakeSeat(players, players[2 + sent.Guest % Guests].Name);
    line->Send(WithMatch(sent.Message, match));
    players.Settle();
    while (line->Receive()) {
    }
  }
  players.Server.Wait(3'000);
  players.Settle();
  if (players[0].Rooms.Room() && players[1].Rooms.Room()) {
    Expect(*players[0].Rooms.Room() == *players[1].Rooms.Room(), "Two members hold different rooms.");
    const auto before = *players[0].Rooms.Room();
    players.Server.Restart();
    for (int i = 0; i < 3; ++i) {
      players.Server.Wait(1'000);
      players.Settle();
    }
    Expect(players[0].Rooms.Room() && players[0].Rooms.Room()->Properties == before.Properties,
           "The server had stored another room than it told of.");
  }
  Expect(log.Errors().empty(), log.Errors().empty() ? "" : log.Errors()[0].c_str());
  return 0;
}
