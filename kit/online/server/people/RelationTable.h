#pragma once

#include "game/online/server/storage/Database.h"
#include "kit/online/records/PeopleMessages.h"

namespace game::online::systems {

// These statements read users; RelationsOf reads the rows. FindRelation leaves out the relation, so that State is
// Invalid.
Statement FindRelation(const std::string& userId);
Statement FindRelations(const std::string& userId, const GetRelations& wanted);
std::vector<Relation> RelationsOf(const Rows& rows);

}  // namespace game::online::systems
