#pragma once

#include <array>
#include <boost/container/static_vector.hpp>

#include "game/ai/records/AIConst.h"
#include "game/ai/records/AIEnums.h"

namespace game::ai {

class AIBoard;
class AIVirtualStore;

/// A player's six colonists: who is on the board and where. Those in the supply have no kind until the first place they
/// enter decides it. A colonist is named by its position among the six, which outlives every copy and undo.
class AIColonistInfo {
public:
  static constexpr int32_t ColonistsCount = 2 * LogicConsts::ColonistsOfAKind;

  struct AIColonist {
    AiColonistType Type = AiColonistType::Unknown;
    /// A line or a city, or virtual while it is not on the board.
    int32_t Place = AIConst::VirtualCityIndex;
    /// The last city entered; lines leave it as it is.
    int32_t concretCity = AIConst::VirtualCityIndex;

    friend bool operator==(const AIColonist&, const AIColonist&) = default;
  };

  AIColonistInfo(int32_t ownerId, AIBoard& board) : ownerID(ownerId), board(&board) {}

  /// Everything but the board, which each copy of a state has for itself.
  void CopySomeOfTheElement(const AIColonistInfo& objectToCopyFrom);

  const AIColonist& operator[](int32_t colonist) const { return aIColonists.at(colonist); }
  AIColonist& operator[](int32_t colonist) { return aIColonists.at(colonist); }
  /// In the order in which they were placed.
  const auto& ColonistOnBoard() const { return colonistOnBoard; }
  int32_t ColonistOnMap() const { return static_cast<int32_t>(colonistOnBoard.size()); }
  int32_t ColonistInInventory() const { return ColonistsCount - ColonistOnMap(); }
  /// How many may still become ships or settlers.
  int32_t SeaColonist() const { return seaColonist; }
  int32_t LandColonist() const { return landColonist; }

  /// Whether the next one of the supply can begin in a city: his kind may be known already.
  bool CanPlaceIn(int32_t city) const;
  /// Whether any capital or city of his owner takes him.
  bool CanPlaceAnywhere() const;
  /// Takes one from the supply, and from its slot of the storehouse, and returns it.
  int32_t PlaceColonistOnMap(int32_t where, AIVirtualStore& virtualStore);
  int32_t PlaceColonistOnMap(int32_t where);
  /// Throws "Wrong path type" where a colonist of this kind cannot go. The flag is for a move off a line without
  /// cities, which decides no kind and marks no line.
  void MoveColonist(int32_t colonist, int32_t where, bool galliaMoveFromDummyLine);
  void MoveColonistToTradeingPost(int32_t colonist, int32_t where);
  void SetColonistType(int32_t colonist, AiColonistType type);

private:
  void removeFromPreviousPath(const AIColonist& colonist);
  int32_t countOf(AiColonistType type) const;
  void specifyRestOfColonist(AiColonistType type);
  void enterCity(int32_t colonist, int32_t place);
  void enterLine(int32_t colonist, int32_t line);

  int32_t ownerID;
  int32_t seaColonist = LogicConsts::ColonistsOfAKind;
  int32_t landColonist = LogicConsts::ColonistsOfAKind;
  /// The supply is the front of the array.
  std::array<AIColonist, ColonistsCount> aIColonists;
  boost::container::static_vector<int32_t, ColonistsCount> colonistOnBoard;
  AIBoard* board;
};

}  // namespace game::ai
