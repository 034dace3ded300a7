#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/ai/records/AIConst.h"
#include "game/ai/records/AIResources.h"
#include "game/ai/state/AIPaths.h"
#include "game/ai/state/PlayerKey.h"
#include "game/rules/maps/MapRules.h"
#include "game/rules/model/LogicConsts.h"
#include "game/rules/model/PlayerBits.h"
#include "game/rules/model/ReadableGame.h"

namespace game::ai {

/// A city, a trading post, or a starting place at sea that the map treats as a city.
struct AICity {
  /// The price of a house in goods. With the forum tile Mamilius (`mamilcus`) no bricks are needed.
  const AICost& GetCost(bool mamilcus) const { return mamilcus ? costResourcesNoBric : costResources; }
  /// The price of a house in coins, which rises with each house in the city.
  int32_t CurrentCityCost(bool hasAulusArcadius) const;
  void SetCityCostByTile(ForumTileType tile);

  bool HasHouse(int32_t playerId) const { return HasPlayer(housesOwnersIds, playerId); }
  void SetHouse(int32_t playerId, bool value) { housesOwnersIds = WithPlayer(housesOwnersIds, playerId, value); }
  int32_t howManyCities() const { return std::popcount(static_cast<uint32_t>(housesOwnersIds)); }

  /// The place of the city: its index in AIBoard::cities plus CityIndexShift.
  int32_t index = 0;
  int32_t externalID = 0;
  std::string Name;
  AIResourceType cityYield = AIResourceType::Empty;
  /// A bit for each player with a house here, or with a ship if this is a trading post.
  int32_t housesOwnersIds = 0;

  AICost standardCostResources, costResources, costResourcesNoBric;
  int32_t costBasicCoins = 0, costCoins = 0;

  /// The province of the city, as an index in AIBoard::provinces; -1 for none.
  int32_t province = -1;
  /// The lines that end at the city, as indexes in AIBoard::lines.
  std::vector<int32_t> connectedLines;
  AiColonistType colonistThatCanBePlaced = AiColonistType::Unknown;
  bool isHarbour = false;
  bool isCapitol = false;
  bool isTradingPost = false;
  /// Whether the city is a trading post for incense, which pays coins.
  bool additionalGold = false;
  bool balericaStartingPlace = false;

  bool isRomanCastle = false;
  AIResourceType romanCastleGainBase = AIResourceType::Empty;
  /// The good that the Roman castle still has. Empty once a player has taken it.
  AIResourceType romanCastleGain = AIResourceType::Empty;
};

struct AIProvince {
  int32_t index = 0;
  int32_t externalID = 0;
  std::string name;
  AIResourceWithQuantity bonus{};
  bool wasProvinceActive = false;
  int32_t coins = 0;
  /// The cities of the province, as indexes in AIBoard::cities.
  std::vector<int32_t> cities;
  bool additionalCoinsForTradingPostOwners = false;
};

struct AILine {
  /// Whether a colonist of any other player than `playerToIgoner` is on the line. -1 ignores no player.
  bool IsHoldAnyColonist(int32_t playerToIgoner) const;
  bool IsHoldAnyColonistByPlayer(int32_t id) const { return colonistOwner[id] == 1; }
  bool CanEndHere() const { return canStep; }
  bool ColonistCanBePlacedHere() const { return canStep && (canHoldMultipleColonists || !IsHoldAnyColonist(-1)); }
  /// Places a colonist of the owner on the line, or removes one if `colonist` is false. Throws if the rules forbid the
  /// change.
  void SetColonist(bool colonist, int32_t owner);

  int32_t index = 0;
  int32_t externalID = 0;
  AiColonistType connectionType = AiColonistType::Land;
  /// The number of colonists of the line's kind that each player has on the line.
  std::array<uint8_t, LogicConsts::MaxPlayersNumber> colonistOwner{};
  /// The cities at the ends of the line, as indexes in AIBoard::cities.
  std::vector<int32_t> connectedCities;
  /// Whether colonists may stop on the line. Otherwise they can only pass it.
  bool canStep = true;
  bool canHoldMultipleColonists = false;
  /// Whether the line has no cities at its ends. Ships start on such lines outside the board.
  bool dummyLine = false;
};

class AIColonistInfo;

/// The board of a game as the search uses it, with all shortest paths. Places are numbered as in AIConst.h.
class AIBoard {
public:
  /// Reads the board of a game. `playerID` is the AI player who searches: on some maps, his ships carry his colonists
  /// over the sea.
  AIBoard(const ReadableGame& gameModel, int32_t playerID);

  /// Copies only what moves change, except for what AIMovePerformer::undo restores. Both boards must be of the same
  /// game.
  void CopySomeOfTheElements(const AIBoard& boardToCopyFrom);

  AICity& City(int32_t place) { return cities.at(place - AIConst::CityIndexShift); }
  const AICity& City(int32_t place) const { return cities.at(place - AIConst::CityIndexShift); }
  /// The city of an entity, or null.
  const AICity* GetCityWithEntity(Entity entity) const;
  const AILine* GetLineWithEntity(Entity entity) const;

  /// The cities in which the player has a house.
  PlayerKey GetBoardKey(int32_t playerId) const;
  /// The number of provinces that have a city of the key.
  int32_t CountProvinces(PlayerKey key) const;

  /// HowFar returns the distance in steps, or NoWay. Unknown stands for a colonist that may still become a settler or a
  /// ship.
  static constexpr int32_t NoWay = 800000;
  int32_t HowFar(int32_t fromId, int32_t toId, AiColonistType colonistType) const;
  /// The distance in steps for the owner of the forum tile CursusArcadius, who passes lines with colonists without
  /// using a step. -1 if there is no way.
  int32_t HowFarCursusArcadius(int32_t fromId, int32_t toId, AiColonistType colonistType, int32_t playerId,
                               const AIColonistInfo& colonists) const;
  /// The shortest path: the place where the colonist is, then the lines that it enters. Empty if there is none.
  AIPaths::Path GetPath(int32_t from, int32_t to, AiColonistType colonistType) const;
  /// The line beside `toId` on which the shortest path ends, or -1. If colonistType is Unknown, it is set to the kind
  /// with the shorter path.
  int32_t GetFinalLineId(int32_t fromId, AiColonistType& colonistType, int32_t toId) const;

  void SetCityPriceByTile(ForumTileType tileType);

  std::vector<AICity> cities;
  std::vector<AILine> lines;
  std::vector<AIProvince> provinces;
  /// The capitals and the trading posts, numbered as in AIConst.h.
  std::vector<int32_t> capitols, tradingPosts;
  int32_t playersCount = 0;
  MapRules map;
  /// The provinces that get the bonus food in turn, as indexes. -1 for steps in which no province gets it.
  /// startFoodIndex is the present step.
  std::array<int32_t, 5> foodQueue;
  int32_t startFoodIndex = 0;

private:
  void addCities(const ReadableGame& gameModel);
  void addProvinces(const ReadableGame& gameModel);
  void addLines(const ReadableGame& gameModel);
  void connect(const ReadableGame& gameModel);
  void refreshChangingElements(const ReadableGame& gameModel);
  const AIPaths& pathsOf(AiColonistType type) const { return type == AiColonistType::Sea ? *seaPaths : *landPaths; }

  const ReadableGame* gameModel;
  /// Shortest paths for both kinds of colonists. Copies of the board share them.
  std::shared_ptr<const AIPaths> landPaths, seaPaths;
};

}  // namespace game::ai
