#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace game {

enum class ClientVersionState : int32_t { Unkown, LatestVersion, OldVersion, UnpublishedVersion, UpdateRequired };
enum class OnlineMultiplayerState : int32_t { Unkown, Available, UpdateInProgress, Breakdown, UpdateRequired };

/// The web server's answer about this version of the program, and about the state of online play.
struct VersionData {
  std::string CurrentVersion = "0.0.0";
  std::string ClientVersion = "0.0.0";
  std::string LastCompatibleVersion = "0.0.0";
  game::ClientVersionState ClientVersionState = ClientVersionState::Unkown;
  game::OnlineMultiplayerState OnlineMultiplayerState = OnlineMultiplayerState::Unkown;
  std::string UpdateDescription;

  /// Parses the server's answer. Missing fields keep their defaults. Throws if the text is no JSON object.
  static VersionData FromJson(std::string_view json);

  bool IsOnlinePlayAvailable() const { return IsOnlinePlayAvailableForState(OnlineMultiplayerState); }
  static bool IsOnlinePlayAvailableForState(game::OnlineMultiplayerState state);

  // Keys and texts of the message for players; empty if nothing is wrong.
  static std::string_view GetOnlineMultiplayerMessageTitleLocalizationKeyForState(game::OnlineMultiplayerState state);
  static std::string_view GetOnlineMultiplayerMessageMainBodyLocalizationKeyForState(
      game::OnlineMultiplayerState state);
  static std::string GetOnlineMultiplayerMessageTitleForState(game::OnlineMultiplayerState state);
  static std::string GetOnlineMultiplayerMessageMainBodyForState(game::OnlineMultiplayerState state);
};

}  // namespace game
