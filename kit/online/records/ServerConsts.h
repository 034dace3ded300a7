/*
 * Supplies fixed texts and numbers, without state or functions. The values, not the identifiers,
 * are what two sides have to agree on: OwnAccount enters its functions in the server's table of
 * procedures under texts from ServerMethodsNames, so a client has to send exactly the same text.
 * An identifier can be renamed within the program, whereas a changed value needs the same change
 * in clients and stored data that use the old one.
 */
#pragma once

#include <cstdint>
#include <string_view>

// Names and limits that the game server and its clients share.

namespace game::online::systems {

// Static constexpr members are implicitly inline, so several source files can include them without
// duplicate definitions. The views refer to literals, which last as long as the program. Where an
// owning key is needed, a std::string has to be made explicitly, as OwnAccount does.
struct ServerConsts {
  // Parameters of a new room.
  static constexpr std::string_view ROOM_DISPLAY_NAME = "name";
  static constexpr std::string_view ROOM_PRIVATE_GAME = "passwordProtected";
  static constexpr std::string_view ROOM_TIME_LIMIT_FOR_MOVE = "timeLimit";
  static constexpr std::string_view ROOM_LEAGUE_ALLOWED = "league";
  static constexpr std::string_view ROOM_PASSWORD = "password";
  static constexpr std::string_view ROOM_MAX_PLAYERS_COUNT = "maxPlayers";
  static constexpr std::string_view ROOM_TYPE = "roomType";
  static constexpr std::string_view ROOM_CUSTOM_PUBLIC_GAME_DATA = "customData";

  // Collections of stored objects.
  static constexpr std::string_view UserGamesCollectionStorageName = "UserGames";
  static constexpr std::string_view InvitationsCollectionStorageName = "Invitations";
  static constexpr std::string_view GlobalUserLastOnlineCollectionStorageName = "Last_Online";
  // This text is the beginning of the next one, and both have the same type, so the compiler does
  // not notice if they are exchanged.
  static constexpr std::string_view CurrentSeasonStorageCollectionParamKey = "CurrentSeason";
  static constexpr std::string_view CurrentSeasonDataCollectionKeyParamKey = "CurrentSeasonData";
  static constexpr std::string_view PointsEconomyCollectionKeyParamKey = "PointsEconomy";
  static constexpr std::string_view PastSeasonsStorageCollectionParamKey = "PastSeasons";
  /// The owner of the stored objects that belong to all users.
  static constexpr std::string_view GlobalDataUserID = "00000000-0000-0000-0000-000000000000";

  static constexpr std::string_view UserStatusConnected = "connected";
  static constexpr std::string_view UserStatusOffline = "";
  static constexpr std::string_view GlobalChatRoomName = "GlobalChat";
  static constexpr std::string_view DefaultPlayerName = "Player";

  // Parameters of a search for a user, and the answer if there is no such user.
  static constexpr std::string_view UserDisplayname = "userDisplayname";
  static constexpr std::string_view UserEmail = "userEmail";
  static constexpr std::string_view FindUserNotSuccessful = "User not found.";

  static constexpr std::string_view LifeBestRankedStatisticsLeaderboardId = "LifetimeRankedStatistics";
  static constexpr std::string_view TestLeaderboardId = "LargerPopulationLeaderboardTest";
  static constexpr int32_t ServerStoredPastSeasonsLimit = 16;
  static constexpr int32_t maxUserRooms = 10;
  // 20 seconds. With 64 bits, the value can be added without a conversion to a time in
  // milliseconds since 1970, which is too large for 32 bits.
  static constexpr int64_t TimeToAcceptMatchmakingMatchInMs = 20'000;
};

/// The names of the server's procedures that clients call by GameServerClient::Rpc.
struct ServerMethodsNames {
  static constexpr std::string_view GetLobbyMatchesMethodName = "get_lobby_matches";
  static constexpr std::string_view CreateMatchMethodName = "create_match";
  static constexpr std::string_view RejectInvitationMethodName = "reject_invitation";
  static constexpr std::string_view GetUserByNameOrEmailMethodName = "get_user_by_name_or_email";
  static constexpr std::string_view CheckIfUserIsBlockingLocalUserMethodName = "check_if_user_is_blocking_session_user";
  static constexpr std::string_view SendPasswordResetMethodName = "send_password_reset";
  static constexpr std::string_view SetUserLanguage = "set_user_language";
  // OwnAccount answers this call normally, with Success set to false in the JSON, so a caller has
  // to read the answer and not just wait for a refusal.
  static constexpr std::string_view RegisterForPushNotifications = "register_for_pushnotifications";
  static constexpr std::string_view GetUserNotificationPlatformPrefs = "get_notification_platforms_pref";
  // The payload names just the flags to switch. OwnAccount merges them into the preferences that
  // it has read.
  static constexpr std::string_view ChangeNotificationPlatformPrefs = "change_notification_platforms_pref";
  static constexpr std::string_view GetNotifications = "get_notifications";
  static constexpr std::string_view MarkNotificationsAsSeen = "mark_notifications_as_seen";
  static constexpr std::string_view GetSeasonDefinitionsMethodName = "get_season_definitions";
  static constexpr std::string_view GetRankCursorAboveScore = "get_rank_cursor_above_score";
  static constexpr std::string_view CreateTestLeaderboard = "create_test_leaderboard";
  static constexpr std::string_view SubmitTestScore = "submit_test_score";
  // Misspelt: SubmitServerStatsFromLocalGames.
  static constexpr std::string_view SumbitServerStatsFromLocalGames = "update_user_offline_statistics";
};

}  // namespace game::online::systems
