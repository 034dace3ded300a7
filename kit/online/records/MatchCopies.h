/*
 * Gives the call names for copies of matches as one constant.
 */
#pragma once

#include "game/online/protocol/RoomCopies.h"

namespace game::online {

// Position alone tells the names apart, so their order must stay.
inline constexpr RoomCopyCalls MatchCopies = {"get_matches_of_other_user", "get_room_state", "create_match_with_state",
                                              "delete_match"};

}  // namespace game::online
