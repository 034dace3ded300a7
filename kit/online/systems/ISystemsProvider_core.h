#pragma once

#include "kit/online/systems/lobby/ILobbySystem_core.h"
#include "kit/online/systems/matchmaking/IMatchmakingSystem_core.h"
#include "kit/online/systems/people/IChatSystem_core.h"
#include "kit/online/systems/people/INotificationsSystem_core.h"
#include "kit/online/systems/people/IUsersSystem_core.h"
#include "kit/online/systems/play/IMatchStatsSystem_core.h"
#include "kit/online/systems/ranking/ILeaderboardSystem_core.h"
#include "kit/online/systems/rooms/IRoomSystem_core.h"
#include "kit/online/systems/session/IAccountManagementSystem_core.h"
#include "kit/online/systems/session/IAuthorizationSystem_core.h"
#include "kit/online/systems/session/IClientStateSystem_core.h"
#include "kit/online/systems/session/IRenewSessionSystem_core.h"

namespace game::online::systems {

/// Gives windows and the game access to all systems of the second layer of online play.
class ISystemsProvider_core {
public:
  virtual ~ISystemsProvider_core() = default;

  virtual IRenewSessionSystem_core& RenewSessionSystem() = 0;
  virtual IAuthorizationSystem_core& AuthorizationSystem() = 0;
  virtual IRoomSystem_core& RoomSystem() = 0;
  virtual ILobbySystem_core& LobbySystem() = 0;
  virtual IClientStateSystem_core& ClientStateSystem() = 0;
  virtual IInvitationsSystem_core& InvitationsSystem() = 0;
  virtual IAccountManagementSystem_core& AccountManagementSystem() = 0;
  virtual IChatSystem_core& ChatSystem() = 0;
  virtual IUsersSystem_core& UsersSystem() = 0;
  virtual INotificationsSystem_core& NotificationsSystem() = 0;
  virtual ILeaderboardSystem_core& LeaderboardSystem() = 0;
  virtual IMatchmakingSystem_core& MatchmakingSystem() = 0;
  virtual IMatchStatsSystem_core& MatchStatsSystem() = 0;
};

}  // namespace game::online::systems
