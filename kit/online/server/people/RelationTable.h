#pragma once

#include "game/online/server/storage/Database.h"
#include "kit/online/records/PeopleMessages.h"

namespace game::online::systems {

// Both for RelationsOf. The first doesn't say how he stands to others.
Statement FindRelation(const std::string& userId);
Statement FindRelations(const std::string& userId, const GetRelations& wanted);
std::vector<Relation> RelationsOf(const Rows& rows);

}  // namespace game::online::systems
