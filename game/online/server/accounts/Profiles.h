#pragma once

#include "game/online/server/Office.h"

namespace game::online {

/// What a user reads and writes of his own account.
class Profiles {
public:
  explicit Profiles(Office office) : office(office) {}

  void Answer(Caller& caller, const GetOwnAccount& request, Reply<Account> reply);
  void Answer(Caller& caller, const GetStatistics& request, Reply<std::vector<Statistic>> reply);
  void Answer(Caller& caller, const ChangeDisplayName& request, Reply<std::string> reply);
  void Answer(Caller& caller, const AddUsernameAndPassword& request, Reply<std::string> reply);

  void Answer(Caller& caller, const GetUserData& request, Reply<UserData> reply);
  void Answer(Caller& caller, const UpdateUserData& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const CreateSharedGroup& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const ExecuteFunction& request, Reply<Dictionary> reply);

protected:
  /// Writes what must change the account, and says what is taken where it doesn't.
  void update(Statement change, std::vector<Statement> names, Statement taken, const std::function<void()>& written,
              const std::function<void(Error)>& refused);

  Office office;
};

}  // namespace game::online
