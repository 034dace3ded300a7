#include "game/online/systems/connection/GameServerConnection.h"

// Users, friends, presence and talk.

namespace game::online::systems {

Task<std::vector<ApiUser>> GameServerConnection::GetUsers(std::vector<std::string> /*ids*/) {
  throw ServerError("Not there yet");
  co_return {};
}

Task<std::vector<ApiFriend>> GameServerConnection::ListFriends(std::optional<FriendState> /*state*/,
                                                               int32_t /*limit*/) {
  throw ServerError("Not there yet");
  co_return {};
}

Task<> GameServerConnection::AddFriends(std::vector<std::string> /*ids*/) {
  throw ServerError("Not there yet");
  co_return;
}

Task<> GameServerConnection::DeleteFriends(std::vector<std::string> /*ids*/) {
  throw ServerError("Not there yet");
  co_return;
}

Task<> GameServerConnection::BlockFriends(std::vector<std::string> /*ids*/) {
  throw ServerError("Not there yet");
  co_return;
}

Task<std::vector<StatusPresence>> GameServerConnection::FollowUsers(std::vector<std::string> /*ids*/) {
  throw ServerError("Not there yet");
  co_return {};
}

Task<> GameServerConnection::UnfollowUsers(std::vector<std::string> /*ids*/) {
  throw ServerError("Not there yet");
  co_return;
}

Task<> GameServerConnection::UpdateStatus(std::string /*status*/) {
  co_return;
}

Task<std::string> GameServerConnection::JoinChat(std::string /*roomName*/) {
  throw ServerError("Not there yet");
  co_return "";
}

Task<> GameServerConnection::WriteChatMessage(std::string /*channelId*/, std::string /*content*/) {
  throw ServerError("Not there yet");
  co_return;
}

Task<ChannelMessageList> GameServerConnection::ListChannelMessages(std::string /*channelId*/, int32_t /*limit*/) {
  throw ServerError("Not there yet");
  co_return {};
}

}  // namespace game::online::systems
