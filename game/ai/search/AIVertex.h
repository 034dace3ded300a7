#pragma once

#include <boost/container/static_vector.hpp>
#include <memory>
#include <variant>
#include <vector>

#include "game/ai/records/AIConst.h"
#include "game/ai/records/AIEnums.h"

// The tree of the search: one node for each play of a card, with what was chosen for it.

namespace game::ai {

/// What a level of the tree stands for.
struct AIVertexTypeInfo {
  int32_t PlayerId = -1;
  VertexPlayerType Type = VertexPlayerType::NoType;
  ai::PlayType PlayType = ai::PlayType::NoType;
  /// On a MakeMove level the personality that the partner's card chose; NoType takes it from the node above.
  PersonalityType PersonalityToCopy = PersonalityType::NoType;
  /// In team play such a level plans the next ones again when its card is played.
  bool shouldRebuildVertexTypes = true;
};

/// Which card a node plays, and whose action it carries out.
struct AIBasicMoveInfo {
  bool PlaysFromHand() const { return selectedCardIndex >= 0 && !PlaysFromDiscard(); }
  bool PlaysFromDiscard() const { return selectedCardIndex >= AIConst::CardOnDiscardShift; }

  /// The position in the hand, -1 for none; from the shift of the discard pile on, the position there.
  int32_t selectedCardIndex = -1;
  PersonalityType selectedPersona = PersonalityType::NoType;
  /// What the card counts as among the played ones.
  PersonalityType fromHandPersonality = PersonalityType::NoType;
  /// The place in the catalogue, or -1.
  int32_t idFromCardHelper = -1;
  /// The Diplomat copies a card of the bank, which LuciusFlavius allows.
  bool tileTriggered = false;
  /// A partner's move that copies the personality the other player chose.
  bool copyPartnersPersonality = false;
  /// What the Magister repeats.
  PersonalityType personaFromMagister = PersonalityType::NoType;
};

/// One colonist's way of an Architect, and the cities built in at its end.
struct AiColonistHelperMoveInfo {
  /// The position among the player's six colonists.
  int32_t colonistToMove = -1;
  AiColonistType type = AiColonistType::Unknown;
  // Places. A way that the plan made longer keeps the line where its first part ended.
  int32_t moveFrom = -1;
  int32_t moveMITM = -1;
  int32_t moveTo = -1;
  /// AnnaeusArcadius chose the line at the end.
  bool anneusArcadius = false;
  boost::container::static_vector<int32_t, 16> cityToBuild;
};

struct AITribuneMoveInfo {
  bool addColonist = false;
  // Filled in when the move is performed.
  int32_t howManyCardsReturned = 0;
  int32_t placedColonist = -1;
  ForumTileType tile = ForumTileType::NoType;
};

struct AIArchitektMoveInfo {
  static constexpr int32_t Unlimited = 100;

  /// The cap on steps and on houses.
  int32_t MaxNumberOfHousesAndMovePoints = Unlimited;
  std::vector<AiColonistHelperMoveInfo> aiColonistHelperMoveInfos;
};

struct AIColonistMoveInfo {
  /// None for the play that takes coins.
  int32_t howManyColonistsAdded = 0;
  boost::container::static_vector<int32_t, 2> colonistsAdded;
};

/// One bought card.
struct AICardTransaction {
  /// The position in the bank, the place that the rules know, and the place in the catalogue.
  int32_t ID;
  int32_t BankID;
  int32_t IdFromHelper;
};

struct AICardBankTransactionDetails {
  int32_t MaxCardToBuy = 0;
  PersonalityType bannedPersonality = PersonalityType::NoType;
  /// The purchase joins the fish market with a forum tile.
  bool fishmarketForumCombo = false;
  boost::container::static_vector<AICardTransaction, 7> cardBought;
};

/// The card that is suggested to the partner: its position in his hand and its place in the catalogue.
struct AIZerevodMoveInfo {
  int32_t CardToPlayIdInHand;
  int32_t CardToPlayId;
};

struct AIFishmarketAddWineClothMoveDetailedInfo {
  AIResourceType ResourceType;
};

struct AIFishmarketSmallColonistMoveDetailedInfo {
  /// What was paid.
  AIResourceType ResourceType;
  int32_t placedColonist;
};

/// What a move chose beyond its card. Performing the move fills it in, last when the best line is replayed.
using AIDetailedMoveInfo =
    std::variant<std::monostate, AITribuneMoveInfo, AIArchitektMoveInfo, AIColonistMoveInfo,
                 AICardBankTransactionDetails, AIZerevodMoveInfo, AIFishmarketAddWineClothMoveDetailedInfo,
                 AIFishmarketSmallColonistMoveDetailedInfo>;

/// A stop on the fish market.
struct AIFishmarketMoveInfo {
  int32_t SpotIndex;
  int32_t ActionIndex;
  AIFishOperationType action;
  AIDetailedMoveInfo DetailedMoveInfo;
  /// How many entries the player's journal of forum tiles has after it. Filled in when it is performed.
  size_t TilesUsed = 0;
};

/// A node of the tree: one play of a card, or the move that a partner makes of it.
struct AIVertex {
  /// Null for a move of another kind.
  template <typename T>
  const T* Details() const {
    return std::get_if<T>(&detailedMoveInfo);
  }
  bool IsEmpty() const { return isMoveLegal == AIVertexIsMoveLegalState::NoType; }
  const AIVertex* BestChild() const { return bestNextVertexInd == -1 ? nullptr : childrens[bestNextVertexInd].get(); }

  AIVertexIsMoveLegalState isMoveLegal = AIVertexIsMoveLegalState::NoType;
  AIBasicMoveInfo moveInfo;
  AIVertexTypeInfo TypeInfo;
  AIDetailedMoveInfo detailedMoveInfo;
  /// Done together with the move.
  std::vector<AIFishmarketMoveInfo> FishmarketDetailedInfos;

  AIVertex* prevVertex = nullptr;
  std::vector<std::unique_ptr<AIVertex>> childrens;
  int32_t bestNextVertexInd = -1;
};

}  // namespace game::ai
