#pragma once

#include "game/online/server/Office.h"
#include "kit/online/records/MatchMessages.h"

namespace game::online::systems {

/// The layer's stored objects, by collection.
using Collections =
    std::map<std::string, std::function<void(Caller&, const ListObjects&, Reply<std::vector<StoredObject>>)>,
             std::less<>>;

/// What every part of the second layer works with.
struct MatchOffice : Office {
  systems::Collections& Collections;
};

}  // namespace game::online::systems
