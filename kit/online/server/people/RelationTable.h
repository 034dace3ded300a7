#pragma once

#include "game/online/server/storage/Database.h"
#include "kit/online/records/PeopleMessages.h"

namespace game::online::systems {

/// Reads one user, without a relation to anybody: State is Invalid. RelationsOf reads the row.
Statement FindRelation(const std::string& userId);
/// Reads the users to whom `userId` has a relation. RelationsOf reads the rows.
Statement FindRelations(const std::string& userId, const GetRelations& wanted);
std::vector<Relation> RelationsOf(const Rows& rows);

}  // namespace game::online::systems
