#include "kit/online/server/people/RelationTable.h"

#include "game/online/server/accounts/AccountTable.h"

namespace game::online::systems {

namespace {

/// The columns that AccountOf reads. The e-mail address is left empty, because others must not see it.
#define ACCOUNT "id, coalesce(username, ''), '', coalesce(display_name, ''), created, last_login"
constexpr size_t AccountColumns = 6;
#define IS_ONLINE                                                                                                      \
  "CASE WHEN EXISTS (SELECT 1 FROM presences WHERE presences.account = id AND subject LIKE 'server/%') THEN 1 ELSE 0 " \
  "END"
constexpr const char* RelationById = "SELECT " ACCOUNT ", -1, 0, " IS_ONLINE " FROM accounts WHERE id = $1";
/// Reads the users to whom a user has a relation. The numbers in `state` are those of FriendState.
constexpr const char* Relations =
    "SELECT " ACCOUNT ", state, since, " IS_ONLINE
    " FROM ("
    "SELECT friend AS other, since, CASE WHEN EXISTS (SELECT 1 FROM friends AS theirs "
    "WHERE theirs.account = mine.friend AND theirs.friend = $1) THEN 0 ELSE 1 END AS state "
    "FROM friends AS mine WHERE account = $1 "
    "UNION ALL SELECT account, since, 2 FROM friends AS theirs WHERE friend = $1 "
    "AND NOT EXISTS (SELECT 1 FROM friends AS mine WHERE mine.account = $1 AND mine.friend = theirs.account) "
    "UNION ALL SELECT blocked, since, 3 FROM blocks WHERE account = $1) AS relations "
    "JOIN accounts ON id = other WHERE $2 IN (-1, state) "
    "ORDER BY state, coalesce(display_name, username), id LIMIT $3";

}  // namespace

Statement FindRelation(const std::string& userId) {
  return {RelationById, {userId}};
}

Statement FindRelations(const std::string& userId, const GetRelations& wanted) {
  return {Relations, {userId, static_cast<int64_t>(wanted.State), int64_t{wanted.Limit}}};
}

std::vector<Relation> RelationsOf(const Rows& rows) {
  std::vector<Relation> relations;
  for (const auto& row : rows) {
    Relation relation;
    relation.Account = AccountOf(row);
    relation.State = static_cast<FriendState>(std::get<int64_t>(row[AccountColumns]));
    relation.Since = std::get<int64_t>(row[AccountColumns + 1]);
    relation.IsOnline = std::get<int64_t>(row[AccountColumns + 2]) != 0;
    relations.push_back(std::move(relation));
  }
  return relations;
}

}  // namespace game::online::systems
