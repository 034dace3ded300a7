#include "game/online/server/Server.h"

#include "engine/storage/Log.h"
#include "game/online/protocol/Packing.h"
#include "game/online/server/storage/OldRows.h"

namespace game::online {

namespace {

constexpr int64_t TidyingInterval = int64_t{60} * 60 * 1000;

template <typename Part, typename T>
concept Answers = requires(Part part, Caller& caller, const T& request, Reply<typename T::Answer> reply) {
  part.Answer(caller, request, reply);
};

template <typename T>
concept BeforeSignIn = T::BeforeSignIn;

}  // namespace

Server::Server(Surroundings& surroundings, Storage& storage)
    : storage(storage),
      peers(surroundings, storage),
      callers(surroundings),
      passwords(surroundings),
      office{surroundings, storage, peers, callers, pauses, passwords, webCalls, procedures, collections},
      accounts(office),
      profiles(office),
      rooms(office),
      friends(office),
      notifications(office),
      chat(office),
      matches(office),
      ranking(office),
      matchmaker(office),
      developers(office) {}

void Server::Connected(ConnectionId connection, const std::string& address) {
  callers.Add(connection, address);
}

void Server::Receive(ConnectionId connection, std::string_view message) {
  if (pauses.Has(connection)) {
    return pauses.Add(connection, [this, connection, kept = std::string(message)] { Receive(connection, kept); });
  }
  auto* caller = callers.Find(connection);
  if (!caller) return;
  try {
    const auto request = Unpack<Request>(message);
    std::visit([&](const auto& what) { answer(*caller, request.Id, what); }, request.What);
  } catch (const BytesError& error) {
    engine::LogWarning("Connection {} sent a message that is none: {}.", connection, error.what());
    callers.Dismiss(connection, Goodbye::Reason::BadMessage);
  }
}

void Server::Disconnected(ConnectionId connection) {
  if (pauses.Has(connection)) return pauses.Add(connection, [=, this] { Disconnected(connection); });
  if (const auto* caller = callers.Find(connection)) forget(*caller);
}

void Server::forget(const Caller& caller) {
  rooms.Disconnected(caller);
  friends.Disconnected(caller);
  matches.Disconnected(caller);
  matchmaker.Disconnected(caller);
  callers.Remove(caller.Connection);
}

bool Server::Serve() {
  if (const auto now = office.Surroundings.Now(); now >= nextTidying) {
    nextTidying = now + TidyingInterval;
    storage.Write(ForgetOldRows(now), [](WriteResult) {});
  }
  bool any = storage.Deliver();
  any |= pauses.Serve();
  any |= passwords.Serve();
  peers.Serve([this](const std::string& subject, const Presence& who) {
    rooms.Leave(subject, who);
    matches.Leave(subject, who);
    friends.Leave(subject, who);
  });
  any |= rooms.Serve();
  any |= matches.Serve();
  matchmaker.Serve();
  return friends.Serve() || any;
}

void Server::Hear(const std::string& announced) {
  const auto news = peers.Read(announced);
  if (!news) return;
  rooms.Hear(*news);
  matches.Hear(*news);
  friends.Hear(*news);
  chat.Hear(*news);
}

void Server::CatchUp() {
  rooms.CatchUp();
  matches.CatchUp();
  peers.Return([this] {
    // The others have marked them as away. They come back by themselves.
    for (const auto& [connection, caller] : callers.All()) office.Surroundings.Close(connection);
  });
}

void Server::Stop() {
  for (const auto& [connection, caller] : callers.All()) callers.Dismiss(connection, Goodbye::Reason::ServerStops);
}

template <typename T>
void Server::answer(Caller& caller, int32_t id, const T& request) {
  using What = typename T::Answer;
  Reply<What> reply([this, id, connection = caller.Connection](const What* what, const Error& error) {
    if (callers.Find(connection)) callers.Send(connection, Answer{id, error, what ? Pack(*what) : std::string()});
  });
  if (!BeforeSignIn<T> && caller.UserId.empty()) return reply.Refuse(AccountError::NotSignedIn, "Not signed in");

  if constexpr (requires { call(caller, request, reply); }) {
    call(caller, request, reply);
  } else {
    const auto ask = [&](auto&... parts) {
      const auto askOne = [&](auto& part) {
        if constexpr (Answers<decltype(part), T>) part.Answer(caller, request, reply);
      };
      static_assert((Answers<decltype(parts), T> || ...), "Somebody must answer each kind of request");
      (askOne(parts), ...);
    };
    ask(accounts, profiles, rooms, friends, chat, matches, ranking, matchmaker);
  }
  if constexpr (std::is_same_v<T, SignOut>) {
    const auto connection = caller.Connection;
    const auto address = caller.Address;
    forget(caller);
    callers.Add(connection, address);
  }
}

void Server::call(Caller& caller, const WebCall& request, Reply<WebAnswer> reply) {
  const Reply<Dictionary> answer([reply, name = request.Name](const Dictionary* values, const Error& error) {
    reply({error.Code, error.Message, name, values ? std::optional(*values) : std::nullopt});
  });
  const auto function = webCalls.find(request.Name);
  if (function == webCalls.end()) return answer.Refuse(1, "No such call");
  function->second(caller, request.Parameters, answer);
}

void Server::call(Caller& caller, const CallProcedure& request, Reply<std::string> reply) {
  const auto function = procedures.find(request.Id);
  if (function == procedures.end()) return reply.Refuse(1, "No such procedure");
  function->second(caller, request.Payload, reply);
}

void Server::call(Caller& caller, const ListObjects& request, Reply<std::vector<StoredObject>> reply) {
  const auto function = collections.find(request.Collection);
  if (function == collections.end()) return reply({});
  function->second(caller, request, reply);
}

}  // namespace game::online
