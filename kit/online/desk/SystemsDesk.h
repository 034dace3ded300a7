#pragma once

#include "game/online/desk/OnlineDesk.h"
#include "kit/online/desk/AccountDesk.h"
#include "kit/online/desk/RankingDesk.h"
#include "kit/online/desk/RoomsDesk.h"
#include "kit/online/desk/TalkDesk.h"

namespace game {

/// Connects the online windows with the systems of the second layer of online play, which must outlive this object.
struct SystemsDesk {
  /// `clock` returns milliseconds since 1970, UTC.
  SystemsDesk(online::systems::OnlineManager_core& systems, std::function<int64_t()> clock)
      : Account(systems),
        People(systems),
        Rooms(systems, std::move(clock)),
        Talk(systems, People, Rooms),
        Ranking(systems, People) {}

  /// What the windows use. `kind` is V1OnlineKind or V2OnlineKind, for the two versions of the windows.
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
