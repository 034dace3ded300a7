#pragma once

#include "game/online/server/Callers.h"
#include "game/online/server/FairQueue.h"
#include "game/online/server/Limits.h"
#include "game/online/server/Peers.h"
#include "game/online/server/Reply.h"
#include "game/online/server/accounts/PasswordDesk.h"
#include "game/online/server/storage/Storage.h"

namespace game::online {

/// The functions that answer a WebCall, by its name.
using WebCalls = std::map<std::string, std::function<void(Caller&, const Dictionary&, Reply<Dictionary>)>, std::less<>>;

/// Calls whose answer is the same for everybody: a WebAnswer that is packed once.
using SharedCalls = std::map<std::string, std::function<void(const Reply<std::string>&)>, std::less<>>;

/// The functions that answer CallProcedure, by the procedure's name. They take and return text.
using Procedures =
    std::map<std::string, std::function<void(Caller&, const std::string&, Reply<std::string>)>, std::less<>>;
/// The functions that answer requests of added parts, by the request's Kind: see AddRequest.
using AddedRequests = std::map<size_t, std::function<void(Caller&, int32_t id, std::string_view message)>>;

/// What every part of the server works with. A part answers a kind of request with a function
/// `void Answer(Caller&, const REQUEST&, Reply<REQUEST::Answer>)`, and adds its calls by name to WebCalls.
struct Office {
  online::Surroundings& Surroundings;
  online::Storage& Storage;
  online::Peers& Peers;
  online::Callers& Callers;
  online::Limits& Limits;
  online::PasswordDesk& Passwords;
  /// The queue of all requests of clients.
  FairQueue& Requests;
  /// The queue of steps of rooms that have to be judged by the rules. Surroundings::Compute does that.
  FairQueue& Judging;
  online::WebCalls& WebCalls;
  online::SharedCalls& SharedCalls;
  online::Procedures& Procedures;
  online::AddedRequests& AddedRequests;

  /// Reads many rows. As the handler may take long, it waits for its payer's turn in `Requests`, and short requests of
  /// others come first.
  void ReadMany(Statement statement, std::function<void(const Rows& rows)> handler) const;
};

}  // namespace game::online
