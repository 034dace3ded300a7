#pragma once

#include "game/online/server/Office.h"

namespace game::online {

/// Whom the server's owner calls a developer, by his user name or e-mail address. Changes nothing where there is no
/// such account.
Statement AppointDeveloper(const std::string& name);
Statement DismissDeveloper(const std::string& name);

/// Lets developers copy rooms of others, to see whether their games still load (see RoomCopyCalls), and fill rankings
/// of their own.
class Developers {
public:
  explicit Developers(Office office);

private:
  using Procedure = std::function<void(const std::string& payload, const Reply<std::string>& reply)>;

  void addRoomCopies();
  void addTestRankings();
  void add(std::string_view name, Procedure procedure);

  Office office;
};

}  // namespace game::online
