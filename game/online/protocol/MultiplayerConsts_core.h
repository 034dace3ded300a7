#pragma once

#include <cstdint>
#include <string_view>

namespace game {

/// The keys in the properties of rooms, in answers of the server and in chat messages. Stored rooms and other versions
/// of the program use them, so their values must not change.
struct MultiplayerConsts_core {
  using Key = const std::string_view;

  // The options of a room
  static constexpr Key RoomOptionsDisplayNameKey = "n";
  static constexpr Key RoomOptionsPasswordKey = "p";
  static constexpr Key RoomOptionsMaxPlayersNumberKey = "mp";
  static constexpr Key RoomOptionsTimeLimitForMoveKey = "tlm";
  static constexpr Key RoomOptionsHashedSingleGameDataKey = "sgd";
  static constexpr Key RoomOptionsCharacterSelectionSettingsKey = "css";

  // The game of a room
  static constexpr Key LogSaveKey = "l";
  static constexpr Key ActorNumberTurnKey = "t";
  static constexpr Key ActorNickTurnKey = "tn";
  static constexpr Key HumanActorsInOrder = "ha";
  /// Whether all are ready and the user is the host, in the list of his own rooms.
  static constexpr Key GameCanBeStartedKey = "cbs";
  static constexpr Key KickedActorsKey = "ka";
  static constexpr Key GameEndedKey = "ge";
  static constexpr Key GameStartedKey = "gs";
  static constexpr Key GameCurrentRoundNumberKey = "grn";
  static constexpr Key GameLastMoveTimestampKey = "glm";
  static constexpr Key GameMoveUntilKey = "mu";
  static constexpr Key ControllerActionExpectedKey = "cae";
  static constexpr Key AIActionExpectedKey = "aae";
  static constexpr Key RestartedGameKey = "rg";
  static constexpr Key ActorRequestedRestart = "arr";
  // Keys that no property has. They are reserved, so no other key may have these values.
  static constexpr Key KeepOldTimeLimitForGamePhaseKey = "kotl";
  static constexpr Key CurrentGameNumberKey = "gcgn";

  // Seats
  static constexpr Key PlayerReadyKey = "r";
  static constexpr Key PlayerInGameIDKey = "i";
  static constexpr Key PlayerHasSeenResults = "hsr";
  static constexpr Key AIPlayersCountKey = "aic";
  static constexpr Key AIPlayersActorIDsKey = "aiai";
  static constexpr Key AIPlayerNameKey = "aipn";
  static constexpr Key AIPlayerType = "aipt";
  static constexpr Key AIPlayerInGameIDKey = "aipi";
  static constexpr Key AIPlayerActorIDBeforeKickKey = "oai";
  static constexpr int32_t AIPlayerBaseActorID = 1'000'000;

  // Invitations. Two of the names are misspelt: Invited and Sender.
  static constexpr Key InvitationsToRoomCountKey = "ic";
  static constexpr Key InvatedPlayerIdKey = "ipid";
  static constexpr Key InvitationSenderNicknameKey = "isn";
  static constexpr Key InvitationSednerPlayfabIDKey = "isid";  // A misspelling of InvitationSenderPlayfabIDKey.
  static constexpr Key PlayerToInvitePlayfabID = "ptiid";

  // Notifications and user data
  static constexpr Key NotificationsSentKey = "ns";
  static constexpr Key NotificationTypeIdKey = "nid";
  static constexpr Key RoomIdKey = "rid";
  static constexpr Key NotificationReadKey = "nor";
  static constexpr Key TimeOriginKey = "to";
  static constexpr Key UserDataKey = "ud";

  // The chat of a room
  static constexpr Key ChatMessageKey = "c";
  static constexpr Key ChatMessageActorKey = "ca";
  static constexpr Key ChatMessageNickKey = "cn";
  static constexpr Key ChatMessageTimeKey = "ct";
  static constexpr Key ChatMessageUserIDKey = "cui";
  static constexpr Key ChatLastSeenTime = "clt";
  static constexpr int32_t ChatSizeHistory = 8;
};

struct TolvarineMultiplayerConsts : MultiplayerConsts_core {
  static constexpr Key RoomOptionsMapName = "mn";
  static constexpr Key PlayerColorKey = "pc";
  static constexpr Key PlayerSlotKey = "ps";
  /// The colour of a chat message's author.
  static constexpr Key ChatMessageActorColorKey = "cac";
  /// The display name of an actor's account.
  static constexpr Key ActorDisplayNameKey = "255";
};

}  // namespace game
