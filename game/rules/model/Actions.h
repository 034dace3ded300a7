#pragma once

#include "engine/world/ComponentType.h"
#include "game/rules/model/ActionStatus.h"
#include "game/rules/model/CardTypes.h"
#include "game/rules/model/Entity.h"
#include "game/rules/model/ForumTileType.h"
#include "game/rules/model/TimelineTypes.h"

// Components of actions, besides those that say what has to be decided (Expected.h) and what was answered (Answers.h).
// An action is an entity that waits in the expected list, and is in the done list once it is answered.

namespace game {

// Components that every action has.

/// The player who must act, or who owns a card or a storehouse.
struct PlayerID {
  int32_t Value;
};

/// The result of checking the current answer; 0 before the check.
struct LegalCheck {
  game::ActionStatus ActionStatus;
};

/// An element in the list of the action's undo records, oldest first.
struct ResultEntityID {
  game::Entity Entity;
};

struct Skippability {
  ActionSkippability Value;
};

// The state of an action.

/// Marks the entity of one of the game's two lists: expected or done actions.
struct TimelineList {
  game::TimelineListType TimelineListType;
};

struct TimelineListElement {
  game::Entity Entity;
};

/// Marks an action that its player must answer now.
struct CurrentActionTag {};

/// Marks an action whose answer was applied, or which was skipped.
struct DoneActionTag {};

struct ActionSkippedTag {};

/// Marks an action that was carried out automatically. Undo takes it back together with the player's own action before
/// it.
struct AutomaticActionTag {};

/// Marks an action that can't be undone.
struct CantUndoTag {};

/// Marks an action that has uncovered secret cards or forum tiles. Once these are revealed, the action can't be undone.
struct PotentiallyCantUndoTag {};

/// Marks a card or tile that came up and isn't revealed yet.
struct SecretEntityTag {};

/// Marks each entity that holds an undo record.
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

// Components by which a single rule changes an action.

struct MaxHousesToBuild {
  int32_t Value;
};

/// The number of steps that a colonist has moved in the action.
struct DoneMovesCount {
  int32_t Value;
};

struct ReferredEntity {
  Entity Value;
};

/// The index that the taken tile had before the other tiles moved up.
struct SelectedForumTileIndex {
  int32_t SelectedIndex;
};

/// The player on whose behalf the action is carried out.
struct OtherPlayerActionTarget {
  int32_t OtherPlayerID;
};

/// The coins that the partner paid, because the player's own weren't enough.
struct PartnerPayCoinsE {
  int32_t CoinsQuantity;
};

struct DiscardedCardsCount {
  int32_t Value;
};

struct CoinsFromTradingPostTag {};

/// Marks a purchase of a colonist that is paid with coins instead of goods.
struct AlternativeCostTag {};

struct EnablePraefectusPiscatusModificationTag {};

}  // namespace game
