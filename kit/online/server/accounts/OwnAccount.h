#pragma once

#include "game/online/server/accounts/Profiles.h"
#include "kit/online/records/AccountRecords.h"
#include "kit/online/records/MatchMessages.h"

namespace game::online::systems {

/// Answers requests of clients of the second layer of online play about the caller's own account.
class OwnAccount : Profiles {
public:
  explicit OwnAccount(Office office);

  using Profiles::Answer;
  void Answer(Caller& caller, const ChangeUsername& request, Reply<std::string> reply);

private:
  void readPlatforms(Caller& caller, std::function<void(Caller&, const NotificationPlatforms&)> handler);
  void setUserData(Caller& caller, UserData data, const Reply<std::string>& reply);
};

}  // namespace game::online::systems
