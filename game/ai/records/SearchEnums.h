#pragma once

#include <cstdint>

// Enums of the AI players.

namespace game::ai {

enum class AITreeSearchMode : int32_t { NoType, Regular, Postprocessing };
/// The state of a node in the search tree. NoType marks an empty node: performing and undoing it does nothing.
enum class AIVertexIsMoveLegalState : int32_t { NoType, DoNotKnowIfValid, IsValid, NoValid };
enum class VertexPlayerType : int32_t { NoType, Owner, Enemy, Partner };
/// What is done on a level of the search tree: a card is played, or the action of a partner's card is carried out.
enum class PlayType : int32_t { NoType, PlayCard, MakeMove };

/// Everything that a slot of the storehouse can hold or that a price can ask for.
enum class AIResourceType : int32_t {
  Brick,
  Food,
  Tool,
  Wine,
  Cloth,
  Salt,
  Fish,
  TwoFish,
  Any,
  Money,
  Empty,
  Colonist,
  ToChooseFromFlag,
  Blocked,
};
inline constexpr int32_t AIResourceTypesCount = 14;

/// A set of goods, one bit for each.
enum class AIResourceTypeFlag : int32_t {
  Empty = 0,
  Brick = 1,
  Food = 2,
  Tool = 4,
  Wine = 8,
  Cloth = 16,
  Salt = 32,
  Fish = 64,
  TwoFish = 128,
  AnyNormal = 31,
};
constexpr AIResourceTypeFlag operator|(AIResourceTypeFlag a, AIResourceTypeFlag b) {
  return static_cast<AIResourceTypeFlag>(static_cast<int32_t>(a) | static_cast<int32_t>(b));
}

enum class AIFishOperationType : int32_t {
  Unknwon,
  CoinsBig,
  CoinsSmall,
  AddBrick,
  AddFood,
  AddTool,
  AddWineCloth,
  SmallColonist,
  SmallArchitect,
  SmallTrade,
  SmallSenator,
};
enum class AIFishOperationCategory : int32_t { Unknwon, BigAndSmall, OnlyBig };

enum class AIEndGameTriggerType : int32_t { None, Houses, Cards };
// Misspelt: NoResource.
enum class VirtualStoreResponse : int32_t { OK, NoCoins, NoResourse, TooLowStorageValue, UnknownIssue };
enum class AiColonistType : int32_t { Unknown, Land, Sea, LandSea };
enum class SearchType : int32_t { NoType, BestFirst, ClosestFirst };
enum class AIForumTransaction : int32_t { NoType, Buy, Use };
enum class AIMove : int32_t { NoType, Senator };
enum class AIVirtualTransactionType : int32_t { NoType, Regular, Mercator, Prefect };
enum class AIVirtualMercatorTransactionType : int32_t { NoType, Unknown, Sell, Buy, Blocked };

}  // namespace game::ai
