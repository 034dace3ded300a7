#include "game/online/systems/connection/GameServerConnection.h"

// Leaderboards and the matchmaker.

namespace game::online::systems {

Task<ApiLeaderboardRecordList> GameServerConnection::ListLeaderboardRecords(std::string /*leaderboardId*/,
                                                                            std::vector<std::string> /*ownerIds*/,
                                                                            int32_t /*limit*/, std::string /*cursor*/) {
  throw ServerError("Not there yet");
  co_return {};
}

Task<ApiLeaderboardRecordList> GameServerConnection::ListLeaderboardRecordsAroundOwner(std::string /*leaderboardId*/,
                                                                                       std::string /*ownerId*/,
                                                                                       int32_t /*limit*/) {
  throw ServerError("Not there yet");
  co_return {};
}

Task<std::string> GameServerConnection::AddMatchmaker(MatchmakerTicket /*ticket*/) {
  throw ServerError("Not there yet");
  co_return "";
}

Task<> GameServerConnection::RemoveMatchmaker(std::string /*ticketId*/) {
  throw ServerError("Not there yet");
  co_return;
}

}  // namespace game::online::systems
