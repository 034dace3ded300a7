#pragma once

#include "game/online/desk/OnlineDesk.h"
#include "kit/online/desk/AccountDesk.h"
#include "kit/online/desk/RankingDesk.h"
#include "kit/online/desk/RoomsDesk.h"
#include "kit/online/desk/TalkDesk.h"

namespace game {

/// The systems of the second layer, for online windows. It lives as long as they do.
struct SystemsDesk {
  /// The clock counts milliseconds since 1970, UTC.
  SystemsDesk(online::systems::OnlineManager_core& systems, std::function<int64_t()> clock)
      : Account(systems),
        People(systems),
        Rooms(systems, std::move(clock)),
        Talk(systems, People, Rooms),
        Ranking(systems, People) {}

  /// The windows have two versions for it.
  OnlineDesk All(const OnlineKind& kind) {
    return {.Account = &Account, .People = &People, .Rooms = &Rooms, .Talk = &Talk, .Ranking = &Ranking, .Kind = &kind};
  }

  AccountDesk Account;
  PeopleDesk People;
  RoomsDesk Rooms;
  TalkDesk Talk;
  RankingDesk Ranking;
};

}  // namespace game
