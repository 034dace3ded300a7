#pragma once

#include <functional>

#include "game/online/desk/IAccount.h"
#include "game/online/desk/IPeople.h"
#include "game/online/desk/IRanking.h"
#include "game/online/desk/IRooms.h"
#include "game/online/desk/ITalk.h"
#include "game/online/desk/OnlineKind.h"

namespace game {

/// Who answers online windows, as a service of the scene: `scene.Service<OnlineDesk>()`. All four are there before the
/// first window is.
struct OnlineDesk {
  IAccount* Account = nullptr;
  IPeople* People = nullptr;
  IRooms* Rooms = nullptr;
  ITalk* Talk = nullptr;
  /// None where games aren't ranked.
  IRanking* Ranking = nullptr;
  /// Of those who answer.
  const OnlineKind* Kind = &FirstOnlineKind;
  /// Goes over to the server that was chosen last: others answer from then on. Where only one server is played on,
  /// there is nothing to call.
  std::function<void()> ChangeServer = {};
};

}  // namespace game
