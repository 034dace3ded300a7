#pragma once

#include "game/online/server/Callers.h"
#include "game/online/server/Reply.h"
#include "game/online/server/storage/Storage.h"

namespace game::online {

/// The calls by name, each with the function that answers it.
using WebCalls = std::map<std::string, std::function<void(Caller&, const Dictionary&, Reply<Dictionary>)>, std::less<>>;

/// What every part of the server works with. A part answers a kind of request with a function
/// `void Answer(Caller&, const REQUEST&, Reply<REQUEST::Answer>)`, and adds its calls by name to WebCalls.
struct Office {
  online::Surroundings& Surroundings;
  online::Storage& Storage;
  online::Callers& Callers;
  online::WebCalls& WebCalls;
};

}  // namespace game::online
