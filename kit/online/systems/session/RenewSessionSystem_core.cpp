#include "kit/online/systems/session/RenewSessionSystem_core.h"

#include <fmt/format.h>

#include "game/foundation/DebugLogger_core.h"

namespace game::online::systems {

namespace {

constexpr double rejoinToRoomDelay = 3;

void log(const std::string& line) {
  DebugLogger_core::Log(line, DebugLogType::OnlineLogic);
}

}  // namespace

void RenewSessionData_core::Reset() {
  RenewSessionState = RenewSessionState_core::Invalid;
  RejoinToRoomTriesCount = DefaultRetriesCount;
  ReconnectTriesCount = DefaultRetriesCount;
}

void RenewSessionData_core::ResetSessionData() {
  SessionAuthorizationProvider = AuthorizationProvider::NoType;
  RejoinToRoomTriesCount = DefaultRetriesCount;
  SessionUsername.clear();
  SessionEmail.clear();
  SessionPassword.clear();
  RoomIdToRejoin.clear();
}

void RenewSessionSystem_core::initSystem(IClientStateSystem_core& clientState, ILobbySystem_core& lobby,
                                         AuthorizationSystem_core& authorization) {
  clientStateSystem = &clientState;
  lobbySystem = &lobby;
  authorizationSystem = &authorization;
  listen(socket.Closed, [this](bool isReplaced) { onSocketClosed(isReplaced); });
  listen(authorization.OnConnectUser, [this](const auto& email, const auto& password, const auto& username) {
    renewSessionData.SessionUsername = username;
    renewSessionData.SessionEmail = email;
    renewSessionData.SessionPassword = password;
    renewSessionData.SessionAuthorizationProvider = AuthorizationProvider::NoType;
  });
  listen(authorization.OnConnectUserWithAuthorizationProvider,
         [this](auto provider) { renewSessionData.SessionAuthorizationProvider = provider; });
  listen(authorization.OnSignInFailed, [this](const auto& error) { onRenewSessionFailed(error); });
  listen(authorization.OnSignIn, [this] { onRenewSessionSuccess(); });
  listen(authorization.OnEstablishConnection, [this] {
    onRenewSessionSuccess();
    if (!renewSessionData.IsRenewing()) lobbySystem->ForgetLostRoom();
  });
  listen(authorization.OnEstablishConnectionFailed, [this](const auto& error) { onRenewSessionFailed(error); });
  listen(authorization.RequestSetNextRenewSessionFlag, [this](bool renewNextClosedSession) {
    log(fmt::format("renewNextClosedSession: {}", renewNextClosedSession ? "True" : "False"));
    shouldRenewNextSession = renewNextClosedSession;
  });
  listen(lobby.OnJoinedError, [this](const auto& error) { onJoinToRoomError(error); });
  listen(lobby.OnJoinedMatchAsync, [this](const auto&) { onJoinedToRoom(); });
}

bool RenewSessionSystem_core::isSessionToRenew() const {
  const auto& data = renewSessionData;
  if (data.SessionPassword.empty()) return data.SessionAuthorizationProvider != AuthorizationProvider::NoType;
  return !data.SessionEmail.empty() || !data.SessionUsername.empty();
}

void RenewSessionSystem_core::onSocketClosed(bool isReplaced) {
  if (!shouldRenewNextSession) {
    shouldRenewNextSession = true;
    log("renewNextClosedSession: True");
    return;
  }
  // The user has signed in on another device. A renewal here would end the session there.
  if (isReplaced) renewSessionData.ResetSessionData();
  const bool isInRoom = clientStateSystem->GetClientState() == ClientState_core::InRoom;
  renewSessionData.RoomIdToRejoin = lobbySystem->CurrentRoomID();
  log("On socket closed. Saved room id: " + renewSessionData.RoomIdToRejoin);
  // Starts the renewal before OnDisconnected is raised, so that the subscribers can ask whether the session is being
  // renewed.
  const bool isRenewing = RenewSession(isInRoom);
  OnDisconnected();
  if (isRenewing) return;
  renewSessionData.ResetSessionData();
  // Also ends an earlier renewal that is still running, because its credentials are gone.
  renewSessionData.Reset();
  delayedJoin.Stop();
  OnConnectionReestablishFailed("");
}

bool RenewSessionSystem_core::RenewSession(bool rejoinToRoom) {
  if (!shouldRenewNextSession) {
    shouldRenewNextSession = true;
    log("renewNextClosedSession: True");
    return false;
  }
  if (!isSessionToRenew() || renewSessionData.IsRenewing()) {
    log("Start renew session failed.");
    return false;
  }
  log("On renew session started.");
  renewSessionData.Reset();
  renewSessionData.RenewSessionState =
      rejoinToRoom ? RenewSessionState_core::RejoinToRoom : RenewSessionState_core::SignInOnly;
  signIn();
  return true;
}

void RenewSessionSystem_core::signIn() {
  const auto data = renewSessionData;
  if (data.SessionAuthorizationProvider != AuthorizationProvider::NoType) {
    authorizationSystem->SignIn(data.SessionAuthorizationProvider);
  } else {
    authorizationSystem->SignIn(data.SessionEmail, data.SessionPassword, data.SessionUsername);
  }
}

void RenewSessionSystem_core::rejoin() {
  lobbySystem->JoinToRoom(renewSessionData.RoomIdToRejoin, "", RoomCreationType::CreatedByUser);
}

void RenewSessionSystem_core::onRenewSessionSuccess() {
  if (!renewSessionData.IsRenewing()) return;
  OnConnectionReestablished();
  log("On renew session success.");
  if (renewSessionData.RenewSessionState == RenewSessionState_core::SignInOnly) return renewSessionData.Reset();
  if (renewSessionData.RoomIdToRejoin.empty()) {
    renewSessionData.Reset();
    return OnRejoinedToRoomFailed("");
  }
  // This function is called twice, for the sign-in and for the connection. The room is only joined once.
  delayedJoin.Stop();
  delayedJoin = routines.Start(engine::Later(engine::Seconds(rejoinToRoomDelay), [this] { rejoin(); }));
}

void RenewSessionSystem_core::onRenewSessionFailed(const std::string& error) {
  if (!renewSessionData.IsRenewing()) return;
  if (renewSessionData.ReconnectTriesCount < 1) {
    renewSessionData.Reset();
    OnConnectionReestablishFailed(error);
    return log("On renew session failed.");
  }
  --renewSessionData.ReconnectTriesCount;
  signIn();
  log(fmt::format("Tries to reach the server again. Tries left: {}", renewSessionData.ReconnectTriesCount));
}

void RenewSessionSystem_core::onJoinedToRoom() {
  if (!renewSessionData.IsRenewing()) return;
  renewSessionData.Reset();
  OnRejoinedToRoom();
  log("On Rejoined To Room.");
}

void RenewSessionSystem_core::onJoinToRoomError(const std::string& error) {
  if (!renewSessionData.IsRenewing()) return;
  if (renewSessionData.RejoinToRoomTriesCount < 1) {
    renewSessionData.Reset();
    lobbySystem->ForgetLostRoom();
    OnRejoinedToRoomFailed(error);
    return log("onJoinToRoomError.");
  }
  log(fmt::format("Tries to enter the room again. Tries left: {}", renewSessionData.RejoinToRoomTriesCount));
  --renewSessionData.RejoinToRoomTriesCount;
  rejoin();
}

}  // namespace game::online::systems
