#include "game/ai/state/AIColonistInfo.h"

#include <algorithm>
#include <stdexcept>

#include "game/ai/state/AIBoard.h"
#include "game/ai/state/AIVirtualStore.h"

namespace game::ai {

void AIColonistInfo::CopySomeOfTheElement(const AIColonistInfo& objectToCopyFrom) {
  AIBoard* const own = board;
  *this = objectToCopyFrom;
  board = own;
}

bool AIColonistInfo::CanPlaceIn(int32_t city) const {
  if (ColonistInInventory() == 0) return false;
  const AiColonistType next = aIColonists[ColonistInInventory() - 1].Type;
  const auto taken = static_cast<int32_t>(board->City(city).colonistThatCanBePlaced);
  return taken != 0 && (next == AiColonistType::Unknown || (taken & static_cast<int32_t>(next)) != 0);
}

bool AIColonistInfo::CanPlaceAnywhere() const {
  return std::ranges::any_of(board->cities, [&](const AICity& city) {
    return (city.isCapitol || (city.HasHouse(ownerID) && !city.isTradingPost && !city.isRomanCastle)) &&
           CanPlaceIn(city.index);
  });
}

int32_t AIColonistInfo::PlaceColonistOnMap(int32_t where, AIVirtualStore& virtualStore) {
  virtualStore.RemoveColonistFromStorage();
  return PlaceColonistOnMap(where);
}

int32_t AIColonistInfo::PlaceColonistOnMap(int32_t where) {
  if (ColonistInInventory() == 0) throw std::logic_error("AI: no colonist is left");
  const int32_t colonist = ColonistInInventory() - 1;
  colonistOnBoard.push_back(colonist);
  MoveColonist(colonist, where, false);
  return colonist;
}

void AIColonistInfo::MoveColonist(int32_t colonist, int32_t where, bool galliaMoveFromDummyLine) {
  AIColonist& moved = (*this)[colonist];
  if (where >= AIConst::VirtualCityIndex) {
    moved.Place = moved.concretCity = where;
    return;
  }
  removeFromPreviousPath(moved);
  moved.Place = where;
  if (AIConst::IsCity(where)) moved.concretCity = where;
  if (galliaMoveFromDummyLine) return;
  if (AIConst::IsCity(where)) {
    enterCity(colonist, where);
  } else {
    enterLine(colonist, where);
  }
}

void AIColonistInfo::enterCity(int32_t colonist, int32_t place) {
  const AICity& city = board->City(place);
  if (city.colonistThatCanBePlaced != AiColonistType::LandSea) {
    SetColonistType(colonist, city.colonistThatCanBePlaced);
    return;
  }
  const auto typeOf = [&](int32_t line) { return board->lines[line].connectionType; };
  if (city.connectedLines.empty()) return;
  const AiColonistType type = typeOf(city.connectedLines.front());
  if (!std::ranges::all_of(city.connectedLines, [&](int32_t line) { return typeOf(line) == type; })) return;
  const AiColonistType own = (*this)[colonist].Type;
  if (own != AiColonistType::Unknown && own != type) throw std::logic_error("Wrong path type");
  SetColonistType(colonist, type);
}

void AIColonistInfo::enterLine(int32_t colonist, int32_t line) {
  const AiColonistType type = board->lines.at(line).connectionType;
  if ((*this)[colonist].Type == AiColonistType::Unknown) SetColonistType(colonist, type);
  if ((*this)[colonist].Type != type) throw std::logic_error("Wrong path type");
  board->lines[line].SetColonist(true, ownerID);
}

void AIColonistInfo::MoveColonistToTradeingPost(int32_t colonist, int32_t where) {
  removeFromPreviousPath((*this)[colonist]);
  (*this)[colonist].Place = where;
}

void AIColonistInfo::removeFromPreviousPath(const AIColonist& colonist) {
  if (AIConst::IsLine(colonist.Place)) board->lines.at(colonist.Place).SetColonist(false, ownerID);
}

void AIColonistInfo::SetColonistType(int32_t colonist, AiColonistType type) {
  (*this)[colonist].Type = type;
  landColonist = LogicConsts::ColonistsOfAKind - countOf(AiColonistType::Land);
  seaColonist = LogicConsts::ColonistsOfAKind - countOf(AiColonistType::Sea);
  if (landColonist == 0) {
    specifyRestOfColonist(AiColonistType::Sea);
  } else if (seaColonist == 0) {
    specifyRestOfColonist(AiColonistType::Land);
  }
}

int32_t AIColonistInfo::countOf(AiColonistType type) const {
  return static_cast<int32_t>(std::ranges::count(aIColonists, type, &AIColonist::Type));
}

void AIColonistInfo::specifyRestOfColonist(AiColonistType type) {
  for (AIColonist& colonist : aIColonists) {
    if (colonist.Type == AiColonistType::Unknown) colonist.Type = type;
  }
  landColonist = seaColonist = 0;
}

}  // namespace game::ai
