#pragma once

#include <functional>

#include "game/online/desk/IAccount.h"
#include "game/online/desk/IPeople.h"
#include "game/online/desk/IRanking.h"
#include "game/online/desk/IRooms.h"
#include "game/online/desk/ITalk.h"
#include "game/online/desk/OnlineKind.h"

namespace game {

/// The objects that online windows use, as a service of the scene: `scene.Service<OnlineDesk>()`. Account, People,
/// Rooms and Talk are set before the first window is built.
struct OnlineDesk {
  IAccount* Account = nullptr;
  IPeople* People = nullptr;
  IRooms* Rooms = nullptr;
  ITalk* Talk = nullptr;
  /// The interface for ranked games; null if games aren't ranked.
  IRanking* Ranking = nullptr;
  /// What is special about the present kind of server.
  const OnlineKind* Kind = &FirstOnlineKind;
  /// Changes to the server that was chosen last, and replaces the objects above. Empty if users can't choose a server.
  std::function<void()> ChangeServer = {};
};

}  // namespace game
