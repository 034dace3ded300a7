#pragma once

#include "engine/world/ComponentType.h"
#include "game/rules/model/ActionStatus.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/ForumTileType.h"
#include "game/rules/model/TimelineTypes.h"

// What an action carries beside the decision that it asks for. An action is an entity that waits in the expected list,
// is answered, and then stands in the done list.

namespace game {

// Every action has these four.

/// Who must act, or who owns a card or a storehouse.
struct PlayerID {
  int32_t Value;
};

/// The verdict of the rules on the current answer; 0 before it.
struct LegalCheck {
  game::ActionStatus ActionStatus;
};

/// The undo records of what the action changed, oldest first.
struct ResultEntityID {
  game::Entity Entity;
};

struct Skippability {
  ActionSkippability Value;
};

// Where an action stands.

/// One of the two lists of a game: what is expected, and what was done.
struct TimelineList {
  game::TimelineListType TimelineListType;
};

struct TimelineListElement {
  game::Entity Entity;
};

/// Its player must answer it now.
struct CurrentActionTag {};

/// Its rule has applied the answer, or it was skipped.
struct DoneActionTag {};

struct ActionSkippedTag {};

/// Nobody chose it; it is undone along with the player's own action.
struct AutomaticActionTag {};

/// A player's undo stops here.
struct CantUndoTag {};

/// It becomes final as soon as something secret that it brought up is shown.
struct PotentiallyCantUndoTag {};

/// On a card or tile that came up and is not yet shown.
struct SecretEntityTag {};

/// On every entity that holds an undo record.
struct ResultTag {};

// What caused an action.

struct CardSource {
  Entity CardEntity;
};

struct ForumTileSource {
  game::ForumTileType ForumTileType;
};

struct OtherActionSource {
  engine::ComponentType ActionType;
};

struct PersonalitySource {
  PersonalityType Personality;
};

struct ProvinceSource {
  Entity Province;
};

struct FishMarketSourceTag {};

// What single rules note on their actions.

struct MaxHousesToBuild {
  int32_t Value;
};

/// Moves that the action has spent.
struct DoneMovesCount {
  int32_t Value;
};

struct ReferredEntity {
  Entity Value;
};

/// Where the taken tile lay before the others moved up.
struct SelectedForumTileIndex {
  int32_t SelectedIndex;
};

/// On whose behalf the action is carried out.
struct OtherPlayerActionTarget {
  int32_t OtherPlayerID;
};

/// What the partner paid, since the player's own coins fell short.
struct PartnerPayCoinsE {
  int32_t CoinsQuantity;
};

struct DiscardedCardsCount {
  int32_t Value;
};

struct CoinsFromTradingPostTag {};

/// The colonist is paid with coins in place of goods.
struct AlternativeCostTag {};

struct EnablePraefectusPiscatusModificationTag {};

}  // namespace game
