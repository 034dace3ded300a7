#pragma once

#include "game/online/server/Office.h"
#include "kit/online/records/MatchMessages.h"

namespace game::online::systems {

/// The functions that answer ListObjects, by the name of the collection.
using Collections =
    std::map<std::string, std::function<void(Caller&, const ListObjects&, Reply<std::vector<StoredObject>>)>,
             std::less<>>;

/// What all parts of a server for the second layer of online play share.
struct MatchOffice : Office {
  systems::Collections& Collections;
};

}  // namespace game::online::systems
