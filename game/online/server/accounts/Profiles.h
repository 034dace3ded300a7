#pragma once

#include "game/online/records/AccountRecords.h"
#include "game/online/server/Office.h"

namespace game::online {

/// What a user reads and writes of his own account.
class Profiles {
public:
  explicit Profiles(Office office) : office(office) { addProcedures(); }

  void Answer(Caller& caller, const GetOwnAccount& request, Reply<Account> reply);
  void Answer(Caller& caller, const GetStatistics& request, Reply<std::vector<Statistic>> reply);
  void Answer(Caller& caller, const ChangeDisplayName& request, Reply<std::string> reply);
  void Answer(Caller& caller, const ChangeUsername& request, Reply<std::string> reply);
  void Answer(Caller& caller, const AddUsernameAndPassword& request, Reply<std::string> reply);

  void Answer(Caller& caller, const GetUserData& request, Reply<UserData> reply);
  void Answer(Caller& caller, const UpdateUserData& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const CreateSharedGroup& request, Reply<Nothing> reply);
  void Answer(Caller& caller, const ExecuteFunction& request, Reply<Dictionary> reply);

private:
  void addProcedures();
  void readPlatforms(Caller& caller, std::function<void(Caller&, const systems::NotificationPlatforms&)> handler);
  void setUserData(Caller& caller, UserData data, const Reply<std::string>& reply);

  /// Writes what must change the account, and says what is taken where it doesn't.
  void update(Statement change, Statement taken, const std::function<void()>& written,
              const std::function<void(Error)>& refused);

  Office office;
};

}  // namespace game::online
