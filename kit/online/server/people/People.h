#pragma once

#include "game/online/server/accounts/AccountTable.h"
#include "kit/online/records/PeopleMessages.h"
#include "kit/online/server/MatchOffice.h"

namespace game::online::systems {

/// Answers requests about other users.
class People {
public:
  explicit People(const MatchOffice& office);

  void Answer(Caller& caller, const GetPeople& request, Reply<std::vector<Relation>> reply);
  void Answer(Caller& caller, const GetRelations& request, Reply<std::vector<Relation>> reply);

private:
  /// Answers with the user whose key has this value. Calls `otherwise` if there is none.
  void answerWithUser(AccountKey key, const std::string& value, const Reply<std::string>& reply,
                      std::function<void()> otherwise);

  Office office;
};

}  // namespace game::online::systems
