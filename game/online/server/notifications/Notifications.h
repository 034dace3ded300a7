#pragma once

#include "game/online/server/Office.h"

namespace game::online {

/// What waits for users until they read it: news of their games, and invitations.
class Notifications {
public:
  explicit Notifications(Office office);

private:
  void send(Caller& caller, const Dictionary& request, const Reply<Dictionary>& reply);
  void read(Caller& caller, const Reply<Dictionary>& reply);
  void setRead(Caller& caller, const Dictionary& request, const Reply<Dictionary>& reply);

  void invite(Caller& caller, const Dictionary& request, const Reply<Dictionary>& reply);
  void readInvitations(Caller& caller, const Reply<Dictionary>& reply);
  void rejectInvitation(Caller& caller, const Dictionary& request, const Reply<Dictionary>& reply);

  /// The present, or a little later: no two are the same.
  int64_t newTime();

  Office office;
  int64_t lastTime = 0;
};

}  // namespace game::online
