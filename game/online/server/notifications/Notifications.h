#pragma once

#include "game/online/server/Office.h"

namespace game::online {

/// Answers calls about notifications of games and about invitations, which are stored until the user reads them.
class Notifications {
public:
  explicit Notifications(Office office);

private:
  void send(Caller& caller, const Dictionary& request, const Reply<Dictionary>& reply);
  void read(Caller& caller, const Reply<Dictionary>& reply);
  void setRead(Caller& caller, const Dictionary& request, const Reply<Dictionary>& reply);

  void invite(Caller& caller, const Dictionary& request, const Reply<Dictionary>& reply);
  void readInvitations(Caller& caller, const Reply<Dictionary>& reply);

  /// Returns the present date in milliseconds since 1970, or a little more, so that no two notifications have the same
  /// time.
  int64_t newTime();

  Office office;
  int64_t lastTime = 0;
};

}  // namespace game::online
