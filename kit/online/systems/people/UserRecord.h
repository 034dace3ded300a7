#pragma once

#include "kit/online/systems/GameServerClient.h"
#include "kit/online/systems/people/IUsersSystem_core.h"

namespace game::online::systems {

inline MultiplayerUserInfo_core UserInfoOf(const ApiUser& user, bool isFriend = false) {
  return {.IsOnline = user.Online,
          .Username = user.Username,
          .DisplayName = user.DisplayName.empty() ? user.Username : user.DisplayName,
          .UserID = user.Id,
          .LastLogin = user.UpdateTime,
          .IsFriendOfLocalPlayer = isFriend};
}

}  // namespace game::online::systems
