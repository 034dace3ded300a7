#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace game {

enum class ClientVersionState : int32_t { Unkown, LatestVersion, OldVersion, UnpublishedVersion, UpdateRequired };
enum class OnlineMultiplayerState : int32_t { Unkown, Available, UpdateInProgress, Breakdown, UpdateRequired };

/// What the maker's web server says about this version of the program, and whether one can play online now.
struct VersionData {
  std::string CurrentVersion = "0.0.0";
  std::string ClientVersion = "0.0.0";
  std::string LastCompatibleVersion = "0.0.0";
  game::ClientVersionState ClientVersionState = ClientVersionState::Unkown;
  game::OnlineMultiplayerState OnlineMultiplayerState = OnlineMultiplayerState::Unkown;
  std::string UpdateDescription;

  /// Reads the server's answer; what it leaves out keeps its default. Throws for anything else.
  static VersionData FromJson(std::string_view json);

  bool IsOnlinePlayAvailable() const { return IsOnlinePlayAvailableForState(OnlineMultiplayerState); }
  static bool IsOnlinePlayAvailableForState(game::OnlineMultiplayerState state);

  // What players are told; empty where nothing is wrong.
  static std::string_view GetOnlineMultiplayerMessageTitleLocalizationKeyForState(game::OnlineMultiplayerState state);
  static std::string_view GetOnlineMultiplayerMessageMainBodyLocalizationKeyForState(
      game::OnlineMultiplayerState state);
  static std::string GetOnlineMultiplayerMessageTitleForState(game::OnlineMultiplayerState state);
  static std::string GetOnlineMultiplayerMessageMainBodyForState(game::OnlineMultiplayerState state);
};

}  // namespace game
