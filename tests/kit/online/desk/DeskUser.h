#pragma once

#include <memory>

#include "kit/online/desk/SystemsDesk.h"
#include "tests/kit/online/server/MatchServer.h"

namespace game {

/// A client that uses the server only through SystemsDesk.
struct DeskUser {
  explicit DeskUser(online::LocalServer& server)
      : Systems([&server] { return server.Dial(); }, [&server] { return server.Now(); }, {}),
        Desk(Systems, [&server] { return server.Now(); }) {}

  bool SignUp(const std::string& name) {
    return Desk.Account.SignUp({name, name + "@example.com", "caduceus", name, false});
  }

  online::systems::OnlineManager_core Systems;
  SystemsDesk Desk;
};

}  // namespace game
