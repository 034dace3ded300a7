#pragma once

#include "game/online/server/Callers.h"
#include "game/online/server/FairQueue.h"
#include "game/online/server/Limits.h"
#include "game/online/server/Peers.h"
#include "game/online/server/Reply.h"
#include "game/online/server/accounts/PasswordDesk.h"
#include "game/online/server/storage/Storage.h"

namespace game::online {

/// The functions that answer WebCall requests, by the name in the request.
using WebCalls = std::map<std::string, std::function<void(Caller&, const Dictionary&, Reply<Dictionary>)>, std::less<>>;

/// The functions that answer those WebCall requests whose answer is the same for all users, by the name in the request.
/// The Reply takes a packed WebAnswer, which can be sent to many users.
using SharedCalls = std::map<std::string, std::function<void(const Reply<std::string>&)>, std::less<>>;

/// The functions that answer CallProcedure requests, by the procedure's name. Their parameters and answers are texts.
using Procedures =
    std::map<std::string, std::function<void(Caller&, const std::string&, Reply<std::string>)>, std::less<>>;
/// The functions that answer the requests that only some servers know, by the number of the request's type (T::Kind).
/// AddRequest adds these functions.
using AddedRequests = std::map<size_t, std::function<void(Caller&, int32_t id, std::string_view message)>>;

/// The objects that all parts of the server share. A part answers requests of the type REQUEST by a member function
/// `void Answer(Caller&, const REQUEST&, Reply<REQUEST::Answer>)`. WebCall requests have a name and a dictionary in
/// place of a type of their own. To answer them, the part adds functions to WebCalls.
struct Office {
  online::Surroundings& Surroundings;
  online::Storage& Storage;
  online::Peers& Peers;
  online::Callers& Callers;
  online::Limits& Limits;
  online::PasswordDesk& Passwords;
  /// The queue of all requests of clients.
  FairQueue& Requests;
  /// The queue of changes to rooms that still have to be checked against the rules of the game. Surroundings::Compute
  /// runs these checks.
  FairQueue& Judging;
  online::WebCalls& WebCalls;
  online::SharedCalls& SharedCalls;
  online::Procedures& Procedures;
  online::AddedRequests& AddedRequests;

  /// Reads many rows from the database and calls the handler with them. As the handler may take long, it waits its turn
  /// in `Requests`, like a request of the user for whom the rows are read. So short requests of other users come first.
  void ReadMany(Statement statement, std::function<void(const Rows& rows)> handler) const;
};

}  // namespace game::online
