#pragma once

#include "game/online/server/ServerPart.h"
#include "game/online/server/accounts/AccountTable.h"

namespace game::online {

/// Answers requests of users about their own account.
class Profiles : public ServerPart {
public:
  explicit Profiles(Office office) : office(office) {}

  /// Takes over a name that a user has changed at another server.
  void Hear(const News& news) override;

  void Answer(Caller& caller, const GetOwnAccount& request, Reply<Account> reply);
  void Answer(Caller& caller, const GetStatistics& request, Reply<std::vector<Statistic>> reply);
  void Answer(Caller& caller, const ChangeDisplayName& request, Reply<std::string> reply);
  void Answer(Caller& caller, const AddUsernameAndPassword& request, Reply<std::string> reply);

  void Answer(Caller& caller, const GetUserData& request, Reply<UserData> reply);
  void Answer(Caller& caller, const UpdateUserData& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const CreateSharedGroup& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const ExecuteFunction& request, Reply<Dictionary> reply);

protected:
  /// Gives the account another username or display name. `change` is the statement that stores the name with the
  /// account. The request is refused if another account has a name that looks the same.
  void rename(const std::string& userId, AccountKey which, const std::string& name, const Statement& change,
              const Reply<std::string>& reply);

  Office office;
};

}  // namespace game::online
